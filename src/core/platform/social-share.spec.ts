import { TestBed } from '@angular/core/testing';
import { describe, expect, it, vi } from 'vitest';
import { CommonUtils } from '../loading/common-utils';
import { SocialShare } from './social-share';

describe('SocialShare', () => {
  it.each([true, false])('says "Copied" only when the copy worked (%s)', async (copied) => {
    const showInfo = vi.fn();
    TestBed.configureTestingModule({ providers: [{ provide: CommonUtils, useValue: { showInfo } }] });
    document.execCommand = () => copied;
    await TestBed.inject(SocialShare).shareUrl({ url: 'pros.example.com/bright' });
    expect(showInfo).toHaveBeenCalledTimes(copied ? 1 : 0);
  });
});
