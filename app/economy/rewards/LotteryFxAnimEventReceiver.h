#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/core/Component.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// Beside the animator of a draw's effect, whose clips say when it shines and when it fades.
class LotteryFxAnimEventReceiver : public Component, public IAnimationEventReceiver {
 public:
  void OnFxStart() { _onFxStart.Publish(); }
  void OnFxEnd() { _onFxEnd.Publish(); }
  Stream<Unit>& OnFxStartObservable() { return _onFxStart; }
  Stream<Unit>& OnFxEndObservable() { return _onFxEnd; }

  void OnAnimationEvent(const AnimationEvent& event) override {
    if (event.Name == "OnFxStart") OnFxStart();
    if (event.Name == "OnFxEnd") OnFxEnd();
  }

 private:
  Subject<Unit> _onFxStart;
  Subject<Unit> _onFxEnd;
};

}  // namespace Zorvan
