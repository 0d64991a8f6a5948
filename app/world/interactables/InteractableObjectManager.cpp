#include "app/world/interactables/InteractableObjectManager.h"

#include <algorithm>

#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/motion/MotionController.h"
#include "app/core/PlayerDataManager.h"
#include "app/realtime/avatars/LiveCharacterTapController.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/gestures/WorldKey.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "app/world/interactables/InteractableMotionDatabase.h"
#include "app/world/interactables/StandUp.h"
#include "engine/physics/Physics.h"
#include "engine/realtime/ReplicatedObject.h"
#include "engine/render/Camera.h"
#include "engine/store/Hash.h"

namespace Zorvan {

namespace {

constexpr const char* MOTION_DB_ASSET_PATH = "MasterData/InteractableMotionDB.asset";
constexpr float TapReach = 30;
constexpr std::size_t MostHits = 10;

const NetworkAvatarModel* FindMember(ReplicatedObjectId id) {
  const SessionRunner* runner = LiveSessionManager::Instance()->Runner();
  const ReplicatedObject* member = runner ? runner->FindObject(id) : nullptr;
  return member ? member->Get<NetworkAvatarModel>() : nullptr;
}

// Curtains hide theirs behind an open window, and a shelf while nobody stands before a book.
bool HasTapTarget(const InteractableObject& object) {
  return std::ranges::any_of(object.InteractColliders(), [](const SceneObject* target) {
    const auto* collider = target->Get<Collider>();
    return collider && collider->IsActiveAndEnabled();
  });
}

}  // namespace

Task<> InteractableObjectManager::InitializeAsync(Objects objects, CancelToken token) {
  // A master answers whoever asks, also where there is nothing to use.
  _permissionManager.Initialize(LiveSessionManager::Instance()->MemberManager());
  if (objects.empty()) co_return;
  const auto motions =
      co_await assets().LoadOrEmptyAsync<InteractableMotionDatabase>(MOTION_DB_ASSET_PATH, token);
  assets().ReleaseAsset(MOTION_DB_ASSET_PATH);
  if (IsDestroyed()) throw Canceled();

  std::map<std::string, Ref<InteractableObject>> byPath;
  for (const Ref<InteractableObject>& object : objects) {
    if (object) byPath.emplace(object->GetTransformPath(), object);
  }
  for (const auto& [path, object] : byPath) {
    object->Initialize(NewIdFor(path), *motions);
    _objects.push_back(object);
    Relay(*object);
  }
  _switches.Initialize(_objects);

  const GlobalUIManager& ui = GlobalUIManager::Current();
  ui.OnControlBackPanelClickedObservable().Subscribe(
      this, [this](const PointerEvent& tap) { OnTap(tap.Position, true); });
  ui.OnControlBackPanelDoubleClickedObservable().Subscribe(
      this, [this](const PointerEvent& tap) { OnTap(tap.Position, false); });
  _permissionManager.OnAllowed.Subscribe(this, [this](const auto& allowed) { OnAllowed(allowed); });
  _permissionManager.OnTakenAway.Subscribe(this, [this] { TryFinish(MyPlayerCharacter()); });
}

// By what stays with it: counted through, all that follow would shift where a piece of furniture is
// missing.
std::int32_t InteractableObjectManager::NewIdFor(const std::string& path) const {
  std::uint32_t id = Crc32(path);
  while (id == 0 || Find(static_cast<std::int32_t>(id))) ++id;
  return static_cast<std::int32_t>(id);
}

void InteractableObjectManager::Relay(InteractableObject& object) {
  const std::int32_t id = object.InteractableId;
  object.OnBeginInteract.Subscribe(this, [this, id](const Ref<CharacterBase>& user) {
    _onBeginInteract.Publish({user, id});
    // Somebody who sits down far away must not lock the bench that the player stands at.
    if (!user->IsUserControl()) return;
    for (const Ref<InteractableObject>& other : _objects) {
      if (other && other->ReadyState.Value() == InteractableReadyState::Ready)
        other->ReadyState.Set(InteractableReadyState::Waiting);
    }
  });
  object.OnEndInteract.Subscribe(this, [this, id](const Ref<CharacterBase>& user) {
    _onEndInteract.Publish({user, id});
    for (const Ref<InteractableObject>& other : _objects) {
      if (other) other->UpdateInteractionReady();
    }
  });
}

Ref<CharacterBase> InteractableObjectManager::MyPlayerCharacter() {
  return PlayerDataManager::Current().PlayerCharacter;
}

void InteractableObjectManager::OnTap(Vector2 screenPoint, bool isSingle) {
  const Ref<CharacterBase> player = MyPlayerCharacter();
  if (!player || player->IsObjectInteracting() || !Camera::Main()) return;
  const Ray ray = Camera::Main()->ScreenPointToRay(screenPoint);
  auto hits = Physics::RaycastAll(ray, TapReach, Layers::GetMask({"InteractionObject"}));
  std::ranges::sort(hits, {}, &RaycastHit::Distance);
  hits.resize(std::min(hits.size(), MostHits));
  const auto offer = [&](const Ref<InteractableObject>& tapped, float distance) {
    const auto use = [this, object = tapped] {
      if (object) BeginInteractAsync(object, LifeToken()).Forget();
    };
    LiveCharacterTapController::TapThingAsync(distance, screenPoint, !isSingle, use, LifeToken())
        .Forget();
  };
  for (const RaycastHit& hit : hits) {
    const auto tapped = std::ranges::find_if(_objects, [&](const Ref<InteractableObject>& object) {
      return object && object->CanInteract(hit.Collider->Owner());
    });
    if (tapped != _objects.end() && IsSingleClick((*tapped)->Type()) == isSingle)
      return offer(*tapped, hit.Distance);
  }
  if (isSingle) return;
  for (const Ref<InteractableObject>& object : _objects) {
    const auto distance = object ? DistanceToPlaceBeside(*object, ray) : std::nullopt;
    if (distance) return offer(object, *distance);
  }
}

// A line runs round a whole sofa, also round a place that is taken or out of reach.
std::optional<float> InteractableObjectManager::DistanceToPlaceBeside(
    const InteractableObject& object, const Ray& ray) const {
  if (object.ReadyState.Value() != InteractableReadyState::Ready) return std::nullopt;
  for (const Ref<InteractableObject>& other : _objects) {
    if (!other || other->ReadyState.Value() == InteractableReadyState::Ready ||
        other->Outlines().empty() || other->Outlines() != object.Outlines()) {
      continue;
    }
    const auto places = other->InteractColliders();
    const auto* target = places.empty() ? nullptr : places[0]->Get<Collider>();
    if (!target) continue;
    const Bounds place = target->WorldBounds();
    // Whoever sits there is within it, and a tap on them is theirs.
    const float depth = other->User() ? place.Size().Length() : 0;
    if (const auto distance = place.Raycast(ray)) return *distance + depth;
  }
  return std::nullopt;
}

void InteractableObjectManager::OnEachFrame() {
  const auto isOutOfReach = [](const Ref<InteractableObject>& object) {
    return !object || object->ReadyState.Value() != InteractableReadyState::Ready ||
           !HasTapTarget(*object);
  };
  _keyChoice.ForgetIf(isOutOfReach);
  if (!WorldKeyTaps(Key::F)) return;
  const Ref<CharacterBase> player = MyPlayerCharacter();
  if (!player || player->IsObjectInteracting()) return;
  Objects ready = _objects;
  std::erase_if(ready, isOutOfReach);
  if (ready.empty()) return;
  BeginInteractAsync(_keyChoice.NextOf(ready, player->Owner()->Position()), LifeToken()).Forget();
}

Task<> InteractableObjectManager::BeginInteractAsync(Ref<InteractableObject> object,
                                                     CancelToken token) {
  if (viewManager().TakesWorldTaps() || !HasFreeHands(MyPlayerCharacter())) co_return;
  if (SignedIn::User().IsMute.Value()) co_return OkCancelDialog::ShowMutedDialog();

  dialogManager().CloseDialogAll();
  if (!co_await ConfirmInteractAsync(object, token)) co_return _keyChoice.Refuse(object);
  if (token.IsCanceled() || !object) co_return;
  // What was asked for before the question may have been granted under it.
  if (!HasFreeHands(MyPlayerCharacter())) co_return;
  _keyChoice.Forget();
  viewManager().ClosePeekView().Forget();
  co_await UseAsync(object, token);
}

Task<bool> InteractableObjectManager::UseAsync(Ref<InteractableObject> object, CancelToken token) {
  const std::int32_t id = object->InteractableId;
  const bool isGranted = co_await _permissionManager.RequestInteractablePermissionAsync(id, token);
  if (!isGranted) co_return false;
  const Ref<CharacterBase> player = MyPlayerCharacter();
  // The answer may have taken its time.
  if (object && HasFreeHands(player)) object->InteractAsync(player).Forget();
  const bool isUsed = player && object && object->User() == player;
  if (!isUsed) _permissionManager.GiveBack(id);
  co_return isUsed;
}

Task<bool> InteractableObjectManager::ConfirmInteractAsync(Ref<InteractableObject> object,
                                                           CancelToken token) {
  if (object->SkipConfirmMessage()) co_return true;
  // An emote that is played meanwhile is taken for a no.
  auto asking = std::make_shared<CancelSource>(CancelSource::Linked({token}));
  SubscriptionBag emotes;
  MyPlayerCharacter()->MotionController()->OnStartPlayMotion.Subscribe(
      emotes, [asking] { asking->Cancel(); });
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel, .Message = object->ConfirmMessage()},
      asking->Token());
  co_return answer.SelectOK;
}

InteractableObject* InteractableObjectManager::Find(std::int32_t objectId) const {
  const auto found = std::ranges::find_if(_objects, [objectId](const auto& object) {
    return object && object->InteractableId == objectId;
  });
  return found == _objects.end() ? nullptr : found->Get();
}

// Another member's word, so it counts only for one object at a time, and for none that is
// another's.
void InteractableObjectManager::Execute(Ref<CharacterBase> character, std::int32_t objectId) {
  InteractableObject* object = Find(objectId);
  const auto* member = character ? character->Get<NetworkAvatarModel>() : nullptr;
  if (!object || (member && !_permissionManager.MayUse(*member, objectId))) return;
  // What was over before it may still be shown: somebody gets up slowly, or a slow line brings two
  // deeds at once. The player gets up too: a master whose line was cut off is none any more, and
  // may have taken what somebody else has got since.
  EndUses(character);
  EndUses(object->User());
  object->InteractAsync(character).Forget();
}

// A use that was heard of first, and not shown.
void InteractableObjectManager::OnAllowed(const InteractablePermissionRequestEventArgs& allowed) {
  const InteractableObject* object = Find(allowed.InteractionId);
  const NetworkAvatarModel* member = FindMember(allowed.NetworkId);
  if (!object || !member || member->GetInteractingObjectId() != allowed.InteractionId) return;
  if (object->User().Get() != member->Character())
    Execute(member->Character(), allowed.InteractionId);
}

void InteractableObjectManager::TryFinish(Ref<CharacterBase> character) {
  EndUses(character);
}

}  // namespace Zorvan
