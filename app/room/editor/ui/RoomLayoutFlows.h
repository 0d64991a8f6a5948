#pragma once

#include <memory>

#include "engine/core/Task.h"

namespace Zorvan {

class CustomizeRoomController;

// The dialogs behind the editor's buttons, with what follows from their answers.
namespace RoomLayoutFlows {

using Editor = std::shared_ptr<CustomizeRoomController>;

// Asks first when there are changes.
Task<> LeaveAsync(Editor editor, CancelToken token);
Task<> ResetAsync(Editor editor, CancelToken token);
Task<> LoadAsync(Editor editor, CancelToken token);
Task<> SaveRoomAsync(Editor editor, CancelToken token);

}  // namespace RoomLayoutFlows

}  // namespace Zorvan
