#pragma once

#include "engine/core/Component.h"
#include "engine/device/DeviceScreen.h"
#include "engine/graphics/Rect.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

// Keeps its rectangle clear of notches and of the status bar; disabled, it fills its parent.
class SafeAreaPanel : public Component {
 public:
  bool NeedRefresh() const { return !(_last == Look()); }
  void Refresh();

 protected:
  void OnEnabled() override;
  void OnEachFrame() override;
  void OnDisabled() override;

 private:
  struct ScreenState {
    Rect SafeArea;
    Vector2 Size;
    ScreenOrientation Orientation = ScreenOrientation::AutoRotation;
    bool operator==(const ScreenState&) const = default;
  };

  static ScreenState Look();

  ScreenState _last;
};

}  // namespace Zorvan
