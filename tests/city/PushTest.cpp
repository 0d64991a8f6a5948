/*
 * Checks which push messages the city keeps for a device, and when it drops them. A device is made
 * known by logging in with a token derived from a key, and whatever waits for it is fetched by
 * posting that key to the push path. The tests bring about streams, friend requests, invitations,
 * presents, badges and draws through the fixture's players and compare the text that Collect
 * returns. Collecting empties what waits, so an empty second answer shows that something was told
 * once. Limits of time are passed by moving City.Now by hand.
 */
#include <chrono>
#include <set>
#include <thread>

#include "app/api/ops/contact/ContactApi.h"
#include "app/api/ops/gift/GiftApi.h"
#include "app/api/ops/liver/LiverApi.h"
#include "app/api/ops/myroom/MyroomApi.h"
#include "app/api/ops/npc/NpcApi.h"
#include "app/api/ops/present/PresentApi.h"
#include "app/api/ops/system/SystemApi.h"
#include "city/performers/CityPerformers.h"
#include "city/push/PushRecords.h"
#include "engine/graphics/Texture.h"
#include "tests/city/PlayerFixture.h"
#include "tests/support/InPlace.h"

namespace Zorvan {

namespace {

class PushTest : public PlayerFixture {
 protected:
  // Logs the player in with the token of this key. Two players who use one key stand for one
  // device that changes hands.
  static void UseDevice(Player& player, const std::string& key) {
    UserEasyLoginRequest request;
    request.Language = EnumSupportLanguage::ja;
    request.ApplicationVersion = "1.0.0";
    request.Os = "Android";
    request.EndpointArn = PushTokenOf(key);
    player.Ask(UserApi::UserEasyLoginPost, request);
  }
  // Each message as its body and its data.
  std::string Collect(const std::string& key) {
    // Goes to the town itself and not through a player, because the key alone says whose messages
    // are meant.
    const HttpResponse response = City.Town.Handle(
        {.Method = "POST", .Url = std::string("http://city.test") + PushPath, .Body = key});
    std::string all;
    for (const PushNotice& notice : FromJson<PushCollection>(response.Body).Notices) {
      all += notice.Body.Str();
      // A space precedes each value, so a message without a body begins with one, as in " Present
      // みお".
      for (const PushValue& value : notice.Data) all += " " + value.Value.Str();
    }
    return all;
  }
  void Sql(const std::string& change) {
    City.Town.Edit([&](Database& db) { db.Script(change.c_str()); });
  }
  // Riku is her fan.
  void SetUp() override {
    Operator.MakePerformer(Mio);
    Mio.Ask(LiverApi::LiverLiveRoomSet, {0, 1, 2});
    Operator.AddFan(Mio, Riku);
  }
  void Stream() {
    // Lives until the end of the function, so she is in the area when the stream begins. Fans are
    // not called to a stream elsewhere.
    const InArea plaza(City.Town, Mio, 101);
    Mio.Ask(LiverApi::LiverStreamStartPost);
    Mio.Ask(LiverApi::LiverStreamEndPost);
  }
};

TEST_F(PushTest, AStreamIsToldOnceToTheFansWhoAskedAndOnlyTheKeyCollects) {
  UseDevice(Mio, "mio");
  UseDevice(Riku, "riku");
  // Must follow the login, which has asked for Japanese. The message below is expected in English.
  Riku.Ask(UserApi::UserSetLanguagePost, {EnumSupportLanguage::en});
  Stream();
  EXPECT_EQ(Collect("mio"), "");
  // The token is what the login request carries. Whoever knows no more than that reads nothing.
  EXPECT_EQ(Collect(PushTokenOf("riku")), "");
  EXPECT_EQ(Collect("riku"),
            "みお has begun to stream. Come and watch! LiverStreamStart " + Mio.UserId);
  EXPECT_EQ(Collect("riku"), "");

  // Riku remains her fan but no longer wishes to be told.
  Sql("UPDATE fans SET is_notified = 0");
  Stream();
  EXPECT_EQ(Collect("riku"), "");
}

TEST_F(PushTest, NobodyIsCalledToAStreamBeforeTheyCanComeToIt) {
  UseDevice(Riku, "riku");
  Mio.Ask(LiverApi::LiverStreamStartPost);
  Mio.Ask(UserApi::UserHeartbeatPost);
  EXPECT_EQ(Collect("riku"), "") << "she is where everybody is alone";
  const InArea plaza(City.Town, Mio, 101);
  // The stream has been running since before she came here, so it is a heartbeat that calls the
  // fans. The next one must not call them again.
  Mio.Ask(UserApi::UserHeartbeatPost);
  EXPECT_NE(Collect("riku"), "");
  Mio.Ask(UserApi::UserHeartbeatPost);
  EXPECT_EQ(Collect("riku"), "");
}

TEST_F(PushTest, FansOfTheCitysOwnPerformersAreToldOnceAnEvening) {
  // No app is started.
  CityPerformers performers(City.Town, "", "/bin/false");
  // The insert below finds the performer by name and would select nothing if she had no row yet.
  performers.Update();
  Sql("INSERT INTO fans (performer_id, fan_id, created_at) SELECT character_id, '" + Riku.Id +
      "', 0 FROM characters WHERE name = 'ゆづき'; UPDATE fans SET is_notified = 1");
  UseDevice(Riku, "riku");
  performers.Update();
  EXPECT_EQ(Collect("riku"), "");
  // She begins at six.
  City.Now = City.Now.AddHours(6);
  std::string told;
  // Goes on for a quarter of an hour after six and gathers all that comes, so a second message
  // would show in the text.
  for (int minute = 0; minute < 15; ++minute) {
    performers.Update();
    told += Collect("riku");
    City.Now = City.Now.AddMinutes(1);
  }
  EXPECT_TRUE(told.starts_with("ゆづきさんが配信中です。")) << told;
  // Starting at 1 skips the name that opens the message. A further match would belong to a second
  // one.
  EXPECT_EQ(told.find("ゆづき", 1), std::string::npos) << told;
}

TEST_F(PushTest, WhileThousandsOfFansAreToldTheCityIsThereForOthers) {
  CityPerformers performers(City.Town, "", "/bin/false");
  performers.Update();
  UseDevice(Riku, "riku");
  // Riku is the last to be told.
  Sql("WITH RECURSIVE fan (i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM fan WHERE i < 5000) "
      "INSERT INTO characters (character_id, account_id, avatar_id, name, created_at) "
      "SELECT ' ' || i, 1, ' ' || i, 'fan', 0 FROM fan; "
      "INSERT INTO fans (performer_id, fan_id, is_notified, created_at) "
      "SELECT her.character_id, fan.character_id, 1, 0 FROM characters AS her, characters AS fan "
      "WHERE her.name = 'ゆづき' AND fan.name IN ('fan', 'りく')");
  City.Now = City.Now.AddHours(6);
  // Runs beside this thread, which keeps asking for the database. If the evening held it until all
  // the fans were told, no Edit could see the stream without messages.
  std::jthread evening([&] { performers.Update(); });
  bool hasBegun = false, isRikuTold = false;
  // Waits ten seconds at the least before giving up: 100,000 times 100 microseconds.
  for (int i = 0; i < 100'000 && !hasBegun; ++i) {
    std::this_thread::sleep_for(std::chrono::microseconds(100));
    City.Town.Edit([&](Database& db) {
      hasBegun = db.Number(
          "SELECT count(*) FROM streams JOIN characters ON character_id = performer_id "
          "WHERE name = 'ゆづき'");
      // Read in the same Edit as the stream. The loop ends when her stream is first seen, so the
      // value kept is the one of that moment.
      isRikuTold = db.Number("SELECT count(*) FROM push_messages");
    });
  }
  EXPECT_TRUE(hasBegun);
  EXPECT_FALSE(isRikuTold);
  // Riku's message is sure to be there only when the update has ended.
  evening.join();
  EXPECT_NE(Collect("riku"), "");
}

TEST_F(PushTest, NothingComesLateAfterALogoutOrForTheNextUserOfADevice) {
  UseDevice(Riku, "phone");
  Stream();
  // A message that has waited eleven minutes is out of date.
  City.Now = City.Now.AddMinutes(11);
  EXPECT_EQ(Collect("phone"), "");

  Stream();
  // Takes the device over while a message for Riku waits on it.
  UseDevice(Mio, "phone");
  EXPECT_EQ(Collect("phone"), "");

  UseDevice(Riku, "phone");
  Stream();
  EXPECT_NE(Collect("phone"), "");
  Riku.Ask(UserApi::UserLogoutPost);
  Stream();
  EXPECT_EQ(Collect("phone"), "");
}

TEST_F(PushTest, ADeviceThatStartsAgainAndAgainSilencesNoOther) {
  UseDevice(Riku, "laptop");
  // A second login of the same account, so that laptop and phone are both Riku's.
  Player phone = Riku;
  phone.SignIn("りく");
  // Six starts bring six different tokens, "phone 0" to "phone 5". The laptop and the latest of
  // them must still be told.
  for (int start = 0; start < 6; ++start) UseDevice(phone, "phone " + std::to_string(start));
  Stream();
  EXPECT_NE(Collect("laptop"), "");
  EXPECT_NE(Collect("phone 5"), "");
}

TEST_F(PushTest, OnlyAFriendIsToldOfAnInvitationAndOnlyOnce) {
  UseDevice(Riku, "riku");
  const String room =
      Mio.Ask(MyroomApi::MyroomGetNewCustomRoomIdPost, {.Name = "room"}).CustomRoomId;
  const auto open = [&] {
    MyroomSetVisibilityRequest request;
    request.RoomId = room;
    request.RoomName = "room";
    request.Password = "";
    request.Visibility = EnumMyroomVisibility::SECURED;
    Mio.Ask(MyroomApi::MyroomSetVisibilityPost, request);
  };
  const auto invite = [&] {
    MyroomInviteGuestsRequest request;
    request.RoomId = room;
    request.CharacterIds.Add(Riku.Id);
    // The guest is counted whether or not a message goes out, so a stranger's invitation succeeds
    // and is merely silent.
    EXPECT_EQ(Mio.Ask(MyroomApi::MyroomInviteGuestsPost, request).Guests.size(), 1u);
  };
  open();
  invite();
  EXPECT_EQ(Collect("riku"), "");

  Mio.Ask(ContactApi::ContactRequestPost, {Riku.Id});
  // Also takes the request away, so that the comparison after the two invitations sees nothing
  // else.
  EXPECT_TRUE(Collect("riku").starts_with(" FriendRequest みお"));
  Riku.Ask(ContactApi::ContactRequestApprovePost, {Mio.Id});
  open();
  invite();
  invite();
  EXPECT_EQ(Collect("riku"), "みおさんからマイルームに招待されました。 UserMyroomInvite " + Mio.Id);
  int told = 0;
  // Opening the room anew might make each invitation look like the first. Of thirty, fewer than
  // ten may be told.
  for (int i = 0; i < 30; ++i) {
    open();
    invite();
    told += !Collect("riku").empty();
  }
  EXPECT_LT(told, 10) << "whoever closes and opens the room again and again";
}

TEST_F(PushTest, WhoHasAskedIsToldOfTheYes) {
  UseDevice(Mio, "mio");
  UseDevice(Riku, "riku");
  Mio.Ask(ContactApi::ContactRequestPost, {Riku.Id});
  EXPECT_EQ(Collect("mio"), "");
  // Takes the request away, or the last check would find it.
  Collect("riku");
  Riku.Ask(ContactApi::ContactRequestApprovePost, {Mio.Id});
  EXPECT_TRUE(Collect("mio").starts_with("りくさんとフレンドになりました"));
  EXPECT_EQ(Collect("riku"), "");
}

TEST_F(PushTest, AskingAgainAndAgainIsToldOnceADay) {
  UseDevice(Riku, "riku");
  const auto ask = [&] {
    Mio.Ask(ContactApi::ContactRequestPost, {Riku.Id});
    // Takes the request back, so that the next one is new and not a repetition of one that is
    // still open.
    Mio.Ask(ContactApi::ContactRequestCancelPost, {Riku.Id});
    return Collect("riku");
  };
  EXPECT_NE(ask(), "");
  EXPECT_EQ(ask(), "");
  City.Now = City.Now.AddDays(1);
  EXPECT_NE(ask(), "");
}

TEST_F(PushTest, WhoAsksEverybodyIsSoonHeardByNobody) {
  UseDevice(Riku, "riku");
  // Forty requests to others use up what Mio may have told. The one to Riku still succeeds,
  // without a message.
  for (int i = 0; i < 40; ++i) {
    const std::string other = Operator.AddResident("れん").CharacterId;
    Mio.Ask(ContactApi::ContactRequestPost, {other});
    Mio.Ask(ContactApi::ContactRequestCancelPost, {other});
  }
  EXPECT_EQ(Mio.Ask(ContactApi::ContactRequestPost, {Riku.Id}).ResponseCode,
            ContactRequestResponseCode::SUCCESS);
  EXPECT_EQ(Collect("riku"), "");
  // Later that one may still be told.
  City.Now = City.Now.AddHours(1);
  Mio.Ask(ContactApi::ContactRequestCancelPost, {Riku.Id});
  Mio.Ask(ContactApi::ContactRequestPost, {Riku.Id});
  EXPECT_NE(Collect("riku"), "");
}

TEST_F(PushTest, OnlyAFriendsPresentMakesItselfHeard) {
  UseDevice(Riku, "riku");
  const auto give = [&] {
    Mio.Ask(PresentApi::PresentSendPost, {Riku.Id, Operator.Give(Mio, 7004)});
    return Collect("riku");
  };
  EXPECT_EQ(give(), "") << "from a stranger";
  Mio.Ask(ContactApi::ContactRequestPost, {Riku.Id});
  Riku.Ask(ContactApi::ContactRequestApprovePost, {Mio.Id});
  // Throws away what the new friendship has brought, so that only the present is compared.
  Collect("riku");
  EXPECT_EQ(give(), " Present みお") << "from a friend";
}

TEST_F(PushTest, WhoWaitsForAPerformersPhotoIsToldThatItHasCome) {
  UseDevice(Riku, "riku");
  Riku.Ask(GiftApi::GiftSendPost,
           {EnumGiftSendType::LIVER, Operator.Give(Riku, 7002), Mio.Id});
  const std::int64_t gift = Mio.Ask(GiftApi::GiftReceivedListPost, {0, 100}).Gifts[0].UserGiftId;
  EXPECT_EQ(Collect("riku"), "");
  // It is the photo that brings the message, not the gift that asked for it.
  Mio.Ask(GiftApi::GiftUseForPhotoItemPost, {gift, {.Data = Texture(2, 2).EncodePng()}});
  EXPECT_TRUE(Collect("riku").starts_with("みおさんの記念写真が届きました"));
}

TEST_F(PushTest, WhoWinsABadgeIsToldAtOnceAndOnlyOnce) {
  UseDevice(Riku, "riku");
  std::set<std::int32_t> slips;
  // Slips are drawn by chance, and one drawn before adds nothing to the set. The check comes
  // before each draw, so a badge after the first or second kind would fail it.
  while (slips.size() < 3) {
    EXPECT_EQ(Collect("riku"), "");
    slips.insert(Riku.Ask(NpcApi::NpcOmikujiLottery, {1}).MasterNpcOmikujiRateId);
    City.Now = City.Now.AddMinutes(1);
  }
  EXPECT_EQ(Collect("riku"),
            "バッジ「うらない好き」を手に入れました。アイテムBOXにあります。 Present うらない好き");
  Riku.Ask(NpcApi::NpcOmikujiLottery, {1});
  EXPECT_EQ(Collect("riku"), "");
}

TEST_F(PushTest, AWinnerHearsOfTheDrawOnceWhetherAwayOrHere) {
  for (Player* player : {&Mio, &Riku}) {
    player->Ask(SystemApi::SystemFlagSetPost, {{{"Shop_1", "1"}}});
  }
  UseDevice(Riku, "riku");
  City.Now = City.Now.AddDays(8);
  Riku.Ask(UserApi::UserHeartbeatPost);
  const std::string message =
      "抽選で「ねこのフード」を手に入れました。アイテムBOXにあります。 Present ねこのフード";
  EXPECT_EQ(Collect("riku"), message);

  City.Now = City.Now.AddHours(12);
  // Mio was away when Riku heard of the draw. She is told at her first heartbeat, twelve hours
  // later, and hears nothing at the second.
  UseDevice(Mio, "mio");
  for (const std::string& heard : {message, std::string()}) {
    Mio.Ask(UserApi::UserHeartbeatPost);
    EXPECT_EQ(Collect("mio"), heard);
  }
}

TEST_F(PushTest, WhoComesBackTooLateForAPrizeIsNotSentToLookForIt) {
  Mio.Ask(SystemApi::SystemFlagSetPost, {{{"Shop_1", "1"}}});
  City.Now = City.Now.AddDays(8);
  // Calls on the city when the eight days are over, while Mio is away.
  Riku.Ask(UserApi::UserHeartbeatPost);
  // After twelve hours she would still have been told, as the test before shows. After 31 days she
  // is not.
  City.Now = City.Now.AddDays(31);
  UseDevice(Mio, "mio");
  Mio.Ask(UserApi::UserHeartbeatPost);
  EXPECT_EQ(Collect("mio"), "");
}

}  // namespace

}  // namespace Zorvan
