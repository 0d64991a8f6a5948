/*
 * Sorts the finds of a song search into tabs and shows those of the chosen one in a single list.
 * Fill gets the rows of all tabs at once and keeps them, so changing the tab needs no new search.
 * The list is filled through the callback of the selected tab. OnCreate has to come before Fill,
 * as it makes the tabs and notes their toggles.
 */
#pragma once

#include <map>

#include "app/karaoke/KaraokeTexts.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/lists/ListNotice.h"
#include "app/ui/tabs/TabPages.h"
#include "app/ui/tabs/TabToggle.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

// The tabs of a search above what each has found. A "count" in a tab's template says how much.
template <class TList>
class KaraokeSearchResults : public Component {
 public:
  using Row = typename TList::Row;
  using Tab = KaraokeSongSearchTabType;
  using FindRows = std::function<std::vector<Row>(Tab tab)>;
  // 99 is still written out; from 100 on the badge says "99+".
  static constexpr int MostCounted = 99;

  // Asks for the rows of every tab, then shows this one; None stays where the user is.
  void Fill(const FindRows& find, Tab shown = Tab::None) {
    for (const auto& [tab, toggle] : _toggles) {
      _rows[tab] = find(tab);
      const int count = static_cast<int>(_rows[tab].size());
      // The badge is optional; without one the rows are kept all the same.
      if (SceneObject* badge = toggle->Owner()->FindChild("count"))
        badge->Get<Text>()->SetText(count > MostCounted ? "99+" : std::to_string(count));
    }
    if (shown == Tab::None) shown = CurrentTab();
    // Tabs count from 1 and pages from 0, so the tab with the value 2 is page 1.
    _tabs->Select(static_cast<int>(shown) - 1);
  }
  // A negative selection counts as the first page.
  Tab CurrentTab() const { return static_cast<Tab>(std::max(_tabs->Selected(), 0) + 1); }
  TList& List() const { return *_rowList; }

 protected:
  void OnCreate() override {
    // The order has to follow the values of the tabs, since Fill and CurrentTab convert between
    // the two by adding or taking 1.
    _tabs = TabPages::Create(Owner(),
                             {Page(Tab::Anything, _anythingTab, Texts::AllText),
                              Page(Tab::SingerName, _singerTab, Texts::KaraokeSingerTabText),
                              Page(Tab::SongName, _titleTab, Texts::KaraokeTitleTabText)},
                             0);
  }

 private:
  TabPage Page(Tab tab, TabToggle* toggle, LocalizedText::CatalogueText caption) {
    _toggles[tab] = toggle;
    // Looks the rows up at the time of the call, so it finds those of the latest Fill, or an empty
    // list before the first.
    return {toggle, caption, nullptr, [this, tab] { Show(_rows[tab]); }};
  }
  void Show(const std::vector<Row>& rows) {
    // Goes through all the tabs, because a change turns one toggle on and another off.
    for (const auto& [tab, toggle] : _toggles) {
      if (SceneObject* badge = toggle->Owner()->FindChild("count")) {
        const Theme& theme = Theme::Current();
        badge->Get<Text>()->SetColor(toggle->IsOn() ? theme.OnAccent : theme.InkSoft);
      }
    }
    _rowList->Refill(rows);
    ListNotice::Show(_rowList->Owner(), rows.empty() ? ListState::Empty : ListState::Filled,
                     {Texts::KaraokeNoSongText, "search"});
  }

  std::map<Tab, std::vector<Row>> _rows;
  std::map<Tab, TabToggle*> _toggles;
  TabPages* _tabs = nullptr;

  ELEMENT(TabToggle, _anythingTab);
  ELEMENT(TabToggle, _singerTab);
  ELEMENT(TabToggle, _titleTab);
  ELEMENT(TList, _rowList);
};

}  // namespace Zorvan
