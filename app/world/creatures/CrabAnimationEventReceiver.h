/*
 * Turns named events of the crab's animation into streams that other code can wait for. The names
 * must match those in the clips letter for letter; any other name is ignored. CrabController waits
 * for the two finished streams to learn when a climb has ended.
 */
#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/core/Component.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// Beside the crab's animator.
class CrabAnimationEventReceiver : public Component, public IAnimationEventReceiver {
 public:
  Subject<> OnClimbingDownObservable;
  Subject<> OnFinishedClimbUpObservable;
  Subject<> OnFinishedClimbDownObservable;

  void OnAnimationEvent(const AnimationEvent& event) override {
    if (event.Name == "OnClimbingDown") OnClimbingDownObservable.Publish();
    if (event.Name == "OnFinishedClimbUp") OnFinishedClimbUpObservable.Publish();
    if (event.Name == "OnFinishedClimbDown") OnFinishedClimbDownObservable.Publish();
  }
};

}  // namespace Zorvan
