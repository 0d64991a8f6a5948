/*
 * Steers a bot by orders: walk to the player, play an emote, or obey the user's input. The
 * navigation agent is fetched only when the avatar is initialized, and until then Move does
 * nothing. Walks and emotes run as tasks that nobody awaits, bound to the life of the component;
 * both use Halt to bring agent and animation to rest together.
 */
#include "app/realtime/avatars/BotController.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/motion/NetworkAvatarController.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterEmoteController.h"
#include "app/realtime/avatars/NetworkAvatarView.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"
#include "engine/math/Random.h"
#include "engine/navigation/NavMeshAgent.h"

namespace Zorvan {

Task<> BotController::TakeAgentAsync() {
  co_await WaitUntil([this] { return Get<NetworkAvatarView>()->InitializedAvatar(); }, LifeToken());
  _agent = Get<NavMeshAgent>();
  if (_agent) _agent->AvoidsObstacles = true;
}

void BotController::Move() {
  if (!_agent) return;
  // Walks share one cancel source, so that a new order replaces the walk under way and the old
  // wait can't halt the new walk.
  WalkAsync(Restart(_moveCts, {LifeToken()})).Forget();
}

Task<> BotController::WalkAsync(CancelToken token) {
  const Ref<NetworkAvatarController> controller = Get<NetworkAvatarController>();
  _agent->ResetPath();
  _agent->IsStopped = false;
  _agent->StoppingDistance = 1;
  _agent->AngularSpeed = 180;
  // The position is read once: the bot doesn't follow a player who walks on, and stops about 1
  // short of the spot.
  _agent->SetDestination(PlayerDataManager::Current().PlayerCharacter->Owner()->Position());
  controller->PlayDefaultState();
  controller->CanUpdateMoveInput = false;
  controller->SetSpeedParam(1);
  // The agent starts from rest, so without this pause the wait below could end at once. The limit
  // there is for the squared speed: 0.1 means about 0.32.
  co_await Delay(0.3, token);
  co_await WaitUntil([agent = _agent] { return agent->Velocity().SqrLength() < 0.1f; }, token);
  Halt();
}

void BotController::Halt() {
  if (_agent) _agent->IsStopped = true;
  Get<NetworkAvatarController>()->SetSpeedParam(0);
}

void BotController::PlayEmote(std::int32_t emoteId, bool isDelay) {
  // Before the delay, so the bot already stands still while it waits for its emote.
  Halt();
  PlayEmoteAsync(emoteId, isDelay).Forget();
}

Task<> BotController::PlayEmoteAsync(std::int32_t emoteId, bool isDelay) {
  if (emoteId == RandomEmote) {
    const auto playable = MasterDataManager::Current().Emote->GetPlayableEmoteList();
    if (playable.empty()) co_return;
    // Relies on Range leaving out its upper end for whole numbers: 3 emotes give 0, 1 or 2.
    emoteId = playable[Random::Range(0, static_cast<int>(playable.size()))].id;
  }
  if (isDelay) co_await Delay(Random::Range(0.f, 3.f), LifeToken());
  Get<LiveCharacter>()->EmoteExecute(emoteId);
}

void BotController::SetUserControl(bool isUserControl) {
  auto* character = Get<LiveCharacter>();
  auto* controller = Get<NetworkAvatarController>();
  character->SetUserControlCharacter(isUserControl);
  controller->IsLocal = controller->CanUpdateMoveInput = isUserControl;
  // Taking control away leaves the camera as it is.
  if (isUserControl) MainSystem::Instance()->CharacterCameraManager->SetCharacter(character);
}

}  // namespace Zorvan
