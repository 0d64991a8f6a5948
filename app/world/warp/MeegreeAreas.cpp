/*
 * Registers the two kinds of meet-and-greet areas, each with a function that builds the scene's
 * parameters and a gate to wait at. Either function returns null when it finds nothing to enter.
 */
#include "app/world/warp/MeegreeAreas.h"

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

// Takes the digits after the last _ID: SESSION_PRIVATE_7_ID42_x has the prefix at 0 and _ID at 17,
// which leaves 42_x and, cut at the first other character, 42.
std::optional<std::int64_t> SectionNamedBy(std::string_view sessionName) {
  constexpr std::string_view Private = "SESSION_PRIVATE_", Id = "_ID";
  const std::size_t begin = sessionName.find(Private), id = sessionName.rfind(Id);
  // The 16 characters of the prefix must be over when _ID begins, or the name isn't of this form.
  if (begin == sessionName.npos || id == sessionName.npos || id < begin + Private.size())
    return std::nullopt;
  const std::string_view number = sessionName.substr(id + Id.size());
  return StringExtensions::ParseNumber<std::int32_t>(
      number.substr(0, number.find_first_not_of("0123456789")));
}

SceneParamPtr Greeting(const AreaDestination& to) {
  // The session's name decides which section is entered; only without an id in it does the first
  // live section of this area count.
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
