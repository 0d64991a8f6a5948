/*
 * Scales a button down, swaps its two pictures at the smallest point and scales it up to 1 again.
 * The immediate variants only do the swap.
 */
#include "app/ui/unused/SideMenuButtonAnimation.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"

namespace Zorvan {

SideMenuButtonAnimation::SideMenuButtonAnimation(SceneObject* buttonRoot, SceneObject* openButton,
                                                 SceneObject* closeButton)
    : _buttonRoot(buttonRoot), _openButton(openButton), _closeButton(closeButton) {}

Task<> SideMenuButtonAnimation::ExecuteAnimationAsync(bool isOpen, CancelToken token) {
  co_await ScaleAsync(AnimScale, token);
  Show(isOpen);
  co_await ScaleAsync(1, token);
}

void SideMenuButtonAnimation::Show(bool isOpen) {
  // The picture offers the next action: an open menu shows the close button, a closed one the open
  // button.
  _openButton->SetActive(!isOpen);
  _closeButton->SetActive(isOpen);
}

Task<> SideMenuButtonAnimation::ScaleAsync(float scale, CancelToken token) {
  // Starts from the present scale, so a run that follows an interrupted one doesn't jump. X stands
  // for all axes because they are set alike.
  co_await Animate(this, _buttonRoot->LocalScale().X, scale, AnimDuration, [this](float now) {
    _buttonRoot->SetLocalScale(Vector3::One() * now);
  }).Wait(token);
  co_await NextFrame(token);
}

}  // namespace Zorvan
