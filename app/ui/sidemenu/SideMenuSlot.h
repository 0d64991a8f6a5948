#pragma once

namespace Zorvan {

// The places of the side menu, in their order. Each has its icon and its caption; one that no
// feature has filled is not shown.
enum class SideMenuSlot {
  Profile,
  Move,
  ReturnToMyRoom,
  News,
  FullMap,
  Friend,
  Invite,
  DressUp,
  MyRoomCustomize,
  ItemBox,
  Shop,
  Lottery,
  Binder,
  StreamMenu,
  Management,
  Setting
};

}  // namespace Zorvan
