/*
 * Hands the city requests it has already had and checks that the work is done once and that the
 * first answer comes back. Most tests let a player ask through the typed client, take the request
 * from the script's record, and pass it to the town again under the same request id. Balances, the
 * clock and the answers table then show whether anything was carried out twice. The last tests
 * work on KeptAnswers itself and on a second city that opens the first one's database.
 */
#include <thread>

#include "app/api/ops/currency/CurrencyApi.h"
#include "app/api/ops/shop/ShopApi.h"
#include "app/api/ops/system/SystemApi.h"
#include "tests/city/PlayerFixture.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {

namespace {

class RepeatedRequestTest : public PlayerFixture {
 protected:
  // As an app does that has heard nothing.
  HttpResponse SendAgain(const std::string& path) {
    // The newest recorded request goes in with its headers and thus its id unchanged, so a client
    // must have asked for this path before.
    return City.Town.Handle(City.Town.Script().Requests(path).back());
  }
  // Asks under another path, so the purchase stays the newest request of its own path for
  // SendAgain.
  std::int64_t Balance(Player& player) { return player.Ask(CurrencyApi::CurrencyGetPost).Amount; }
};

// One hat costs 300. The first request arrives three times in all and takes 300 once; the new one
// at the end brings the sum to 600.
TEST_F(RepeatedRequestTest, OneTapBuysOneHat) {
  const std::int64_t before = Balance(Mio);
  const auto bought = Mio.Ask(ShopApi::ShopPurchasePost, {1, 4, 1});
  for (int i = 0; i < 2; ++i) {
    const HttpResponse again = SendAgain("/shop/purchase");
    EXPECT_EQ(again.Body, ToJson(bought));
    EXPECT_TRUE(again.Headers.Has("X-Masterdata-Version"));
  }
  EXPECT_EQ(Balance(Mio), before - 300);
  // A second tap is another request.
  Mio.Ask(ShopApi::ShopPurchasePost, {1, 4, 1});
  EXPECT_EQ(Balance(Mio), before - 600);
}

// Only a purchase that went through may be kept. Had the refusal been kept under this id, the
// second sending would repeat it and the 300 would still be there.
TEST_F(RepeatedRequestTest, WhatWasRefusedIsTriedAgain) {
  Operator.SetBalance(Mio, 0);
  EXPECT_EQ(Mio.Ask(ShopApi::ShopPurchasePost, {1, 4, 1}).ResponseCode,
            ShopPurchaseResponseCode::_17308);
  Operator.SetBalance(Mio, 300);
  SendAgain("/shop/purchase");
  EXPECT_EQ(Balance(Mio), 0);
}

TEST_F(RepeatedRequestTest, AnAnswerIsForItsSenderOnly) {
  Mio.Ask(ShopApi::ShopPurchasePost, {1, 4, 1});
  // The copy keeps Mio's request id and body; only the token changes below. An answer looked up by
  // the id alone would hand Riku the purchase of Mio and leave Riku's balance as it was.
  HttpRequest stolen = City.Town.Script().Requests("/shop/purchase").back();
  const std::int64_t before = Balance(Riku);
  stolen.Headers.Set("Authorization", "Bearer " + Riku.Token);
  City.Town.Handle(stolen);
  EXPECT_EQ(Balance(Riku), before - 300) << "it is Riku's own purchase";
  // Tokens and passwords in answers can't be read from the file.
  City.Town.Edit([&](Database& db) {
    // A purchase answer as plain JSON would contain the name of this field, so the column must
    // hold it in some other form.
    for (const DatabaseRow& row : db.All("SELECT * FROM answers")) {
      EXPECT_EQ(row.Text("answer").find("responseCode"), std::string::npos);
    }
  });
}

// Here the request must be carried out anew: a kept answer would tell a time eight hours old.
TEST_F(RepeatedRequestTest, AHeartbeatThatIsSentAgainTellsTheTimeOfNow) {
  Mio.Ask(UserApi::UserHeartbeatPost);
  City.Now = City.Now.AddHours(8);
  const auto again = FromJson<UserHeartbeatResponse>(SendAgain("/user/heartbeat").Body);
  EXPECT_EQ(again.DateTime.ToUtc(), City.Now);
}

// What others change while the tables are written is none of that call's doing.
TEST_F(RepeatedRequestTest, TheTablesComeAgainWhileOthersPlay) {
  Mio.Ask(SystemApi::SystemMasterdataGetPost);
  HttpRequest request = City.Town.Script().Requests("/system/masterdata/get").back();
  std::atomic<bool> isOver = false;
  // Must be declared after isOver, which it reads until the end. Its destructor joins, so isOver
  // has to become true first or the test never returns; an ASSERT in the loop below could leave
  // too early for that.
  const std::jthread player([&] {
    while (!isOver) Riku.Ask(SystemApi::SystemFlagSetPost, {.Flags = {{"a", "1"}}});
  });
  for (int version = 1; version <= 5; ++version) {
    City.Town.PublishMasterdataVersion(version);
    // A new id for each version makes the first Handle build the tables afresh; the second one,
    // with the same id, has to repeat them to the byte in spite of Riku's writing.
    request.Headers.Set(RequestIdHeader, std::to_string(version));
    const std::string tables = City.Town.Handle(request).Body;
    EXPECT_TRUE(City.Town.Handle(request).Body == tables) << version;
  }
  isOver = true;
}

// These can't be asked twice in any other way: the first time ends what the second one needs.
TEST_F(RepeatedRequestTest, SigningInAndOutAnswersAgain) {
  const auto lastAnswer = [&](const std::string& path) { return SendAgain(path).Status; };
  auto guest = City.NewClient();
  const auto id = guest.Ask(UserApi::UserRegisterPost, {.Uuid = "guest", .Password = "secret"});
  EXPECT_EQ(SendAgain("/user/register").Body, ToJson(id));
  guest.SignIn("guest");
  // The account is gone after this, so the 200 below can't come from deleting it once more.
  guest.Ask(UserApi::UserDeletePost);
  EXPECT_EQ(lastAnswer("/user/delete"), 200);
}

TEST_F(RepeatedRequestTest, AnswersAreKeptForADayAndNotWithoutEnd) {
  const auto kept = [&] {
    std::int64_t count = 0;
    City.Town.Edit([&](Database& db) { count = db.Number("SELECT count(*) FROM answers"); });
    return count;
  };
  Mio.Ask(ShopApi::ShopPurchasePost, {1, 4, 1});
  for (int i = 0; i < 3000; ++i) {
    Mio.Ask(SystemApi::SystemFlagSetPost, {.Flags = {{"a", std::to_string(i)}}});
  }
  // More than 3000 requests with ids of their own were answered by now, so older answers must have
  // made room.
  EXPECT_LT(kept(), 1500);
  City.Now = City.Now + TimeSpan::FromDays(2);
  Mio.Ask(SystemApi::SystemFlagSetPost, {.Flags = {{"a", "b"}}});
  // All earlier answers are two days old, and the only row left is that of the request just made.
  EXPECT_EQ(kept(), 1);
}

TEST_F(RepeatedRequestTest, TwoAtOnceAreCarriedOutOnce) {
  auto guest = City.NewClient();
  guest.Ask(UserApi::UserRegisterPost, {.Uuid = "first", .Password = "secret"});
  // Serves as a pattern with fitting headers; the new id and body make it a registration that the
  // city has not seen.
  HttpRequest request = City.Town.Script().Requests("/user/register").back();
  request.Headers.Set(RequestIdHeader, "both");
  request.Body = ToJson(UserRegisterRequest{.Uuid = "second", .Password = "secret"});
  std::vector<std::string> answers(4);
  {
    // The threads are joined at the end of this block, so each answer is written before the set is
    // built. The four strings exist beforehand and don't move, and each thread writes only its
    // own.
    std::vector<std::jthread> senders;
    for (std::string& answer : answers) {
      senders.emplace_back([&] { answer = City.Town.Handle(request).Body; });
    }
  }
  EXPECT_EQ(std::set<std::string>(answers.begin(), answers.end()).size(), 1u) << answers[0];
}

TEST(KeptAnswersTest, ATwinHoldsNoWorkerUntilTheFirstIsAnswered) {
  KeptAnswers answers;
  {
    // A Turn holds its name for as long as it lives. The name "a" is refused twice while first
    // lives, since a constructor that throws must not release what another one holds; after the
    // block it is free again.
    const KeptAnswers::Turn first(answers, "a"), other(answers, "b"), nameless(answers, "");
    EXPECT_THROW(KeptAnswers::Turn(answers, "a"), ForeignEdit::TryLater);
    EXPECT_THROW(KeptAnswers::Turn(answers, "a"), ForeignEdit::TryLater) << "a refused one ends nothing";
    KeptAnswers::Turn(answers, "");
  }
  KeptAnswers::Turn(answers, "a");
}

TEST(KeptAnswersTest, StrangersPushOutOnlyThoseOfTheirAddress) {
  TestCity city;
  city.Town.Edit([&](Database& db) {
    const auto keep = [&](const char* name, const char* address) {
      KeptAnswers::Keep(db, name, 0, address, std::string(200'000, 'a'), city.Now);
    };
    // Two answers of 200,000 characters are more than one address may keep. The third therefore
    // pushes out the second, while the first stays, although it is the oldest, because it came
    // from elsewhere.
    keep("first", "10.0.0.1");
    keep("second", "10.0.0.2");
    keep("third", "10.0.0.2");
    EXPECT_TRUE(KeptAnswers::Find(db, "first"));
    EXPECT_FALSE(KeptAnswers::Find(db, "second"));
  });
}

TEST(RestartedCityTest, RemembersWhatItHasAnswered) {
  const TemporaryFolder folder;
  CityOptions options = TestCityOptions();
  options.DatabasePath = folder.Path() + "/city.db";
  HttpRequest purchase;
  std::int64_t balance = 0;
  std::string token;
  {
    // Lives in a block of its own, so it has let go of the database before the next city opens the
    // same file.
    City city(options);
    TestCity::Client guest(city);
    guest.SignUp("guest").Ask(CharacterApi::CharacterCreatePost, {.CharacterName = "Ann"});
    token = guest.Token;
    // The purchase is carried out and only its answer gets lost, so the balance read below is
    // already the lower one.
    city.Script().Once("/shop/purchase", CityScript::Lost());
    const HttpRequest other = city.Script().Requests("/character/create").back();
    purchase = {.Method = "POST",
                .Url = "http://city.test/shop/purchase",
                .Headers = other.Headers,
                .Body = ToJson(ShopPurchaseRequest{1, 4, 1})};
    // The borrowed headers still carry the id of the character's creation, and the purchase needs
    // its own.
    purchase.Headers.Set(RequestIdHeader, "one");
    EXPECT_EQ(city.Handle(purchase).Result, HttpResult::ConnectionError);
    balance = guest.Ask(CurrencyApi::CurrencyGetPost).Amount;
  }
  City city(options);
  EXPECT_EQ(city.Handle(purchase).Status, 200);
  TestCity::Client guest(city);
  guest.Token = token;
  // Had the second city bought the hat again, the balance would be lower than the one noted before
  // the restart.
  EXPECT_EQ(guest.Ask(CurrencyApi::CurrencyGetPost).Amount, balance);
}

}  // namespace

}  // namespace Zorvan
