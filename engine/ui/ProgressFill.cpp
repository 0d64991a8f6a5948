/*
 * Keeps a value between 0 and 1 and shows it as the width of a child rectangle; a new value and a
 * new fill both end in ShowValue, so they may come in either order.
 */
#include "engine/ui/ProgressFill.h"

#include <algorithm>

#include "engine/ui/Image.h"
#include "engine/ui/SliderDirection.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

void ProgressFill::SetValue(float value) {
  _value = std::clamp(value, 0.f, 1.f);
  ShowValue();
}

RectTransform* ProgressFill::Fill() const { return _fill; }

void ProgressFill::SetFill(RectTransform* fill) {
  _fill = fill;
  ShowValue();
}

void ProgressFill::ShowValue() {
  if (_fill) SpanOn(_fill, SliderDirection::LeftToRight, 0, _value);
}

void ProgressFill::BuildParts() {
  const Theme& theme = Theme::Current();
  constexpr float Thickness = 24;
  auto* rect = RectTransform::Of(Owner());
  if (!rect->HasGivenSize()) rect->SetSize({600, Thickness});
  if (!Get<Graphic>()) {
    auto* track = Owner()->Add<Image>();
    track->SetColor(theme.AccentPale);
    track->SetCorners(Thickness / 2);
  }
  // A fill that was set, or any child at all, stops the making of a default one, so a second call
  // adds nothing here.
  if (_fill || !Owner()->Children().empty()) return;
  auto* fill = CreateUi("Fill", Owner())->Add<Image>();
  fill->Rect()->SetSizeDelta({});
  fill->SetColor(theme.Accent);
  fill->SetCorners(Thickness / 2);
  SetFill(fill->Rect());
}

}  // namespace Zorvan
