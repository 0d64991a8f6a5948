/*
 * Drives a game master's app through planning an event on a forum floor, finding it again in the
 * list of forums, and seeing announcements at home, with pictures on the way. EventPlans calls the
 * helpers in a fixed order, since each starts on the screen where the one before it stopped. The
 * language changes to English midway, so the later pictures are in another language than the first
 * ones.
 */
#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/facade/NetworkClientSystem.h"
#include "app/api/ops/system/SystemInformation.h"
#include "app/api/ops/user/UserRecords.h"
#include "app/text/UserLanguage.h"
#include "app/ui/screens/SharedScreens.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/HomeSteps.h"
#include "tour/MenuSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

// A game master plans an evening at the forum, with Riku to look after it.
namespace {


void OpenPlans(Tour& tour, Visitor& master) {
  OpenMenu(master, "SideMenuManagementButton");
  tour.Show("management");
  master.Tap("eventManagementButton");
  tour.Show("event-management");
}

void ChooseTimes(Tour& tour, Visitor& master) {
  master.Tap("startUnit/editButton");
  master.Drag("minute1/wheel", {0, 250}, 0.4);
  tour.Show("when-it-begins");
  master.Tap("SideMenuEventDialog(Clone)/decideButton");
  master.Tap("endUnit/editButton");
  // The calendar is turned a month ahead for the picture and back again before the hour is
  // changed.
  master.Tap("months/rightButton");
  tour.Show("next-month");
  master.Tap("months/leftButton");
  master.Tap("hour2/upButton");
  master.Tap("hour2/upButton");
  master.Tap("SideMenuEventDialog(Clone)/decideButton");
}

void ChooseModerators(Tour& tour, Visitor& master) {
  master.Tap("moderatorUnit/editButton");
  master.Type("bodyInput", "リク");
  master.Tap("searchButton");
  tour.Show("who-was-found");
  // This tap takes the person who was found. The tap after the next picture is on the list of
  // moderators instead, and cancelButton backs out of it before the dialog is confirmed.
  master.Tap("searchScroll/button");
  tour.Show("moderators");
  master.Tap("moderatorScroll/button");
  tour.Show("a-moderator-less");
  master.Tap("cancelButton");
  master.Tap("SideMenuEventDialog(Clone)/decideButton");
}

void FindItAgain(Tour& tour, Visitor& master) {
  master.Tap("rows/editButton");
  tour.Show("forums");
  master.Tap("ForumFloor(Clone)");
  tour.Show("a-month");
  // Items of the month and of the day bear the same name, so the second tap relies on the first
  // one having changed the screen.
  master.Tap("EventForumEditScrollBase(Clone)");
  tour.Show("a-day");
  master.Tap("EventForumEditScrollBase(Clone)");
  tour.Show("the-event");
}

// With more than one announcement there are pages.
void GreetWithAll(Tour& tour, Visitor& master) {
  // The news is fetched through the client and handed to the shared screen directly, without a tap
  // on landingEventButton. rightArrow needs a second page to go to.
  const auto news = master.Await(
      [] { return NetworkClientSystem::Current().RequestInformationList(0, 4, false, {}); });
  SharedScreen<LandingEventsParam>::Open({{news.begin(), news.end()}});
  master.Tap("rightArrow");
  tour.Show("one-of-many");
}

void Announce(Tour& tour, Visitor& master) {
  // Two passes give at-home and at-home-turned. Turn at the end of both leaves the screen, after
  // the second, as it was before the first.
  for (const char* way : {"", "-turned"}) {
    tour.Show(std::string("at-home") + way);
    master.Tap("landingEventButton");
    tour.Show(std::string("announced") + way);
    master.Tap("detailButton");
    tour.Show(std::string("what-is-announced") + way);
    // The details lie over the announcement, so they are closed first; after both,
    // landingEventButton can be tapped again.
    master.Tap("LandingEventDetailDialog(Clone)/backButton");
    master.Tap("LandingEventDialog(Clone)/backButton");
    Turn(master);
  }
  GreetWithAll(tour, master);
}

}  // namespace

void EventPlans(Tour& tour) {
  Visitor& master = tour.Arrive(Plaza, {.Name = "運営", .IsGameMaster = true});
  // Riku is there before ChooseModerators searches for him. His Visitor is not kept, as nothing
  // below drives him.
  tour.Out().Arrive(Plaza, Riku);
  OpenPlans(tour, master);
  master.Tap("createButton");
  tour.Show("a-new-event");
  master.Tap("floorUnit/editButton");
  tour.Show("where");
  master.Tap("ForumFloor(Clone)");
  ChooseTimes(tour, master);
  ChooseModerators(tour, master);
  tour.Show("ready");
  master.Tap("saveButton");
  tour.Show("planned");
  master.Tap("okButton");
  FindItAgain(tour, master);

  // The language changes while the event is still open, to show the same dialog in English. The
  // request to the account follows once the dialog is closed, and before going home.
  UserLanguage().Set(SystemLanguage::English);
  master.Tap("endUnit/editButton");
  tour.Show("english");
  master.Tap("closeButton");
  master.Await([] { return NetworkClientAccount::Current().RequestLanguageSetAsync(); });
  GoHome(master);
  Announce(tour, master);
}

}  // namespace Zorvan
