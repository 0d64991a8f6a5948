/*
 * Splits the open rooms into three size tabs and one for the performer being looked for, and shows
 * one tab at a time. UpdateListData stores the rows and picks the opening tab; from then on the
 * toggles only choose which stored rows SetScrollTab shows. OnCreate must run first, since it
 * fills _tabs.
 */
#include "app/karaoke/house/KaraokeRoomListScrollController.h"

#include <algorithm>
#include <map>

#include "app/karaoke/KaraokeTexts.h"
#include "app/ui/sound/Se.h"
#include "app/world/livers/LiverNavigationTarget.h"
#include "app/world/maps/NavigationManager.h"
#include "engine/ui/ToggleGroup.h"

namespace Zorvan {

void KaraokeRoomListScrollController::OnCreate() {
  _tabs = {_toggleLargeRoom.Get(), _toggleMidRoom.Get(), _toggleSmallRoom.Get(),
           _toggleNaviRoom.Get()};
  const LocalizedText::CatalogueText captions[] = {
      Texts::KaraokeLargeRoomsText, Texts::KaraokeMidRoomsText, Texts::KaraokeSmallRoomsText,
      Texts::KaraokeNaviRoomsText};
  auto* group = Owner()->GetOrAdd<ToggleGroup>();
  // One index serves _tabs, captions, _rows and RoomType, so all four must keep the same order.
  for (int i = 0; i < Tabs; ++i) {
    _tabs[i]->SetCaption(captions[i]);
    _tabs[i]->SetGroup(group);
    _tabs[i]->AddClickSeEvent(Se::Select);
    _tabs[i]->OnValueChanged.AddListener([this, i](bool isOn) {
      if (isOn) SetScrollTab(static_cast<RoomType>(i));
    });
  }
}

void KaraokeRoomListScrollController::UpdateListData(Rows dataList) {
  const bool isSearching = dynamic_cast<const LiverNavigationTarget*>(
      NavigationManager::Current().navigationTarget.get());
  // Copied before SplitRoomGroup takes the rows, so such a room can also stand in its size tab.
  Rows found;
  std::ranges::copy_if(dataList, std::back_inserter(found),
                       [](const auto& row) { return row.Liver.has_value(); });
  const std::array<Rows, 3> sizes = SplitRoomGroup(std::move(dataList));
  _rows = {sizes[0], sizes[1], sizes[2], std::move(found)};
  for (int i = 0; i < Tabs; ++i) _tabs[i]->SetNotificationShowState(CheckRoomEmpty(_rows[i]));
  _toggleNaviRoom->SetActive(isSearching);
  const RoomType first = isSearching ? RoomType::Navi : RoomType::Large;
  // The listener stays silent here, so SetScrollTab has to be called by hand.
  _tabs[static_cast<int>(first)]->SetIsOnWithoutNotify(true);
  SetScrollTab(first);
}

std::array<KaraokeRoomListScrollController::Rows, 3>
KaraokeRoomListScrollController::SplitRoomGroup(Rows rows) {
  std::ranges::stable_sort(
      rows, {}, [](const auto& row) { return std::pair(-row.UserLimit, row.UserCount); });
  std::array<Rows, 3> groups;
  std::vector<std::int32_t> order;
  // Groups take tabs in the order they first turn up: sorted limits 20, 20, 10 with groups 7, 7, 3
  // put group 7 in the first tab and group 3 in the second. Rows of a fourth group are dropped.
  for (auto& row : rows) {
    auto place = std::ranges::find(order, row.RoomGroupId);
    if (place == order.end()) place = order.insert(place, row.RoomGroupId);
    const auto group = static_cast<std::size_t>(place - order.begin());
    if (group < groups.size()) groups[group].push_back(std::move(row));
  }
  return groups;
}

// An empty tab gives false, and so does one with rooms at 8/8 and 3/8.
bool KaraokeRoomListScrollController::CheckRoomEmpty(const Rows& rows) {
  return !rows.empty() && std::ranges::all_of(rows, &KaraokeRoomListScrollItemData::IsFull);
}

void KaraokeRoomListScrollController::SetScrollTab(RoomType tab) {
  const Rows& rows = _rows[static_cast<int>(tab)];
  _scrollRect->Refill(rows);
  _naviNoneText->SetText(tab == RoomType::Navi ? Texts::KaraokeNaviNoneText()
                                               : Texts::KaraokeNoRoomsText());
  _naviNoneText->SetActive(rows.empty());
}

}  // namespace Zorvan
