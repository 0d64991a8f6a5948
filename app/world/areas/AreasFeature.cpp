/*
 * Sets up what the area scenes need when the app starts: the area builder, the event notice, the
 * services for public areas and meetings, and the scenes themselves. Open areas are registered
 * together with an AreaKind, which lets them be found by type; building and backstage scenes are
 * registered by name alone.
 */
#include "app/world/areas/AreasFeature.h"

#include "app/core/MainSystem.h"
#include "app/live/notices/EventNotificationPanel.h"
#include "app/realtime/services/MeetAndGreetService.h"
#include "app/realtime/session/LiveServices.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/tips/TutorialTipsManager.h"
#include "app/world/areas/AreaKinds.h"
#include "app/world/areas/AreaLimiterPlacer.h"
#include "app/world/areas/PublicAreaService.h"
#include "app/world/areas/WarpWithinScene.h"
#include "app/world/areas/scenes/BackstageScene.h"
#include "app/world/areas/scenes/CityScene.h"
#include "app/world/areas/scenes/IndoorOfflineScene.h"
#include "app/world/areas/scenes/IndoorScene.h"
#include "app/world/areas/scenes/RoofScene.h"
#include "app/world/builder/AreaBuilder.h"
#include "app/world/building/BuildingScene.h"
#include "app/world/warp/MeegreeAreas.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

namespace {

// For types that anybody may enter at any time: BuildParam always gives parameters, made from the
// area and the pose alone, and neither a gate nor a special door is set.
template <class TScene>
void AddOpenArea(EnumAreaType type) {
  AreaKinds::Add<TScene>(
      {.Type = type, .BuildParam = AreaKind::OpenToAll<typename TScene::SceneParams>});
}

}  // namespace

void AddAreasFeature(MainSystem& mainSystem) {
  // Stored in MainSystem first, because area scenes reach the builder through it.
  mainSystem.AreaBuilder = mainSystem.Owner()->Add<AreaBuilder>();
  mainSystem.AreaBuilder->Init(&mainSystem);
  mainSystem.GlobalUIManager->AddControl<EventNotificationPanel>(ControlType::None,
                                                                 ControlPlace::Free);
  LiveServices::Register<PublicAreaService>();
  LiveServices::Register<MeetAndGreetService>();
  // The name is the key under which the component is found, so it has to stay as it is wherever it
  // is used.
  ComponentKinds::Add<WarpWithinScene>("WarpWithinScene");
  ComponentKinds::Add<AreaLimiterPlacer>("AreaLimiterPlacer");

  AddOpenArea<CityScene>(EnumAreaType::CITY);
  AddOpenArea<IndoorScene>(EnumAreaType::INDOOR);
  AddOpenArea<IndoorOfflineScene>(EnumAreaType::INDOOR_OFFLINE);
  AddOpenArea<RoofScene>(EnumAreaType::ROOF);
  AddMeegreeAreas();
  // These are entered through their buildings and events.
  RegisterAreaScene<BuildingScene>();
  RegisterAreaScene<BackstageScene>();
}

}  // namespace Zorvan
