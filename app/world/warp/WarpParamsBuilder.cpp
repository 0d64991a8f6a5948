#include "app/world/warp/WarpParamsBuilder.h"

#include <regex>

#include "app/core/MainSystem.h"
#include "app/core/player/CharacterSpecialEventDetailInventory.h"
#include "app/events/EventSceneParams.h"
#include "app/karaoke/KaraokeSceneParams.h"
#include "app/live/LiveSceneParams.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterKaraokeRoomController.h"
#include "app/masterdata/controllers/MasterKaraokeRoomOpenSpanController.h"
#include "app/masterdata/controllers/MasterLiveController.h"
#include "app/masterdata/controllers/MasterRiddleRoomEventController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/media/GalleryMainParams.h"
#include "app/world/areas/scenes/CityScene.h"
#include "app/world/areas/scenes/IndoorOfflineScene.h"
#include "app/world/areas/scenes/IndoorScene.h"
#include "app/world/areas/scenes/MeetAndGreetScene.h"
#include "app/world/areas/scenes/RoofScene.h"
#include "app/world/areas/scenes/WaitingRoomScene.h"
#include "app/world/warp/JoinableEvents.h"

namespace Zorvan {

namespace {

constexpr auto OnLive = SpecialEventStatus::ONLIVE;

struct Destination {
  const MasterArea& Area;
  TransformPoint Pose;
  const std::string& SessionName;
};

const MasterDataManager& Master() {
  return MasterDataManager::Current();
}

template <class TParams>
SceneParamPtr OpenToAll(const Destination& to) {
  return std::make_shared<TParams>(to.Area, to.Pose);
}

SceneParamPtr LiveOnAir(const Destination& to) {
  for (const std::int32_t id : JoinableEvents::Inventory().GetJoinableLives(OnLive)) {
    const MasterLive* live = Master().Live->GetRecordById(id);
    if (live && live->AreaId == to.Area.Id)
      return std::make_shared<LiveSceneParams>(to.Area, to.Pose, live);
  }
  return nullptr;
}

SceneParamPtr WaitingForMeegree(const Destination& to) {
  for (const MasterMeegree* meegree : JoinableEvents::Meegrees(OnLive)) {
    if (meegree->WaitingAreaId != to.Area.Id) continue;
    return std::make_shared<WaitingRoomScene::SceneParams>(to.Area, to.Pose, meegree->Id);
  }
  return nullptr;
}

std::optional<std::int64_t> SectionNamedBy(const std::string& sessionName) {
  static const std::regex pattern(R"(SESSION_PRIVATE_(.*)_ID(\d*))");
  // The name may come from another user, and the matcher recurses for every letter.
  constexpr std::size_t LongestName = 256;
  std::smatch match;
  if (sessionName.size() > LongestName || !std::regex_search(sessionName, match, pattern))
    return std::nullopt;
  return StringExtensions::ParseNumber<std::int32_t>(match[2].str());
}

SceneParamPtr Greeting(const Destination& to) {
  std::optional<std::int64_t> id = SectionNamedBy(to.SessionName);
  if (!id) {
    const auto* section = JoinableEvents::SectionIn(&MasterMeegree::AreaId, to.Area.Id, OnLive);
    if (!section) return nullptr;
    id = section->Id;
  }
  return std::make_shared<MeetAndGreetScene::SceneParams>(to.Area, to.Pose, *id);
}

SceneParamPtr Gifting(const Destination& to) {
  const auto* section =
      JoinableEvents::SectionIn(&MasterMeegree::GiftingAreaId, to.Area.Id, OnLive);
  if (!section) return nullptr;
  return std::make_shared<GiftingRoomSceneParams>(to.Area, to.Pose, section->MeegreeId,
                                                  section->Id);
}

SceneParamPtr EnterableRiddleRoom(const Destination& to) {
  const CharacterSpecialEventDetailInventory& inventory = JoinableEvents::Inventory();
  for (const std::int32_t id : inventory.GetJoinableRiddleRooms()) {
    const MasterRiddleRoomEvent* event = Master().RiddleRoomEvent->GetRecordById(id);
    const MasterArea* area =
        event ? MasterRiddleRoomEventExtensions::TryGetAreaRecord(*event) : nullptr;
    if (!area || area->Id != to.Area.Id) continue;
    const bool isCleared = inventory.GetRiddleRoomByEventId(id)->LastClearedAt != DateTime();
    return std::make_shared<RiddleRoomSceneParams>(to.Area, to.Pose, event, isCleared);
  }
  return nullptr;
}

template <class TParams>
SceneParamPtr InOpeningHours(const Destination& to) {
  const MasterKaraokeRoom* room = Master().KaraokeRoom->TryGetRecordByAreaId(to.Area.Id);
  if (!room || !room->GroupId) return nullptr;
  if (!Master().KaraokeRoomOpenSpan->GetAgendaByGroupId(*room->GroupId).IsHolding()) return nullptr;
  return std::make_shared<TParams>(to.Area, room, to.Pose);
}

struct Builder {
  EnumAreaType TargetType;
  const char* SceneName;
  SceneParamPtr (*BuildParam)(const Destination& to);
};

using enum EnumAreaType;
constexpr Builder Builders[] = {
    {CITY, "City", OpenToAll<CityScene::SceneParams>},
    {LIVE, "Live", LiveOnAir},
    {WAITING_ROOM, "WaitingRoom", WaitingForMeegree},
    {GALLERY, "Gallery", OpenToAll<GalleryMainParams>},
    {MEET_AND_GREET, "MeetAndGreet", Greeting},
    {GIFTING_ROOM, "GiftingRoom", Gifting},
    {ROOF, "Roof", OpenToAll<RoofScene::SceneParams>},
    {INDOOR, "Indoor", OpenToAll<IndoorScene::SceneParams>},
    {RIDDLE_ROOM, "RiddleRoom", EnterableRiddleRoom},
    {KARAOKE_FRONT, "KaraokeFront", OpenToAll<KaraokeFrontSceneParams>},
    {KARAOKE_ROOM, "KaraokeRoom", InOpeningHours<KaraokeRoomSceneParams>},
    {HALLOWEEN2023_STAGE, "Halloween2023Stage", OpenToAll<Halloween2023StageSceneParams>},
    {INDOOR_OFFLINE, "IndoorOffline", OpenToAll<IndoorOfflineScene::SceneParams>},
    {KARAOKE_ARCHIVE_ROOM, "KaraokeSingleRoom", InOpeningHours<KaraokeSingleRoomSceneParams>},
    {FORUM, "Forum", OpenToAll<ForumSceneParams>},
};

}  // namespace

void WarpTarget::Go(GoToOptions options) const {
  MainSystem::Instance()->SceneTransition->GoTo(SceneName, Param, std::move(options));
}

std::optional<WarpTarget> WarpParamsBuilder::TryBuildWarpParam(std::int32_t spawnPointId,
                                                               const std::string& sessionName) {
  const MasterSpawnPoint* point = Master().SpawnPoint->GetRecordById(spawnPointId);
  const MasterArea* area = Master().TryGetAreaRecordBySpawnPointId(spawnPointId);
  if (!point || !area) return std::nullopt;
  return TryBuildWarpParam(*area, MasterSpawnPointExtensions::TransformPoint(*point), sessionName);
}

std::optional<WarpTarget> WarpParamsBuilder::TryBuildWarpParam(std::int32_t areaId,
                                                               TransformPoint spawnPoint,
                                                               const std::string& sessionName) {
  const MasterArea* area = Master().Area->GetRecordById(areaId);
  return area ? TryBuildWarpParam(*area, spawnPoint, sessionName) : std::nullopt;
}

std::optional<WarpTarget> WarpParamsBuilder::TryBuildWarpParam(const MasterArea& masterArea,
                                                               TransformPoint spawnPoint,
                                                               const std::string& sessionName) {
  const auto* builder = std::ranges::find(Builders, masterArea.Type, &Builder::TargetType);
  if (builder == std::end(Builders)) return std::nullopt;
  const SceneParamPtr param = builder->BuildParam({masterArea, spawnPoint, sessionName});
  if (!param) return std::nullopt;
  return WarpTarget{builder->SceneName, param};
}

}  // namespace Zorvan
