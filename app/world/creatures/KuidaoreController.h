/*
 * Holds the parts of the marching drummer: an animator with its event receiver for the beats, an
 * emitter for their sound, and an agent that follows the route.
 */
#pragma once

#include <memory>
#include <vector>

#include "app/world/creatures/KuidaoreAnimationEventReceiver.h"
#include "app/world/creatures/ZombieRoute.h"
#include "engine/animation/Animator.h"
#include "engine/assets/AssetLoader.h"
#include "engine/assets/Element.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/navigation/NavMeshAgent.h"

namespace Zorvan {

// A drummer who marches along a route and back, for ever.
class KuidaoreController : public Component {
 protected:
  void OnFirstFrame() override;
  void OnEachFrame() override;

 private:
  void SetUpDrum();
  void WalkToNextDestination();

  ELEMENT(Animator, _animator);
  ELEMENT(KuidaoreAnimationEventReceiver, _animationEventReceiver);
  // Goes to the animator's "speed" parameter, not to the agent that does the walking.
  TUNED(float, _animationSpeed, 0.2f);
  ELEMENT(NavMeshAgent, _navAgent);
  ELEMENT(AudioEmitter, _audioSource);
  TUNED(std::shared_ptr<AudioClip>, _drumBeat, nullptr);
  TUNED(float, _drumVolumeRatio, 0.5f);
  ELEMENT(ZombieRoute, _zombieRoute);

  // Its order is that of the present direction, so it is reversed at each end.
  std::vector<Ref<SceneObject>> _currentDestinationList;
  // The index is raised before it is used, so -1 makes the first walk go to point 0.
  int _targetIndex = -1;
};

}  // namespace Zorvan
