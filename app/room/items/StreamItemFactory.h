#pragma once

#include "app/room/items/StreamItemController.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Has a fixture made by the factory that makes its kind in the city, and places it in a room.
namespace StreamItemFactory {

// Ends as cancelled when the master data does not tell what to make.
Task<Ref<StreamItemController>> Build(Ref<SceneObject> parent, StreamItemData data,
                                      CancelToken token);

}  // namespace StreamItemFactory

}  // namespace Zorvan
