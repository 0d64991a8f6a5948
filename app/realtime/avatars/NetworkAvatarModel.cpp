/*
 * Keeps one member's replicated state and turns it into values and streams for the rest of the
 * app. Spawned() picks an executor by who has state authority and whether the member is a bot, and
 * rendering and despawning are passed on to it. On the peer with authority, each network tick
 * copies the character's pose and looped emote into the replicated fields; other peers skip that
 * step. UpdateIdentity() weighs what the member says against the identity of the network object,
 * and calls that come in are published as streams.
 */
#include "app/realtime/avatars/NetworkAvatarModel.h"

#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/emote/PlaybackEmote.h"
#include "app/avatar/motion/NetworkAvatarController.h"
#include "app/avatar/motion/ZorvanMotion.h"
#include "app/realtime/avatars/BotController.h"
#include "app/realtime/avatars/ModelExecutors.h"
#include "engine/animation/Animator.h"
#include "engine/core/AppStatic.h"
#include "engine/realtime/SessionRunner.h"

namespace Zorvan {

namespace {

const AppStatic<Subject<Ref<NetworkAvatarModel>>> Spawns;
const AppStatic<Subject<Ref<NetworkAvatarModel>>> Despawns;

// As with a party popper that has yet to be pulled.
bool IsBetweenSteps(const Animator& animator) {
  // The enum's value doubles as the index of the animator's layer.
  const auto layer = static_cast<int>(MotionController::MotionState::Stand);
  return animator.CurrentState(layer).Name == ZorvanMotion::EmoteOneShotState &&
         animator.GetBool(ZorvanMotion::SequentialEmoteParam);
}

// With emote 12 playing, a loop state on the Stand or Sit layer gives 12. Once both layers have
// left their loop states the answer is NoEmote, even though 12 is still named as playing.
std::int32_t LoopedEmoteOf(const LiveCharacter& character) {
  const Ref<PlaybackEmote> emotes = character.EmoteController();
  if (!emotes) return LiveCharacter::NoEmote;
  // Has to come before the loop test: between steps the Stand layer is in the one-shot state,
  // which that test would not count.
  if (IsBetweenSteps(*character.CharacterAvatar->Animator)) return character.ExecuteEmoteId.Value();
  if (!emotes->PlayingMasterEmote()) return LiveCharacter::NoEmote;
  // One that was cut short is still named there.
  const auto isLooping = [&](MotionController::MotionState layer) {
    const AnimatorName state =
        character.CharacterAvatar->Animator->CurrentState(static_cast<int>(layer)).Name;
    // The lead-in counts too, so the emote is told from its start and not only once it has settled
    // into the loop.
    return state == ZorvanMotion::EmoteLoopInState || state == ZorvanMotion::EmoteLoopStayState;
  };
  const bool isGoingOn = isLooping(MotionController::MotionState::Stand) ||
                         isLooping(MotionController::MotionState::Sit);
  return isGoingOn ? emotes->PlayingMasterEmote()->id : LiveCharacter::NoEmote;
}

}  // namespace

// Defined here because the header only declares ModelExecutor, and a unique_ptr needs the whole
// type to delete it.
NetworkAvatarModel::NetworkAvatarModel() = default;
NetworkAvatarModel::~NetworkAvatarModel() = default;

Stream<Ref<NetworkAvatarModel>>& NetworkAvatarModel::OnSpawned() {
  return *Spawns;
}
Stream<Ref<NetworkAvatarModel>>& NetworkAvatarModel::OnDespawned() {
  return *Despawns;
}

LiveCharacter* NetworkAvatarModel::Character() const {
  return Get<LiveCharacter>();
}

NetworkAvatarController* NetworkAvatarModel::AvatarController() const {
  return Get<NetworkAvatarController>();
}

void NetworkAvatarModel::BeforeSpawn() {
  // Other peers place the member by this pose as soon as it spawns, before any tick has written
  // one.
  _transform.SetInitial(Snapshot());
}

void NetworkAvatarModel::Spawned() {
  // Goes before the executor, whose OnSpawned() may already write the fields that are followed
  // here.
  FollowIdentity();
  _isBot = Get<BotController>() != nullptr;
  // Authority is asked first, so another peer's bot gets the remote executor here, while IsBot()
  // still tells that it is one.
  if (!HasStateAuthority()) {
    _executor = std::make_unique<RemoteExecutor>(*this);
  } else if (_isBot) {
    _executor = std::make_unique<BotExecutor>(*this);
  } else {
    _executor = std::make_unique<LocalExecutor>(*this);
  }
  _executor->OnSpawned();
  // The executor is in place by now, so a listener can already call SetInteractableProvider().
  Spawns->Publish(this);
  NetworkModelBase::Spawned();
}

void NetworkAvatarModel::FollowIdentity() {
  _who = NetworkObject()->AuthorityIdentity();
  for (Stream<std::string>* said : {&_characterId.Changes(), &_userName.Changes()}) {
    said->Subscribe(this, [this] { UpdateIdentity(); });
  }
  _authorities.Changes().Subscribe(this, [this] { UpdateIdentity(); });
  _isLive.Changes().Subscribe(this, [this] { UpdateIdentity(); });
  // With authority the first update waits until the executor writes something, so that the
  // player's values are not told before they are set.
  if (!HasStateAuthority()) UpdateIdentity();
}

// Only a game master may go without a name, or hide it in stealth. Everybody else is seen, whatever
// they say or don't.
void NetworkAvatarModel::UpdateIdentity() {
  // Read anew each time, since a change of identity leads here as well.
  _who = NetworkObject()->AuthorityIdentity();
  const bool mayHide = SystemAuthorityExtensions::Intersect(
      static_cast<SystemAuthority>(_who.Marks), SystemAuthority::GM);
  // On the peer with authority the id is held back until the executor has set one. Even then the
  // value told is the identity's, not the one in _characterId.
  if (!HasStateAuthority() || !_characterId.Value().empty()) _characterIdRx.Set(_who.CharacterId);
  const std::string& said = _userName;
  const bool isHidden = said.empty() || said == StealthName;
  // A member without the GM mark who says StealthName is shown to others under the identity's
  // name, while one with the mark stays hidden. The peer with authority sees its own empty or
  // stealth name as it is. Any other name that is said gives way to the identity's.
  _userNameRx.Set(isHidden && (mayHide || HasStateAuthority()) ? said : _who.Name);
  _authoritiesRx.Set(Authorities());
  _isLiveRx.Set(_isLive && IsPerformer());
}

bool NetworkAvatarModel::IsPerformer() const {
  return SystemAuthorityExtensions::Contains(static_cast<SystemAuthority>(_who.Marks),
                                             SystemAuthority::Liver);
}

SystemAuthority NetworkAvatarModel::Authorities() const {
  // A member can leave out marks but not add any: saying 0b110 with marks 0b011 gives 0b010.
  return _authorities & static_cast<SystemAuthority>(_who.Marks);
}

void NetworkAvatarModel::OnNetworkTick() {
  if (!HasStateAuthority()) return;
  _transform = Snapshot();
  _loopedEmoteId = LoopedEmoteOf(*Character());
}

NetworkTransform NetworkAvatarModel::Snapshot() const {
  // Needs the avatar controller on the object from BeforeSpawn() on.
  return NetworkTransform::Of(Owner()->Position(), Owner()->Rotation(),
                              AvatarController()->GetSpeedNetworkParam());
}

void NetworkAvatarModel::OnRender() {
  _executor->OnRender();
}

void NetworkAvatarModel::Despawned(SessionRunner& runner) {
  // The executor lets go of its subscriptions before listeners hear of the despawn. It is not
  // reset, so Executor() still returns it afterwards.
  _executor->OnDespawned();
  _isMute.Complete();
  _isMute.Set(false);
  Despawns->Publish(this);
  NetworkModelBase::Despawned(runner);
}

void NetworkAvatarModel::SetAvatarMute(bool isMute) {
  // Does nothing before the spawn or on models this peer has authority over, so neither the player
  // nor their bots can be muted here.
  if (IsSpawned() && !HasStateAuthority()) _isMute.Set(isMute);
}

void NetworkAvatarModel::SetInteractableProvider(IInteractableProvider& provider) {
  // The cast also gives null while there is no executor. A provider handed in before the spawn is
  // dropped, not kept for later.
  if (auto* local = dynamic_cast<LocalExecutor*>(Executor())) {
    local->SetInteractableProvider(provider);
  }
}

// The RPC goes only to the others, so the peer that sends it must call this for itself. Receivers
// come through here too, which lets GetInteractingObjectId() answer without waiting for the
// replicated state.
void NetworkAvatarModel::LocalSetInteracting(std::int32_t interactingId) {
  _slots.InteractingObjectId = interactingId;
  _interacting.Publish(interactingId);
}

void NetworkAvatarModel::OnRPC_SetInteracting(PlayerRef, std::int32_t interactingId) {
  LocalSetInteracting(interactingId);
}

void NetworkAvatarModel::OnRPC_PlayEmote(PlayerRef, std::int32_t emoteId) {
  _emoteId.Publish(emoteId);
}

void NetworkAvatarModel::OnRPC_PlayTextEmote(PlayerRef, SpokenText text, std::string characterId) {
  // Drops a text meant for another character than the one this model currently has.
  if (characterId == characterIdValue()) _textEmote.Publish(text);
}

void NetworkAvatarModel::OnRPC_MotionLoopEnd(PlayerRef) {
  _motionLoopEnd.Publish();
}

void NetworkAvatarModel::OnRPC_GiftSent(PlayerRef, std::string receiverUserId,
                                        std::int32_t masterItemId, std::int64_t userGiftId) {
  // Passes the model along, so a listener to several members can tell who gave.
  _giftSent.Publish({this, std::move(receiverUserId), masterItemId, userGiftId});
}

}  // namespace Zorvan
