#pragma once

#include <array>
#include <optional>

#include "app/room/editor/placement/RoomPlacementAreaController.h"

namespace Zorvan {

class CustomizeRoomItemController;

// Which of the four quarter turns an item can take where it stands.
class CustomizeRoomItemRotationCalculator {
 public:
  void Init(std::vector<Ref<RoomPlacementAreaController>> areas) { _areas = std::move(areas); }

  // Works the turns out anew, and tells whether there is a choice.
  bool CheckRotatable(const CustomizeRoomItemController& item);
  // -1 for a rotation that is none of the four.
  static int CalcIndex(Quaternion rotation);
  // The next turn that fits; the index follows it.
  std::optional<Quaternion> TryRotate(int& currentIndex) const;

 private:
  bool IsClear(const CustomizeRoomItemController& item, const Bounds& box) const;
  bool BoundsOtherKind(const Collider& collider, RoomPlacementType type) const;

  std::vector<Ref<RoomPlacementAreaController>> _areas;
  std::array<bool, 4> _isEnable{};
};

}  // namespace Zorvan
