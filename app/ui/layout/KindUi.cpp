/*
 * Fades a panel through the alpha of its canvas group. Show() and Hide() both go through FadeTo(),
 * which replaces the running fade and starts from the alpha reached so far, so turning round
 * midway makes no jump.
 */
#include "app/ui/layout/KindUi.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

void KindUi::OnCreate() {
  _group = Owner()->GetOrAdd<CanvasGroup>();
  _group->Alpha = 0;
}

void KindUi::Show() {
  Owner()->SetActive(true);
  FadeTo(1, nullptr);
}

void KindUi::Hide() {
  if (!Owner()->IsActive()) return;
  FadeTo(0, [this] {
    if (WhenHidden == HideType::Destroy) Destroy(Owner());
    if (WhenHidden == HideType::Disable) Owner()->SetActive(false);
  });
}

void KindUi::FadeTo(float alpha, std::function<void()> onCompleted) {
  _fade.Stop();
  // No input until the fade has ended.
  _group->Interactable = false;
  _fade =
      Animate(this, Duration,
              [this, from = _group->Alpha, alpha, onCompleted = std::move(onCompleted)](float way) {
                _group->Alpha = from + (alpha - from) * way;
                if (way < 1) return;
                if (onCompleted) onCompleted();
                // The callback may have destroyed the panel, and the group with it.
                if (_group) _group->Interactable = true;
              },
              {.Ease = Ease::Linear, .Clock = TimeKind::Unscaled});
}

}  // namespace Zorvan
