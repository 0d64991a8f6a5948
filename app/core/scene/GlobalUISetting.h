/*
 * Describes, as plain values that can be compared, which parts of the global UI a scene wants. The
 * controls are bit flags, which the functions at the end combine, remove and test; the other
 * settings are nested structs with their own defaults.
 */
#pragma once

#include <cstdint>

#include "engine/graphics/Vector2.h"

namespace Zorvan {

struct GlobalHeadSetting {
  bool HeadStateLandscape = false;
  bool HeadStatePortrait = true;

  bool operator==(const GlobalHeadSetting&) const = default;
};

struct GridLayoutSetting {
  int PaddingTop = 0;
  int ConstraintCount = 0;
  Vector2 Spacing;
  bool Enable = false;

  bool operator==(const GridLayoutSetting&) const = default;
};

struct ShareControlLayoutSetting {
  GridLayoutSetting SettingLandscape{
      .PaddingTop = 65, .ConstraintCount = 2, .Spacing = {40, 40}, .Enable = true};
  GridLayoutSetting SettingPortrait{
      .PaddingTop = 292, .ConstraintCount = 1, .Spacing = {0, 43.3f}, .Enable = false};

  bool operator==(const ShareControlLayoutSetting&) const = default;
};

// What of the global UI a scene wants.
struct GlobalUISetting {
  // Each single control has its own bit, so a new one needs an unused power of two.
  enum class ControlType : std::int32_t {
    None = 0,
    Menu = 1,
    Motion = 2,
    Microphone = 4,
    Camera = 8,
    Chat = 16,
    HUD = 32,
    NameSwitcher = 64,
    LiverGift = 128,
    Live = 256,
    FPPCamera = 512,
    Landscape = 1024,
    TextEmote = 2048,
    // 16 + 64 + 512 + 1024 = 1616.
    LeftControls = Chat | NameSwitcher | FPPCamera | Landscape
  };

  // The on-screen sticks.
  bool EnableOnScreenControl = false;
  // The currency panel.
  bool EnableElPanel = false;
  ControlType Control = ControlType::None;
  GlobalHeadSetting HeadSetting;
  ShareControlLayoutSetting LayoutSetting;

  bool operator==(const GlobalUISetting&) const = default;
};

using ControlType = GlobalUISetting::ControlType;

// Menu | Camera is 1 | 8 = 9.
constexpr ControlType operator|(ControlType a, ControlType b) {
  return static_cast<ControlType>(static_cast<int>(a) | static_cast<int>(b));
}
// Flags that are not set are ignored: taking Camera from 9 leaves 1, and taking it again changes
// nothing.
constexpr ControlType Remove(ControlType from, ControlType flags) {
  return static_cast<ControlType>(static_cast<int>(from) & ~static_cast<int>(flags));
}
// Whether all the flags are set.
constexpr bool Contain(ControlType set, ControlType flags) {
  // Chat alone does not contain LeftControls, as all four bits are needed. None is contained in
  // every set.
  return (static_cast<int>(set) & static_cast<int>(flags)) == static_cast<int>(flags);
}

}  // namespace Zorvan
