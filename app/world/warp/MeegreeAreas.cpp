#include "app/world/warp/MeegreeAreas.h"

#include <regex>

#include "app/core/util/StringExtensions.h"
#include "app/world/areas/AreaKinds.h"
#include "app/world/areas/scenes/MeetAndGreetScene.h"
#include "app/world/areas/scenes/WaitingRoomScene.h"
#include "app/world/warp/JoinableEvents.h"
#include "app/world/warp/MeegreeGateAwaiters.h"

namespace Zorvan {

namespace {

SceneParamPtr WaitingForMeegree(const AreaDestination& to) {
  for (const MasterMeegree* meegree : JoinableEvents::Meegrees(SpecialEventStatus::ONLIVE)) {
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

SceneParamPtr Greeting(const AreaDestination& to) {
  std::optional<std::int64_t> id = SectionNamedBy(to.SessionName);
  if (!id) {
    const auto* section =
        JoinableEvents::SectionIn(&MasterMeegree::AreaId, to.Area.Id, SpecialEventStatus::ONLIVE);
    if (!section) return nullptr;
    id = section->Id;
  }
  return std::make_shared<MeetAndGreetScene::SceneParams>(to.Area, to.Pose, *id);
}

}  // namespace

void AddMeegreeAreas() {
  AreaKinds::Add<WaitingRoomScene>({.Type = EnumAreaType::WAITING_ROOM,
                                    .BuildParam = WaitingForMeegree,
                                    .Gate = std::make_shared<WaitingRoomGateAwaiter>()});
  AreaKinds::Add<MeetAndGreetScene>({.Type = EnumAreaType::MEET_AND_GREET,
                                     .BuildParam = Greeting,
                                     .Gate = std::make_shared<MeetAndGreetGateAwaiter>()});
}

}  // namespace Zorvan
