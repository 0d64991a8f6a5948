/*
 * Plays through what players do with characters, contacts, presents, shop, gifts and rooms, and
 * checks the answer to each request. GoogleTest builds a fresh fixture for every test, so tests
 * share nothing, while the steps inside one build on each other and can't be reordered freely.
 * Often refused requests come first and must change nothing, then a good one succeeds, and the
 * other player looks at the result. Tests move time by setting City.Now. The operator or plain SQL
 * prepares what would take too many requests or what a player can't do.
 */
#include "app/api/ops/character/CharacterApi.h"
#include "app/api/ops/contact/ContactApi.h"
#include "app/api/ops/content/ContentApi.h"
#include "app/api/ops/currency/CurrencyApi.h"
#include "app/api/ops/gift/GiftApi.h"
#include "app/api/ops/item/ItemApi.h"
#include "app/api/ops/loginbonus/LoginBonusApi.h"
#include "app/api/ops/myroom/MyroomApi.h"
#include "app/api/ops/present/PresentApi.h"
#include "app/api/ops/shop/ShopApi.h"
#include "app/api/ops/user/UserApi.h"
#include "city/relay/Relay.h"
#include "engine/graphics/Texture.h"
#include "tests/city/PlayerFixture.h"

namespace Zorvan {

namespace {

using PlayerTest = PlayerFixture;

TEST_F(PlayerTest, CharacterWearsOnlyWhatItOwns) {
  using Code = CharacterUpdateAvatarResponseCode;
  const auto character = Mio.Ask(CharacterApi::CharacterSelectPost, {Mio.Id}).Character;
  EXPECT_EQ(character->CharacterPublicProfile->CharacterName, "みお");
  EXPECT_EQ(character->Avatar->AvatarParts.size(), 4u);

  const std::string avatar = character->Avatar->AvatarId;
  // Sends a whole outfit, not an addition: the avatar starts with four parts and has one after the
  // first change.
  const auto change = [&](const std::string& item, int master) {
    return Mio.Ask(CharacterApi::CharacterUpdateAvatarPost, {avatar, {{item, master}}});
  };
  EXPECT_EQ(change(Mio.Item(3032), 3032).Avatar->AvatarParts.size(), 1u);
  // Without an item id only the kind is left to go by. That is enough for 3031, which the
  // character was created with, but not for 4001 below.
  EXPECT_EQ(change("", 3031).ResponseCode, Code::_0);
  // Mio has a 3031 too, but the id given is Riku's. The refusal also proves that Riku.Item found
  // something, since an empty id would have been accepted as in the line above.
  EXPECT_EQ(change(Riku.Item(3031), 3031).ResponseCode, Code::_2006);
  EXPECT_EQ(change("", 4001).ResponseCode, Code::_2006);
  CharacterUpdateAvatarRequest heap{avatar};
  // Each of these entries would pass alone, so it is the heap of 65 as a whole that is refused.
  for (int i = 0; i < 65; ++i) heap.AvatarParts.Add({"", 3031});
  EXPECT_EQ(Mio.Ask(CharacterApi::CharacterUpdateAvatarPost, heap).ResponseCode, Code::_2006);
  // Here the avatar itself belongs to somebody else, which has its own code, _2005, apart from
  // _2006 for the parts.
  EXPECT_EQ(Riku.Ask(CharacterApi::CharacterUpdateAvatarPost, {avatar, {{"", 3031}}}).ResponseCode,
            Code::_2005);
  // A refused change leaves the avatar dressed.
  EXPECT_EQ(Mio.Ask(CharacterApi::CharacterGetListPost).Characters[0].Avatar->AvatarParts.size(),
            1u);
  EXPECT_EQ(Riku.Ask(CharacterApi::CharacterSelectPost, {Mio.Id}).ResponseCode,
            CharacterSelectResponseCode::_2009);
}

TEST_F(PlayerTest, ProfileRefusesBannedWordsAndLongTexts) {
  using Code = CharacterSetProfileResponseCode;
  // Null marks the field that a call doesn't test, so a refusal can come from the other one alone.
  const auto set = [&](String name, String profile) {
    return Mio.Ask(CharacterApi::CharacterSetProfilePost, {name, profile}).ResponseCode;
  };
  // These are 14 characters, but 42 bytes in UTF-8.
  const std::string longName = "一二三四五六七八九十一二三四";
  EXPECT_EQ(set("みおん", "灯りが好きです。"), Code::SUCCESS);
  EXPECT_EQ(set("NINCOMPOOP", nullptr), Code::NAME_NG_WORD);
  EXPECT_EQ(set(nullptr, "このあほんだら"), Code::PROFILE_NG_WORD);
  EXPECT_EQ(set(longName, nullptr), Code::NAME_LIMIT_EXCEEDED);
  // A blank name gets the same code as one that is too long.
  EXPECT_EQ(set(" ", nullptr), Code::NAME_LIMIT_EXCEEDED);
  EXPECT_EQ(set(nullptr, std::string(101, 'a')), Code::PROFILE_LIMIT_EXCEEDED);
  // The five refused calls must have left the first name and profile in place. Riku does the
  // reading, so this also shows that others see them.
  const auto seen = Riku.Ask(CharacterApi::CharacterGetProfileDetailPost, {Mio.Id});
  EXPECT_EQ(seen.CharacterPublicProfile->CharacterName, "みおん");
  EXPECT_EQ(seen.CharacterPublicProfile->Profile, "灯りが好きです。");
}

TEST_F(PlayerTest, FriendsFindEachOther) {
  // The name is in hiragana, the keyword in katakana with a full-width space behind it, and the
  // search has to match them all the same.
  EXPECT_EQ(Riku.Ask(CharacterApi::FindByName, {.Keyword = "ミオ　"}).Result[0].CharacterId.Str(),
            Mio.Id);
  using Request = ContactRequestResponseCode;
  EXPECT_EQ(Mio.Ask(ContactApi::ContactRequestPost, {Mio.Id}).ResponseCode, Request::INVALID_INPUT);
  EXPECT_EQ(Mio.Ask(ContactApi::ContactRequestPost, {"nobody"}).ResponseCode,
            Request::TARGET_NOT_FOUND);
  EXPECT_EQ(Mio.Ask(ContactApi::ContactRequestPost, {Riku.Id}).ResponseCode, Request::SUCCESS);
  EXPECT_EQ(Mio.Ask(ContactApi::ContactRequestPost, {Riku.Id}).ResponseCode,
            Request::DUPLICATE_REQUEST);
  // Nobody can approve an own request.
  EXPECT_EQ(Mio.Ask(ContactApi::ContactRequestApprovePost, {Riku.Id}).ResponseCode,
            ContactRequestApproveResponseCode::REQUEST_NOT_FOUND);

  const auto pending = Riku.Ask(ContactApi::ContactPendingApproveListPost).PendingApprovals;
  // ASSERT ends the test here if the list has another length, because pending[0] needs an entry to
  // read.
  ASSERT_EQ(pending.size(), 1u);
  EXPECT_EQ(pending[0].CharacterName, "みお");
  EXPECT_EQ(Riku.Ask(ContactApi::ContactRequestApprovePost, {Mio.Id}).Status,
            EnumContactStatus::FRIEND);
  EXPECT_EQ(Mio.Ask(ContactApi::ContactListPost).Friends[0].CharacterName, "りく");
  // One side is enough to end a friendship: Mio deletes it, and Riku's count drops to 0 as well.
  EXPECT_EQ(Mio.Ask(ContactApi::ContactDeletePost, {Riku.Id}).Status, EnumContactStatus::NONE);
  EXPECT_EQ(Riku.Ask(ContactApi::ContactTotalCountPost).TotalCount, 0);
}

TEST_F(PlayerTest, WhoAsksBackIsAFriendAtOnce) {
  EXPECT_EQ(Mio.Ask(ContactApi::ContactRequestPost, {Riku.Id}).Status,
            EnumContactStatus::REQUESTING_FRIEND);
  // Riku sends a plain request and approves nothing. As Mio's request is already waiting, the two
  // make a friendship at once, and the loop below checks that neither player has a request left
  // over.
  EXPECT_EQ(Riku.Ask(ContactApi::ContactRequestPost, {Mio.Id}).Status, EnumContactStatus::FRIEND);
  EXPECT_EQ(Mio.Ask(ContactApi::ContactListPost).Friends[0].CharacterName, "りく");
  for (Player* player : {&Mio, &Riku}) {
    EXPECT_EQ(player->Ask(ContactApi::ContactTotalRequestCountPost).TotalRequestCount, 0);
  }
}

TEST_F(PlayerTest, FriendsAreToldWhoseListIsFullAndNothingOfWithdrawnRequests) {
  const auto fill = [&](const Player& player, int friends) {
    City.Town.Edit([&](Database& db) {
      // Clears the friends of everybody, not just of this player, so that after a second fill only
      // one list is full.
      db.Run("DELETE FROM friends");
      // The first call makes the characters x1 to x1000, all named x and under one account. A
      // later call finds x1 and adds none, so the number passed matters only the first time in a
      // test. The text doesn't use player.Id, but it takes the first place and so makes the count
      // ?2.
      db.Run(
          "WITH RECURSIVE n (i) AS (SELECT 1 UNION SELECT i + 1 FROM n WHERE i < ?2) "
          "INSERT INTO characters (character_id, account_id, avatar_id, name, created_at) "
          "SELECT 'x' || i, (SELECT id FROM accounts LIMIT 1), 'x' || i, 'x', 0 FROM n WHERE "
          "NOT EXISTS (SELECT 1 FROM characters WHERE character_id = 'x1')",
          player.Id, friends);
      // Writes the player's side only; the x characters get no row back.
      db.Run("INSERT INTO friends (character_id, friend_id, created_at) "
             "SELECT ?, character_id, 0 FROM characters WHERE name = 'x'",
             player.Id);
    });
  };
  const auto ask = [&] { return Mio.Ask(ContactApi::ContactRequestPost, {Riku.Id}).ResponseCode; };
  fill(Riku, 1000);
  // Riku's list is full here, Mio's own after the next fill. The two cases have different codes,
  // so the one who asks can tell on which side there is no room.
  EXPECT_EQ(ask(), ContactRequestResponseCode::FRIEND_MAX_EXCEED);
  fill(Mio, 1000);
  EXPECT_EQ(ask(), ContactRequestResponseCode::FRIEND_REQUEST_MAX_EXCEED);
  City.Town.Edit([](Database& db) { db.Run("DELETE FROM friends"); });
  EXPECT_EQ(ask(), ContactRequestResponseCode::SUCCESS);
  // Mio takes the request back before Riku answers. Riku's refusal below succeeds even so, and
  // nothing in the answer gives the withdrawal away; only an unknown character is an error.
  Mio.Ask(ContactApi::ContactRequestCancelPost, {Riku.Id});
  using Decline = ContactRequestDeclineResponseCode;
  const auto decline = [&](const std::string& id) {
    return Riku.Ask(ContactApi::ContactRequestDeclinePost, {id}).ResponseCode;
  };
  EXPECT_EQ(decline(Mio.Id), Decline::SUCCESS);
  EXPECT_EQ(decline("nobody"), Decline::TARGET_NOT_FOUND);
}

TEST_F(PlayerTest, FriendRequestsComeByTheirAgeAndAreNewForThreeDays) {
  Player sora{City, "そら"};
  Riku.Ask(ContactApi::ContactRequestPost, {Mio.Id});
  City.Now = City.Now + TimeSpan::FromDays(2);
  sora.SignIn("そら").Ask(ContactApi::ContactRequestPost, {Mio.Id});
  City.Now = City.Now + TimeSpan::FromDays(2);
  Mio.SignIn("みお");
  // Puts the list into one string, so that a single comparison checks both the order and IsNew,
  // shown as a star. Riku asked on day 0, the third player on day 2, and Mio looks on day 4: a
  // request four days old is no longer new, one two days old is. Order 0 puts the newest first, 1
  // the oldest.
  const auto waiting = [&](int order) {
    std::string all;
    const auto answer = Mio.Ask(ContactApi::ContactPendingApproveListPost, {.Order = order});
    for (const auto& row : answer.PendingApprovals) {
      all += row.CharacterName.Str() + (row.IsNew ? "* " : " ");
    }
    return all;
  };
  EXPECT_EQ(waiting(0), "そら* りく ");
  EXPECT_EQ(waiting(1), "りく そら* ");
}

TEST_F(PlayerTest, UploadedPictureShowsInTheProfile) {
  // The tail must come through unchanged, though it has a zero byte and a line that looks like the
  // edge of a form part. Its length of 8 has to be given, because a string made from the bare
  // literal would end at the zero and be empty.
  const std::string png = Texture(2, 2).EncodePng() + std::string("\0\r\n--x\r\n", 8);
  const auto upload = [&](const std::string& bytes) {
    return Mio.Ask(ContentApi::ContentUploadPost, {.Data = {.Data = bytes}});
  };
  EXPECT_EQ(upload("<svg/>").ResponseCode, ContentUploadResponseCode::_14101);
  // This id has to stay good although another upload follows before it is used.
  const int id = upload(png).TemporaryContentId;
  upload(png);  // the cover, at the same time
  const ContentDescribeRequest describe{id, "ProfileIconImage", 1};
  // The id is Mio's, so Riku can't make a picture of it. Mio's own request below turns the upload
  // into the profile icon and returns the path that Riku later sees.
  EXPECT_EQ(Riku.Ask(ContentApi::ContentDescribePost, describe).ResponseCode,
            ContentDescribeResponseCode::_14201);
  const auto picture = Mio.Ask(ContentApi::ContentDescribePost, describe);
  EXPECT_EQ(City.Town.Handle({.Url = picture.Path}).Body, png);
  EXPECT_EQ(Riku.Ask(CharacterApi::CharacterGetProfilePost, {{Mio.Id}})
                .CharactersPublicProfiles[0]
                .CharacterPublicProfile->IconPath,
            picture.Path);
}

TEST_F(PlayerTest, ShopTakesThePriceOnce) {
  using Code = ShopPurchaseResponseCode;
  const auto buy = [&](int package, int amount) {
    return *Mio.Ask(ShopApi::ShopPurchasePost, {1, package, amount}).ResponseCode;
  };
  const auto balance = [&] { return Mio.Ask(CurrencyApi::CurrencyGetPost).Amount; };
  Operator.SetBalance(Mio, 100);
  // Package 1 costs 200, as the fall from 1000 to 800 shows further down, so 100 is too little.
  EXPECT_EQ(buy(1, 1), Code::_17308);
  Operator.SetBalance(Mio, 1000);
  EXPECT_EQ(buy(1, 1), Code::_0);
  EXPECT_EQ(balance(), 800);
  EXPECT_FALSE(Mio.Item(4002).empty());
  // Package 7 is sold in bulk, package 3 once a user.
  EXPECT_EQ(buy(7, 2'000'000'000), Code::_17303);
  // Two billion still fits into 32 bits, but not once it is multiplied by a price of 2 or more,
  // and a negative amount would turn a price into income. Both are refused for the amount itself.
  // 100 is an allowed amount that costs more than the 800 Mio has, hence the other code.
  EXPECT_EQ(buy(7, -1), Code::_17303);
  EXPECT_EQ(buy(7, 100), Code::_17308);
  // This costs 350 and leaves 450 of the 800. The two refused purchases after it must take
  // nothing.
  EXPECT_EQ(buy(3, 1), Code::_0);
  EXPECT_EQ(buy(3, 1), Code::_17307);
  EXPECT_EQ(buy(10, 1), Code::_17302);
  EXPECT_EQ(balance(), 450) << "one half of it was there";
  const auto history = Mio.Ask(CurrencyApi::CurrencyHistoryPost).History;
  // Two purchases and the welcome make three, so neither refusals nor the operator's changes of
  // the balance leave an entry. The newest comes first, and a price paid is listed as a positive
  // number.
  ASSERT_EQ(history.size(), 3u) << "with the welcome";
  EXPECT_EQ(history[0].Amount, 350);
}

TEST_F(PlayerTest, PresentChangesHandsOnce) {
  // Empties both boxes of what waits there from the start, so that the counts below hold only what
  // this test brings in.
  Mio.Ask(PresentApi::PresentReadAllPost);
  Riku.Ask(PresentApi::PresentReadAllPost);
  EXPECT_EQ(Mio.Ask(LoginBonusApi::LoginBonusReceivableListPost).MasterLoginBonusIds.size(), 2u);
  EXPECT_EQ(Mio.Ask(LoginBonusApi::LoginBonusReceivePost).LoginBonuses[0].Count, 1);
  // A second request on the same day gives nothing.
  EXPECT_TRUE(Mio.Ask(LoginBonusApi::LoginBonusReceivePost).LoginBonuses.empty());
  const auto presents = Mio.Ask(PresentApi::PresentGetListPost, {0, 100}).Presents;
  ASSERT_EQ(presents.size(), 2u) << "of the day and of the week";
  const PresentReadRequest read{presents[1].PresentId};
  EXPECT_EQ(Riku.Ask(PresentApi::PresentReadPost, read).ResponseCode,
            PresentReadResponseCode::_7101);
  // Opening a present makes an item of it, and the item's id is what can be sent on. It opens
  // once: the next try gets _7102, while Riku, whose present it isn't, got _7101.
  const std::string candy = Mio.Ask(PresentApi::PresentReadPost, read).ResultItem->ItemId;
  EXPECT_EQ(Mio.Ask(PresentApi::PresentReadPost, read).ResponseCode,
            PresentReadResponseCode::_7102);

  using Send = PresentSendResponseCode;
  // The first three tries must leave the candy with Mio, or the sending after them would fail.
  // They cover a sender without the item, a kind that can't be sent and an unknown receiver. Once
  // sent, the candy is no longer Mio's, so a repeat gets the same code as Riku did.
  EXPECT_EQ(Riku.Ask(PresentApi::PresentSendPost, {Mio.Id, candy}).ResponseCode, Send::_7401);
  EXPECT_EQ(Mio.Ask(PresentApi::PresentSendPost, {Riku.Id, Mio.Item(3031)}).ResponseCode,
            Send::_7402);
  EXPECT_EQ(Mio.Ask(PresentApi::PresentSendPost, {"nobody", candy}).ResponseCode, Send::_7403);
  EXPECT_EQ(Mio.Ask(PresentApi::PresentSendPost, {Riku.Id, candy}).ResponseCode, Send::_0);
  EXPECT_EQ(Mio.Ask(PresentApi::PresentSendPost, {Riku.Id, candy}).ResponseCode, Send::_7401);
  EXPECT_EQ(Riku.Ask(PresentApi::PresentReadAllPost).ResultItems.size(), 1u);
  EXPECT_TRUE(Riku.Ask(PresentApi::PresentReadAllPost).ResultItems.empty());
  EXPECT_FALSE(Riku.Item(7004).empty());
}

TEST_F(PlayerTest, APresentThatGoesToAndFroFillsNothingUp) {
  String candy = Operator.Give(Mio, 7004);
  // With both boxes empty, ResultItems[0] in the loop can only be the candy.
  Mio.Ask(PresentApi::PresentReadAllPost);
  Riku.Ask(PresentApi::PresentReadAllPost);
  for (int i = 0; i < 300; ++i) {
    // Even rounds go from Mio to Riku and odd ones back, so the giver is whoever received the
    // candy in the round before.
    Player& giver = i % 2 ? Riku : Mio;
    Player& receiver = i % 2 ? Mio : Riku;
    giver.Ask(PresentApi::PresentSendPost, {receiver.Id, candy});
    candy = receiver.Ask(PresentApi::PresentReadAllPost).ResultItems[0].ItemId;
  }
  City.Town.Edit([](Database& db) {
    // The loop alone opens 300 presents. At most 200 opened ones in the whole table means that
    // older ones are cleared away on the way.
    EXPECT_LE(db.Number("SELECT count(*) FROM presents WHERE opened_at NOT NULL"), 200);
  });
}

TEST_F(PlayerTest, WhatIsOneOfAKindIsAnnouncedUntilItsOwnerHasHeardOfIt) {
  Riku.Ask(PresentApi::PresentReadAllPost);
  constexpr int candy = 7004, stargazer = 7102;
  for (const int item : {candy, stargazer}) Operator.LeavePresent(Riku, item);
  const auto announced = Riku.Ask(PresentApi::PresentNotificationRequestPost).Notifications;
  // Two presents wait in the box, but just one of them is announced.
  ASSERT_EQ(announced.size(), 1u);
  const PresentNotificationReceivedRequest heard{{announced[0].Label}};
  // Mio sends back the label of Riku's notification. That must not silence it for Riku, who has to
  // confirm it in person.
  Mio.Ask(PresentApi::PresentNotificationReceivedPost, heard);
  EXPECT_EQ(Riku.Ask(PresentApi::PresentNotificationRequestPost).Notifications.size(), 1u);
  Riku.Ask(PresentApi::PresentNotificationReceivedPost, heard);
  EXPECT_TRUE(Riku.Ask(PresentApi::PresentNotificationRequestPost).Notifications.empty());
  // Confirming the notification opens nothing; both presents are still there to be read.
  EXPECT_EQ(Riku.Ask(PresentApi::PresentReadAllPost).ResultItems.size(), 2u);
}

TEST_F(PlayerTest, LoginBonusCountsDaysInJapan) {
  // Gives 0 when no bonus is due, a number that no check below expects, so a day without a bonus
  // fails the test instead of reading from an empty list.
  const auto count = [&] {
    const auto bonuses = Mio.Ask(LoginBonusApi::LoginBonusReceivePost).LoginBonuses;
    return bonuses.empty() ? 0 : bonuses[0].Count;
  };
  // Japan is nine hours ahead of UTC, so this is 23:59 there. A minute later it is 2 April in
  // Japan but still 1 April in UTC, and a count by UTC days would give no second bonus.
  City.Now = DateTime(2026, 4, 1, 14, 59, 0, 0, DateTime::Kind::Utc);
  EXPECT_EQ(count(), 1);
  City.Now = City.Now + TimeSpan::FromMinutes(1);
  EXPECT_EQ(count(), 2);
  for (int day = 3; day <= 28; ++day) {
    City.Now = City.Now + TimeSpan::FromDays(1);
    EXPECT_EQ(count(), day);
  }
  // The loop ended with bonus 28 on 28 April in Japan. The 29th starts again at 1 though April
  // isn't over, so the round is 28 bonuses long and doesn't follow the month.
  City.Now = City.Now + TimeSpan::FromDays(1);
  EXPECT_EQ(count(), 1);
}

// At weekends every login leads to the Expo, and some close the app there.
TEST_F(PlayerTest, ADayInTheCityCountsWithoutAWayHome) {
  const auto comeHome = [&] {
    return Mio.Ask(LoginBonusApi::LoginBonusReceivePost).LoginBonuses[0].Count;
  };
  const auto presents = [&] {
    return Mio.Ask(PresentApi::PresentGetListPost, {0, 100}).Presents.size();
  };
  EXPECT_EQ(comeHome(), 1);
  const auto before = presents();
  // On day 2 Mio signs in but doesn't ask for the bonus.
  City.Now = City.Now.AddDays(1);
  Mio.SignIn("みお");
  EXPECT_EQ(presents(), before) << "they wait at home";
  City.Now = City.Now.AddDays(1);
  // Day 3 begins with a heartbeat instead of a new sign-in, and this is enough to bring the two
  // presents of day 2. The bonus of day 3 is still to be had, and its count of 3 shows that day 2
  // was counted.
  Mio.Ask(UserApi::UserHeartbeatPost);
  EXPECT_EQ(presents(), before + 2) << "of the day and of the week";
  EXPECT_EQ(comeHome(), 3);
  // Day 4 passes without Mio. The count goes from 3 to 4 on day 5, so it counts days of visits: a
  // gap adds nothing and doesn't start it over.
  City.Now = City.Now.AddDays(2);
  Mio.SignIn("みお");
  EXPECT_EQ(comeHome(), 4) << "nobody gets anything for a day away";
  // It is Sunday, and the week's presents end with the night.
  const auto onSunday = presents();
  // On the next Sunday Mio again signs in without asking. The sign-in on Monday brings that day's
  // two presents, the weekly one included, although its week is over by then.
  City.Now = City.Now.AddDays(7);
  Mio.SignIn("みお");
  City.Now = City.Now.AddDays(1);
  Mio.SignIn("みお");
  EXPECT_EQ(presents(), onSunday + 2);
}

TEST_F(PlayerTest, GiftReachesPerformersOnly) {
  using Code = GiftSendResponseCode;
  Operator.SetBalance(Mio, 1000);
  Mio.Ask(ShopApi::ShopPurchasePost, {1, 7, 1});
  Mio.Ask(ShopApi::ShopPurchasePost, {1, 8, 1});
  // The same request is sent until it succeeds, so no refusal on the way may use up the item.
  GiftSendRequest dance{EnumGiftSendType::LIVER, Mio.Item(7001), Riku.Id};
  EXPECT_EQ(Mio.Ask(GiftApi::GiftSendPost, dance).ResponseCode, Code::NOT_LIVER_CHARACTER);
  Operator.MakePerformer(Riku);
  const DateTime today = City.Now;
  // After 180 days the item has expired. With the clock set back the same item is good again, so
  // expiry is judged by the time of the request, and the refusal hasn't marked or removed
  // anything.
  City.Now = today + TimeSpan::FromDays(180);
  Mio.SignIn("みお");
  Riku.SignIn("りく");
  EXPECT_EQ(Mio.Ask(GiftApi::GiftSendPost, dance).ResponseCode, Code::EXPIRED_ITEM);
  City.Now = today;
  dance.Type = EnumGiftSendType::KARAOKEARCHIVEUPLOADER;
  EXPECT_EQ(Mio.Ask(GiftApi::GiftSendPost, dance).ResponseCode, Code::TYPE_MISMATCH);
  dance.Type = EnumGiftSendType::LIVER;
  EXPECT_EQ(Mio.Ask(GiftApi::GiftSendPost, dance).ResponseCode, Code::SUCCESS);
  EXPECT_EQ(Mio.Ask(GiftApi::GiftSendPost, dance).ResponseCode, Code::NOT_EXIST_ITEM);

  GiftSendRequest flowers{EnumGiftSendType::LIVER, Mio.Item(7003), Riku.Id};
  EXPECT_EQ(Mio.Ask(GiftApi::GiftSendPost, flowers).ResponseCode, Code::MESSAGE_IS_NULL);
  // U+202E is an invisible character that reverses the direction of the text after it. The message
  // has three characters, yet it gets the code for one that is too long.
  flowers.MessageInfo = GiftMessageInfo{.Text = "a\u202Eb"};
  EXPECT_EQ(Mio.Ask(GiftApi::GiftSendPost, flowers).ResponseCode, Code::MESSAGE_IS_TOO_LONG);
  // The board leaves out all from the first "<" to the last ">", and any other of these.
  for (const char* text : {"block<b>a<i>head", "block>head"}) {
    // Both texts end as "blockhead" on the board: the first loses "<b>a<i>", the second its ">".
    // The word check therefore has to look at what remains, not only at the text as sent.
    flowers.MessageInfo = GiftMessageInfo{.Text = text};
    EXPECT_EQ(Mio.Ask(GiftApi::GiftSendPost, flowers).ResponseCode, Code::MESSAGE_HAS_NG_WORD);
  }
  flowers.MessageInfo = GiftMessageInfo{.Text = "おめでとう"};
  EXPECT_EQ(Mio.Ask(GiftApi::GiftSendPost, flowers).ResponseCode, Code::SUCCESS);
  // The newest item stands last in the inventory, so this is the one that came with the flowers.
  const auto stand = Riku.Inventory().Items().back();
  EXPECT_EQ(stand.GiftedItemInfo->FromUserName, "みお");
  EXPECT_EQ(stand.GiftedItemInfo->MessageInfo->Text, "おめでとう");

  const auto gifts = Riku.Ask(GiftApi::GiftReceivedListPost, {0, 100}).Gifts;
  ASSERT_EQ(gifts.size(), 2u);
  // Received gifts are listed the other way round, newest first: gifts[0] is the flowers and
  // gifts[1] the dance.
  EXPECT_EQ(gifts[1].MasterLiverGiftId, 7001);
  using Use = GiftUseForSequentialEmoteResponseCode;
  const auto use = [&](Player& player, std::int64_t gift) {
    return player.Ask(GiftApi::GiftUseForSequentialEmotePost, {gift}).ResponseCode;
  };
  // The giver has no claim to the gift any more. For Riku it works once, and the refused tries
  // before that don't count as a use.
  EXPECT_EQ(use(Mio, gifts[1].UserGiftId), Use::NOT_EXIST_GIFT);
  EXPECT_EQ(use(Riku, gifts[0].UserGiftId), Use::NOT_SEQUENTIAL_EMOTE_GIFT);
  EXPECT_EQ(use(Riku, gifts[1].UserGiftId), Use::SUCCESS);
  EXPECT_EQ(use(Riku, gifts[1].UserGiftId), Use::EXHAUSTED_GIFT);
}

TEST_F(PlayerTest, AnExpiredGiftIsNotOfferedAndCanBeThrownAway) {
  // The limit lies between these two: 180 days old is expired, 179 is still good. Fixed ids make
  // it possible to tell which one is offered.
  Operator.Give(Mio, 7001, {.At = City.Now.AddDays(-180), .ItemId = "old"});
  Operator.Give(Mio, 7001, {.At = City.Now.AddDays(-179), .ItemId = "fresh"});
  const auto offered =
      Mio.Ask(GiftApi::GiftSendableListPost, {EnumGiftSendableListType::LIVERGIFT, 0, 100}).Items;
  ASSERT_EQ(offered.size(), 1u);
  EXPECT_EQ(offered[0].ItemId, "fresh");
  EXPECT_EQ(Mio.Ask(GiftApi::GiftDiscardGiftItemPost, {"old"}).ResponseCode,
            GiftDiscardGiftItemResponseCode::SUCCESS);
  EXPECT_EQ(Mio.Item(7001), "fresh");
}

TEST_F(PlayerTest, APoppersEmoteComesBackToItsGiverForOneTime) {
  constexpr std::int32_t popper = 7005, emote = 5023;
  Operator.MakePerformer(Riku);
  // Removes both kinds first, so that what Item finds afterwards can come only from this one gift.
  Operator.TakeAway({popper, emote});
  Mio.Ask(GiftApi::GiftSendPost,
          {EnumGiftSendType::LIVER, Operator.Give(Mio, popper), Riku.Id});
  EXPECT_EQ(Riku.Ask(GiftApi::GiftReceivedListPost, {0, 100}).Gifts.size(), 1u);
  EXPECT_EQ(Mio.Item(popper), "");
  // Sending the popper has put an emote into the giver's inventory. It can't be given away in
  // turn, and a single use takes it out again.
  const std::string returned = Mio.Item(emote);
  EXPECT_EQ(Mio.Ask(GiftApi::GiftSendPost, {EnumGiftSendType::LIVER, returned, Riku.Id}).ResponseCode,
            GiftSendResponseCode::NOT_GIFT_ITEM);
  EXPECT_EQ(Mio.Ask(ItemApi::ItemUseOnceEmotePost, {returned}).ResponseCode,
            ItemUseOnceEmoteResponseCode::SUCCESS);
  EXPECT_EQ(Mio.Item(emote), "");
}

TEST_F(PlayerTest, APhotoComesBackToTheGiver) {
  const std::string png = Texture(2, 2).EncodePng();
  Operator.MakePerformer(Riku);
  Mio.Ask(GiftApi::GiftSendPost,
          {EnumGiftSendType::LIVER, Operator.Give(Mio, 7002), Riku.Id});
  const std::int64_t gift = Riku.Ask(GiftApi::GiftReceivedListPost, {0, 100}).Gifts[0].UserGiftId;
  const auto use = [&] {
    return Riku.Ask(GiftApi::GiftUseForPhotoItemPost, {gift, {.Data = png}}).ResponseCode;
  };
  EXPECT_EQ(use(), GiftUseForPhotoItemResponseCode::SUCCESS);
  EXPECT_EQ(use(), GiftUseForPhotoItemResponseCode::EXHAUSTED_GIFT);
  // The print goes to Mio, who gave the gift, and is a kind of its own. This copy keeps PhotoUrl
  // at hand for the requests made after the accounts are gone.
  const ItemDetails print = Mio.Inventory().Items().back();
  EXPECT_EQ(print.MasterItemId, 7012);
  EXPECT_EQ(print.GiftedItemInfo->LiverName, "りく");
  const auto photo = [&] { return City.Town.Handle({.Url = print.GiftedItemInfo->PhotoUrl}); };
  EXPECT_EQ(photo().Body, png);
  const auto leave = [&](const Player& player) {
    City.Town.Edit([&](Database& db) {
      db.Run("DELETE FROM accounts WHERE user_id = ?", player.UserId);
    });
  };
  // The photo outlives the account of the performer who took it. It goes with the account that
  // holds the print.
  leave(Riku);
  EXPECT_EQ(photo().Body, png);
  leave(Mio);
  EXPECT_EQ(photo().Status, 404) << "nobody has the print";
}

TEST_F(PlayerTest, GuestsSeeARoomWhileItIsOpen) {
  const auto place = [&](const std::string& item) {
    return MyroomObject{.ItemInventoryId = item,
                        .ItemType = 3,
                        .Position = MyroomGetObjectListResponsePosition{1.5F, 0, -2},
                        .Rotation = MyroomGetObjectListResponseRotation{0, 90, 0}};
  };
  const std::string table = Mio.Item(6001);
  const auto room = Mio.Ask(MyroomApi::MyroomGetNewCustomRoomIdPost,
                            {1, "わたしの部屋", {place(table)}, MyroomStyle{12, 6101, 6201}});
  const std::string id = room.CustomRoomId;
  EXPECT_EQ(Mio.Ask(MyroomApi::MyroomGetNewCustomRoomIdPost, {.Attribute = 1}).ResponseCode,
            MyroomGetNewCustomRoomIdResponseCode::_200601);
  // The table is furniture but Riku's, the shirt is Mio's but no furniture. Both are refused with
  // the same code.
  EXPECT_EQ(Mio.Ask(MyroomApi::MyroomUpdateObjectPost, {id, {place(Riku.Item(6001))}}).ResponseCode,
            MyroomUpdateObjectResponseCode::_200902);
  EXPECT_EQ(Mio.Ask(MyroomApi::MyroomUpdateObjectPost, {id, {place(Mio.Item(3031))}}).ResponseCode,
            MyroomUpdateObjectResponseCode::_200902)
      << "a shirt is no furniture";
  // Lays floor 6104 while Mio still owns it. This has to come before TakeAway, since the same call
  // succeeds afterwards only because the floor is already down.
  EXPECT_EQ(Mio.Ask(MyroomApi::MyroomSetStylePost, {id, 12, 6104, 6201, 2}).ResponseCode,
            MyroomSetStyleResponseCode::_0);
  Operator.TakeAway({6102, 6104, 6203});
  EXPECT_EQ(Mio.Ask(MyroomApi::MyroomSetStylePost, {id, 12, 6104, 6201, 2}).ResponseCode,
            MyroomSetStyleResponseCode::_0)
      << "a floor that lies may stay";
  // Each style has one thing wrong: a floor taken away, a wall taken away, or another room. A new
  // room is tried with each as well, so that creating one doesn't allow what restyling refuses.
  for (const MyroomStyle& style :
       {MyroomStyle{12, 6102}, MyroomStyle{12, {}, 6203}, MyroomStyle{100104001}}) {
    EXPECT_EQ(Mio.Ask(MyroomApi::MyroomSetStylePost,
                      {id, style.RoomDataId, style.FloorStyleId, style.WallStyleId})
                  .ResponseCode,
              MyroomSetStyleResponseCode::_200402);
    EXPECT_EQ(Mio.Ask(MyroomApi::MyroomGetNewCustomRoomIdPost, {0, "loot", {}, style}).ResponseCode,
              MyroomGetNewCustomRoomIdResponseCode::_200602);
  }
  EXPECT_EQ(Riku.Ask(MyroomApi::MyroomSetStylePost, {id, 12, 6101, 6201, 2}).ResponseCode,
            MyroomSetStyleResponseCode::_200401);

  // The room holds one table, so 1 means that Riku can see inside and 0 that the room is closed to
  // Riku.
  const auto look = [&] {
    return Riku.Ask(MyroomApi::MyroomGetObjectListPost, {.CustomRoomId = id}).RoomObjects.size();
  };
  EXPECT_EQ(look(), 0u);
  MyroomSetVisibilityRequest open{id, EnumMyroomVisibility::SECURED, "1234", "a\nb", 5};
  for (const char* name : {"a\nb", "block<b></b>head"}) {
    // One name has a line break, the other reads "blockhead" once its tags are left out. Neither
    // may open the room.
    open.RoomName = name;
    EXPECT_NE(Mio.Ask(MyroomApi::MyroomSetVisibilityPost, open).ResponseCode,
              MyroomSetVisibilityResponseCode::_0);
  }
  open.RoomName = "room";
  // The room is open now, but Riku still sees nothing before being invited.
  Mio.Ask(MyroomApi::MyroomSetVisibilityPost, open);
  EXPECT_EQ(look(), 0u);
  Mio.Ask(ContactApi::ContactRequestPost, {Riku.Id});
  Riku.Ask(ContactApi::ContactRequestApprovePost, {Mio.Id});
  // Becomes Riku's friend after Mio did and so heads the list until Mio's room can be visited.
  Player sora{City, "そら"};
  sora.Ask(ContactApi::ContactRequestPost, {Riku.Id});
  Riku.Ask(ContactApi::ContactRequestApprovePost, {sora.Id});
  const auto topFriend = [&] {
    return Riku.Ask(ContactApi::ContactListPost).Friends[0].CharacterName;
  };
  EXPECT_TRUE(Riku.Ask(MyroomApi::MyroomGetJoinableListPost, {0, 100}).Rooms.empty());
  EXPECT_EQ(topFriend(), "そら") << "the newest";
  // The unknown id must not spoil the invitation for Riku in the same list.
  Mio.Ask(MyroomApi::MyroomInviteGuestsPost, {id, {Riku.Id, "nobody"}});
  EXPECT_EQ(look(), 1u);
  City.Town.Relay().IssueTicket({.Place = "SESSION_PUBLIC_" + id});
  EXPECT_EQ(topFriend(), "そら") << "a name of somebody's own making leads to no room";
  // The place has to have exactly this form. Then Mio moves ahead of the newer friend, and the
  // room turns up among those Riku can join.
  City.Town.Relay().IssueTicket({.Place = "SESSION_PRIVATE_MYROOM_ID" + id});
  EXPECT_EQ(topFriend(), "みお") << "can be visited now";
  EXPECT_EQ(Riku.Ask(MyroomApi::MyroomGetJoinableListPost, {0, 100}).Rooms[0].OwnerName, "みお");
  Riku.Ask(ContactApi::ContactDeletePost, {Mio.Id});
  EXPECT_TRUE(Riku.Ask(MyroomApi::MyroomGetJoinableListPost, {0, 100}).Rooms.empty());
  EXPECT_EQ(look(), 0u) << "nor a guest any longer";
  // An invitation works without friendship too. Six minutes later Riku is shut out with no request
  // in between, so access also ends by time alone.
  Mio.Ask(MyroomApi::MyroomInviteGuestsPost, {id, {Riku.Id}});
  EXPECT_EQ(look(), 1u);
  City.Now = City.Now + TimeSpan::FromMinutes(6);
  EXPECT_EQ(look(), 0u);
}

}  // namespace

}  // namespace Zorvan
