#pragma once

#include <memory>

#include "app/world/creatures/CrabAnimationEventReceiver.h"
#include "engine/assets/AssetLoader.h"
#include "engine/assets/Element.h"
#include "engine/core/Ease.h"
#include "engine/scene/Thing.h"

namespace Zorvan {

// Lets a crab fade in on a wall, climb up and down a while, fade out and come back later. Each
// device has its own.
class CrabController : public Component {
 protected:
  void OnFirstFrame() override { LiveAsync().Forget(); }

 private:
  Task<> LiveAsync();
  Task<> AppearAsync();
  Task<> ClimbAsync(const char* trigger, Stream<Unit>* finished);
  Task<> RestAsync();
  Task<> DisappearAsync();
  void DrawSpeed();
  void Fade(const char* property, float from, float to, float seconds, Ease ease);

  TUNED(std::shared_ptr<Thing>, _crabTemplate, nullptr);
  ELEMENT(SceneObject, _crabCopySpawn);
  // The shimmering rim comes first and goes last; then the body.
  TUNED(float, _fadeInCamoAlphaAnimDuration, 2.5f);
  TUNED(float, _fadeInBaseAlphaAnimDuration, 4);
  TUNED(float, _fadeOutBaseAlphaAnimDuration, 4);
  TUNED(float, _fadeOutCamoAlphaAnimDuration, 4);
  TUNED(float, _speedRangeMin, 1);
  TUNED(float, _speedRangeMax, 2);
  TUNED(float, _waitingTimeMinSeconds, 0.5f);
  TUNED(float, _waitingTimeMaxSeconds, 10);
  TUNED(float, _waitToStartTimeSeconds, 20);
  // Minutes, from the beginning of the fade.
  TUNED(float, _crabDisappearTime, 2);
  // Climbs after the first.
  TUNED(int, _cyclesUntilDisappear, 10);

  Ref<SceneObject> _cloneCrab;
  float _randomSpeed = 1;
};

}  // namespace Zorvan
