#pragma once

#include <map>

#include "app/karaoke/archivelists/KaraokeArchiveListDialogListItem.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "app/ui/lists/PagedList.h"
#include "app/ui/tabs/TabPages.h"
#include "app/ui/tabs/TabToggle.h"

namespace Zorvan {

struct KaraokeArchiveSearchResponseResultCount;

// What the city finds for a word, by singer, title or uploader. Each tab says how much.
class KaraokeArchiveSearchResults : public Component {
 public:
  using Tab = KaraokeSongSearchTabType;
  using Rows = KaraokeArchiveRows::Rows;
  static constexpr int PageSize = 100, MostCounted = 99;

  // Without a word it asks for one.
  void Begin(const std::string& word, Tab tab);
  // The tab stays. An empty word leaves what was found.
  void Search(const std::string& word);
  Stream<KaraokeArchiveListDialogListData>& OnSelect() { return _rowList->ItemSelectObservable(); }

 protected:
  void OnCreate() override;

 private:
  TabPage Page(Tab tab, TabToggle* toggle, LocalizedText::CatalogueText caption);
  void AskForWord();
  void SetWord(const std::string& word);
  void Load();
  // Goes on after the last page, wherever songs that the catalogue lacks were left out.
  Task<Rows> LoadPageAsync(Tab tab, std::string word, std::shared_ptr<int> next, CancelToken token);
  Task<Rows> FindAnythingAsync(std::string word, CancelToken token);
  void ShowCounts(const KaraokeArchiveSearchResponseResultCount& counts);
  void ShowCount(Tab tab, std::int64_t count);

  std::string _inputedText;
  Tab _selectedTab = Tab::Anything;
  std::map<Tab, TabToggle*> _toggles;
  TabPages* _tabs = nullptr;

  ELEMENT(TabToggle, _anythingTab);
  ELEMENT(TabToggle, _singerTab);
  ELEMENT(TabToggle, _titleTab);
  ELEMENT(TabToggle, _uploaderTab);
  ELEMENT(PagedList<KaraokeArchiveListDialogListItem>, _rowList);
};

}  // namespace Zorvan
