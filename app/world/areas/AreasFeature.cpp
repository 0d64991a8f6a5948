#include "app/world/areas/AreasFeature.h"

#include "app/core/MainSystem.h"
#include "app/live/meegree/MeetAndGreetService.h"
#include "app/live/notices/EventNotificationPanel.h"
#include "app/text/tips/TutorialTipsManager.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/world/areas/AreaLimiterPlacer.h"
#include "app/world/areas/WarpWithinScene.h"
#include "app/world/areas/scenes/BackstageScene.h"
#include "app/world/areas/scenes/CityScene.h"
#include "app/world/areas/scenes/IndoorOfflineScene.h"
#include "app/world/areas/scenes/IndoorScene.h"
#include "app/world/areas/scenes/MeetAndGreetScene.h"
#include "app/world/areas/scenes/RoofScene.h"
#include "app/world/areas/scenes/WaitingRoomScene.h"
#include "app/world/builder/AreaBuilder.h"
#include "app/world/building/BuildingScene.h"
#include "app/world/portals/PlayerPause.h"
#include "app/world/warp/GateAwaiter.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void AddAreasFeature(MainSystem& mainSystem) {
  mainSystem.Dialog->ResumePlayer = [] { PausePlayer(false); };
  mainSystem.TutorialTipsManager->PausePlayer = PausePlayer;
  mainSystem.AreaBuilder = mainSystem.Owner()->Add<AreaBuilder>();
  mainSystem.AreaBuilder->Init(&mainSystem);
  mainSystem.GlobalUIManager->AddControl<EventNotificationPanel>(ControlType::None,
                                                                 ControlPlace::Free);
  GateAwaiterFactory::Init();
  LiveServices::Register<MeetAndGreetService>();
  ComponentKinds::Add<WarpWithinScene>("WarpWithinScene");
  ComponentKinds::Add<AreaLimiterPlacer>("AreaLimiterPlacer");

  RegisterAreaScene<CityScene>();
  RegisterAreaScene<BuildingScene>();
  RegisterAreaScene<IndoorScene>();
  RegisterAreaScene<IndoorOfflineScene>();
  RegisterAreaScene<RoofScene>();
  RegisterAreaScene<WaitingRoomScene>();
  RegisterAreaScene<MeetAndGreetScene>();
  RegisterAreaScene<BackstageScene>();
}

}  // namespace Zorvan
