#include "app/social/notifications/PresentNotice.h"

#include "app/social/notifications/ArrivalNotice.h"
#include "app/text/LocalizeUtil.h"
#include "app/ui/screens/SharedScreens.h"
#include "engine/device/DeviceNotifications.h"

namespace Zorvan {

void PresentNotice::Show(const PushMessage& message) {
  using LocalizeUtil::GetLocalizeText;
  const std::string* name = message.Find("name");
  if (!name) return;
  ArrivalNotice{.Title = GetLocalizeText("プレゼント", "A present"),
                .Text = GetLocalizeText(*name + "さんからプレゼントが届きました。",
                                        *name + " has sent you a present."),
                .OnTap = [] { SharedScreen<ItemBoxParam>::Open(); }}
      .Show();
}

}  // namespace Zorvan
