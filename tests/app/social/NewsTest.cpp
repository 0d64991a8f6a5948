/*
 * Checks the news dialog: which notices it lists and in what order, which are marked as new, and
 * how a detail is fetched and left. A test scripts the list of notices with ages relative to the
 * server's clock, enters a scene and opens the dialog from the side menu. What has been read is
 * kept in a file on the device, and both the mark on a row and the count in the menu follow from
 * it.
 */
#include "app/api/ops/information/InformationApi.h"
#include "app/api/ops/user/UserRecords.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/social/news/NewsDialogController.h"
#include "app/text/UserLanguage.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/rich/XMLItem.h"
#include "app/user/NewsDataLoader.h"
#include "engine/store/FileStore.h"
#include "tests/app/ui/global/GlobalUiTest.h"
#include "tests/support/LayoutCheck.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

using Ids = std::vector<std::int64_t>;
constexpr const char* FirstRow = "NewsScrollItem(Clone)/button";
constexpr const char* MarksFile = "Data/newsLocalData.json";

class NewsTest : public GlobalUiTest {
 protected:
  // A negative daysAgo gives a notice that is yet to come, a negative daysLeft one that has run
  // out. Fractions of a day are allowed, which the tests use to get close to a limit.
  static SystemInformations Notice(int id, int tag, double daysAgo, double daysLeft = 30) {
    const DateTime now = ServerDateTime::Now();
    const std::string published = now.AddDays(-daysAgo).Format("O");
    return {.Id = id,
            .Tag = tag,
            .Title = "Notice " + std::to_string(id),
            .PublicationDate = published,
            .PeriodDate = now.AddDays(daysLeft).Format("O"),
            .CreatedAt = published};
  }
  // The answer is in place before the scene is entered, so whatever the app asks for on the way in
  // already gets these notices.
  void Publish(std::vector<SystemInformations> notices) {
    Town.Script().Always("/information/list",
                         CityScript::Json(InformationListResponse{.Informations = notices}));
    Enter("Elsewhere");
  }
  void OpenNews() {
    // The button is pressed only if the menu is closed, so this works both from the scene and
    // straight after leaving the dialog.
    if (!Ui().IsOpenSideMenu()) Use(MenuButton);
    Use("SideMenuNewsButton/button");
  }
  LoopList<NewsScrollItem>& Rows() {
    return *App().Find<LoopList<NewsScrollItem>>("tabContent/scroll");
  }
  Ids Listed() {
    Ids ids;
    for (const NewsScrollData& row : Rows().Rows()) ids.push_back(row.Id);
    return ids;
  }
  SceneObject* PartOfRow(int row, const char* name) {
    return Rows().ItemOf(row)->Owner()->FindDescendant(name);
  }
  bool IsMarkedNew(int row) { return PartOfRow(row, "badge")->IsActiveSelf(); }
  std::string Count() {
    const char* text = "SideMenuNewsButton/badgeText";
    return App().Find(text) ? App().TextOf(text) : "none";
  }
  static bool IsOpen() { return MainSystem::Instance()->Dialog->Contains<NewsDialogController>(); }
};

TEST_F(NewsTest, TabsAndPagesShowTheNewestFirst) {
  std::vector<SystemInformations> notices;
  // Notice n is 30 - n days old, so a higher id is newer, and 10 and 20 get the tag of the event
  // tab. Number 21 is 9 days old, the same as 22 below.
  for (int id = 1; id <= 21; ++id) notices.push_back(Notice(id, id % 10 == 0 ? 1 : 3, 30 - id));
  notices.push_back(Notice(22, 1, 9));
  notices.push_back(Notice(23, 1, -1));
  Publish(notices);
  OpenNews();

  // What is yet to come takes its place on a page; of one date the larger id comes first.
  EXPECT_EQ(Listed(), (Ids{22, 21, 20, 19, 18, 17, 16, 15, 14}));
  EXPECT_FALSE(App().CanPress("previousButton") || App().CanPress("topButton"));
  // Each step starts from the page the one before has left. Pages hold ten: the hidden 23 and 22
  // to 14, then 13 to 4, then 3 to 1, hence the first ids 22, 13 and 3.
  const std::tuple<const char*, const char*, std::int64_t> steps[] = {{"nextButton", "2/3", 13},
                                                                      {"topButton", "1/3", 22},
                                                                      {"lastButton", "3/3", 3},
                                                                      {"previousButton", "2/3", 13},
                                                                      {"eventText", "1/1", 22}};
  for (const auto& [control, page, first] : steps) {
    Use(control);
    EXPECT_EQ(App().TextOf("pageCount"), page) << control;
    EXPECT_EQ(Listed().at(0), first) << control;
  }
  EXPECT_EQ(Listed(), (Ids{22, 20, 10}));
  EXPECT_FALSE(App().Find("noneText"));

  Use("defectInformationText");
  EXPECT_EQ(Listed(), Ids{});
  EXPECT_TRUE(App().Find("noneText"));
  EXPECT_EQ(App().TextOf("pageCount"), "1/1");
  EXPECT_FALSE(App().CanPress("nextButton") || App().CanPress("lastButton"));
}

TEST_F(NewsTest, TheCountIsOfWhatCanBeReadAndFollowsTheReading) {
  // Notices 1 and 2 are younger than seven days and count as new. Number 3 is exactly seven days
  // old and is listed without a mark; 4 has not appeared yet and 5 has run out, so neither is
  // listed.
  Publish(
      {Notice(1, 0, 1), Notice(2, 0, 6.9), Notice(3, 0, 7), Notice(4, 0, -1), Notice(5, 0, 2, -1)});
  Use(MenuButton);
  EXPECT_EQ(Count(), "2");
  OpenNews();
  ASSERT_EQ(Listed(), (Ids{1, 2, 3}));
  EXPECT_TRUE(IsMarkedNew(0) && IsMarkedNew(1));
  EXPECT_FALSE(IsMarkedNew(2));

  App().Press(PartOfRow(0, "button"));
  App().WaitForText("広場を歩いて");
  AwaitRest(App());
  ExpectGoodLayout("the detail");
  Back();
  // Reading the detail takes the mark away. In the file the id 1 comes last, after the 3 that was
  // there without being opened.
  EXPECT_FALSE(IsMarkedNew(0));
  EXPECT_EQ(NewsDataLoader::LoadLocalRawData(),
            R"({"_localData":[{"_id":-1},{"_id":3},{"_id":1}]})");
  Back();
  EXPECT_FALSE(IsOpen());
  EXPECT_EQ(Count(), "1");

  NewsDataLoader::ClearLocalData();
  EXPECT_FALSE(NewsDialogController::CheckNewsLoadData(1));
  App().GoToTitle();
  EXPECT_FALSE(NewsDialogController::OnUpdateSideMenuNewsNotificationIcon());
}

TEST_F(NewsTest, RowsRestWhileADetailIsFetchedAndWorkAgainAfterARefusal) {
  // Notice 999 ends in a refusal, 1 has a detail to show. While the first is being fetched the
  // other row must not take a press, and afterwards it must again.
  Publish({Notice(999, 0, 1), Notice(1, 0, 2)});
  OpenNews();
  Town.Script().Once("/information/get", CityScript::Late(0.3));
  App().Press(PartOfRow(0, "button"));
  EXPECT_FALSE(PartOfRow(1, "button")->Get<Button>()->IsEnabled());
  App().WaitForText("ErrorCode");
  Use("okButton");
  // The mark goes even though the detail was refused.
  EXPECT_FALSE(IsMarkedNew(0));

  App().Press(PartOfRow(1, "button"));
  App().WaitForText("広場を歩いて");
  Use("actions/closeButton");

  // Nobody leaves the list behind a detail that is on its way.
  Town.Script().Once("/information/get", CityScript::Late(0.3));
  App().Press(PartOfRow(1, "button"));
  // This press comes during the fetch and must do nothing. The single step back further down then
  // closes the dialog and leaves the menu open, which shows that none was saved up.
  App().PressBack();
  App().WaitForText("広場を歩いて");
  Use("actions/closeButton");
  Back();
  EXPECT_FALSE(MainSystem::Instance()->Dialog->IsOpenDialog());
  EXPECT_TRUE(Ui().IsOpenSideMenu());
}

TEST_F(NewsTest, ANoticeLeadsToItsPlaceIfItHasOne) {
  Publish({Notice(1, 0, 1), Notice(3, 0, 2)});
  OpenNews();
  App().Press(PartOfRow(1, "button"));
  App().WaitFor("actions/closeButton");
  EXPECT_FALSE(App().Find("moveButton"));
  Use("actions/closeButton");

  App().Press(PartOfRow(0, "button"));
  App().Tap("moveButton");
  App().Download();
  App().Until([&] { return App().SceneName() == "City"; }, "the plaza");
  WaitForControls();
  EXPECT_FALSE(MainSystem::Instance()->Dialog->IsOpenDialog() || Ui().IsOpenSideMenu());
}

TEST_F(NewsTest, AnEnglishNoticeBreaksBetweenWordsAndItsLinkOpensTheCitysPage) {
  UserLanguage().Set(SystemLanguage::English);
  // The app and the account in the city each have a language, and the notice is to be English in
  // both. No list is scripted here, so the city's own notices are shown.
  Town.Edit([](Database& db) {
    db.Run("UPDATE accounts SET language = ?", static_cast<int>(EnumSupportLanguage::en));
  });
  OpenNews();
  App().Press(PartOfRow(0, "button"));
  // With plain blanks.
  App().WaitForText("Take a walk on the plaza");
  AwaitRest(App());
  const auto& rows = *App().Find<LoopList<XMLItem>>("xmlScroll");
  // The link is the last row of the text. The address that opens carries the language as well.
  App().Press(rows.ItemOf(static_cast<int>(rows.Rows().size()) - 1)->Owner());
  EXPECT_EQ(App().Device().Browser->Opened,
            std::vector<std::string>{"http://city.test/guide?lang=en"});
}

TEST_F(NewsTest, ADamagedFileIsNoMarks) {
  Publish({Notice(1, 0, 1)});
  // One text is an array where an object is expected and another breaks off in the middle. The
  // notice then counts as unread and the dialog works as usual.
  for (const char* text : {R"([{"_id":1}])", R"({"_localData":[{"_id":1)", ""}) {
    Platform::Current().Data().Write(MarksFile, text);
    OpenNews();
    EXPECT_TRUE(IsMarkedNew(0) && App().CanPress(FirstRow)) << text;
    Use("backButton");
    EXPECT_EQ(Count(), "1") << text;
  }
}

}  // namespace
}  // namespace Zorvan
