/*
 * Keeps an on or off value and passes real changes on in a fixed order: store, show, turn off the
 * rest of the group, then tell listeners. Clicks and SetIsOn meet in Set, which ignores a value
 * that is already there. SetGroup edits the group's list directly, so that list and _group change
 * together.
 */
#include "engine/ui/Toggle.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/ControlSound.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"
#include "engine/ui/ToggleGroup.h"

namespace Zorvan {

void Toggle::Set(bool isOn, bool notify) {
  if (isOn == _isOn) return;
  _isOn = isOn;
  // The value and the mark are already new when the group acts, so listeners of the toggles turned
  // off there find this one on.
  ShowValue();
  if (isOn && _group) _group->TurnOthersOff(this, notify);
  // A listener of the old one may have changed its mind.
  if (notify && _isOn == isOn) OnValueChanged.Invoke(isOn);
}

void Toggle::SetLabel(std::string text) {
  if (auto* label = GetInChildren<Text>(true)) label->SetText(std::move(text));
}

void Toggle::AddClickSeEvent(const std::string& sound) {
  // Captures a copy of the name, as the listener outlives this call. Calling it again adds a
  // second listener, not a replacement.
  OnValueChanged.AddListener([sound](bool isOn) {
    if (isOn) ControlSound::Play(sound);
  });
}

void Toggle::AddClickSeEventForNonGroup(const std::string& sound) {
  OnValueChanged.AddListener([sound](bool) { ControlSound::Play(sound); });
}

void Toggle::SetGroup(ToggleGroup* group) {
  if (group == _group) return;
  if (_group) {
    // Also clears out references to toggles that are gone.
    std::erase_if(_group->_toggles,
                  [this](const Ref<Toggle>& toggle) { return !toggle || toggle.Get() == this; });
  }
  _group = group;
  if (!group) return;
  // Asked before this toggle joins; afterwards its own value could count as the one already on.
  const bool isTaken = group->IsAnyOn();
  std::erase(group->_toggles, nullptr);
  group->_toggles.emplace_back(this);
  // Goes through SetIsOn, so listeners hear that the joining toggle went off.
  if (isTaken && _isOn) SetIsOn(false);
}

void Toggle::SetMark(Graphic* mark) {
  _mark = mark;
  ShowValue();
}

void Toggle::ShowValue() {
  if (!_mark) return;
  // A mark on the toggle's own object is merely disabled; making that object inactive would switch
  // off the toggle with it.
  if (_mark->Owner() == Owner()) {
    _mark->SetEnabled(_isOn);
  } else {
    _mark->SetActive(_isOn);
  }
}

void Toggle::OnPointerClick(PointerEvent& event) {
  if (!IsActiveAndEnabled() || !Reacts()) return;
  // Where the group wants one choice to remain, a click on the chosen toggle changes nothing.
  // SetIsOn has no such check, so code can still turn it off.
  if (_isOn && _group && !_group->AllowAllOff) return;
  SetIsOn(!_isOn);
}

void Toggle::BuildParts() {
  const Theme& theme = Theme::Current();
  auto* rect = RectTransform::Of(Owner());
  if (!rect->HasGivenSize()) rect->SetSize({480, 88});
  if (!Get<Graphic>()) Owner()->Add<Graphic>();
  if (_mark || !Owner()->Children().empty()) return;

  constexpr float BoxSize = 60;
  auto* box = CreateUi("Box", Owner())->Add<Image>();
  box->Rect()->Pin({0, 0.5f}, {0, 0}, {BoxSize, BoxSize});
  box->SetColor(theme.Surface);
  box->SetCorners(theme.CornerSmall);
  box->SetBorder(theme.InkSoft, 4);
  SetTargetGraphic(box);

  auto* mark = CreateUi("Mark", box->Owner())->Add<Image>();
  mark->Rect()->Stretch();
  mark->SetColor(theme.Accent);
  mark->SetCorners(theme.CornerSmall);
  // Lies inside the mark, so it appears and vanishes with it.
  auto* check = CreateUi("Check", mark->Owner())->Add<Image>();
  check->Rect()->Stretch(8, 8, 8, 8);
  check->SetColor(theme.OnAccent);
  check->SetIcon("check");
  // Shows the present value at once, which hides the new mark if the toggle is off.
  SetMark(mark);

  auto* label = CreateUi("Label", Owner())->Add<Text>();
  // Starts at 60 + 24 = 84 with the default spacing, clear of the box.
  label->Rect()->Stretch(BoxSize + theme.Space, 0, 0, 0);
  Theme::Style(label, TextRole::Body);
  label->SetAlignment(HorizontalAlignment::Left);
}

}  // namespace Zorvan
