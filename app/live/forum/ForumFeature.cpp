/*
 * Registers what forums consist of: their service, two components under their names, and the kind
 * of area. The meet feature is registered along with them.
 */
#include "app/live/forum/ForumFeature.h"

#include "app/live/forum/ForumCameraController.h"
#include "app/live/forum/ForumScene.h"
#include "app/live/forum/ForumVideoController.h"
#include "app/live/meet/MeetFeature.h"
#include "app/world/areas/AreaKinds.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void AddForumFeature() {
  LiveServices::Register<ForumService>();
  ComponentKinds::Add<ForumVideoController>("ForumVideoController");
  ComponentKinds::Add<ForumCameraController>("ForumCameraController");
  AreaKinds::Add<ForumScene>(
      {.Type = EnumAreaType::FORUM, .BuildParam = AreaKind::OpenToAll<ForumScene::SceneParams>});
  AddMeetFeature();
}

}  // namespace Zorvan
