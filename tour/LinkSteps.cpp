/*
 * Drives an app through the steps of copying a link and of opening one, and prepares the city for
 * banners. Both copying functions open the right dialog, leave the clipboard work to Copy and then
 * close what they opened. OpenLink takes such text, resolves it against the city and brings the
 * app back with the deep link.
 */
#include "tour/LinkSteps.h"

#include "app/user/UserSettings.h"
#include "city/City.h"
#include "desktop/links/SharedLink.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/input/Input.h"
#include "tour/CityOperator.h"
#include "tour/ItemBoxSteps.h"
#include "tour/MenuSteps.h"

namespace Zorvan {

namespace {

// The clipboard is emptied first, so that text from an earlier copy cannot end the wait at once.
std::string Copy(Visitor& visitor) {
  visitor.In([] { Input::Current().SetClipboard(""); });
  visitor.Tap("linkCopyButton");
  visitor.Until([] { return !Input::Current().Clipboard().empty(); }, "the link");
  return visitor.In([] { return Input::Current().Clipboard(); });
}

}  // namespace

std::string CopyInvitation(Visitor& visitor) {
  OpenMenu(visitor, "SideMenuInviteButton");
  const std::string link = Copy(visitor);
  visitor.Tap("InvitePopupDialog(Clone)/closeButton");
  // The popup must be gone before the back press, which is meant for the side menu beneath it.
  visitor.WaitUntilReady("SideMenuInviteButton/button");
  visitor.PressBack();
  return link;
}

std::string CopyRoomLink(Visitor& host) {
  host.Tap("inviteButton");
  host.Tap("inviteShareButton");
  const std::string link = Copy(host);
  host.Tap("closeButton");
  return link;
}

void OpenLink(City& city, AppDriver& app, const std::string& link) {
  // Requests go straight to the city object, so the link is resolved without a network.
  const auto shared =
      SharedLink::Follow(link, [&](const HttpRequest& request) { return city.Handle(request); });
  app.In([&] {
    Device& device = Platform::Current().Device();
    // The app is left first, because the browser's return is a way back into it.
    device.Life.Leave();
    device.Browser->Return(shared.DeepLink);
  });
}

void WantToHearOf(City& city, Visitor& fan, const Visitor& performer) {
  CityOperator(city).AddFan(performer, fan);
  fan.In([&] { UserSettings::Current().EnableNotification(performer.UserId); });
}

void GiveMusicBox(City& city, Visitor& owner) {
  constexpr std::int32_t Firefly = 4009;
  HandOver(city, owner, Firefly);
}

}  // namespace Zorvan
