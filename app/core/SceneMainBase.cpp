/*
 * Gives scenes that override neither operation tasks that end at once.
 */
#include "app/core/SceneMainBase.h"

namespace Zorvan {

Task<> SceneMainBase::InitializeAsync(SceneParamPtr param, CancelToken token) { co_return; }
Task<> SceneMainBase::FormatAsync(CancelToken token) { co_return; }

}  // namespace Zorvan
