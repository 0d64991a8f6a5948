#pragma once

#include <map>
#include <string>
#include <vector>

#include "app/avatar/motion/InteractableType.h"
#include "engine/assets/Element.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Stream.h"
#include "engine/render/Outline.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

class CharacterBase;
class MotionController;
class PlayerZone;
struct InteractableMotionDatabase;
struct MasterAvatarMotion;

enum class InteractableReadyState { Waiting, Ready, LocalInteracting, RemoteInteracting };

// Something that one character at a time can use: a seat, a lamp, a display. The trigger on its
// object is its range. A use runs alike on every peer; the InteractableObjectManager starts it.
class InteractableObject : public Component {
 public:
  // Those that are still there.
  struct Objects : std::vector<SceneObject*> {
    Objects(std::initializer_list<SceneObject*> objects) : vector(objects) {
      std::erase(*this, nullptr);
    }
  };
  static constexpr std::int32_t MotionEmptyId = -1;

  // Registers a kind for things and scenes, with the values that all kinds have.
  template <class T>
  static Fields<T> AddKind(std::string name) {
    return ComponentKinds::Add<T>(std::move(name))
        .Field("outlines", &InteractableObject::_outlines);
  }

  // The same on every peer; 0 is none.
  std::int32_t InteractableId = 0;
  // Shared with the others; what it means is up to the kind.
  ObservableValue<std::int32_t> State;
  ObservableValue<InteractableReadyState> ReadyState{InteractableReadyState::Waiting};
  Subject<Ref<CharacterBase>> OnBeginInteract;
  Subject<Ref<CharacterBase>> OnEndInteract;
  // The player's use has left it in this state.
  Subject<std::int32_t> OnSwitched;

  virtual InteractableType Type() const = 0;
  // A use may leave it in another state.
  bool HasStates() const { return GetAllStateIds().size() > 1; }
  // What is tapped.
  virtual Objects InteractColliders() const = 0;
  virtual bool AllowPlayMotion() const { return true; }
  virtual std::string ConfirmMessage() const = 0;
  virtual bool SkipConfirmMessage() const { return _skipConfirmMessage; }
  const std::vector<Ref<Outline>>& Outlines() const { return _outlines; }
  void SetOutlineRenderOrder(int order);
  // The same on every peer, whatever else is there: what is placed has its row or its copy in its
  // name.
  std::string GetTransformPath() const;

  void Initialize(std::int32_t interactableId, const InteractableMotionDatabase& motionDatabase);
  bool CanInteract(const SceneObject* sceneObject) const;
  // Does nothing while somebody uses it.
  Task<> InteractAsync(Ref<CharacterBase> character);
  // False when the character does not use it, or is getting up already.
  bool TryFinish(Ref<CharacterBase> character);
  // At once, also while the user is getting up.
  void Interrupt();
  void CancelInteraction() { _interactCts.Cancel(); }
  const Ref<CharacterBase>& User() const { return _interactingCharacter; }
  // Another member's use has left it in this state, whether or not it was seen here. False if it has
  // no such state.
  bool FollowSwitch(std::int32_t state);
  void UpdateInteractionReady();

 protected:
  void OnCreate() override;
  void OnPhysicsStep() override;
  void OnDestroyed() override;

  virtual SceneObject* RangeObject() const { return Owner(); }
  virtual void OnInitialized() {}
  virtual void OnPlayerTriggerEnter() = 0;
  virtual void OnPlayerTriggerExit() = 0;
  virtual std::vector<std::int32_t> GetAllStateIds() const { return {0}; }
  // For the kind's own action. Only the user's own app says what comes of a use; the others play it
  // along, and are told.
  void Switch(const Ref<CharacterBase>& user, std::int32_t state);
  virtual void OnFollowedSwitch() {}
  // The kind's own action, beside the motion.
  virtual Task<> InteractInternalAsync(Ref<CharacterBase> character, CancelToken token) {
    co_return;
  }
  // Lets go of the user, who may be gone by then.
  virtual void OnInteractFinish();

  // In the middle of a use.
  virtual void OnNewBody();

  bool IsInUse() const { return _isInUse; }
  // Where the user stood before.
  const Vector3& InitialPosition() const { return _initialPosition; }
  // Of the user; none without one.
  Ref<Zorvan::MotionController> MotionController() const;
  const MasterAvatarMotion* GetMotionData() const;
  Task<> PlayMotionAsync(CancelToken token);
  void OnTriggerLoopEnd();

 private:
  Task<> RefreshRangeAsync();
  void GetUp(Zorvan::MotionController& motions);

  TUNED(bool, _isMirrorAnimation, false);
  TUNED(bool, _skipConfirmMessage, false);
  std::vector<Ref<Outline>> _outlines;

  std::map<std::int32_t, std::int32_t> _motionIdDict;
  Ref<PlayerZone> _range;
  bool _myPlayCharacterInRange = false;

  Ref<CharacterBase> _interactingCharacter;
  Vector3 _initialPosition;
  bool _isInUse = false;
  bool _isFinishing = false;
  CancelSource _interactCts;
  Subscription _loopEnd;
  Subscription _newBody;
};

}  // namespace Zorvan
