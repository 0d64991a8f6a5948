#pragma once

#include <array>
#include <vector>

#include "app/karaoke/house/KaraokeRoomListScrollItemObject.h"
#include "app/ui/lists/LoopList.h"
#include "app/ui/tabs/TabToggle.h"

namespace Zorvan {

// The open rooms, a tab for each size, and one for the performer whom the player looks for.
class KaraokeRoomListScrollController : public Component {
 public:
  enum class RoomType { Large = 0, Mid = 1, Small = 2, Navi = 3 };
  using Rows = std::vector<KaraokeRoomListScrollItemData>;

  void UpdateListData(Rows dataList);
  Stream<KaraokeRoomListScrollItemData>& OnSelected() {
    return _scrollRect->ItemSelectObservable();
  }

  // The largest rooms are the first tab's; of equal ones the emptier comes first.
  static std::array<Rows, 3> SplitRoomGroup(Rows rows);
  // There are rooms, and none has a place left.
  static bool CheckRoomEmpty(const Rows& rows);

 protected:
  void OnCreate() override;

 private:
  static constexpr int Tabs = 4;
  void SetScrollTab(RoomType tab);

  ELEMENT(TabToggle, _toggleLargeRoom);
  ELEMENT(TabToggle, _toggleMidRoom);
  ELEMENT(TabToggle, _toggleSmallRoom);
  ELEMENT(TabToggle, _toggleNaviRoom);
  ELEMENT(LoopList<KaraokeRoomListScrollItemObject>, _scrollRect);
  ELEMENT(Text, _naviNoneText);
  std::array<Ref<TabToggle>, Tabs> _tabs;
  std::array<Rows, Tabs> _rows;
};

}  // namespace Zorvan
