/*
 * Reads notices as a visitor does, first in Japanese, then in English and on a turned screen.
 * OpenNews starts from an open side menu, and leaving the list leads back to that menu, which is
 * why it is opened just once. Read goes from the list to one notice and back, so that several can
 * follow each other.
 */
#include <algorithm>

#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/ops/user/UserRecords.h"
#include "app/social/news/NewsScrollItem.h"
#include "app/text/UserLanguage.h"
#include "app/ui/lists/LoopList.h"
#include "app/ui/rich/XMLPanel.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/HomeSteps.h"
#include "tour/MenuSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

// As the city knows them: what is new comes before them in the list.
constexpr std::int64_t WelcomeNews = 1, FestivalNews = 2, FriendsNews = 4, StarsNews = 5;

void OpenNews(Tour& tour) {
  tour.Tap("SideMenuNewsButton/button");
  tour.WaitFor("newsScrollController/nextButton");
}

// Looks the notice up by id in the list's data and turns its place into an index for the visible
// item: the third row gives 2. The notice must be among the rows of the open tab.
void Read(Tour& tour, std::int64_t notice, const std::string& picture) {
  const auto* list = tour.App().Find<LoopList<NewsScrollItem>>("tabContent/scroll");
  const auto row = std::ranges::find(list->Rows(), notice, &NewsScrollData::Id);
  const auto* item = list->ItemOf(static_cast<int>(row - list->Rows().begin()));
  tour.App().Tap(item->Owner()->FindChild("button"));
  tour.WaitFor("actions/closeButton");
  // The panel's contents load on their own, so the picture has to wait for them.
  tour.Await(tour.App().Find<XMLPanel>("xmlPanel")->WaitForAllAsync());
  tour.Show(picture);
  tour.Tap("actions/closeButton");
  tour.WaitFor("backButton");
}

}  // namespace

void News(Tour& tour) {
  Visitor& mio = tour.SignIn(Mio);
  GoHome(mio);
  tour.Tap(MenuButton);
  tour.Show("unread-news");
  OpenNews(tour);
  tour.Show("news");
  Read(tour, WelcomeNews, "welcome");
  Read(tour, FriendsNews, "making-friends");
  tour.Tap("nextButton");
  tour.Show("second-page");
  tour.Tap("backButton");
  tour.WaitFor("SideMenuNewsButton/button");
  tour.Show("two-are-read");

  UserLanguage().Set(SystemLanguage::English);
  // The city is told of the language before the list is opened again, so that its notices can come
  // in English.
  mio.Await([] { return NetworkClientAccount::Current().RequestLanguageSetAsync(); });
  OpenNews(tour);
  tour.Tap("eventText");
  tour.Show("events-english");
  Read(tour, FestivalNews, "festival-english");
  tour.Tap("backButton");
  tour.WaitFor("SideMenuNewsButton/button");

  Turn(mio);
  OpenNews(tour);
  tour.Show("news-turned-english");
  Read(tour, StarsNews, "stars-turned-english");
}

}  // namespace Zorvan
