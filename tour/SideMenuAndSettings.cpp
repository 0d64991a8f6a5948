/*
 * Walks a guest through the side menu, the settings and the pages below them, and takes pictures
 * on the way. The round in VisitSettings is made twice, the second time after a turn of the
 * screen, with a suffix that keeps the two sets of pictures apart. It ends on the general
 * settings, and SideMenuAndSettings goes on from there each time. The chapter closes with a
 * logout, so nobody is signed in when it is over.
 */
#include "app/core/MainSystem.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/settings/SettingPopupWindow.h"
#include "tour/Chapters.h"
#include "tour/MenuSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

void VisitPage(Tour& tour, const char* row, const std::string& picture) {
  tour.Tap(row);
  tour.Show(picture);
  tour.Tap("backButton");
}

// From the closed menu to the general settings, with a look at all on the way.
void VisitSettings(Tour& tour, const std::string& suffix) {
  tour.Show("controls" + suffix);
  tour.Tap(MenuButton);
  tour.Show("side-menu" + suffix);
  tour.Tap("SideMenuSettingButton/button");
  tour.Show("settings" + suffix);

  tour.Tap("playingButton");
  tour.Show("how-to-play" + suffix);
  VisitPage(tour, "tutorialButton1", "how-to-play-tips" + suffix);
  // Both pages are left by a backButton. Waiting for a row of the outer page keeps the next tap
  // from hitting the inner page while that one still closes.
  tour.WaitFor("tutorialButton1");
  tour.Tap("backButton");
  tour.Tap("purchaseHistoryButton");
  tour.App().WaitFor("BillingHistoryScrollItem(Clone)");
  tour.Show("purchase-history" + suffix);
  tour.Tap("backButton");

  tour.Tap("environmentButton");
  tour.Show("general-settings" + suffix);
  tour.Tap("qualityButton");
  tour.Tap("itemHDR/buttonHelp");
  tour.Show("quality" + suffix);
  tour.Tap("backButton");
  tour.Tap("volumeButton");
  tour.Tap("masterVolumeSliderUnit/muteToggle");
  tour.Show("volume" + suffix);
  tour.Tap("backButton");
  VisitPage(tour, "inAppNotificationButton", "in-app-notifications" + suffix);
  tour.Tap("notificationButton");
  // An empty suffix means the first round. Only the turned one taps the switcher before its
  // picture.
  if (!suffix.empty()) tour.Tap("notificationSwitcher");
  tour.Show("notifications" + suffix);
  tour.Tap("backButton");
}

// No row leads to these.
void ShowUnlistedPages(Tour& tour) {
  for (const auto& [page, picture] :
       {std::pair{"IncomeHistory", "income-history"}, std::pair{"NFTLinkageController", "wallet"},
        std::pair{"BlockListController", "block-list"}}) {
    // A page that isn't registered is passed over, without a picture.
    if (!SettingExtensions::Current().Pages.contains(page)) continue;
    MainSystem::Instance()->Dialog->Find<SettingPopupWindow>()->ShowPage(page);
    tour.Show(picture);
    tour.Tap("backButton");
    // The general settings have to be back before the next page is opened in the same window.
    tour.WaitFor("returnButton");
  }
}

}  // namespace

void SideMenuAndSettings(Tour& tour) {
  ArriveAsGuest(tour);
  tour.WaitFor(MenuButton);
  VisitSettings(tour, "");
  tour.Tap("langSettingButton");
  tour.Tap("langSelecter");
  tour.Show("language");
  tour.Tap("English");
  tour.Tap("backButton");
  tour.WaitFor("returnButton");
  ShowUnlistedPages(tour);
  tour.Tap("returnButton");
  tour.Tap("licenseButton");
  tour.Show("licences");
  tour.Tap("sheet/closeButton");
  tour.WaitFor("licenseButton");
  tour.Tap("frame/closeButton");
  tour.Tap("header/closeButton");

  // Both windows are closed by now, as VisitSettings begins with a tap on the menu button.
  tour.Tap("ScreenRotateButton/button");
  VisitSettings(tour, "-turned");
  tour.Tap("returnButton");
  tour.WaitFor("environmentButton");
  tour.App().Drag("SettingController(Clone)/scroll", {0, 900});
  tour.Show("settings-end-turned");
  tour.Tap("logoutButton");
  tour.Show("logout");
  tour.Tap("okButton");
  tour.WaitFor("guestLoginButton");
}

}  // namespace Zorvan
