// What the city remembers and gives at the Expo.
#include "app/api/ops/expo/ZivazExpoApi.h"
#include "app/api/ops/npc/NpcApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "engine/platform/InProject.h"
#include "tests/city/PlayerFixture.h"
#include "tests/support/InPlace.h"

namespace Zorvan {
namespace {

constexpr std::int32_t Binder = 7204, Souvenir = 150111003, Explorer = 7109, Candy = 7004;
// The pages of the card are numbered without gaps, from 11 to 11 + 6 - 1 = 16.
constexpr std::int32_t ExpoCard = 2, FirstPage = 11, Pages = 6, Newspaper = 1;

DateTime Setting(const CityContent& content, std::string_view key) {
  for (const MasterExpoBasic& row : content.Master().MasterExpoBasics) {
    if (row.Key == key) return DateTime::Parse(row.Value.View()).value().ToUtc();
  }
  // A key that is missing fails the test instead of passing as some default date.
  throw std::out_of_range(std::string(key));
}

bool IsOpen(const CityContent& content, DateTime now) {
  // The opening moment belongs to the season, the closing moment does not; the table of moments
  // below checks both to the second.
  return Setting(content, "expo_open_at") <= now && now < Setting(content, "expo_close_at");
}

TEST(ExpoSeasonTest, IsOnSaturdaysAndSundaysInJapan) {
  const auto content = CityContent::Load(InProject("/city"));
  // Midnight in Japan is 15:00 here; the 4th of April is a Saturday.
  const std::pair<DateTime, bool> moments[] = {
      {{2026, 4, 3, 14, 59, 59, 0, DateTime::Kind::Utc}, false},
      {{2026, 4, 3, 15, 0, 0, 0, DateTime::Kind::Utc}, true},
      {{2026, 4, 5, 14, 59, 59, 0, DateTime::Kind::Utc}, true},
      {{2026, 4, 5, 15, 0, 0, 0, DateTime::Kind::Utc}, false}};
  for (const auto& [now, isOpen] : moments) {
    // The content is taken as of the moment tested, since the opening dates in it depend on the
    // day.
    EXPECT_EQ(IsOpen(*content->At(now), now), isOpen) << now.Format("O");
  }
}

TEST(ExpoSeasonTest, TheOperatorOpensItAtOnce) {
  const auto content = CityContent::Load(InProject("/city"), {"expo", "halloween"});
  for (const int year : {2026, 2031}) {
    // In both years the 7th and the 8th of April are working days, so only the name given to Load
    // can have opened the Expo.
    const DateTime tuesday(year, 4, 7, 3, 0, 0, 0, DateTime::Kind::Utc);
    const auto now = content->At(tuesday);
    EXPECT_TRUE(IsOpen(*now, tuesday)) << year;
    EXPECT_TRUE(IsOpen(*now, tuesday.AddDays(1))) << year;
    // Loaded without the two names and an hour earlier, as the city was before the operator
    // stepped in.
    const auto before = CityContent::Load(InProject("/city"))->At(tuesday.AddHours(-1));
    EXPECT_GT(now->TermsVersion(), before->TermsVersion()) << "the apps that are here hear of it";
  }
  // A name that the content does not know is refused while loading and not passed over.
  EXPECT_THROW(CityContent::Load(InProject("/city"), {"summer"}), std::runtime_error);
}

class ExpoCityTest : public PlayerFixture {
 protected:
  static constexpr std::int32_t Expo = 130, Platform = 132;

  // On a Saturday.
  ExpoCityTest() { City.Now = City.Now.AddDays(3); }

  template <class TRequest, class TResponse>
  TResponse Ask(const Operation<TRequest, TResponse>& operation, const TRequest& request = {}) {
    return Mio.Ask(operation, request);
  }
  void SaveTourAt(std::int32_t text) {
    // The second number comes back as Y and the fifth as ViewY, which is how the tour's test knows
    // them.
    Ask(ZivazExpoApi::ZivazExpoTutorialProgressSave,
        {text, ZivazExpoTutorialProgressSaveRequestLocationPoint{1500, -250, 32000, 0, 270000, 0}});
  }
  auto Tour() { return Ask(ZivazExpoApi::ZivazExpoTutorialProgressShow); }
  auto Add(std::vector<std::int32_t> items) {
    return Ask(ZivazExpoApi::ZivazExpoItemAddPost, {items}).ResponseCode;
  }
  auto Answer(EnumZivazExpoVirtualCpsQuestion1Choice first,
              EnumZivazExpoVirtualCpsQuestion2Choice second) {
    return Ask(ZivazExpoApi::ZivazExpoVirtualCpsResult,
               {ZivazExpoVirtualCpsResultRequestChoices{first, second}});
  }
  auto CardStatus() { return Ask(NpcApi::NpcStampCardCheckPost, {ExpoCard}).Status; }
  auto ClaimReport() { return Ask(NpcApi::NpcStampCardSharePost, {Newspaper}); }
};

TEST_F(ExpoCityTest, TheTourGoesOnWhereOneLeftIt) {
  // Before anything is saved there is neither a completed tour nor a text to go on with.
  EXPECT_FALSE(Tour().IsCompleted || Tour().MasterExpoTutorialTextId);
  SaveTourAt(21);
  SaveTourAt(41);
  const auto left = Tour();
  EXPECT_EQ(left.MasterExpoTutorialTextId, 41);
  EXPECT_EQ(left.LocationPoint->Y, -250);
  EXPECT_EQ(left.LocationPoint->ViewY, 270000);

  Ask(ZivazExpoApi::ZivazExpoTutorialProgressComplete);
  // Once the tour is completed, saving a place no longer reopens it.
  SaveTourAt(21);
  EXPECT_TRUE(Tour().IsCompleted);
  EXPECT_FALSE(Tour().MasterExpoTutorialTextId);
}

TEST_F(ExpoCityTest, GivesEachOfItsThingsOnceAndNothingElse) {
  using enum ZivazExpoItemAddResponseCode;
  const auto stamp = [&] { return Ask(NpcApi::NpcStampCardReceivePost, {ExpoCard, FirstPage}); };
  EXPECT_EQ(Add({Binder}), INVALID_ITEM) << "without the tour";
  EXPECT_EQ(stamp().ResponseCode, NpcStampCardReceiveResponseCode::OUT_OF_TERM);
  SaveTourAt(41);
  // One wrong id refuses the whole request. An id that does not exist and an item that the Expo
  // does not give have different answers, and the binder beside them is not handed out either.
  EXPECT_EQ(Add({Binder, 1}), NOT_FOUND_ITEM);
  EXPECT_EQ(Add({Binder, Candy}), INVALID_ITEM);
  EXPECT_EQ(Mio.Item(Binder), "");
  EXPECT_EQ(Add({Binder}), SUCCESS);
  EXPECT_EQ(stamp().Items.size(), 2u);
  EXPECT_EQ(Add({Binder}), LIMIT_EXCEEDED);
  EXPECT_EQ(Add({Souvenir}), INVALID_ITEM) << "from home";
  { const InArea platform(City.Town, Mio, Platform); }
  // The block above has ended, so she has been on the platform but is no longer there. Two days
  // after Saturday the Expo is closed; five more lead to the next Saturday.
  City.Now = City.Now.AddDays(2);
  EXPECT_EQ(Add({Souvenir}), INVALID_ITEM) << "on a Monday";
  City.Now = City.Now.AddDays(5);
  // Her earlier visit is enough, although she is not in the area now.
  EXPECT_EQ(Add({Souvenir}), SUCCESS) << "her line was lost just then";
  EXPECT_NE(Mio.Item(Souvenir), "");
}

TEST_F(ExpoCityTest, TheFutureShowsWhatOneWantedToSeeFromTheWindow) {
  using First = EnumZivazExpoVirtualCpsQuestion1Choice;
  using Second = EnumZivazExpoVirtualCpsQuestion2Choice;
  using Future = EnumZivazExpoVirtualCpsFuture;
  for (const auto [window, future] : {std::pair{First::A, Future::X},
                                      {First::B, Future::Y},
                                      {First::C, Future::Z}}) {
    // The second answer is tried with all its values to show that it has no influence: only the
    // first one decides.
    for (const Second mender : {Second::A, Second::B, Second::C})
      EXPECT_EQ(Answer(window, mender).Future, future);
  }
}

TEST_F(ExpoCityTest, AnswersLeadToAFutureAndCountOnceADay) {
  using First = EnumZivazExpoVirtualCpsQuestion1Choice;
  using Second = EnumZivazExpoVirtualCpsQuestion2Choice;
  using Future = EnumZivazExpoVirtualCpsFuture;
  const auto count = [&] { return Ask(ZivazExpoApi::ZivazExpoVirtualCpsGetCount).Count; };
  EXPECT_EQ(count(), 0);
  EXPECT_EQ(Answer(First::A, Second::A).Future, Future::X);
  EXPECT_EQ(Answer(First::C, Second::C).Future, Future::Z);
  // Both answers were given on the same day, so they count as one.
  EXPECT_EQ(count(), 1);
  // The later answer of a day replaces the earlier one, so the A of the first try is gone.
  EXPECT_EQ(Ask(ZivazExpoApi::ZivazExpoVirtualCpsDataShare).Question1->ChoiceACount, 0);
  // Eight days after a Saturday is a Sunday, so the Expo is open, and the first answer is more
  // than a week old.
  City.Now = City.Now.AddDays(8);
  Answer(First::A, Second::A);
  EXPECT_EQ(count(), 2);

  // In the last week everybody in the city has chosen X; at the terminals nobody agrees.
  const auto seen = Ask(ZivazExpoApi::ZivazExpoVirtualCpsShowAggregate).Aggregate;
  ASSERT_TRUE(seen);
  const auto level = [](const auto& side, int future) {
    return static_cast<int>(side[future].Distribution);
  };
  EXPECT_EQ(level(seen->Virtual->Recent, 0), 9);
  // Overall there is one Z from the first day and one X from today. X has half of them, which is
  // level 5, while the last week alone gives it level 9.
  EXPECT_EQ(level(seen->Virtual->Total, 0), 5);
  for (int future = 0; future < 3; ++future) {
    EXPECT_GT(level(seen->Real->Total, future), 1);
    EXPECT_LT(level(seen->Real->Recent, future), 9);
  }
}

TEST_F(ExpoCityTest, OnlyAllStampsBringTheReportItsReward) {
  using enum EnumNpcStampCardCheckStatus;
  // Lives until the test ends, so she stays in the area for all the stamps.
  const InArea expo(City.Town, Mio, Expo);
  SaveTourAt(81);
  EXPECT_EQ(CardStatus(), START);
  City.Now = City.Now.AddDays(2);
  EXPECT_EQ(Ask(NpcApi::NpcStampCardReceivePost, {ExpoCard, FirstPage}).ResponseCode,
            NpcStampCardReceiveResponseCode::OUT_OF_TERM);
  // Back to the Saturday, because the card takes stamps only while the Expo is open.
  City.Now = City.Now.AddDays(-2);
  for (int page = 0; page < Pages; ++page) {
    // Asked before each of the six stamps, so the reward is refused with 0 to 5 of them.
    EXPECT_EQ(ClaimReport().ResponseCode, NpcStampCardShareResponseCode::NO_REWARD_SHARE_CARD);
    Ask(NpcApi::NpcStampCardReceivePost, {ExpoCard, FirstPage + page});
    EXPECT_EQ(CardStatus(), page + 1 < Pages ? IN_PROGRESS : COMPLETED);
  }
  EXPECT_FALSE(ClaimReport().IsAlreadyRewardReceived);
  EXPECT_NE(Mio.Item(Explorer), "");
  // Counted after the first claim, so that a second reward would show as a larger number.
  const auto owned = Mio.Inventory().size();
  EXPECT_TRUE(ClaimReport().IsAlreadyRewardReceived);
  EXPECT_EQ(Mio.Inventory().size(), owned);
}

TEST_F(ExpoCityTest, PublishedLettersShowTheirOwnersStamps) {
  const InArea expo(City.Town, Mio, Expo);
  // Only the second page is stamped, so one hall's name has to appear on the published page and
  // the other must be absent.
  Ask(NpcApi::NpcStampCardReceivePost, {ExpoCard, FirstPage + 1});
  const auto url = Ask(ZivazExpoApi::ZivazExpoCollectLettersPublishUrl).Url.Str();
  // Publishing again gives the same address and not a new one.
  EXPECT_EQ(Ask(ZivazExpoApi::ZivazExpoCollectLettersPublishUrl).Url, url);
  const HttpResponse page = City.Town.Handle({.Url = url});
  EXPECT_EQ(page.Status, 200);
  EXPECT_NE(page.Body.find("海の館"), std::string::npos);
  EXPECT_EQ(page.Body.find("空の館"), std::string::npos);
  // An address that was changed by one character leads to nobody's letters.
  EXPECT_EQ(City.Town.Handle({.Url = url + "0"}).Status, 404);
}

}  // namespace
}  // namespace Zorvan
