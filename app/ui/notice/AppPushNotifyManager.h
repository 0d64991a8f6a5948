#pragma once

#include "app/ui/notice/AppPushNotify.h"
#include "engine/assets/Template.h"

namespace Zorvan {

// Shows messages on its own object, which lies on a canvas. Each takes the place of the one before
// it, or a busy minute would leave a pile over the menu and over the screen that a tap has opened.
class AppPushNotifyManager : public Component {
 public:
  AppPushNotify* CreateNotify(const std::string& message, std::shared_ptr<const Sprite> icon,
                              int showSeconds, AppPushNotify::Action action = nullptr) {
    if (_latest) _latest->OnClose();
    auto* notify = Template::Instantiate<AppPushNotify>(Owner());
    _latest = notify;
    notify->SetNotifyInApp(message, std::move(icon), showSeconds);
    notify->SetClickNotification(std::move(action));
    return notify;
  }

 private:
  Ref<AppPushNotify> _latest;
};

}  // namespace Zorvan
