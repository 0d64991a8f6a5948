/*
 * Hooks the guided tour into the app at start-up: its scene, its professor, its side menu entry,
 * and the handler that may turn a journey into the tour. The handler answers true when the visitor
 * is sent to the tour's area and false when the tour does not take over.
 */
#include "app/events/expo/tutorial/ExpoTutorialFeature.h"

#include "app/api/facade/NetworkClientExpo.h"
#include "app/api/ops/expo/ExpoRecords.h"
#include "app/core/MainSystem.h"
#include "app/events/expo/ZivazExpoUtils.h"
#include "app/events/expo/tutorial/ExpoTutorialDoctorNPCController.h"
#include "app/events/expo/tutorial/ExpoTutorialScene.h"
#include "app/events/expo/tutorial/SideMenuExpoBinderButton.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterExpoBasicController.h"
#include "app/ui/UiTexts.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/sidemenu/GlobalSideMenuPanel.h"
#include "app/world/areas/AreasFeature.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

namespace {

// Whoever travels to the Expo's world for the first time is shown around.
Task<bool> BeginTourOnTheWayAsync(ExpoTutorialParam param) {
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterArea* tour = master.Area->GetRecordById(master.ExpoBasic->GetExpoTutorialAreaId());
  const MasterArea* goal = master.TryGetAreaRecordBySpawnPointId(param.SpawnPointId);
  // These checks need no request, so they come first. The goal only has to lie in the same world
  // as the tour, not in the same area.
  if (!ZivazExpoUtils::IsExpoOpen() || !tour || !goal || goal->WorldId != tour->WorldId) {
    co_return false;
  }
  const auto progress = co_await NetworkClientExpo::Current().RequestShowExpoTutorialProgress();
  // TryGotoExpoTutorialArea is not called for a completed tour, and its own refusal also gives
  // false.
  co_return !progress.IsCompleted && ZivazExpoUtils::TryGotoExpoTutorialArea(progress, *tour);
}

}  // namespace

void AddExpoTutorialFeature(MainSystem& mainSystem) {
  RegisterAreaScene<ExpoTutorialScene>();
  ComponentKinds::Add<ExpoTutorialDoctorNPCController>("ExpoTutorialDoctorNPCController");
  mainSystem.GlobalUIManager->SideMenu().AddEntry<SideMenuExpoBinderButton>(
      {.Icon = "book", .Caption = Texts::StampBinderText, .Place = 130});
  SharedScreen<ExpoTutorialParam>::Provide(BeginTourOnTheWayAsync);
}

}  // namespace Zorvan
