#pragma once

#include "app/ui/views/SceneViewBase.h"

namespace Zorvan {

// Main views whose content lies all in their templates.
class IndoorOfflineMainView : public SceneViewBase {};
class WaitingRoomMainView : public SceneViewBase {};
class MeetAndGreetMainView : public SceneViewBase {};

}  // namespace Zorvan
