#pragma once

#include <functional>

#include "app/masterdata/tables/StreamRoomTables.h"
#include "app/room/items/StreamItemController.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Has a fixture made by the factory that makes its kind in the city, and places it in a room.
namespace StreamItemFactory {

using Maker =
    std::function<Task<Ref<SceneObject>>(const MasterStreamItem& item, CancelToken token)>;

// Who makes the fixtures of a type. A component of the object that is an IStreamItemPart is told
// what is done to it.
void AddKind(EnumStreamItemType type, Maker make);

// Ends as cancelled when the master data does not tell what to make.
Task<Ref<StreamItemController>> Build(Ref<SceneObject> parent, StreamItemData data,
                                      CancelToken token);

}  // namespace StreamItemFactory

}  // namespace Zorvan
