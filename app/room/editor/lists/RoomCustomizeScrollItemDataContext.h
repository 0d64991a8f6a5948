#pragma once

#include <string>

#include "engine/core/Stream.h"

namespace Zorvan {

// A tile of one of the editor's lists; the list and the tile's view share it.
class RoomCustomizeScrollItemDataContext {
 public:
  virtual ~RoomCustomizeScrollItemDataContext() = default;

  virtual bool IsNft() const { return false; }
  virtual std::string ThumbnailAddress() const = 0;

  bool NeedShowAmount = true;
  // How many more can be placed.
  ObservableValue<int> AvailableAmount{0};
  // It is the room's style.
  ObservableValue<bool> IsSelected{false};
  // It was never listed on this device, and has not been seen yet.
  ObservableValue<bool> IsNewItem{false};
};

}  // namespace Zorvan
