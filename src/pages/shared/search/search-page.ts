/*
 * Searches sections, private clients and help articles with the text of one field. Entry fetches
 * the searchable data and builds a Fuse index for each of the three groups. Typed text reaches the
 * searched signal after a pause, and the three computed result lists follow from that signal and
 * their index. The same settled text goes into the stored past searches. The lists stay empty
 * until their index exists and while the text has fewer than two characters.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import type Fuse from 'fuse.js';
import { debounceTime } from 'rxjs';
import { type AppSection, Search, type SearchableResources } from '@/api/search';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadFailureComponent } from '@/components/loading/load-failure/load-failure-component';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { InputComponent } from '@/ui-kit/input/input-component';
import { createFuseSearch } from '@/utils/fuse-search-provider';
import { fullName } from '@/utils/job-texts';

/**
 * The list may be absent from the answer, so NonNullable removes that case before the type of one
 * element is taken.
 */
type Client = NonNullable<SearchableResources['private_clients']>[number];
type Article = NonNullable<SearchableResources['help_center_articles']>[number];

const PAST_SEARCHES = 10;

/**
 * Fuse reads the first two from the client, but gets full_name by calling fullName with it.
 */
const CLIENT_KEYS = ['first_name', 'last_name', { name: 'full_name', getFn: fullName }];

/** Finds sections of the application, private clients and help articles from one field. */
@Component({
  selector: 'app-search',
  imports: [DeroUiComponentsModule, LoadFailureComponent, ReactiveFormsModule, TopNavComponent],
  templateUrl: './search-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class SearchPage extends Timeout {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly navController = inject(CustomNavController);
  private readonly search = inject(Search);
  private readonly store = inject(RodeDuvoruv);

  protected readonly field = new FormControl('', { nonNullable: true });
  /**
   * Undefined while the view has no input, hence the optional calls below.
   */
  private readonly input = viewChild(InputComponent);
  private readonly clientSearch = signal<Fuse<Client> | undefined>(undefined);
  private readonly sectionSearch = signal<Fuse<AppSection> | undefined>(undefined);
  private readonly articleSearch = signal<Fuse<Article> | undefined>(undefined);
  /**
   * The text after the pause, on which the results depend. The text signal follows the field at
   * once.
   */
  private readonly searched = signal('');

  protected readonly fullName = fullName;
  protected readonly pastSearches = signal<string[]>([]);
  protected readonly text = toSignal(this.field.valueChanges, { initialValue: '' });
  protected readonly clients = computed(() => this.find(this.clientSearch()));
  protected readonly sections = computed(() => this.find(this.sectionSearch()));
  protected readonly articles = computed(() => this.find(this.articleSearch()));

  constructor() {
    super();
    // A burst of typing counts once: if "c", "cl" and "cle" come less than 300 ms apart, only
    // "cle" reaches changeForm. takeUntilDestroyed without an argument needs an injection context,
    // so this has to stay in the constructor.
    this.field.valueChanges
      .pipe(debounceTime(300), takeUntilDestroyed())
      .subscribe((text) => this.changeForm(text));
  }

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      () => this.search.searchableResources(),
      async ({ private_clients, help_center_articles }) => {
        // Nothing stored yet gives an empty list.
        this.pastSearches.set((await this.store.retrieve('pastSearches')) ?? []);
        // An absent list becomes an empty index, so the search finds nothing instead of failing.
        this.clientSearch.set(createFuseSearch(private_clients ?? [], { keys: CLIENT_KEYS }));
        this.sectionSearch.set(createFuseSearch(this.search.appSections(), { keys: ['searchTerm'] }));
        this.articleSearch.set(createFuseSearch(help_center_articles ?? [], { keys: ['title'] }));
        // Puts the focus off until the current work is done, and looks the input up only then.
        setTimeout(() => this.input()?.focusNativeInput());
      },
    );
  }

  ionViewWillLeave(): void {
    this.input()?.hideNativeInput();
  }

  protected gotoCustomer({ id }: Client): void {
    void this.navController.navigateForward(`private-client/${id}`);
  }

  protected gotoAppSection({ path }: AppSection): void {
    void this.navController.navigateForward(path);
  }

  protected goToHelp({ url }: Article): void {
    this.browser.openUrl(url);
  }

  private async changeForm(text: string): Promise<void> {
    // Set before the length check, so that deleting down to one character also clears the results.
    this.searched.set(text);
    if (text.length < 2) return;
    // A text that is already listed yields undefined in place of a new list. A new one goes to the
    // front; with ten stored, that makes eleven, and the slice drops the oldest.
    const changed = await this.store.update('pastSearches', (past = []) =>
      past.includes(text) ? undefined : [text, ...past].slice(0, PAST_SEARCHES),
    );
    if (changed) this.pastSearches.set(changed);
  }

  /**
   * Reading searched here makes it a dependency of each computed list that calls this method, so
   * all three are worked out again when the settled text changes. Fuse wraps each match in a
   * result object, of which only the item is passed on.
   */
  private find<T>(searcher: Fuse<T> | undefined): T[] {
    const text = this.searched();
    return text.length < 2 || !searcher ? [] : searcher.search(text).map(({ item }) => item);
  }
}
