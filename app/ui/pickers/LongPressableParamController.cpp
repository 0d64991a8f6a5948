/*
 * Keeps a whole number and steps it with two buttons. Taps and holds reach UpdateCurrentValue,
 * which limits the result and hands it to SetCurrentValue; that stores it, refreshes text and
 * buttons, and publishes it. The bounds also decide which button takes taps. FitParts derives the
 * text size and the spacing from the button size.
 */
#include "app/ui/pickers/LongPressableParamController.h"

#include <algorithm>
#include <cmath>

#include "app/ui/animation/UiAnimation.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

void LongPressableParamController::BuildParts() {
  if (Get<LayoutGroup>()) return;
  auto* row = Owner()->Add<HorizontalLayoutGroup>();
  row->Alignment = ChildAlignment::MiddleCenter;
  row->Spacing = Theme::Current().Space;
}

void LongPressableParamController::OnCreate() {
  Prepare(_plusButton, true);
  Prepare(_minusButton, false);
  // It may have been given its value, in a colour, before it is first seen.
  const Color color = _valueText->GetColor();
  Theme::Style(_valueText, TextRole::Heading);
  _valueText->SetColor(color);
  _valueText->SetAlignment(HorizontalAlignment::Center);
  FitParts();
}

void LongPressableParamController::SetButtonSize(float size) {
  _buttonSize = size;
  FitParts();
}

void LongPressableParamController::FitParts() {
  const Theme& theme = Theme::Current();
  const float size = _buttonSize > 0 ? _buttonSize : theme.ControlHeight;
  for (UIButton* button : {_minusButton.Get(), _plusButton.Get()}) {
    auto* place = button->Owner()->GetOrAdd<LayoutElement>();
    place->PreferredWidth = place->PreferredHeight = size;
    place->FlexibleWidth = 0;
  }
  // At half the theme's ControlHeight, scale is 0.5: the value is at least 80 wide, its font about
  // 0.71 of HeadingSize and the spacing a quarter of Space.
  const float scale = size / theme.ControlHeight;
  _valueText->Owner()->GetOrAdd<LayoutElement>()->MinWidth = 160 * scale;
  _valueText->SetFontSize(theme.HeadingSize * std::sqrt(scale));
  if (auto* row = Get<HorizontalLayoutGroup>()) row->Spacing = theme.Space * scale * scale;
}

void LongPressableParamController::Prepare(UIButton* button, bool isPlus) {
  Theme::Style(button, ButtonStyle::Secondary);
  button->SetLabel("");
  button->SetIcon(isPlus ? "plus" : "minus");
  button->AddClickSeEvent(Se::Select);
  // It takes taps while it bounces: whoever taps quickly means each of them.
  button->OnClick.AddListener([button, bounce = Task<>()]() mutable {
    // The task lives in the listener, so each button has its own. A tap during a bounce still
    // counts but starts no second one.
    if (!bounce.IsPending()) bounce = UiAnimation::ClickAnimationAsync(button->Owner());
  });
  button->OnTap = [this, isPlus] { UpdateCurrentValue(isPlus, false); };
  button->OnLongTap = [this, isPlus] { UpdateCurrentValue(isPlus, true); };
  button->EnableContinueAct();
  button->LongPressIntervalSeconds = 0.3f;
}

void LongPressableParamController::Init(int value, int min, int max) {
  // The bounds come before the value, as the buttons are set by comparing with them. The value
  // itself isn't limited here.
  _min = min;
  _max = max;
  _valueText->SetColor(_activeTextColor);
  SetCurrentValue(value);
}

void LongPressableParamController::SetCurrentValue(int value) {
  // Stored before it is published, so an observer that asks CurrentValue gets the new one.
  SetValueWithoutNotify(value);
  _published.Set(value);
}

void LongPressableParamController::SetValueWithoutNotify(int value) {
  _value = value;
  UpdateValueText();
}

void LongPressableParamController::UpdateCurrentValue(bool isPlus, bool isLongPress) {
  const int step = isLongPress ? ChangeIntervalLong : ChangeIntervalShort;
  // With a value of 95, a step of 10 and a maximum of 99, plus gives 99.
  SetCurrentValue(isPlus ? std::min(_value + step, _max) : std::max(_value - step, _min));
}

// Where the value may be negative, a positive one has its sign too.
void LongPressableParamController::UpdateValueText() {
  _plusButton->SetInteractable(_value < _max);
  _minusButton->SetInteractable(_value > _min);
  // With a minimum of -5, 3 reads +3 and 0 reads 0; with a minimum of 0, 3 reads 3.
  _valueText->SetText((_min < 0 && _value > 0 ? "+" : "") + std::to_string(_value));
}

void LongPressableParamController::SetInteractable(bool interactable) {
  // Sets the buttons by the bounds first, so enabling at the maximum leaves plus off.
  UpdateValueText();
  if (!interactable) ForceDisableButton();
  _valueText->SetColor(interactable ? _activeTextColor : _inactiveTextColor);
}

void LongPressableParamController::ForceDisableButton() {
  // Holds until UpdateValueText next sets both buttons by the bounds.
  _plusButton->SetInteractable(false);
  _minusButton->SetInteractable(false);
}

void LongPressableParamController::SetActiveTextColor(const Color& color, bool isShownNow) {
  _activeTextColor = color;
  // Otherwise the colour shows at the next Init or SetInteractable(true).
  if (isShownNow) _valueText->SetColor(color);
}

}  // namespace Zorvan
