#include "engine/ui/ScrollFit.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/ui/LayoutPass.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/ScrollView.h"

namespace Zorvan {

namespace {

// Less than this can't be read or scrolled in comfort.
constexpr float SmallestHeight = 200;

}  // namespace

LayoutSize ScrollFit::Measure(Axis axis) {
  const float wish = LayoutPass::Measure(Get<ScrollView>()->Content(), axis).Preferred;
  return {axis == Axis::Vertical ? std::min(wish, SmallestHeight) : 0, wish, 0};
}

void ScrollFit::Arrange(Axis axis) {
  if (axis == Axis::Horizontal) return;
  auto* scroll = Get<ScrollView>();
  const float wish = LayoutPass::Measure(scroll->Content(), axis).Preferred;
  scroll->Vertical = wish > Rect()->Height() + 1;
  // Shadows may reach out of a content that stands still.
  if (auto* mask = scroll->Viewport()->Get<RectMask>()) mask->SetEnabled(scroll->Vertical);
}

}  // namespace Zorvan
