/*
 * Builds a text and an inactive scroll view under one object, then hangs the text either directly
 * on that object or in the scroll view's content, depending on the height it wants. BuildParts
 * must have run before SetText, which uses both parts.
 */
#include "app/ui/lists/ScrollableTextController.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

void ScrollableTextController::BuildParts() {
  if (_infoText) return;
  auto* column = Owner()->GetOrAdd<VerticalLayoutGroup>();
  _scroll = CreateWidget<ScrollView>("Scroll", Owner());
  _scroll->Owner()->GetOrAdd<LayoutElement>();
  _scroll->SetActive(false);
  column->Spacing = 0;
  _infoText = CreateUi("text", Owner())->Add<Text>();
}

void ScrollableTextController::SetText(std::string text, float bodyMaxHeight) {
  _infoText->SetText(std::move(text));
  const float height = _infoText->PreferredHeight(RectTransform::Of(Owner())->Width());
  // A text exactly as high as the limit doesn't scroll: with a limit of 100, 100 stays plain and
  // 101 scrolls.
  _isScrollable = height > bodyMaxHeight;
  _scroll->Owner()->Get<LayoutElement>()->PreferredHeight = bodyMaxHeight;
  _scroll->SetActive(_isScrollable);
  _infoText->Owner()->SetParent(_isScrollable ? _scroll->Content()->Owner() : Owner(), false);
}

}  // namespace Zorvan
