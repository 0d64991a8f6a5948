/*
 * Loads an area's displays from rows of master data and puts them into the scene. For each row
 * PlaceDisplayAsync has PlaceAsync load and name the object, then finds the component of the
 * wanted kind, which is initialized with the row. The webview displays are waited for before the
 * recommend displays begin. Those need an area that is a building room, since their Initialize
 * takes the building's id.
 */
#include "app/world/interactables/InteractableFactory.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/controllers/MasterRecommendDisplayController.h"
#include "app/masterdata/controllers/MasterWebviewDisplayController.h"
#include "app/world/building/BuildingRoomWithFloorData.h"
#include "app/world/interactables/displays/InteractableRecommendDisplay.h"
#include "app/world/interactables/displays/InteractableWebviewDisplay.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

namespace {

// Takes key and token by value, because a coroutine's reference parameters may dangle once it has
// been suspended.
template <class T, class TRow>
Task<Ref<T>> PlaceDisplayAsync(std::string key, const TRow* row, CancelToken token) {
  const TransformPoint place(Placement::Position(*row), Placement::Rotation(*row));
  const Ref<SceneObject> object =
      co_await InteractableFactory::PlaceAsync(key, row->Id, place, token);
  T* display = object->template Get<T>();
  // The row names the asset, and its table decides the component type. A pair that does not fit
  // stops here, before Initialize would be called on a null pointer.
  if (!display) throw std::invalid_argument(key + " is not the kind of display that its row needs");
  co_return display;
}

}  // namespace

Task<> InteractableFactory::BuildAsync(AreaHandlerPtr handler, CancelToken token) {
  std::vector<Task<Ref<InteractableWebviewDisplay>>> posters;
  for (const MasterWebviewDisplay* row : handler->GetWebviewDisplays())
    posters.push_back(OrNone(CreateWebViewDisplayObjectAsync(row, token), token));
  co_await WhenAll(std::move(posters));

  const auto* room = handler->DataAs<BuildingRoomWithFloorData>();
  // Other areas are done at this point, with webview displays alone.
  if (!room) co_return;
  std::vector<Task<>> boards;
  for (const MasterRecommendDisplay* row : handler->GetRecommendDisplays()) {
    boards.push_back(OrNone(
        CreateRecommendDisplayObjectAsync(room->buildingArea().MasterBuildingId, row, token),
        token));
  }
  co_await WhenAll(std::move(boards));
}

// Loads end in any order, and so its place among the scene's objects differs between peers. The
// row's id in its name decides its number before that place can.
Task<Ref<SceneObject>> InteractableFactory::PlaceAsync(std::string key, std::int32_t rowId,
                                                       TransformPoint place, CancelToken token) {
  const Ref<SceneObject> object =
      co_await MainSystem::Instance()->RemoteAssets->InstantiateAsync(key, place, nullptr, token);
  // Two objects named "Poster" from rows 12 and 15 become "Poster[12]" and "Poster[15]", whichever
  // arrives first. InteractableObject::GetTransformPath then no longer counts them as namesakes.
  object->SetName(object->Name() + "[" + std::to_string(rowId) + "]");
  co_return object;
}

Task<Ref<InteractableWebviewDisplay>> InteractableFactory::CreateWebViewDisplayObjectAsync(
    const MasterWebviewDisplay* display, CancelToken token) {
  // The row is read again after the load, so it must stay alive until then.
  const auto placed = co_await PlaceDisplayAsync<InteractableWebviewDisplay>(
      display->DisplayAssetId, display, token);
  placed->Initialize(*display);
  co_return placed;
}

Task<> InteractableFactory::CreateRecommendDisplayObjectAsync(std::int32_t masterBuildingId,
                                                              const MasterRecommendDisplay* display,
                                                              CancelToken token) {
  const auto placed =
      co_await PlaceDisplayAsync<InteractableRecommendDisplay>(display->AssetId, display, token);
  placed->Initialize(masterBuildingId, *display);
}

}  // namespace Zorvan
