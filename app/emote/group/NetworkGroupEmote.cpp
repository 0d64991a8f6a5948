/*
 * Runs a balloon that peers share: the emote id, the participants, their count and the age are
 * replicated, while the model, the gauge and the burst are each peer's own. A new participant
 * raises the count, whose stream starts SwellAsync. OnNetworkTick starts the loading once somebody
 * takes part, and the burst once the time is up; SwellAsync bursts it when the count reaches the
 * target. When its own burst is over, the peer with state authority despawns the object.
 */
#include "app/emote/group/NetworkGroupEmote.h"

#include <algorithm>

#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/emote/group/GroupEmotePanel.h"
#include "app/emote/group/IGroupEmoteSource.h"
#include "app/emote/group/NetworkGroupEmoteSource.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterGroupEmoteController.h"
#include "app/masterdata/tables/EmoteTables.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/world/effects/FxCheersBalloonController.h"
#include "engine/core/AtEnd.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Wait.h"
#include "engine/math/Vector3.h"
#include "engine/physics/SphereCollider.h"
#include "engine/realtime/ReplicatedObject.h"
#include "engine/realtime/ReplicatedTemplates.h"
#include "engine/realtime/SessionRunner.h"

namespace Zorvan {

namespace {
constexpr double SwellSeconds = 0.5;
}

void NetworkGroupEmote::RegisterTemplate() {
  ReplicatedTemplates::Register(Key, [] {
    SceneObject* object = SceneObject::Create(Key);
    object->Tag = "GroupEmote";
    object->Add<ReplicatedObject>()->SetShared(true);
    auto* collider = object->Add<SphereCollider>();
    collider->IsTrigger = true;
    collider->Radius = 0.3f;
    object->Add<NetworkGroupEmote>();
    return object;
  });
}

// Also null before the spawn, so the record has to be tested before use.
const MasterGroupEmote* NetworkGroupEmote::GroupEmote() const {
  return IsSpawned() ? MasterDataManager::Current().GroupEmote->GetRecordById(_groupEmoteId)
                     : nullptr;
}

// --- Who takes part.

void NetworkGroupEmote::Initialize(std::int32_t groupEmoteId,
                                   const std::vector<std::string>& userIds) {
  _groupEmoteId = groupEmoteId;
  if (!GroupEmote()) return LiveSessionManager::Instance()->Despawn(NetworkObject(), false);
  for (std::size_t slot = 0; slot < userIds.size(); ++slot)
    AddUser(static_cast<int>(slot), userIds[slot]);
}

void NetworkGroupEmote::SetTriggerUserId(const std::string& userId) {
  // Searching for the empty id gives the first free slot, or -1 when all are taken.
  const int free = SlotOf("");
  if (!HasStateAuthority() && SlotOf(userId) < 0 && free >= 0) SetUserIdRpc(free, userId);
}

// Two who join at once name the same slot, and one may call twice before hearing of the first time.
void NetworkGroupEmote::OnSetUserIdRpc(PlayerRef sender, std::int32_t userIdIndex,
                                       std::string userId) {
  if (!GroupEmote() || _playCount >= GroupEmote()->TargetNum) return;
  if (userIdIndex < 0 || userIdIndex >= CAPACITY) return;
  // The id must be the one the runner knows for the sender, and a user who already has a slot is
  // not counted twice.
  if (userId != Runner()->GetPlayerUserId(sender) || SlotOf(userId) >= 0) return;
  // If two name slot 1, the first gets it and the second moves to the next free one, such as 2.
  const int slot = _triggerUserIds[userIdIndex].empty() ? userIdIndex : SlotOf("");
  if (slot >= 0) AddUser(slot, userId);
}

int NetworkGroupEmote::SlotOf(const std::string& userId) const {
  const auto& ids = _triggerUserIds.Items();
  const auto found = std::ranges::find(ids, userId);
  return found == ids.end() ? -1 : static_cast<int>(found - ids.begin());
}

void NetworkGroupEmote::AddUser(int slot, const std::string& userId) {
  _triggerUserIds.Set(slot, userId);
  // The cap comes before the addition, so no replicated value can make it overflow: 3 becomes 4,
  // and anything from 20 up becomes 21.
  _playCount = std::min(PlayCount(), CAPACITY) + 1;
}

// Needs a record. With a target of 4, a count of 3 gives 0.75 and one of 6 gives 1; a target below
// 1 is taken as 1, which rules out a division by zero.
float NetworkGroupEmote::RatioOf(std::int32_t count) const {
  const int wanted = std::max(GroupEmote()->TargetNum, 1);
  return static_cast<float>(std::clamp(count, 0, wanted)) / wanted;
}

// --- The balloon, of which every peer has its own.

void NetworkGroupEmote::Spawned() {
  playCountObservable().Subscribe(this, [this](std::int32_t count) {
    if (!_isFinish && GroupEmote()) SwellAsync(count).Forget();
  });
  NetworkModelBase::Spawned();
}

void NetworkGroupEmote::OnNetworkTick() {
  const MasterGroupEmote* record = GroupEmote();
  // Somebody may leave one behind that is none.
  if ((_isBurstEffectFinish || !record) && HasStateAuthority())
    return LiveSessionManager::Instance()->Despawn(NetworkObject(), false);
  if (!record) return;
  // The exchange sets the flag at once, so later ticks do not load a second model.
  if (PlayCount() > 0 && !std::exchange(_isLoadEmoteModel, true)) LoadBalloonAsync().Forget();

  // The city gives one whose holder is gone to the first who is awake.
  if (HasStateAuthority()) _lifeTime = _lifeTime + static_cast<float>(SessionRunner::DeltaTime);
  _seenFor += static_cast<float>(SessionRunner::DeltaTime);
  // The larger of the two clocks decides, so the balloon ends here even if the replicated time
  // stands still. The limit is in milliseconds: 15000 means 15 seconds.
  if (!_isFinish && std::max<float>(_lifeTime, _seenFor) >= record->TimeLimit / 1000.f)
    BurstAsync().Forget();
}

Task<> NetworkGroupEmote::LoadBalloonAsync() {
  const MasterGroupEmote record = *GroupEmote();
  const Ref<SceneObject> balloon = co_await MainSystem::Instance()->RemoteAssets->InstantiateAsync(
      record.StandByAssetId, Owner(), LifeToken());
  // Its time ran out while it loaded.
  if (_isFinish) co_return Destroy(balloon.Get());
  _fxBalloonController = balloon->Get<FxCheersBalloonController>();
  if (!GroupEmotePanel::IsInstance()) co_return;
  // Kept as a member because RemoveGauge needs the same source again to unregister it.
  _groupEmoteSource =
      std::make_shared<NetworkGroupEmoteSource>(Owner(), record.TimeLimit, lifeTimeObservable());
  GroupEmotePanel::Instance()->Register(_groupEmoteSource);
}

Task<> NetworkGroupEmote::SwellAsync(std::int32_t count) {
  // Taken before the waits, so a later participant does not alter this run; the change of count
  // starts another.
  const float ratio = RatioOf(count);
  // The count can change before LoadBalloonAsync has set the controller.
  co_await WaitUntil([this] { return static_cast<bool>(_fxBalloonController); }, LifeToken());
  if (_isFinish) co_return;
  _fxBalloonController->SetExpansionRatio(ratio, true);
  Owner()->SetLocalScale(Vector3::One());
  co_await Delay(SwellSeconds, LifeToken());
  if (ratio >= 1) co_await BurstAsync();
}

Task<> NetworkGroupEmote::BurstAsync() {
  // A full count and the end of the time can both lead here; the first call sets the flag and the
  // others return.
  if (!GroupEmote() || std::exchange(_isFinish, true)) co_return;
  RemoveGauge();
  Get<SphereCollider>()->SetEnabled(false);
  // Stands before the early return, so that a balloon whose model never loaded is marked as over
  // too and OnNetworkTick can despawn it.
  const AtEnd over([this] { _isBurstEffectFinish = true; });
  if (!_fxBalloonController) co_return;
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  co_await _fxBalloonController->StartBurstAsync(RatioOf(_playCount),
                                                 player ? player->LifeToken() : LifeToken());
}

// Called by the burst and again on destruction; the exchange leaves nothing for the second call to
// do.
void NetworkGroupEmote::RemoveGauge() {
  const auto source = std::exchange(_groupEmoteSource, nullptr);
  if (source && GroupEmotePanel::IsInstance()) GroupEmotePanel::Instance()->Unregister(source);
}

}  // namespace Zorvan
