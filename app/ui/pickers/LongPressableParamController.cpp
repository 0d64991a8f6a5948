#include "app/ui/pickers/LongPressableParamController.h"

#include <algorithm>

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
  Theme::Style(_valueText, TextRole::Heading);
  _valueText->SetAlignment(HorizontalAlignment::Center);
  _valueText->Owner()->GetOrAdd<LayoutElement>()->MinWidth = 160;
}

void LongPressableParamController::Prepare(UIButton* button, bool isPlus) {
  button->SetLabel("");
  button->SetIcon(isPlus ? "plus" : "minus");
  auto* size = button->Owner()->GetOrAdd<LayoutElement>();
  size->PreferredWidth = size->PreferredHeight = Theme::Current().ControlHeight;
  size->FlexibleWidth = 0;

  button->AddClickWithAnimation([] {}, Se::Select);
  button->OnTap = [this, isPlus] { UpdateCurrentValue(isPlus, false); };
  button->OnLongTap = [this, isPlus] { UpdateCurrentValue(isPlus, true); };
  button->EnableContinueAct();
  button->LongPressIntervalSeconds = 0.3f;
}

void LongPressableParamController::Init(int value, int min, int max) {
  _min = min;
  _max = max;
  _valueText->SetColor(_activeTextColor);
  SetCurrentValue(value);
}

void LongPressableParamController::SetCurrentValue(int value) {
  SetValueWithoutNotify(value);
  _published.Set(value);
}

void LongPressableParamController::SetValueWithoutNotify(int value) {
  _value = value;
  UpdateValueText();
}

void LongPressableParamController::UpdateCurrentValue(bool isPlus, bool isLongPress) {
  const int step = isLongPress ? ChangeIntervalLong : ChangeIntervalShort;
  SetCurrentValue(isPlus ? std::min(_value + step, _max) : std::max(_value - step, _min));
}

// Where the value may be negative, a positive one has its sign too.
void LongPressableParamController::UpdateValueText() {
  _plusButton->SetInteractable(_value < _max);
  _minusButton->SetInteractable(_value > _min);
  _valueText->SetText((_min < 0 && _value > 0 ? "+" : "") + std::to_string(_value));
}

void LongPressableParamController::SetInteractable(bool interactable) {
  UpdateValueText();
  if (!interactable) ForceDisableButton();
  _valueText->SetColor(interactable ? _activeTextColor : _inactiveTextColor);
}

void LongPressableParamController::ForceDisableButton() {
  _plusButton->SetInteractable(false);
  _minusButton->SetInteractable(false);
}

void LongPressableParamController::SetActiveTextColor(const Color& color, bool isShownNow) {
  _activeTextColor = color;
  if (isShownNow) _valueText->SetColor(color);
}

}  // namespace Zorvan
