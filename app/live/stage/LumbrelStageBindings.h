#pragma once

#include "engine/assets/Element.h"
#include "engine/timeline/TimelinePlayer.h"

namespace Zorvan {

class LumbrelShibuyaStage;

// On a programme: hands the parts of the hall's set to the programme's tracks "CityRootTrack",
// "LiveHouseRootTrack" and "StageRootTrack", and afterwards leaves the hall as it was.
class LumbrelStageBindings : public Component {
 protected:
  void OnFirstFrame() override;
  void OnDisabled() override;

 private:
  ELEMENT(TimelinePlayer, _playableDirector);

  Ref<LumbrelShibuyaStage> _stage;
};

}  // namespace Zorvan
