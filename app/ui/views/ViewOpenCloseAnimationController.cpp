/*
 * Fades and slides a panel and its back button in and out, with a flag on MainSystem raised
 * meanwhile. Closing moves the button out of the panel for the slide and puts it back at the end.
 * ShowAgain undoes the result of a close and uses the button place noted by it, so it has to come
 * after one.
 */
#include "app/ui/views/ViewOpenCloseAnimationController.h"

#include "app/core/MainSystem.h"
#include "app/ui/animation/UiAnimation.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

namespace {

// Set for as long as it lives, also when the screen goes in the middle of its animation.
class AnimationFlag {
 public:
  AnimationFlag() : _mainSystem(MainSystem::Instance()) { Set(true); }
  ~AnimationFlag() { Set(false); }
  AnimationFlag(const AnimationFlag&) = delete;

 private:
  void Set(bool isOn) {
    if (_mainSystem) _mainSystem->IsNowOpenCloseAnimation = isOn;
  }
  Ref<MainSystem> _mainSystem;
};

// Comes so far from the left to where it belongs, which a turn of the screen may change meanwhile.
void SlideIn(RectTransform* button, float distance, double seconds) {
  const Vector2 place = button->AnchoredPosition();
  Animate(button, -distance, 0.f, seconds, [button, home = place, last = place](float x) mutable {
    // A button that is not where the last step left it was moved by something else, and that place
    // becomes its home. Home 40 with x -100 gives -60; if a turn then sets 70, the next step with
    // x -80 gives -10.
    if (button->AnchoredPosition() != last) home = button->AnchoredPosition();
    button->SetAnchoredPosition(home + Vector2{x, 0});
    last = button->AnchoredPosition();
  });
}

}  // namespace

Task<> ViewOpenCloseAnimationController::OpenAnimationAsync() {
  {
    const AnimationFlag flag;
    auto* group = Owner()->GetOrAdd<CanvasGroup>();
    group->Alpha = 0;
    co_await Delay(0.3, LifeToken());
    UiAnimation::DoUifade(group, 0.55);
    UiAnimation::DoUifade(BackButton->Owner()->GetOrAdd<CanvasGroup>(), 0.25);
    UiAnimation::SlideEdgeToCenterHorizontalUnitAsync(Owner(), PanelSlideDistance, true, 0.4)
        .Forget();
    // Within the panel it also makes up for the panel's own way.
    SlideIn(RectTransform::Of(BackButton->Owner()),
            BackButtonSlideDistance / Owner()->WorldScale().X + PanelSlideDistance, 0.4);
    // The moves above are not awaited; this wait matches the 0.4 seconds given to the slides.
    co_await Delay(0.4, LifeToken());
  }
  // The flag went with the scope above, so the callback finds the animation over.
  if (AnimationEndCallBack) AnimationEndCallBack();
}

Task<> ViewOpenCloseAnimationController::CloseAnimationAsync() {
  const AnimationFlag flag;
  MoveBackButtonOut();
  for (SceneObject* leaving : {Owner(), BackButton->Owner()}) {
    auto* group = leaving->GetOrAdd<CanvasGroup>();
    // Starts from the present alpha, so closing a half-faded panel doesn't make it flash up.
    Animate(group, group->Alpha, 0.f, 0.4, [group](float alpha) { group->Alpha = alpha; });
  }
  UiAnimation::SlideCenterToEdgeHorizontalAsync(BackButton->Owner(), BackButtonSlideDistance, false,
                                                0.6)
      .Forget();
  co_await UiAnimation::SlideCenterToEdgeHorizontalAsync(Owner(), PanelSlideDistance, true, 0.6);
  MoveBackButtonIn();
}

void ViewOpenCloseAnimationController::ShowAgain() {
  Owner()->GetOrAdd<CanvasGroup>()->Alpha = 1;
  auto* rect = RectTransform::Of(Owner());
  rect->SetAnchoredPosition({0, rect->AnchoredPosition().Y});
  BackButton->Owner()->GetOrAdd<CanvasGroup>()->Alpha = 1;
  RectTransform::Of(BackButton->Owner())->SetAnchoredPosition(_backButtonPlace);
}

// Beside the panel it doesn't follow it.
void ViewOpenCloseAnimationController::MoveBackButtonOut() {
  SceneObject* button = BackButton->Owner();
  _backButtonParent = button->Parent();
  _backButtonIndex = button->SiblingIndex();
  // Noted while the button is still in the panel, where ShowAgain needs it.
  _backButtonPlace = RectTransform::Of(button)->AnchoredPosition();
  button->SetParent(Owner()->Parent());
}

void ViewOpenCloseAnimationController::MoveBackButtonIn() {
  BackButton->Owner()->SetParent(&*_backButtonParent);
  // Comes after SetParent, since the index counts among the panel's children.
  BackButton->Owner()->SetSiblingIndex(_backButtonIndex);
}

}  // namespace Zorvan
