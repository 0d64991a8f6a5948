#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/core/Component.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// Stands beside a zombie's animator, and tells when a strike lands.
class ZombieAnimationEventReceiver : public Component, public IAnimationEventReceiver {
 public:
  Stream<Unit>& OnAttackReachedObservable() { return _onAttackReached; }

  void OnAttackReached() { _onAttackReached.Publish(); }
  void OnAnimationEvent(const AnimationEvent& event) override {
    if (event.Name == "OnAttackReached") OnAttackReached();
  }

 private:
  Subject<> _onAttackReached;
};

}  // namespace Zorvan
