#pragma once

#include "app/ui/notice/AppPushNotify.h"
#include "engine/assets/Template.h"

namespace Zorvan {

// Shows messages on its own object, which lies on a canvas.
class AppPushNotifyManager : public Component {
 public:
  AppPushNotify* CreateNotify(const std::string& message, std::shared_ptr<const Sprite> icon,
                              int showSeconds, AppPushNotify::Action action = nullptr) {
    auto* notify = Template::Instantiate<AppPushNotify>(Owner());
    notify->SetNotifyInApp(message, std::move(icon), showSeconds);
    notify->SetClickNotification(std::move(action));
    return notify;
  }
};

}  // namespace Zorvan
