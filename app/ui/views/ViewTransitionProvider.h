#pragma once

#include "app/ui/views/IViewTransition.h"
#include "engine/core/Object.h"

namespace Zorvan {

class ViewTransitionShield;

// The shield covers every change that somebody sees, but those of the views that are marked to do
// without.
class ViewTransitionProvider : public IViewTransitionProvider {
 public:
  explicit ViewTransitionProvider(ViewTransitionShield* shield);
  IViewTransition& Get(ViewClass view) override;

 private:
  class ShieldTransition : public IViewTransition {
   public:
    Task<> TransitionInAsync(CancelToken token) override;
    Task<> TransitionOutAsync(CancelToken token) override;
    Ref<ViewTransitionShield> Shield;
  };

  ShieldTransition _shield;
  IViewTransition _none;
};

}  // namespace Zorvan
