/*
 * Passes the beats marked in the drummer's animation on as a stream, so that the sound follows the
 * movement; other events are ignored.
 */
#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/core/Component.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// Beside the drummer's animator.
class KuidaoreAnimationEventReceiver : public Component, public IAnimationEventReceiver {
 public:
  Subject<> OnDrumBeatObservable;

  void OnAnimationEvent(const AnimationEvent& event) override {
    if (event.Name == "DrumBeat") OnDrumBeatObservable.Publish();
  }
};

}  // namespace Zorvan
