/*
 * Moves the left edge of a mask between zero, which uncovers the whole width, and a padding that
 * leaves only the width of the resting ground. Opening and closing measure the padding first and
 * then share one tween; SetEndState stops it, clears the padding and brings the resting parts
 * back.
 */
#include "app/ui/sidemenu/animations/SidemenuOpenCloseAnimation.h"

#include "engine/ui/RectTransform.h"

namespace Zorvan {

void SidemenuOpenCloseAnimation::SetParts(SceneObject* bg, SceneObject* arrowIcon) {
  _bg = bg;
  _arrowIcon = arrowIcon;
}

void SidemenuOpenCloseAnimation::InitParam() {
  // An owner 1000 wide with a ground of 300 gives a padding of 700.
  _closePaddingValue = RectTransform::Of(Owner())->Width() - RectTransform::Of(_bg)->Width();
}

void SidemenuOpenCloseAnimation::OpenAnimation(CancelToken token) {
  InitParam();
  MoveEdge(_closePaddingValue, 0, _openDuration, token);
}

void SidemenuOpenCloseAnimation::CloseAnimation(CancelToken token) {
  InitParam();
  MoveEdge(0, _closePaddingValue, _closeDuration, token);
}

void SidemenuOpenCloseAnimation::MoveEdge(float from, float to, double seconds, CancelToken token) {
  SetStartState();
  _move.Stop();
  _bgRectMask->Left = from;
  _move = Animate(this, from, to, seconds, [this](float left) { _bgRectMask->Left = left; });
  _move.Wait(token).Forget();
}

void SidemenuOpenCloseAnimation::SetEndState() {
  _move.Stop();
  _bgRectMask->Left = 0;
  SetAtRest(true);
}

void SidemenuOpenCloseAnimation::SetAtRest(bool isAtRest) {
  _bg->SetActive(isAtRest);
  _arrowIcon->SetActive(isAtRest);
  _tempBg->SetActive(!isAtRest);
}

}  // namespace Zorvan
