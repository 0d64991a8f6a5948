#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/facade/NetworkClientSystem.h"
#include "app/api/ops/system/SystemInformation.h"
#include "app/api/ops/user/UserRecords.h"
#include "app/text/UserLanguage.h"
#include "app/ui/screens/SharedScreens.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/HomeSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

// A game master plans an evening at the forum, with Riku to look after it.
namespace {

constexpr std::int32_t Plaza = 10101;

void Tap(Visitor& master, std::string_view control) {
  master.Tap(control);
  master.Step(0.8);
}

void OpenPlans(Tour& tour, Visitor& master) {
  Tap(master, "GlobalSideMenuControls/button");
  Tap(master, "SideMenuManagementButton/button");
  tour.Show("management");
  Tap(master, "eventManagementButton");
  tour.Show("event-management");
}

void ChooseTimes(Tour& tour, Visitor& master) {
  Tap(master, "startUnit/editButton");
  master.Drag("minute1/wheel", {0, 250}, 0.4);
  tour.Show("when-it-begins");
  Tap(master, "SideMenuEventDialog(Clone)/decideButton");
  Tap(master, "endUnit/editButton");
  Tap(master, "months/rightButton");
  tour.Show("next-month");
  Tap(master, "months/leftButton");
  Tap(master, "hour2/upButton");
  Tap(master, "hour2/upButton");
  Tap(master, "SideMenuEventDialog(Clone)/decideButton");
}

void ChooseModerators(Tour& tour, Visitor& master) {
  Tap(master, "moderatorUnit/editButton");
  master.Type("bodyInput", "リク");
  Tap(master, "searchButton");
  tour.Show("who-was-found");
  Tap(master, "searchScroll/button");
  tour.Show("moderators");
  Tap(master, "moderatorScroll/button");
  tour.Show("a-moderator-less");
  Tap(master, "cancelButton");
  Tap(master, "SideMenuEventDialog(Clone)/decideButton");
}

void FindItAgain(Tour& tour, Visitor& master) {
  Tap(master, "rows/editButton");
  tour.Show("forums");
  Tap(master, "ForumFloor(Clone)");
  tour.Show("a-month");
  Tap(master, "EventForumEditScrollBase(Clone)");
  tour.Show("a-day");
  Tap(master, "EventForumEditScrollBase(Clone)");
  tour.Show("the-event");
}

// With more than one announcement there are pages.
void GreetWithAll(Tour& tour, Visitor& master) {
  const auto news = master.Await(
      [] { return NetworkClientSystem::Current().RequestInformationList(0, 4, false, {}); });
  SharedScreen<LandingEventsParam>::Open({{news.begin(), news.end()}});
  master.Step(1);
  Tap(master, "rightArrow");
  tour.Show("one-of-many");
}

void Announce(Tour& tour, Visitor& master) {
  for (const char* way : {"", "-turned"}) {
    tour.Show(std::string("at-home") + way);
    Tap(master, "landingEventButton");
    tour.Show(std::string("announced") + way);
    Tap(master, "detailButton");
    tour.Show(std::string("what-is-announced") + way);
    Tap(master, "LandingEventDetailDialog(Clone)/backButton");
    Tap(master, "LandingEventDialog(Clone)/backButton");
    Turn(master);
  }
  GreetWithAll(tour, master);
}

}  // namespace

void EventPlans(Tour& tour) {
  Visitor& master = tour.Arrive(Plaza, {.Name = "運営", .IsGameMaster = true});
  tour.Out().Arrive(Plaza, Riku);
  OpenPlans(tour, master);
  Tap(master, "createButton");
  tour.Show("a-new-event");
  Tap(master, "floorUnit/editButton");
  tour.Show("where");
  Tap(master, "ForumFloor(Clone)");
  ChooseTimes(tour, master);
  ChooseModerators(tour, master);
  tour.Show("ready");
  Tap(master, "saveButton");
  tour.Show("planned");
  Tap(master, "okButton");
  FindItAgain(tour, master);

  UserLanguage().Set(SystemLanguage::English);
  Tap(master, "endUnit/editButton");
  tour.Show("english");
  Tap(master, "closeButton");
  master.Await([] { return NetworkClientAccount::Current().RequestLanguageSetAsync(); });
  GoHome(master);
  Announce(tour, master);
}

}  // namespace Zorvan
