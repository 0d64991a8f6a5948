#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/ops/user/UserRecords.h"
#include "app/social/news/NewsScrollItem.h"
#include "app/text/UserLanguage.h"
#include "app/ui/lists/LoopList.h"
#include "app/ui/rich/XMLPanel.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/HomeSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

void OpenNews(Tour& tour) {
  tour.Press("SideMenuNewsButton/button");
  tour.WaitFor("newsScrollController/nextButton");
  tour.App().Step(0.5);
}

void Read(Tour& tour, int row, const std::string& picture) {
  const auto* list = tour.App().Find<LoopList<NewsScrollItem>>("tabContent/scroll");
  tour.App().Press(list->ItemOf(row)->Owner()->FindChild("button"));
  tour.WaitFor("actions/closeButton");
  tour.Await(tour.App().Find<XMLPanel>("xmlPanel")->WaitForAllAsync());
  tour.Show(picture);
  tour.Press("actions/closeButton");
  tour.WaitFor("backButton");
  tour.App().Step(0.3);
}

}  // namespace

void News(Tour& tour) {
  Visitor& mio = tour.SignIn(Mio);
  GoHome(mio);
  tour.Press("GlobalSideMenuControls/button");
  tour.Show("unread-news");
  OpenNews(tour);
  tour.Show("news");
  Read(tour, 0, "welcome");
  Read(tour, 6, "making-friends");
  tour.Press("nextButton");
  tour.Show("second-page");
  tour.Press("backButton");
  tour.WaitFor("SideMenuNewsButton/button");
  tour.Show("two-are-read");

  UserLanguage().Set(SystemLanguage::English);
  mio.Await([] { return NetworkClientAccount::Current().RequestLanguageSetAsync(); });
  OpenNews(tour);
  tour.Press("eventText");
  tour.Show("events-english");
  Read(tour, 1, "festival-english");
  tour.Press("backButton");
  tour.WaitFor("SideMenuNewsButton/button");

  Turn(mio);
  OpenNews(tour);
  tour.Show("news-turned-english");
  Read(tour, 7, "stars-turned-english");
}

}  // namespace Zorvan
