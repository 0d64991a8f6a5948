/*
 * Folds a panel sideways while its background fades. Initialize has to run before the first
 * opening or closing, because it measures the two end positions, and again if the width changes.
 * Both tweens are members, so a new motion or Set stops the one before it. The task that is
 * returned follows the slide; the fade runs beside it.
 */
#include "app/ui/sidemenu/animations/SideMenuSlideAnimation.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

SideMenuSlideAnimation::SideMenuSlideAnimation(CanvasGroup* background, RectTransform* viewPortRect,
                                               bool isReverse)
    : _background(background), _viewPortRect(viewPortRect), _isReverse(isReverse) {}

bool SideMenuSlideAnimation::IsOpenSideMenu() const {
  // Alpha is exactly 1 only when fully faded in, so a panel halfway through counts as not open.
  return _background->Alpha == 1;
}

void SideMenuSlideAnimation::Initialize() {
  const float y = _viewPortRect->AnchoredPosition().Y;
  _openPosition = {0, y};
  // A panel 300 wide is open at x 0 and closed at -300, to the left. Reversed, it is open at -300
  // and closed at 0.
  _closePosition = {-_viewPortRect->Width(), y};
  if (_isReverse) std::swap(_openPosition, _closePosition);
}

void SideMenuSlideAnimation::Set(Vector2 position, float alpha) {
  _fade.Stop();
  _slide.Stop();
  _viewPortRect->SetAnchoredPosition(position);
  _background->Alpha = alpha;
}

Task<> SideMenuSlideAnimation::OpenAsync(CancelToken token) {
  Fade(1, OpenDuration, token);
  return SlideAsync(_openPosition, _isReverse ? Ease::OutQuad : Ease::OutBack, token);
}

Task<> SideMenuSlideAnimation::CloseAsync(CancelToken token) {
  Fade(0, CloseDuration, token);
  return SlideAsync(_closePosition, Ease::Default, token);
}

void SideMenuSlideAnimation::Fade(float alpha, double seconds, CancelToken token) {
  _fade.Stop();
  _fade = Animate(this, _background->Alpha, alpha, seconds,
                  [this](float now) { _background->Alpha = now; });
  _fade.Wait(token).Forget();
}

Task<> SideMenuSlideAnimation::SlideAsync(Vector2 position, Ease ease, CancelToken token) {
  _slide.Stop();
  _slide =
      Animate(this, _viewPortRect->AnchoredPosition(), position, CloseDuration,
              [this](Vector2 now) { _viewPortRect->SetAnchoredPosition(now); }, {.Ease = ease});
  return _slide.Wait(token);
}

}  // namespace Zorvan
