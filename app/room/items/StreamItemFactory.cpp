/*
 * Makes a fixture from its placement data and sets it into a room. Build looks up the master row,
 * has the object made by type, hangs it under the parent and adds the controller that remembers
 * both row and data. Web displays are made here directly, while other types go to the makers
 * registered through AddKind.
 */
#include "app/room/items/StreamItemFactory.h"

#include <map>
#include <stdexcept>

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterStreamItemController.h"
#include "app/masterdata/controllers/MasterWebviewDisplayController.h"
#include "app/world/interactables/InteractableFactory.h"
#include "app/world/interactables/displays/InteractableWebviewDisplay.h"
#include "engine/core/AppStatic.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

namespace {

const AppStatic<std::map<EnumStreamItemType, StreamItemFactory::Maker>> Makers;

Task<Ref<SceneObject>> MakeWebViewDisplayAsync(const MasterStreamItem& item, CancelToken token) {
  const MasterWebviewDisplay* row =
      MasterDataManager::Current().WebviewDisplay->GetRecordById(item.Param1);
  // For this type Param1 is the id of a web display row, and a missing row is an error rather than
  // a cancellation.
  if (!row) throw std::out_of_range("no web display " + std::to_string(item.Param1));
  co_return (co_await InteractableFactory::CreateWebViewDisplayObjectAsync(row, token))->Owner();
}

Task<Ref<SceneObject>> CreateAsync(const MasterStreamItem& item, CancelToken token) {
  // Decided before the registered makers are searched, so one added for this type is not asked.
  if (item.Type == EnumStreamItemType::WEBVIEW_DISPLAY) return MakeWebViewDisplayAsync(item, token);
  const auto maker = Makers->find(item.Type);
  if (maker == Makers->end()) throw Canceled();
  return maker->second(item, token);
}

}  // namespace

// A second maker for the same type replaces the first.
void StreamItemFactory::AddKind(EnumStreamItemType type, Maker make) {
  Makers->insert_or_assign(type, std::move(make));
}

Task<Ref<StreamItemController>> StreamItemFactory::Build(Ref<SceneObject> parent,
                                                         StreamItemData data, CancelToken token) {
  const MasterStreamItem* master =
      MasterDataManager::Current().StreamItem->GetRecordById(data.MasterItemId);
  if (!master) throw std::out_of_range("no stage thing " + std::to_string(data.MasterItemId));

  const Ref<SceneObject> object = co_await CreateAsync(*master, token);
  // The parent is set first, since the position and rotation that follow are local to it.
  object->SetParent(&*parent, false);
  object->SetLocalPosition(data.Position);
  object->SetLocalRotation(data.Rotation);
  auto* controller = object->Add<StreamItemController>();
  controller->Initialize(*master, data);
  co_return controller;
}

}  // namespace Zorvan
