/*
 * Carries a tapped emote through to the avatar, the other players and the inventory. An ordinary
 * emote plays while the panel is still closing; one that uses up an item waits for the closing,
 * checks the stock again, plays and then reports the use. Both ways meet in PlayEmote, which hands
 * a sequence to its controller and starts the search for partners for a group emote. In that
 * search players share one balloon object, and the balloon ids settle which one stays if several
 * appear together.
 */
#include <algorithm>
#include <cstdint>
#include <string>
#include <vector>

#include "app/api/client/RequestLevel.h"
#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/ops/item/ItemRecords.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/emote/SequentialEmoteController.h"
#include "app/avatar/motion/MotionController.h"
#include "app/core/PlayerDataManager.h"
#include "app/emote/group/GroupEmoteUtil.h"
#include "app/emote/group/NetworkGroupEmote.h"
#include "app/emote/panel/EmotePanel.h"
#include "app/emote/panel/EmoteScrollData.h"
#include "app/emote/panel/EmoteScrollTargetData.h"
#include "app/masterdata/tables/EmoteTables.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/user/SignedIn.h"
#include "engine/core/AtEnd.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Task.h"
#include "engine/core/Wait.h"
#include "engine/math/Vector3.h"
#include "engine/realtime/ReplicatedObject.h"
#include "engine/realtime/SessionRunner.h"

namespace Zorvan {

// The half of EmotePanel that plays what was chosen.

namespace {
constexpr double TapGuardSeconds = 0.5;
constexpr double SecondSearchSeconds = 1;
}  // namespace

Task<> EmotePanel::OnSelectEmoteScrollItem(EmoteScrollData data) {
  // exchange closes the gate and tells whether it was open, in one step. A dropped tap leaves
  // before the AtEnd below exists, so it cannot reopen the gate early.
  if (!std::exchange(_enableEmoteButton, false)) co_return;
  const AtEnd reopen([this] { _enableEmoteButton = true; });
  if (data.Data.emote_type == EnumEmoteType::ONCE_EMOTE) {
    // Not awaited, so the guard time runs from the tap and not from the end of the emote.
    OneTimeEmotePlay(data).Forget();
  } else {
    HideSilentlyAsync().Forget();
    SetDefaultState();
    PlayEmote(data);
    DataManager().UpdateUsedEmoteInfo(data);
  }
  co_await Delay(TapGuardSeconds, LifeToken());
}

// The flag is false just for the call of HideAsync, so HideInternalAsync has to read it before the
// first suspension. Restoring it at once keeps the sound for later closings.
Task<> EmotePanel::HideSilentlyAsync() {
  _isPlayPanelCloseSe = false;
  Task<> hiding = HideAsync();
  _isPlayPanelCloseSe = true;
  return hiding;
}

void EmotePanel::SetDefaultState() {
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  const Ref<MotionController> motions = player ? player->MotionController() : nullptr;
  // Applies to a standing avatar; one in another posture, such as sitting, keeps it.
  if (motions && motions->IsStand()) motions->ChangeDefaultState();
}

void EmotePanel::PlayEmote(const EmoteScrollData& data) {
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  if (!player) return;
  const Ref<SequentialEmoteController> sequences =
      GlobalUIManager::Current().SequentialEmoteController;
  // Stops a running sequence first, whichever kind of emote follows.
  sequences->StopSequentialEmote();
  // Outside a joined session this does nothing, and the emote plays for the player alone.
  const auto playTogether = [](std::int32_t groupEmoteId) {
    if (LiveSessionManager::Instance()->IsAlreadyJoinedSession())
      ExecDoubleGroupEmoteAsync(groupEmoteId).Forget();
  };
  if (data.Data.IsSequentialEmote()) {
    sequences->PlaySequentialEmoteAsync(player, data.Data, playTogether).Forget();
    return;
  }
  if (data.Data.IsGroupEmote()) playTogether(*data.Data.group_emote_id);
  player->EmoteExecute(data.Data.id);
  OnPlayEmote.Publish(data.Data);
}

// --- With others.

// The second search finds who began at about the same moment. Whoever takes part already would begin
// another balloon when theirs has burst.
Task<> EmotePanel::ExecDoubleGroupEmoteAsync(std::int32_t groupEmoteId) {
  // The token belongs to the avatar and not to the panel, which closes while the search still
  // runs.
  const CancelToken token = PlayerDataManager::Current().PlayerCharacter->Owner()->LifeToken();
  if (co_await ExecGroupEmoteAsync(groupEmoteId, token)) co_return;
  co_await Delay(SecondSearchSeconds, token);
  co_await ExecGroupEmoteAsync(groupEmoteId, token);
}

// Joins a balloon that is already there, or else spawns one above a partner. True means that the
// player takes part in a balloon, so no second search is needed.
Task<bool> EmotePanel::ExecGroupEmoteAsync(std::int32_t groupEmoteId, CancelToken cancelToken) {
  const auto found = GroupEmoteUtil::SearchGroupEmote(groupEmoteId);
  if (!found) co_return false;
  const std::string ownId = SignedIn::User().ID();
  for (const Ref<NetworkGroupEmote>& balloon : found->GroupEmotes) balloon->SetTriggerUserId(ownId);
  // Characters without a NetworkAvatarModel are passed over, since the partner's user id is read
  // from it.
  const auto partner =
      std::ranges::find_if(found->Characters, [](const Ref<CharacterBase>& character) {
        return character && character->Get<NetworkAvatarModel>();
      });
  if (!found->GroupEmotes.empty()) co_return true;
  if (partner == found->Characters.end()) co_return false;

  // Read before the await, as the partner may leave while the balloon is being spawned.
  const std::string partnerId = (*partner)->Get<NetworkAvatarModel>()->userIdValue();
  const Ref<NetworkGroupEmote> balloon =
      co_await SpawnBalloonAsync(groupEmoteId, (*partner)->Owner(), cancelToken);
  if (!balloon) co_return false;
  // Others may have begun at the same moment. All know the balloons that came before their own, and
  // join the first.
  const auto all = GroupEmoteUtil::SearchGroupEmote(groupEmoteId)->GroupEmotes;
  const auto first = std::ranges::min_element(all, {}, &NetworkGroupEmote::Id);
  // The lowest id wins. With own id 12 among 12 and 15, this balloon is initialized for both
  // users; among 9 and 12 it is despawned and the player joins 9. If the search returns no
  // balloons, the own one stays.
  if (first == all.end() || (*first)->Id() >= balloon->Id()) {
    balloon->Initialize(groupEmoteId, {partnerId, ownId});
  } else {
    LiveSessionManager::Instance()->Despawn(balloon->NetworkObject(), false);
    (*first)->SetTriggerUserId(ownId);
  }
  co_return true;
}

Task<Ref<NetworkGroupEmote>> EmotePanel::SpawnBalloonAsync(std::int32_t groupEmoteId,
                                                           Ref<SceneObject> partner,
                                                           CancelToken cancelToken) {
  SessionRunner* runner = LiveSessionManager::Instance()->Runner();
  // Without a runner there is no session to spawn in, and the caller reports false.
  if (!runner) co_return nullptr;
  const SpawnOptions options{
      .Position = partner->Position() + Vector3::Up() * NetworkGroupEmote::SPAWN_HEIGHT,
      .Rotation = partner->Rotation(),
      .InputAuthority = runner->LocalPlayer(),
      .BeforeSpawn = [groupEmoteId](ReplicatedObject& balloon) {
        // Set before the spawn, so the balloon carries its group emote from the start.
        balloon.Get<NetworkGroupEmote>()->SetGroupEmote(groupEmoteId);
      }};
  const Ref<ReplicatedObject> balloon =
      co_await runner->SpawnAsync(NetworkGroupEmote::Key, options, cancelToken);
  co_return balloon->Get<NetworkGroupEmote>();
}

// --- Emotes that use up an item.

Task<> EmotePanel::OneTimeEmotePlay(EmoteScrollData emoteData) {
  PanelShowState(true);
  return OneTimeEmotePlayAsync(CreateEmoteTargetData(emoteData));
}

// The callback leads back to OneTimeEmotePlayAsync, so a chosen target and a direct tap take the
// same path.
EmoteScrollTargetData EmotePanel::CreateEmoteTargetData(const EmoteScrollData& data) {
  return {.ScrollData = data,
          .OnSelected = [panel = Ref(this)](const EmoteScrollTargetData& target) {
            panel->OneTimeEmotePlayAsync(target).Forget();
          }};
}

Task<> EmotePanel::OneTimeEmotePlayAsync(EmoteScrollTargetData data) {
  co_await HideSilentlyAsync();
  EmoteScrollData row = data.ScrollData;
  // Looked up after the panel has closed, because the count in the row dates from the opening. If
  // no item is left, nothing is played or reported.
  const auto items =
      SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(row.SpentItemId);
  // The player may have sat down, or gone, while the panel slid away.
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  if (items.empty() || !player || !player->CanPlayEmote(row.Data.id)) co_return;
  SetDefaultState();
  PlayEmote(row);
  // One inventory entry is used up, the first, named by its own ItemId and not by the master id in
  // SpentItemId.
  co_await NetworkClientInventory::Current().SendLiverGiftUseOnceEmote(items.front()->ItemId,
                                                     RequestLevel::Transparent);
  // Changes the local copy after the request has returned: a row that showed 3 goes to the manager
  // with 2.
  --row.Value;
  DataManager().UpdateUsedEmoteInfo(row);
}

}  // namespace Zorvan
