#include "app/ui/views/ViewTransitionProvider.h"

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/scene/ViewTransitionShield.h"

namespace Zorvan {

ViewTransitionProvider::ViewTransitionProvider(ViewTransitionShield* shield) {
  _shield.Shield = shield;
}

IViewTransition& ViewTransitionProvider::Get(ViewClass view) {
  // A scene that loads opens its view behind the cover of the journey, where nobody sees it come.
  const bool isUnseen = MainSystem::Instance()->SceneTransition->IsGoingToScene();
  return isUnseen || view.HasEmptyTransition() ? _none : _shield;
}

Task<> ViewTransitionProvider::ShieldTransition::TransitionInAsync(CancelToken token) {
  return Shield->TransitionInAsync(token);
}

Task<> ViewTransitionProvider::ShieldTransition::TransitionOutAsync(CancelToken token) {
  return Shield->TransitionOutAsync(token);
}

}  // namespace Zorvan
