/*
 * Walks a figure along its own copy of a route and plays the drum at each beat of the animation.
 * Every frame checks whether the agent has arrived and, if so, sends it on.
 */
#include "app/world/creatures/KuidaoreController.h"

#include <algorithm>

#include "app/audio/SoundLevels.h"
#include "engine/audio/AudioSource.h"

namespace Zorvan {

namespace {
constexpr float ShareOfSeVolume = 0.5f;
}

void KuidaoreController::OnFirstFrame() {
  SetUpDrum();
  _animator->SetFloat("speed", _animationSpeed);
  // A copy, because WalkToNextDestination reverses the list and the route itself must keep its
  // order.
  _currentDestinationList = _zombieRoute->positionList;
  WalkToNextDestination();
}

void KuidaoreController::SetUpDrum() {
  _animationEventReceiver->OnDrumBeatObservable.Subscribe(
      this, [this] { _audioSource->Source().PlayOneShot(_drumBeat, _drumVolumeRatio); });
  _audioSource->Source().SetGroup(SoundLevels::Current()[SoundKind::Surroundings]);
  _audioSource->Source().SetVolume(ShareOfSeVolume);
}

void KuidaoreController::OnEachFrame() {
  if (_navAgent->RemainingDistance() <= _navAgent->StoppingDistance) WalkToNextDestination();
}

void KuidaoreController::WalkToNextDestination() {
  if (_currentDestinationList.empty()) return;
  // After the last point the list is turned round and begun again. With A, B, C the index goes
  // from 2 to 3 and back to 0, which is now C; the figure already stands there, so the next check
  // sends it on to B.
  if (++_targetIndex == std::ssize(_currentDestinationList)) {
    _targetIndex = 0;
    std::ranges::reverse(_currentDestinationList);
  }
  _navAgent->SetDestination(_currentDestinationList[_targetIndex]->Position());
}

}  // namespace Zorvan
