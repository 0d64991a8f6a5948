#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/core/Component.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// Stands beside an animator, and tells of its clips' events by the text that they carry.
class FishAnimationEventReceiver : public Component, public IAnimationEventReceiver {
 public:
  Subject<std::string> AnimEventObservable;

  void OnAnimationEvent(const std::string& eventName) { AnimEventObservable.Publish(eventName); }
  void OnAnimationEvent(const AnimationEvent& event) override { OnAnimationEvent(event.Text); }
};

}  // namespace Zorvan
