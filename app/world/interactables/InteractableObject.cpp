/*
 * Runs the use of an object by a character, from coming within range to getting up. Physics steps
 * turn the player's presence in the zone into ReadyState. InteractAsync takes a free object, plays
 * the motion of the current state and runs the object's own action beside it. The motion's end, a
 * vanished user, a missing motion and Interrupt all lead to OnInteractFinish, which gives the
 * character and the object back and so must bear a second call. These steps share the user, the
 * flags for in use and finishing, and the cancel token.
 */
#include "app/world/interactables/InteractableObject.h"

#include <algorithm>

#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/character/PlayerZone.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/avatar/motion/MotionController.h"
#include "app/core/PlayerDataManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAvatarMotionController.h"
#include "app/world/interactables/InteractableMotionDatabase.h"
#include "app/world/interactables/InteractableOutline.h"
#include "engine/core/Needed.h"
#include "engine/core/Restart.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/render/Outline.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

namespace {

// Others beside it may be missing, or be there in another order.
std::ptrdiff_t NumberAmongNamesakes(const SceneObject& object) {
  // An object without a parent is counted among the scene's roots. With the children Chair, Table,
  // Chair the second Chair gets 1.
  const auto& siblings = object.Parent() ? object.Parent()->Children() : object.GetScene()->Roots();
  return std::count_if(
      siblings.begin(), std::ranges::find(siblings, &object),
      [&](const SceneObject* sibling) { return sibling->Name() == object.Name(); });
}

}  // namespace

void InteractableObject::OnCreate() {
  _range = RangeObject()->GetOrAdd<PlayerZone>();
  for (const Ref<Outline>& outline : _outlines) {
    if (outline) outline->Owner()->GetOrAdd<InteractableOutline>()->Register(*this);
  }
}

void InteractableObject::Initialize(std::int32_t interactableId,
                                    const InteractableMotionDatabase& motionDatabase) {
  InteractableId = interactableId;
  // Looked up once per state. A state without a record holds MotionEmptyId, which GetMotionData
  // turns into null.
  for (const std::int32_t state : GetAllStateIds()) {
    _motionIdDict[state] = motionDatabase.TryGetRecord(Type(), state).value_or(MotionEmptyId);
  }
  RefreshRangeAsync().Forget();
  OnInitialized();
}

// A player who appears inside the range entered it before being known as the player.
Task<> InteractableObject::RefreshRangeAsync() {
  const CancelToken token = LifeToken();
  co_await WaitUntil([] { return static_cast<bool>(PlayerDataManager::Current().PlayerCharacter); },
                     token);
  co_await Delay(1, token);
  Collider* trigger = RangeObject()->Get<Collider>();
  // Nothing to repeat if the entry has been noticed in the meantime.
  if (!trigger || !trigger->IsEnabled() || _myPlayCharacterInRange) co_return;
  // Off and on again, so that a player already standing inside is reported as entering once more.
  trigger->SetEnabled(false);
  trigger->SetEnabled(true);
}

// Asks, since neither a player who is warped away nor a user who vanishes says a word.
void InteractableObject::OnPhysicsStep() {
  if (_isInUse && !_interactingCharacter) OnInteractFinish();

  const bool isInRange = Needed(*this, _range.Get()).IsPlayerInside();
  // The exchange stores the new value and yields the old one, so the lines below run just on
  // entering or leaving.
  if (isInRange == std::exchange(_myPlayCharacterInRange, isInRange)) return;
  // Comes before the hooks, so that they find ReadyState up to date.
  UpdateInteractionReady();
  isInRange ? OnPlayerTriggerEnter() : OnPlayerTriggerExit();
}

void InteractableObject::UpdateInteractionReady() {
  using enum InteractableReadyState;
  if (!_isInUse) {
    // Whoever sits down comes into the range of what stands beside the seat.
    const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
    const bool isFree = !player || !player->IsObjectInteracting();
    return ReadyState.Set(_myPlayCharacterInRange && isFree ? Ready : Waiting);
  }
  const bool isLocal = _interactingCharacter && _interactingCharacter->IsUserControl();
  ReadyState.Set(isLocal ? LocalInteracting : RemoteInteracting);
}

bool InteractableObject::CanInteract(const SceneObject* sceneObject) const {
  return ReadyState.Value() == InteractableReadyState::Ready &&
         std::ranges::count(InteractColliders(), sceneObject) > 0;
}

Task<> InteractableObject::InteractAsync(Ref<CharacterBase> character) {
  if (_isInUse || !character || !character->MotionController()) co_return;
  // Set before anything here can suspend, so that a second call meanwhile returns above.
  _isInUse = true;
  _interactingCharacter = character;
  UpdateInteractionReady();
  // Saved before the use can move the character; OnInteractFinish puts it back there.
  _initialPosition = character->Owner()->Position();
  character->MotionController()->SetEnableCharacterControllers(false);
  character->AvatarController()->SetSpeedParam(0);
  OnBeginInteract.Publish(character);
  character->BeginObjectInteract(Type());
  _newBody = character->AvatarSetUpObservable().Subscribe(this, [this] { OnNewBody(); });

  _isFinishing = false;
  const CancelToken token = Restart(_interactCts, {LifeToken(), character->LifeToken()});
  // First, so that the motion is that of the state before the action.
  std::vector<Task<>> parts{PlayMotionAsync(token)};
  parts.push_back(InteractInternalAsync(character, token));
  co_await WhenAll(std::move(parts));
}

// Acts for a user controlled on this side alone. It publishes OnSwitched, while FollowSwitch does
// not, so a change that is merely followed is not announced again.
void InteractableObject::Switch(const Ref<CharacterBase>& user, std::int32_t state) {
  if (!user || !user->IsUserControl()) return;
  State.Set(state);
  OnSwitched.Publish(state);
}

bool InteractableObject::FollowSwitch(std::int32_t state) {
  // An id that this object does not list leaves the state as it was.
  if (std::ranges::count(GetAllStateIds(), state) == 0) return false;
  State.Set(state);
  OnFollowedSwitch();
  return true;
}

Task<> InteractableObject::PlayMotionAsync(CancelToken token) {
  if (!AllowPlayMotion()) co_return;
  const MasterAvatarMotion* motion = GetMotionData();
  // Without a motion there is no end to wait for, so the use is over at once.
  if (!motion) co_return OnInteractFinish();

  const Ref<Zorvan::MotionController> motions = MotionController();
  _loopEnd = motions->OnTriggerLoopEnd.Subscribe(this, [this] { OnTriggerLoopEnd(); });
  // The end of a use that was cut short must not end the next one, nor that of a former body this one.
  const auto finish = [this, token, motions] {
    if (!token.IsCanceled() && motions && motions == MotionController()) OnInteractFinish();
  };
  co_await motions->PlayMotionAsync(motion, _isMirrorAnimation, finish, token);
}

// The old one has taken its motion with it.
void InteractableObject::OnNewBody() {
  // When the user was already getting up, the rest of that motion went with the old body, so the
  // use ends here. Otherwise the motion starts over on the new body under the same token.
  if (_isFinishing) return OnInteractFinish();
  PlayMotionAsync(_interactCts.Token()).Forget();
}

const MasterAvatarMotion* InteractableObject::GetMotionData() const {
  const auto found = _motionIdDict.find(State.Value());
  if (found == _motionIdDict.end() || found->second == MotionEmptyId) return nullptr;
  return MasterDataManager::Current().AvatarMotion->GetRecordById(found->second);
}

Ref<MotionController> InteractableObject::MotionController() const {
  return _interactingCharacter ? _interactingCharacter->MotionController() : nullptr;
}

void InteractableObject::OnTriggerLoopEnd() {
  _loopEnd.Dispose();
  // From here on TryFinish refuses and GetUp returns early, while the closing part of the motion
  // runs to its end.
  _isFinishing = true;
}

bool InteractableObject::TryFinish(Ref<CharacterBase> character) {
  if (!character || _interactingCharacter != character || _isFinishing) return false;
  Interrupt();
  return true;
}

// A motion that is cancelled leaves out its own end, and the avatar would count as seated for good.
void InteractableObject::Interrupt() {
  CancelInteraction();
  // Fetched now, because OnInteractFinish clears the user and MotionController() would then give
  // null.
  const Ref<Zorvan::MotionController> motions = MotionController();
  if (motions && (Type() == InteractableType::Seat || Type() == InteractableType::Bed))
    GetUp(*motions);
  OnInteractFinish();
  if (!motions) return;
  motions->MotionEnd(nullptr, {});
  motions->DisplayHandHeldItem(true);
}

void InteractableObject::GetUp(Zorvan::MotionController& motions) {
  if (_isFinishing) return;
  // If it is accepted, OnTriggerLoopEnd sets _isFinishing during this call, which is why the flag
  // is tested a second time.
  motions.TriggerLoopEnd();
  // Refused to one who has hardly begun to sit down, and while the screen turns.
  if (!_isFinishing) motions.ChangeDefaultState();
}

void InteractableObject::OnInteractFinish() {
  // Several paths can end the same use; the later ones stop here and do not move the character
  // again.
  if (!_isInUse) return;
  // A copy, since the member is cleared below. It is empty when the user has vanished, and
  // listeners of OnEndInteract must expect that.
  const Ref<CharacterBase> user = _interactingCharacter;
  if (user) {
    user->ResetCharacterControllerCenterZ();
    // Moved while the character controllers are still off; they come back on afterwards.
    user->Owner()->SetPosition(_initialPosition);
    if (const auto motions = user->MotionController()) motions->SetEnableCharacterControllers(true);
    user->FinishObjectInteract();
  }
  OnEndInteract.Publish(user);

  _loopEnd.Dispose();
  _newBody.Dispose();
  _interactingCharacter = nullptr;
  _isInUse = _isFinishing = false;
  // Has to follow the reset of the flags, or the object would still be reported as in use.
  UpdateInteractionReady();
}

void InteractableObject::OnDestroyed() {
  if (_interactingCharacter) Interrupt();
}

void InteractableObject::SetOutlineRenderOrder(int order) {
  for (const Ref<Outline>& outline : _outlines) {
    if (Renderer* renderer = outline ? outline->Get<Renderer>() : nullptr)
      renderer->SortingOrder = order;
  }
}

std::string InteractableObject::GetTransformPath() const {
  std::string path;
  // Goes from the object up to its root without separators: the second "Seat" under a sole root
  // "Room" gives "Seat1Room0". Renaming an ancestor or reordering namesakes therefore changes the
  // path.
  for (const SceneObject* object = Owner(); object; object = object->Parent()) {
    path += object->Name() + std::to_string(NumberAmongNamesakes(*object));
  }
  return path;
}

}  // namespace Zorvan
