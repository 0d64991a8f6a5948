/*
 * Picks a handler by the type of the scene parameters and lets it load the area with the
 * registered factories. A standard exception on the way is reported, what was loaded is unloaded,
 * and the caller sees Canceled.
 */
#include "app/world/builder/AreaBuilder.h"

#include "app/core/MainSystem.h"
#include "app/world/builder/BuildingAreaHandler.h"
#include "app/world/builder/CommonAreaHandler.h"
#include "app/world/building/BuildingAreaSceneParam.h"
#include "engine/core/App.h"

namespace Zorvan {

void AreaBuilder::Init(Ref<MainSystem> mainSystem) {
  _mainSystem = mainSystem;
  for (const auto& factory : _objectFactories) factory->Init(mainSystem);
}

Task<std::shared_ptr<AreaHandler>> AreaBuilder::BuildAsync(SceneParamPtr sceneParams,
                                                           CancelToken token) {
  // Lies outside the try so that the cleanup can reach it; it is still null when choosing the
  // handler failed.
  std::shared_ptr<AreaHandler> handler;
  try {
    handler = ChooseHandler(sceneParams.get());
    co_await handler->LoadAsync(_objectFactories, token);
    co_return handler;
  } catch (const std::exception&) {
    App::Current().ReportFailure(std::current_exception());
  }
  // C++ allows no co_await inside a catch block, so the unloading waits until here. It gets an
  // empty token because the caller's may already be cancelled.
  if (handler) co_await handler->UnloadAsync({});
  throw Canceled();
}

std::shared_ptr<AreaHandler> AreaBuilder::ChooseHandler(const SceneParam* sceneParams) const {
  if (const auto* area = dynamic_cast<const MasterAreaSceneParams*>(sceneParams)) {
    if (area->LiverCustomRoomDetail) return CreateCustomRoomHandler(*area);
    return std::make_shared<CommonAreaHandler>(*area->MasterArea);
  }
  if (const auto* room = dynamic_cast<const BuildingAreaSceneParam*>(sceneParams)) {
    if (room->LiverCustomRoomDetail) return CreateCustomRoomHandler(*room);
    return std::make_shared<BuildingAreaHandler>(*room->BuildingRoomWithFloorData);
  }
  throw std::invalid_argument("these parameters name no area");
}

}  // namespace Zorvan
