#include "app/karaoke/catalogue/KaraokeTitleLine.h"

#include "engine/core/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

void KaraokeTitleLine::Show(const std::string& title) {
  _title = title;
  Owner()->GetOrAdd<CanvasGroup>()->Alpha = 1;
  _titleText->SetPlainText(title);
  const bool isLong = _titleText->PreferredWidth() > RectTransform::Of(Owner())->Width();
  _titleText->SetAlignment(isLong ? HorizontalAlignment::Left : HorizontalAlignment::Center);
}

Task<> KaraokeTitleLine::ChangeAsync(std::string title, CancelToken token) {
  auto* group = Owner()->GetOrAdd<CanvasGroup>();
  // A change that was broken off has left the old title half faded.
  if (_title == title && group->Alpha == 1) co_return;
  const auto setAlpha = [group](float alpha) { group->Alpha = alpha; };
  co_await Animate(this, group->Alpha, 0.f, FadeSeconds, setAlpha).Wait(token);
  Show(title);
  co_await Animate(this, 0.f, 1.f, FadeSeconds, setAlpha).Wait(token);
}

}  // namespace Zorvan
