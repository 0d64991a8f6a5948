#include "app/live/stage/LumbrelStageBindings.h"

#include "app/live/stage/LumbrelShibuyaStage.h"
#include "app/live/stage/PlayableExtension.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

void LumbrelStageBindings::OnFirstFrame() {
  const auto* stage = App::Current().Scenes().FindFirst<LumbrelShibuyaStage>();
  if (!stage) return;
  PlayableExtension::BindObject(*_playableDirector, stage->CityRoot(), "CityRootTrack");
  PlayableExtension::BindObject(*_playableDirector, stage->RoomRoot(), "LiveHouseRootTrack");
  PlayableExtension::BindObject(*_playableDirector, stage->StageRoot(), "StageRootTrack");
}

}  // namespace Zorvan
