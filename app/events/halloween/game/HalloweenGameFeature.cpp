/*
 * Registers the mini game's session service, its area scene and three of its components. The
 * components are registered under strings, which do not follow along when a class is renamed, so
 * both have to be kept in step.
 */
#include "app/events/halloween/game/HalloweenGameFeature.h"

#include "app/events/halloween/game/Halloween2023StageScene.h"
#include "app/events/halloween/game/RubbishGame.h"
#include "app/realtime/session/LiveServices.h"
#include "app/world/areas/AreaKinds.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void AddHalloweenGameFeature() {
  LiveServices::Register<MiniGameService>();
  AreaKinds::Add<Halloween2023StageScene>(
      {.Type = EnumAreaType::HALLOWEEN2023_STAGE,
       .BuildParam = AreaKind::OpenToAll<Halloween2023StageScene::SceneParams>});
  ComponentKinds::Add<RubbishGame>("RubbishGame");
  ComponentKinds::Add<ScoreManager>("ScoreManager");
  ComponentKinds::Add<TimeManager>("TimeManager");
}

}  // namespace Zorvan
