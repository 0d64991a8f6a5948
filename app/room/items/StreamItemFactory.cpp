#include "app/room/items/StreamItemFactory.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterStreamItemController.h"
#include "app/masterdata/controllers/MasterWebviewDisplayController.h"
#include "app/world/interactables/InteractableFactory.h"
#include "app/world/interactables/displays/InteractableWebviewDisplay.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

namespace {

Task<Ref<SceneObject>> CreateAsync(const MasterStreamItem* item, CancelToken token) {
  // LATER(npc): Type NPC comes from the NPCFactory; its balloon is unturned, its collider solid
  // LATER(events): Type ROULETTE comes from InteractableFactory::CreateRouletteObjectAsync
  if (item->Type != EnumStreamItemType::WEBVIEW_DISPLAY) throw Canceled();
  const MasterWebviewDisplay* row =
      MasterDataManager::Current().WebviewDisplay->GetRecordById(item->Param1);
  if (!row) throw Canceled();
  co_return (co_await InteractableFactory::CreateWebViewDisplayObjectAsync(row, token))->Owner();
}

}  // namespace

Task<Ref<StreamItemController>> StreamItemFactory::Build(Ref<SceneObject> parent,
                                                         StreamItemData data, CancelToken token) {
  const MasterStreamItem* master =
      MasterDataManager::Current().StreamItem->GetRecordById(data.MasterItemId);
  if (!master) throw Canceled();

  const Ref<SceneObject> object = co_await CreateAsync(master, token);
  object->SetParent(&*parent, false);
  object->SetLocalPosition(data.Position);
  object->SetLocalRotation(data.Rotation);
  auto* controller = object->Add<StreamItemController>();
  controller->Initialize(*master, data);
  co_return controller;
}

}  // namespace Zorvan
