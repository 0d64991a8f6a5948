/*
 * Registers the gifting room's exit and scene under their kinds, and builds the scene's parameters
 * from a destination.
 */
#include "app/live/meet/MeetFeature.h"

#include "app/live/meet/GiftingRoomExit.h"
#include "app/live/meet/GiftingRoomScene.h"
#include "app/world/areas/AreaKinds.h"
#include "app/world/warp/JoinableEvents.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

namespace {

SceneParamPtr Gifting(const AreaDestination& to) {
  // Finds the section through the gifting area of its meet-and-greet, and just while its status is
  // ONLIVE. Without one there is nothing to join, and null is returned.
  const auto* section = JoinableEvents::SectionIn(&MasterMeegree::GiftingAreaId, to.Area.Id,
                                                  SpecialEventStatus::ONLIVE);
  if (!section) return nullptr;
  return std::make_shared<GiftingRoomScene::SceneParams>(to.Area, to.Pose, section->MeegreeId,
                                                         section->Id);
}

}  // namespace

// Has to run before an area of type GIFTING_ROOM is entered, as it ties that type to its scene and
// to Gifting.
void AddMeetFeature() {
  ComponentKinds::Add<GiftingRoomExit>("GiftingRoomExit");
  AreaKinds::Add<GiftingRoomScene>({.Type = EnumAreaType::GIFTING_ROOM, .BuildParam = Gifting});
}

}  // namespace Zorvan
