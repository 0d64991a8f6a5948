#include "app/core/MainSystem.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/settings/SettingPopupWindow.h"
#include "tour/Chapters.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

constexpr const char* MenuButton = "GlobalSideMenuControls/button";

void VisitPage(Tour& tour, const char* row, const std::string& picture) {
  tour.Press(row);
  tour.Show(picture);
  tour.Press("backButton");
}

// From the closed menu to the general settings, with a look at all on the way.
void VisitSettings(Tour& tour, const std::string& suffix) {
  tour.Show("controls" + suffix);
  tour.Press(MenuButton);
  tour.Show("side-menu" + suffix);
  tour.Press("SideMenuSettingButton/button");
  tour.Show("settings" + suffix);

  tour.Press("playingButton");
  tour.Show("how-to-play" + suffix);
  VisitPage(tour, "tutorialButton1", "how-to-play-tips" + suffix);
  tour.WaitFor("tutorialButton1");
  tour.Press("backButton");
  tour.Press("purchaseHistoryButton");
  tour.App().WaitFor("BillingHistoryScrollItem(Clone)");
  tour.Show("purchase-history" + suffix);
  tour.Press("backButton");

  tour.Press("environmentButton");
  tour.Show("general-settings" + suffix);
  tour.Press("qualityButton");
  tour.Press("itemHDR/buttonHelp");
  tour.Show("quality" + suffix);
  tour.Press("backButton");
  tour.Press("volumeButton");
  tour.Press("masterVolumeSliderUnit/muteToggle");
  tour.Show("volume" + suffix);
  tour.Press("backButton");
  VisitPage(tour, "inAppNotificationButton", "in-app-notifications" + suffix);
  tour.Press("notificationButton");
  if (!suffix.empty()) tour.Press("notificationSwitcher");
  tour.Show("notifications" + suffix);
  tour.Press("backButton");
}

// No row leads to these.
void ShowUnlistedPages(Tour& tour) {
  for (const auto& [page, picture] :
       {std::pair{"IncomeHistory", "income-history"}, std::pair{"NFTLinkageController", "wallet"},
        std::pair{"BlockListController", "block-list"}}) {
    if (!SettingExtensions::Current().Pages.contains(page)) continue;
    MainSystem::Instance()->Dialog->Find<SettingPopupWindow>()->ShowPage(page);
    tour.Show(picture);
    tour.Press("backButton");
    tour.WaitFor("returnButton");
  }
}

}  // namespace

void SideMenuAndSettings(Tour& tour) {
  ArriveAsGuest(tour);
  tour.WaitFor(MenuButton);
  VisitSettings(tour, "");
  tour.Press("langSettingButton");
  tour.Press("langSelecter");
  tour.Show("language");
  tour.Press("English");
  tour.Press("backButton");
  tour.WaitFor("returnButton");
  ShowUnlistedPages(tour);
  tour.Press("returnButton");
  tour.Press("licenseButton");
  tour.Show("licences");
  tour.Press("sheet/closeButton");
  tour.WaitFor("licenseButton");
  tour.Press("frame/closeButton");
  tour.Press("header/closeButton");

  tour.Press("ScreenRotateButton/button");
  VisitSettings(tour, "-turned");
  tour.Press("returnButton");
  tour.WaitFor("environmentButton");
  tour.App().Drag("SettingController(Clone)/scroll", {0, 900});
  tour.Show("settings-end-turned");
  tour.Press("logoutButton");
  tour.Show("logout");
  tour.Press("okButton");
  tour.WaitFor("guestLoginButton");
}

}  // namespace Zorvan
