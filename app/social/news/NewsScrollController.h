#pragma once

#include "app/api/ops/system/SystemInformation.h"
#include "app/social/news/NewsScrollItem.h"
#include "app/ui/lists/LoopList.h"
#include "app/ui/tabs/TabPages.h"
#include "app/ui/tabs/TabToggle.h"

namespace Zorvan {

// The notices in tabs and pages, the newest first.
class NewsScrollController : public Component {
 public:
  // The place of a tab, and the tag of the notices that it shows.
  enum class NewsType : std::int32_t { All, Event, Bug };
  static constexpr int OnePageItemCount = 10;

  UiEvent<const NewsScrollData&> OnSelectNewsScrollItem;

  void Initialize(List<SystemInformations> list);
  void SetScrollData(NewsType type);
  // Notices outside of their period count too, and leave their page shorter.
  int CurrentPageMax() const;
  void ChangePage(int nextPage);
  void ChangePageWithAnimation(int nextPage);

 protected:
  void OnCreate() override;

 private:
  void SetUpTabs();
  void SetItemData();
  void Select(const NewsScrollData& data) { OnSelectNewsScrollItem.Invoke(data); }
  void DisableRows() { EnableRows(false); }
  void ReleaseRows() { EnableRows(true); }
  void EnableRows(bool isEnabled);

  ELEMENT_LIST(TabToggle, _tab, 3);
  // Tabs slide this sideways, while pages slide the list in it.
  ELEMENT(SceneObject, _tabContent);
  ELEMENT(LoopList<NewsScrollItem>, _scroll);
  ELEMENT(Text, _pageCount);
  ELEMENT(Button, _nextButton);
  ELEMENT(Button, _lastButton);
  ELEMENT(Button, _previousButton);
  ELEMENT(Button, _topButton);
  ELEMENT(Text, _noneText);

  Ref<TabPages> _tabs;
  List<SystemInformations> _newsList;
  std::vector<SystemInformations> _typeRecords;
  int _currentPage = 0;
};

}  // namespace Zorvan
