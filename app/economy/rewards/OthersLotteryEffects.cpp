/*
 * Plays the draw effects that other players send as live events. Each event is tested against the
 * current scene, the number of effects running and the master data before it is presented at the
 * sender's position and rotation.
 */
#include "app/economy/rewards/OthersLotteryEffects.h"

#include "app/core/MainSystem.h"
#include "app/economy/rewards/LotteryFxController.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterNpcOmikujiRateController.h"
#include "app/realtime/avatars/LiveCustomEvent.h"
#include "app/ui/global/SceneNames.h"
#include "engine/core/App.h"

namespace Zorvan {

namespace {

// Nobody draws faster than that, whatever a peer says.
constexpr int MostAtOnce = 4;

// Only what can be drawn: a peer's word must not put just anything into the world.
bool CanBeDrawn(const RandomLotteryEffectEventArgs& draw) {
  // Asset and duration must match within the same record; a known asset paired with another
  // record's duration is refused.
  return MasterDataManager::Current()
      .NpcOmikujiRate->Data()
      .Where([&draw](const MasterNpcOmikujiRate* rate) {
        return rate->EffectAssetId == draw.AssetId && rate->Duration == draw.Duration;
      })
      .Any();
}

}  // namespace

void OthersLotteryEffects::Show(MainSystem& mainSystem) {
  // Shared by the event handler and the end callbacks, so the count lives on after Show returns.
  const auto showing = std::make_shared<int>(0);
  LiveCustomEvent::RandomLotteryEffectEventObservable().Subscribe(
      &mainSystem, [showing](const RandomLotteryEffectEventArgs& draw) {
        const bool isInCity = App::Current().Scenes().Find(std::string(SceneNames::City));
        // With four effects running, a fifth event is dropped and not queued. The search through
        // the master data comes last, after the cheaper tests.
        if (!isInCity || *showing >= MostAtOnce || !CanBeDrawn(draw)) return;
        ++*showing;
        const Task<> effect = LotteryFxController::PresentAsync(
            draw.AssetId, draw.Duration, nullptr, {}, TransformPoint(draw.Position, draw.Rotation));
        // Gives the place back when the effect ends; without it, four draws would block all later
        // ones.
        effect.OnEnd([showing] { --*showing; });
        effect.Forget();
      });
}

}  // namespace Zorvan
