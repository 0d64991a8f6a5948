#pragma once

#include "app/social/notifications/banner/InAppNotificationData.h"

namespace Zorvan {

struct PushMessage;

namespace InAppNotificationUtilities {

inline constexpr const char* STREAM_START = "LiverStreamStart";

// By the settings; each performer has a switch besides.
bool TellsOfStreams();
// None for a message that is not one for a banner.
InAppNotificationDataPtr TryCreateInAppNotificationData(const PushMessage& message);

}  // namespace InAppNotificationUtilities

}  // namespace Zorvan
