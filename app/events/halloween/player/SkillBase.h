#pragma once

#include <memory>
#include <string>

#include "app/events/halloween/player/MiniGamePlayerController.h"
#include "engine/core/Subscription.h"

namespace Zorvan {

class Animator;

// Something that an avatar does in the game, standing still meanwhile. It lasts until the animator
// is back in the idle state. The motion's own events say when it takes effect.
class SkillBase : public std::enable_shared_from_this<SkillBase> {
 public:
  // Of the avatars' animator.
  enum class Playlayer : std::int32_t { None = -1, Stand, Sit, LeftHand, RightHand };

  virtual ~SkillBase() = default;

  // Ends at once when it can't be done, or is being done already.
  virtual Task<> Active(CancelToken token);
  bool IsPlaying() const { return _isAniPlaying; }
  void CancelSkillInterrupt() {
    if (_isAniPlaying) OnInterrupt();
  }

 protected:
  // One that is interruptible ends with an emote or a hit.
  SkillBase(MiniGamePlayerController& controller, std::string stateName, bool interruptible);

  virtual void SubscribeInterrupt();
  virtual void UnSubscribeInterrupt();
  virtual void OnInterrupt();

  CharacterBase* PlayerCharacter() const;
  Zorvan::Animator* Animator() const;
  HalloweenGadget* Gadget() const { return _currentController->Gadget().Get(); }
  bool CanBegin() const { return Animator() && !_isAniPlaying; }
  // Endless without a character.
  float CalDistanceTo(const Component& target) const;

  void TurnTo(const Component& target);
  void HoldCharacter();
  void ReleaseCharacter();

  const Ref<MiniGamePlayerController> _currentController;

 private:
  bool IsIdle() const;
  void ResetPosRotation();

  const std::string _stateName;
  const Playlayer _playLayer = Playlayer::Stand;
  const bool _interruptible;
  bool _isAniPlaying = false;
  SubscriptionBag _interrupts;
};

}  // namespace Zorvan
