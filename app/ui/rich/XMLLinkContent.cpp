/*
 * Shows and hides the lines of a link block, sets their sizes and moves their arrows to and from a
 * resting place at x 0. Since the block is used again for other rows, Reset has to come before a
 * new one is filled, and PlayArrowIconAnimation after it.
 */
#include "app/ui/rich/XMLLinkContent.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

void XMLLinkContent::Reset() {
  KillTween();
  // Takes back sizes set for an earlier block, so that they don't shape the next one.
  for (std::size_t i = 0; i < Count(); ++i) SetLayoutElement(i, -1, -1);
  Owner()->GetOrAdd<LayoutElement>()->PreferredHeight = -1;
}

void XMLLinkContent::SetActive(std::size_t index, bool enable) {
  _textItemRoot[index]->SetActive(enable);
}

void XMLLinkContent::SetLayoutElement(std::size_t index, float width, float height) {
  auto* layout = _textItemRoot[index]->GetOrAdd<LayoutElement>();
  layout->PreferredWidth = width;
  layout->PreferredHeight = height;
}

void XMLLinkContent::SetRectTransformHeight(float height) {
  Owner()->GetOrAdd<LayoutElement>()->PreferredHeight = height + TEXT_MARGIN;
}

void XMLLinkContent::PlayArrowIconAnimation() {
  // Ends a running animation first, so that two never move the same arrows.
  KillTween();
  _sequence = Animate(this, 0.f, 4.f, 0.6, [this](float x) { PlaceArrows(x); },
                      {.Ease = Ease::InOutSine, .Loops = -1});
}

void XMLLinkContent::KillTween() {
  _sequence.Stop();
  // A stopped animation leaves the arrows somewhere between 0 and 4.
  PlaceArrows(0);
}

void XMLLinkContent::PlaceArrows(float x) {
  for (SceneObject* arrow : _arrowIcon) {
    auto* rect = RectTransform::Of(arrow);
    // Only X is animated; Y stays where the layout of the line has it.
    rect->SetAnchoredPosition({x, rect->AnchoredPosition().Y});
  }
}

}  // namespace Zorvan
