/*
 * Registers the kinds of clips and components that a stage is built from, with the fields that
 * data may fill.
 */
#include "app/live/stage/StageFeature.h"

#include "app/live/stage/BackinghamController.h"
#include "app/live/stage/CrystalLazerGroup.h"
#include "app/live/stage/EdisonController.h"
#include "app/live/stage/LazerBasePoint.h"
#include "app/live/stage/LazerGroupController.h"
#include "app/live/stage/LumbrelShibuyaStage.h"
#include "app/live/stage/LumbrelStageBindings.h"
#include "app/live/stage/MusicalProgramPlayableAsset.h"
#include "app/live/stage/StageFilm.h"
#include "app/live/stage/TinkerbellController.h"
#include "app/live/stage/VolumetricLightGroupController.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void AddStageFeature() {
  // These four register themselves. MusicalProgramPlayableAsset and StageFilm name private members
  // as fields, which code outside the class could not do.
  MusicalProgramPlayableAsset::RegisterKind();
  LazerGroupController::RegisterKind();
  StageFilm::RegisterKind();
  BackinghamController::RegisterKind();
  ComponentKinds::Add<LazerBasePoint>("LazerBasePoint");
  ComponentKinds::Add<CrystalLazerGroup>("CrystalLazerGroup");
  ComponentKinds::Add<VolumetricLightBeam>("VolumetricLightBeam");
  // The field is a setter rather than a member, so a colour from data takes the same way as one
  // set in code and is handed on to the beams.
  ComponentKinds::Add<VolumetricLightGroupController>("VolumetricLightGroupController")
      .Field("color", &VolumetricLightGroupController::SetColorGradient);
  ComponentKinds::Add<TinkerbellController>("TinkerbellController");
  ComponentKinds::Add<EdisonController>("EdisonController");
  ComponentKinds::Add<LumbrelShibuyaStage>("LumbrelShibuyaStage");
  ComponentKinds::Add<LumbrelStageBindings>("LumbrelStageBindings");
}

}  // namespace Zorvan
