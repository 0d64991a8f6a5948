/*
 * Scrolls a label leftwards, frame by frame, while its text is wider than its owner, and brings it
 * back once the whole width has passed. Enabling the component or changing the text leads to
 * Restart, which returns the label to x 0 and begins the pause that OnLateFrame counts down before
 * it moves anything.
 */
#include "app/ui/unused/TextScroller.h"

#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/Text.h"

namespace Zorvan {

void TextScroller::BuildParts() {
  if ((_label = GetInChildren<Text>(true))) return;
  Owner()->GetOrAdd<RectMask>();
  _label = CreateUi("Label", Owner())->Add<Text>();
  TextStyle style = _label->Style();
  style.Wrap = false;
  style.Vertical = VerticalAlignment::Middle;
  _label->SetStyle(style);
  _label->Rect()->Stretch();
  Owner()->GetOrAdd<LayoutElement>()->PreferredHeight = style.Size * 1.5f;
}

void TextScroller::SetText(std::string text) { _label->SetText(std::move(text)); }

void TextScroller::Restart() {
  _distance = 0;
  _waitTime = ScrollWaitTime;
  if (!_label) return;
  _shownText = _label->GetText();
  _label->Rect()->SetAnchoredPosition({0, _label->Rect()->AnchoredPosition().Y});
}

void TextScroller::OnLateFrame() {
  // Label() lets callers change the text directly, so the text itself is compared here.
  if (_label->GetText() != _shownText) return Restart();
  const double delta = App::Current().Time().Delta();
  if (_waitTime > 0) {
    _waitTime -= delta;
    return;
  }
  const float width = _label->PreferredWidth();
  if (width <= RectTransform::Of(Owner())->Width()) return;
  _distance += ScrollSpeed * static_cast<float>(delta);
  // The overshoot is kept: at a width of 300, a distance of 302 becomes 2, and the label rests at
  // -2 during the pause.
  if (_distance > width) {
    _distance -= width;
    _waitTime = ScrollWaitTime;
  }
  _label->Rect()->SetAnchoredPosition({-_distance, _label->Rect()->AnchoredPosition().Y});
}

}  // namespace Zorvan
