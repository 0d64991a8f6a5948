#include "app/ui/views/ViewTransitionProvider.h"

#include "app/core/scene/ViewTransitionShield.h"

namespace Zorvan {

ViewTransitionProvider::ViewTransitionProvider(ViewTransitionShield* shield) {
  _shield.Shield = shield;
}

IViewTransition& ViewTransitionProvider::Get(ViewClass view) {
  return view.HasEmptyTransition() ? _none : _shield;
}

Task<> ViewTransitionProvider::ShieldTransition::TransitionInAsync(CancelToken token) {
  return Shield->TransitionInAsync(token);
}

Task<> ViewTransitionProvider::ShieldTransition::TransitionOutAsync(CancelToken token) {
  return Shield->TransitionOutAsync(token);
}

}  // namespace Zorvan
