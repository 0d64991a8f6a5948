/*
 * Holds the one target the player is guided to and decides when the guiding ends. Starting and
 * finishing both go through StartNavigationMode, which resets the flags and then tells the
 * listeners. Entering an area or a building room is checked against the target's goal and can end
 * the guiding; in the streets, coming close only runs a callback and leaves navigation on. While a
 * target is set, the frame loop also renews the list of performers at intervals.
 */
#include "app/world/maps/NavigationManager.h"

#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/building/BuildingArea.h"
#include "app/api/ops/liver/LiverListRecords.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/world/WorldTexts.h"
#include "app/world/areas/NavigationTarget.h"
#include "app/world/maps/spots/SpotNavigationTarget.h"
#include "engine/core/App.h"

namespace Zorvan {

namespace {
constexpr float CatchDistance = 5;
}

NavigationManager& NavigationManager::Current() {
  return *MainSystem::Instance()->NavigationManager;
}

// A null target means finishing. The flag is taken from isInNavigation() after the assignment, so
// it is true for a new target and false for none. Listeners are told last, when they can already
// read the new state.
void NavigationManager::StartNavigationMode(std::shared_ptr<NavigationTarget> target) {
  navigationTarget = std::move(target);
  isNotYetOpenMiniMapAfterNaviStart = isInNavigation();
  _isCatched = false;
  OnNavigationStateChanged.Publish();
}

// Navigation is already off while the notice waits to be read, so a second call in that time
// returns at once.
Task<> NavigationManager::FinishAndShowPopupIfInNavigationModeAsync() {
  if (!isInNavigation()) co_return;
  FinishNavigationMode();
  co_await OkCancelDialog::OpenAsync(
      {.Message = Texts::NavigationEndedText(), .OKButtonText = Texts::ConfirmationText()});
}

void NavigationManager::OnMiniMapOpen() {
  isNotYetOpenMiniMapAfterNaviStart = false;
  isMinimapOpen = true;
  _isCatched = false;
}

// A performer is looked for from anywhere. A spot's place means nothing in the streets of another
// world, wherever its own gate leads.
void NavigationManager::OnEnterArea(const MasterArea& area) {
  const MasterArea* goal = navigationTarget ? navigationTarget->area() : nullptr;
  const MasterWorld* around = navigationTarget ? navigationTarget->world() : nullptr;
  const bool isOutsideWorld = around && around->Id != area.WorldId.ToInt32();
  // For a spot of world 1, entering a CITY area of world 2 ends the guiding; entering a room of
  // world 2 ends it only if that room is the goal itself.
  const bool isSpotLeft = isOutsideWorld && area.Type == EnumAreaType::CITY &&
                          std::dynamic_pointer_cast<SpotNavigationTarget>(navigationTarget);
  const bool isThere = goal && goal->Id == area.Id && goal->Type != EnumAreaType::CITY;
  if (isSpotLeft || isThere) FinishNavigationMode();
}

void NavigationManager::OnEnterBuildingArea(const BuildingArea& buildingArea) {
  // A target that has an area is judged by OnEnterArea alone, so this check is left to targets
  // known only by their building room.
  if (!navigationTarget || navigationTarget->area()) return;
  const Box<BuildingArea> goal = navigationTarget->buildingArea();
  if (goal && goal->Id == buildingArea.Id) FinishNavigationMode();
}

void NavigationManager::CheckCatchTargetInCity(const std::function<void()>& onCatchTarget) {
  const MasterArea* goal = navigationTarget ? navigationTarget->area() : nullptr;
  if (!goal || goal->Type != EnumAreaType::CITY || !navigationTarget->isInChase()) return;
  const Ref<MainSystem> system = MainSystem::Instance();
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  if (!player || system->SceneTransition->LoadingWindowActive()) return;
  const float distance =
      Vector3::Distance(player->Owner()->Position(), navigationTarget->worldPosition());
  // The exchange comes after the distance test, so being far away doesn't use up the one call. At
  // 4.9 the callback runs, at 4.0 in a later frame it doesn't, until a new target or OnMiniMapOpen
  // clears the flag.
  if (distance < CatchDistance && !std::exchange(_isCatched, true) && onCatchTarget)
    onCatchTarget();
}

// The answer fills the list of performers, from which the target learns where she has gone.
void NavigationManager::OnEachFrame() {
  const double now = App::Current().Time().RealTime();
  if (!isInNavigation() || now <= _lastTargetLoadAt + TargetLoadInterval) return;
  // Noted before the request goes out, or every frame would send another while the answer is
  // pending. After a load at 100 seconds the next one comes in the first frame past 115.
  _lastTargetLoadAt = now;
  NetworkClientLiver::Current().RequestLiverListWhereIsStreamingAll().Forget();
}

}  // namespace Zorvan
