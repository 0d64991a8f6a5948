/*
 * Makes the roulette known to the rest of the app: its component kinds, the network part of each
 * member, the factory for areas and the maker for stream items. A roulette thus comes either from
 * an area's talk themes or from a stream item.
 */
#include "app/events/roulette/RouletteFeature.h"

#include <stdexcept>

#include "app/core/MainSystem.h"
#include "app/events/roulette/InteractableRoulette.h"
#include "app/events/roulette/NetworkRouletteModel.h"
#include "app/events/roulette/RouletteFactory.h"
#include "app/events/roulette/RoulettePointer.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterTalkThemeController.h"
#include "app/realtime/avatars/MemberParts.h"
#include "app/room/items/StreamItemFactory.h"
#include "app/world/builder/AreaBuilder.h"

namespace Zorvan {

namespace {

// Param1 of the item is the id of a talk theme. An unknown id throws before anything is placed.
Task<Ref<SceneObject>> MakeFixtureAsync(const MasterStreamItem& item, CancelToken token) {
  const MasterTalkTheme* row = MasterDataManager::Current().TalkTheme->GetRecordById(item.Param1);
  if (!row) throw std::out_of_range("no talk theme " + std::to_string(item.Param1));
  co_return (co_await RouletteFactory::CreateAsync(row, token))->Owner();
}

}  // namespace

void AddRouletteFeature(MainSystem& mainSystem) {
  InteractableRoulette::AddKind();
  ComponentKinds::Add<InteractableRouletteCameraController>("InteractableRouletteCameraController");
  ComponentKinds::Add<RoulettePointer>("RoulettePointer");
  // InteractableRoulette fetches this model from whichever character uses it, so it belongs in the
  // template of all members.
  MemberParts::AddToTemplate([](SceneObject& member) { member.Add<NetworkRouletteModel>(); });
  mainSystem.AreaBuilder->AddFactory<RouletteFactory>();
  StreamItemFactory::AddKind(EnumStreamItemType::ROULETTE, MakeFixtureAsync);
}

}  // namespace Zorvan
