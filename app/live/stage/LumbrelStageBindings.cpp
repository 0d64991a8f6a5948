#include "app/live/stage/LumbrelStageBindings.h"

#include "app/live/stage/LumbrelShibuyaStage.h"
#include "app/live/stage/PlayableExtension.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

void LumbrelStageBindings::OnFirstFrame() {
  _stage = App::Current().Scenes().FindFirst<LumbrelShibuyaStage>();
  if (!_stage) return;
  PlayableExtension::BindObject(*_playableDirector, _stage->CityRoot(), "CityRootTrack");
  PlayableExtension::BindObject(*_playableDirector, _stage->RoomRoot(), "LiveHouseRootTrack");
  PlayableExtension::BindObject(*_playableDirector, _stage->StageRoot(), "StageRootTrack");
}

// The sky over an open roof goes with the programme, so the roof must be back in the same picture.
void LumbrelStageBindings::OnDisabled() {
  if (_stage) _stage->Restore();
}

}  // namespace Zorvan
