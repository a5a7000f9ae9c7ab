import {
  CdkDrag,
  type CdkDragDrop,
  CdkDropList,
  moveItemInArray,
  transferArrayItem,
} from '@angular/cdk/drag-drop';
import { NgTemplateOutlet } from '@angular/common';
import {
  afterNextRender,
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  contentChildren,
  ElementRef,
  inject,
  Injector,
  input,
  output,
  TemplateRef,
  viewChildren,
} from '@angular/core';
import { randomUUID } from '@/utils/texts';
import { AlertComponent } from '../alert/alert-component';
import { RowComponent } from '../row/row-component';
import { TextComponent } from '../text/text-component';
import { DeroDragDropItemDirective } from './dero-drag-drop-item-directive';

/**
 * List whose entries the pro moves about, also into connected lists. It changes the given array in place; the
 * screen builds its entry templates from that array again.
 */
@Component({
  selector: 'dero-drag-drop',
  imports: [AlertComponent, CdkDrag, CdkDropList, NgTemplateOutlet, RowComponent, TextComponent],
  templateUrl: './drag-drop-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DragDropComponent<T> {
  private readonly injector = inject(Injector);

  readonly dataList = input<T[]>([]);
  readonly dragDropId = input(randomUUID());
  readonly connectedDragDropsIds = input<string[]>([]);
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly emptyListMessage = input<string>();
  readonly emptyDisabledListMessage = input<string>();
  /** Whether an entry of another list may enter this one. */
  readonly listCondition = input<(item: T) => boolean>();
  /** Whether an entry of this list may move to the one it was dropped on. */
  readonly itemCondition = input<(event: CdkDragDrop<T[]>) => boolean | Promise<boolean>>();
  readonly listDropped = output<T[]>();

  protected readonly entries = contentChildren<DeroDragDropItemDirective, TemplateRef<unknown>>(
    DeroDragDropItemDirective,
    { read: TemplateRef, descendants: true },
  );

  private readonly rows = viewChildren<ElementRef<HTMLElement>>('row');

  protected readonly allowDrop = (drag: CdkDrag<T>): boolean => this.listCondition()?.(drag.data) ?? true;

  protected async itemDropped(event: CdkDragDrop<T[]>): Promise<void> {
    const { previousContainer, container, previousIndex, currentIndex } = event;
    if (previousContainer === container) {
      moveItemInArray(container.data, previousIndex, currentIndex);
    } else if ((await this.itemCondition()?.(event)) ?? true) {
      transferArrayItem(previousContainer.data, container.data, previousIndex, currentIndex);
    } else {
      return;
    }
    this.listDropped.emit(container.data);
  }

  protected moveByKey(event: Event, from: number, to: number): void {
    // Keys pressed in a field of an entry are the field's.
    if (event.target !== event.currentTarget || !(to in this.dataList())) return;
    event.preventDefault();
    moveItemInArray(this.dataList(), from, to);
    this.listDropped.emit(this.dataList());
    // The entry loses the focus on its way.
    afterNextRender(() => this.rows()[to].nativeElement.focus(), { injector: this.injector });
  }
}
