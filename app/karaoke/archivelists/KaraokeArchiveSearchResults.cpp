/*
 * Runs the recording search behind four tabs: three search one field each, and Anything merges all
 * three. Begin sets the first word and selects a tab, whose action calls Load; later words come
 * through Search. Load empties the list and opens it with a loader bound to the current tab and
 * word. Answers that carry counts update the numbers on the tabs, which stay when just the tab
 * changes and are reset with a new word.
 */
#include "app/karaoke/archivelists/KaraokeArchiveSearchResults.h"

#include <algorithm>

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/KaraokeArchiveRecords.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/text/LocalizedTextList.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

namespace {

// Anything has no field of its own and would fall through to SINGERNAME; callers pass one of the
// three real fields.
EnumKaraokeArchiveSearchType FieldOf(KaraokeSongSearchTabType tab) {
  if (tab == KaraokeSongSearchTabType::SongName) return EnumKaraokeArchiveSearchType::SONGNAME;
  return tab == KaraokeSongSearchTabType::SubmitterName ? EnumKaraokeArchiveSearchType::UPLOADERNAME
                                                        : EnumKaraokeArchiveSearchType::SINGERNAME;
}

// Each tab object needs a child named count with a Text on it, as callers use the result directly.
Text* CountOf(const TabToggle& tab) {
  return tab.Owner()->FindChild("count")->Get<Text>();
}

}  // namespace

void KaraokeArchiveSearchResults::OnCreate() {
  _tabs = TabPages::Create(Owner(),
                           {Page(Tab::Anything, _anythingTab, Texts::AllText),
                            Page(Tab::SingerName, _singerTab, Texts::KaraokeSingerTabText),
                            Page(Tab::SongName, _titleTab, Texts::KaraokeTitleTabText),
                            Page(Tab::SubmitterName, _uploaderTab, Texts::KaraokeUploaderTabText)},
                           0);
  _rowList->CellWidth = KaraokeArchiveListDialogListItem::Width;
}

TabPage KaraokeArchiveSearchResults::Page(Tab tab, TabToggle* toggle,
                                          LocalizedText::CatalogueText caption) {
  // Registered here so that the counts and colours of all tabs can be updated in one loop.
  _toggles[tab] = toggle;
  return {toggle, caption, nullptr, [this, tab] {
            _selectedTab = tab;
            Load();
          }};
}

void KaraokeArchiveSearchResults::Begin(const std::string& word, Tab tab) {
  AskForWord();
  _inputedText = word;
  // The index is the enum value less one, so the pages in OnCreate must keep the order of the
  // enum: the tab with value 1 is page 0.
  _tabs->Select(static_cast<int>(tab) - 1);
}

void KaraokeArchiveSearchResults::AskForWord() {
  SetWord("");
  ListNotice::Show(_rowList->Owner(), ListState::Empty,
                   {Texts::KaraokeArchivePromptText, "search"});
}

void KaraokeArchiveSearchResults::Search(const std::string& word) {
  // A tap on a row ends the typing too, and must find that row.
  const ListState state = _rowList->StateObservable().Value();
  if (word.empty() && state == ListState::Empty) return AskForWord();
  // The same word is searched again only after a failure, so ending the typing twice does not
  // reload a filled list.
  if (word.empty() || (word == _inputedText && state != ListState::Failed)) return;
  SetWord(word);
  Load();
}

void KaraokeArchiveSearchResults::SetWord(const std::string& word) {
  _inputedText = word;
  for (const auto& [tab, toggle] : _toggles) CountOf(*toggle)->SetText("");
}

void KaraokeArchiveSearchResults::Load() {
  const Theme& theme = Theme::Current();
  for (const auto& [tab, toggle] : _toggles)
    CountOf(*toggle)->SetColor(tab == _selectedTab ? theme.OnAccent : theme.InkSoft);
  // The colours are set before this return, so changing tabs without a word still marks the
  // selected one.
  if (_inputedText.empty()) return;
  // What another tab or word has found says nothing about this one.
  if (!_rowList->Rows().empty()) _rowList->Remove([](const auto&) { return true; });
  _rowList->NothingHere = {Texts::KaraokeNoArchiveFoundText, "search"};
  if (_selectedTab == Tab::Anything) {
    _rowList->Open(_rowList->WholeList, [this, word = _inputedText](int, int, CancelToken token) {
      return FindAnythingAsync(word, token);
    });
  } else {
    // The position is shared because each page is a separate call of the loader and must go on
    // where the last one stopped. A start from 0 resets it.
    _rowList->Open(PageSize, [this, tab = _selectedTab, word = _inputedText,
                              next = std::make_shared<int>(0)](int, int from, CancelToken token) {
      if (from == 0) *next = 0;
      return LoadPageAsync(tab, word, next, token);
    });
  }
}

// Word and position are taken by value, since the coroutine can still run after the caller's own
// copies are gone. It asks on until PageSize rows are kept or the results end. If 97 of the first
// 100 have a song, it asks again from offset 100 and can return up to 197 rows.
Task<KaraokeArchiveSearchResults::Rows> KaraokeArchiveSearchResults::LoadPageAsync(
    Tab tab, std::string word, std::shared_ptr<int> next, CancelToken token) {
  Rows rows;
  int offset = *next;
  for (bool hasMore = true; hasMore && rows.size() < PageSize;) {
    const auto answer = co_await NetworkClientKaraoke::Current().GetKaraokeArchiveSearchAsync(
        FieldOf(tab), word, PageSize, offset, token);
    if (answer.ResultCount) ShowCounts(*answer.ResultCount);
    // Counts what the service returned, not the rows kept; otherwise dropped records would shift
    // the next request back and bring repeats.
    offset += static_cast<int>(answer.Result.size());
    // A full answer may have more behind it. With exactly 100 results a second request returns
    // none and ends the loop.
    hasMore = answer.Result.size() == PageSize;
    std::ranges::move(KaraokeArchiveRows::Of(answer.Result), std::back_inserter(rows));
  }
  *next = offset;
  co_return rows;
}

// The city searches one field at a time. Who sang it comes last, and nothing comes twice.
Task<KaraokeArchiveSearchResults::Rows> KaraokeArchiveSearchResults::FindAnythingAsync(
    std::string word, CancelToken token) {
  Rows rows;
  for (const Tab tab : {Tab::SongName, Tab::SingerName, Tab::SubmitterName}) {
    for (KaraokeArchiveListDialogListData& row :
         co_await LoadPageAsync(tab, word, std::make_shared<int>(0), token)) {
      // Rows compare by all their fields. Of gives each the rank 0 and the type None, so the field
      // by which a recording was found makes no difference.
      if (std::ranges::find(rows, row) == rows.end()) rows.push_back(std::move(row));
    }
  }
  ShowCount(Tab::Anything, static_cast<std::int64_t>(rows.size()));
  co_return rows;
}

void KaraokeArchiveSearchResults::ShowCounts(
    const KaraokeArchiveSearchResponseResultCount& counts) {
  ShowCount(Tab::SingerName, counts.SingerName);
  ShowCount(Tab::SongName, counts.SongName);
  ShowCount(Tab::SubmitterName, counts.UploaderName);
}

void KaraokeArchiveSearchResults::ShowCount(Tab tab, std::int64_t count) {
  // 99 is shown as it is, 100 becomes 99+.
  CountOf(*_toggles[tab])->SetText(count > MostCounted ? "99+" : std::to_string(count));
}

}  // namespace Zorvan
