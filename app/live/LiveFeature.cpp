#include "app/live/LiveFeature.h"

#include "app/live/LiveSceneParams.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLiveController.h"
#include "app/user/holdings/CharacterSpecialEventDetailInventory.h"
#include "app/world/areas/AreaKinds.h"
#include "app/world/warp/JoinableEvents.h"

namespace Zorvan {

namespace {

constexpr auto OnLive = SpecialEventStatus::ONLIVE;

SceneParamPtr LiveOnAir(const AreaDestination& to) {
  const auto& lives = *MasterDataManager::Current().Live;
  for (const std::int32_t id : JoinableEvents::Inventory().GetJoinableLives(OnLive)) {
    const MasterLive* live = lives.GetRecordById(id);
    if (live && live->AreaId == to.Area.Id)
      return std::make_shared<LiveSceneParams>(to.Area, to.Pose, live);
  }
  return nullptr;
}

SceneParamPtr Gifting(const AreaDestination& to) {
  const auto* section =
      JoinableEvents::SectionIn(&MasterMeegree::GiftingAreaId, to.Area.Id, OnLive);
  if (!section) return nullptr;
  return std::make_shared<GiftingRoomSceneParams>(to.Area, to.Pose, section->MeegreeId,
                                                  section->Id);
}

}  // namespace

void AddLiveFeature() {
  // LATER(live): these come with their scenes (AreaKinds::Add<LiveScene>) and a LiveGateAwaiter
  AreaKinds::Add({.Type = EnumAreaType::LIVE, .SceneName = "Live", .BuildParam = LiveOnAir});
  AreaKinds::Add(
      {.Type = EnumAreaType::GIFTING_ROOM, .SceneName = "GiftingRoom", .BuildParam = Gifting});
  AreaKinds::Add({.Type = EnumAreaType::FORUM,
                  .SceneName = "Forum",
                  .BuildParam = AreaKind::OpenToAll<ForumSceneParams>});
}

}  // namespace Zorvan
