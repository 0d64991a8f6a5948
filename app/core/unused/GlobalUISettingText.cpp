/*
 * Builds text from control flags and from the settings that contain them. Flags are looked up in a
 * table of names, walked from its end to its start. The settings are written field by field with
 * the TextOf overloads and the flags' own text.
 */
#include "app/core/unused/GlobalUISettingText.h"

#include <iterator>
#include <utility>

#include "app/core/util/TextValue.h"

namespace Zorvan {

namespace {

// The order matters twice: names are put out in it, and an entry further down takes its flags
// before those above it can.
constexpr std::pair<ControlType, const char*> ControlNames[] = {
    {ControlType::Menu, "Menu"},
    {ControlType::Motion, "Motion"},
    {ControlType::Microphone, "Microphone"},
    {ControlType::Camera, "Camera"},
    {ControlType::Chat, "Chat"},
    {ControlType::HUD, "HUD"},
    {ControlType::NameSwitcher, "NameSwitcher"},
    {ControlType::LiverGift, "LiverGift"},
    {ControlType::Live, "Live"},
    {ControlType::FPPCamera, "FPPCamera"},
    {ControlType::Landscape, "Landscape"},
    {ControlType::LeftControls, "LeftControls"},
    {ControlType::TextEmote, "TextEmote"}};

std::string TextOf(bool value) {
  return value ? "True" : "False";
}
std::string TextOf(Vector2 value) {
  return "(" + TextValue(value.X).ToString() + ", " + TextValue(value.Y).ToString() + ")";
}
std::string TextOf(const GridLayoutSetting& grid) {
  return "GridLayoutSetting { PaddingTop = " + std::to_string(grid.PaddingTop) +
         ", ConstraintCount = " + std::to_string(grid.ConstraintCount) +
         ", Spacing = " + TextOf(grid.Spacing) + ", Enable = " + TextOf(grid.Enable) + " }";
}

}  // namespace

// A group stands for its flags.
std::string ToString(ControlType flags) {
  std::string text;
  // Works on a copy, as the number at the end needs the whole value and not just the unnamed rest.
  ControlType left = flags;
  for (auto name = std::rbegin(ControlNames); name != std::rend(ControlNames); ++name) {
    if (!Contain(left, name->first)) continue;
    // A flag that has been named is taken out, so it can't be named again by an entry that shares
    // it.
    left = Remove(left, name->first);
    // Putting each name in front undoes the backward walk: Chat is found first, then "Menu, " goes
    // before it.
    text = name->second + (text.empty() ? "" : ", " + text);
  }
  // Flags without a name leave only the number.
  if (left != ControlType::None) return std::to_string(static_cast<int>(flags));
  // The text is empty here only if no flag was set at all.
  return text.empty() ? "None" : text;
}

// The braces of the nested settings are part of the literals, so a new field has to go before the
// closing brace of its own group.
std::string ToString(const GlobalUISetting& setting) {
  return "GlobalUISetting { EnableOnScreenControl = " + TextOf(setting.EnableOnScreenControl) +
         ", EnableElPanel = " + TextOf(setting.EnableElPanel) +
         ", Control = " + ToString(setting.Control) +
         ", HeadSetting = GlobalHeadSetting { HeadStateLandscape = " +
         TextOf(setting.HeadSetting.HeadStateLandscape) +
         ", HeadStatePortrait = " + TextOf(setting.HeadSetting.HeadStatePortrait) +
         " }, LayoutSetting = ShareControlLayoutSetting { SettingLandscape = " +
         TextOf(setting.LayoutSetting.SettingLandscape) +
         ", SettingPortrait = " + TextOf(setting.LayoutSetting.SettingPortrait) + " } }";
}

}  // namespace Zorvan
