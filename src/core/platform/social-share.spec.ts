/*
 * Checks that sharing by the clipboard shows exactly one message, with execCommand replaced to
 * report a copy that worked or one that failed.
 */
import { TestBed } from '@angular/core/testing';
import { describe, expect, it, vi } from 'vitest';
import { CommonUtils } from '../loading/common-utils';
import { SocialShare } from './social-share';

describe('SocialShare', () => {
  it.each([true, false])('says whether the copy worked (%s)', async (copied) => {
    const [showInfo, showError] = [vi.fn(), vi.fn()];
    TestBed.configureTestingModule({
      providers: [{ provide: CommonUtils, useValue: { showInfo, showError } }],
    });
    document.execCommand = () => copied;
    await TestBed.inject(SocialShare).shareUrl({ url: 'pros.example.com/bright' });
    // The first number counts the infos, the second the errors.
    expect([showInfo.mock.calls.length, showError.mock.calls.length]).toEqual(copied ? [1, 0] : [0, 1]);
  });
});
