#pragma once

#include "engine/assets/Element.h"
#include "engine/timeline/TimelinePlayer.h"

namespace Zorvan {

// On a programme: hands the parts of the hall's set to the programme's tracks "CityRootTrack",
// "LiveHouseRootTrack" and "StageRootTrack".
class LumbrelStageBindings : public Component {
 protected:
  void OnFirstFrame() override;

 private:
  ELEMENT(TimelinePlayer, _playableDirector);
};

}  // namespace Zorvan
