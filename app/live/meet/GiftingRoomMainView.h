/*
 * An empty view class whose type tells GiftingRoomScene's view change what to show.
 */
#pragma once

#include "app/ui/views/SceneViewBase.h"

namespace Zorvan {

class GiftingRoomMainView : public SceneViewBase {};

}  // namespace Zorvan
