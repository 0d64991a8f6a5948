#pragma once

#include "app/ui/views/ViewClass.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Covers the screen while one main view takes another's place. The default covers nothing.
class IViewTransition {
 public:
  virtual ~IViewTransition() = default;
  virtual Task<> TransitionInAsync(CancelToken token) { co_return; }
  virtual Task<> TransitionOutAsync(CancelToken token) { co_return; }
};

class IViewTransitionProvider {
 public:
  virtual ~IViewTransitionProvider() = default;
  // For a change to the view, or back from it.
  virtual IViewTransition& Get(ViewClass view) = 0;
};

class DefaultViewTransitionProvider : public IViewTransitionProvider {
 public:
  IViewTransition& Get(ViewClass view) override { return _transition; }

 private:
  IViewTransition _transition;
};

}  // namespace Zorvan
