/*
 * Checks how server answers reach the player's holdings: items, balance, presents, gifts and
 * events. Answers are queued per path, and Sent gives back the bodies that went to a path, so a
 * test can see both what was stored and which requests led to it. Several tests change something
 * while a request is under way; there the order of starting the task, making the change and
 * finishing it is the point of the test.
 */
#include "app/api/facade/AnsweredState.h"
#include "app/api/ops/gift/GiftRecords.h"
#include "app/api/ops/present/PresentEvents.h"
#include "app/api/ops/present/PresentRecords.h"
#include "tests/app/api/facade/HoldingsFixture.h"

namespace Zorvan {
namespace {

class NetworkClientInventoryTest : public HoldingsFixture {
 protected:
  static std::string Item(const std::string& id) {
    return R"({"itemId":")" + id + R"(","masterItemId":7})";
  }
  // The name of the array is a parameter because the paths differ: the inventory uses
  // inventoryItems, the sendable gifts use items.
  static std::string Page(const std::string& list, const std::string& items, bool hasNext) {
    return R"({"responseCode":"0",")" + list + R"(":[)" + items + R"(],"hasNext":)" +
           (hasNext ? "true" : "false") + "}";
  }
};

TEST_F(NetworkClientInventoryTest, OwnedItemsComeInPagesAndReplaceAllAtOnce) {
  int updates = 0;
  Holdings.ItemInventory.InventoryUpdatedObservable().Subscribe([&] { ++updates; });
  Answers["/item/inventory"] = {Page("inventoryItems", Item("a") + "," + Item("b"), true),
                                Page("inventoryItems", Item("c"), false)};
  EXPECT_EQ(Finish(Client->RequestItemInventory()), TaskStatus::Succeeded);
  // The second offset is 2, the number of items received so far, not the page size of 1000. The
  // single update shows that the pages are collected first and stored together.
  EXPECT_EQ(Sent("/item/inventory"),
            (Strings{R"({"limit":1000,"offset":0})", R"({"limit":1000,"offset":2})"}));
  EXPECT_EQ(Holdings.ItemInventory.AllItems().size(), 3u);
  EXPECT_EQ(updates, 1);

  // A second page that is refused leaves everything as it was.
  Answers["/item/inventory"] = {Page("inventoryItems", Item("d"), true),
                                R"({"responseCode":"6002"})"};
  EXPECT_EQ(Finish(Client->RequestItemInventory()), TaskStatus::Canceled);
  EXPECT_TRUE(Holdings.ItemInventory.HaveItem("a"));

  // A server that promises more but sends nothing is not asked forever.
  Answers["/item/inventory"] = {Page("inventoryItems", "", true)};
  // The fixture repeats its last answer, so hasNext would stay true without end. The empty page
  // stops the reading and still counts as a success, which empties the inventory.
  EXPECT_EQ(Finish(Client->RequestItemInventory()), TaskStatus::Succeeded);
  EXPECT_TRUE(Holdings.ItemInventory.AllItems().empty());
}

TEST_F(NetworkClientInventoryTest, TheBalanceFollowsTheServerForItsOwnCategoryOnly) {
  Answers["/currency/get"] = {R"({"responseCode":"0","amount":3000000000})"};
  // Category 1 is not the one that Coin stands for, so its amount is not stored; the call without
  // a category is. The amount lies above the range of a signed 32-bit number.
  EXPECT_EQ(Finish(Client->RequestCurrencyGet(1)), TaskStatus::Succeeded);
  EXPECT_EQ(Holdings.Coin.Value(), 0);
  EXPECT_EQ(Finish(Client->RequestCurrencyGet()), TaskStatus::Succeeded);
  EXPECT_EQ(Holdings.Coin.Value(), 3000000000);
  Answers["/currency/get"] = {R"({"responseCode":"150101","amount":5})"};
  // The refusal is shown to the user but does not cancel the task, and the 5 that came with it is
  // ignored.
  EXPECT_EQ(Finish(Client->RequestCurrencyGet()), TaskStatus::Succeeded) << "the caller goes on";
  EXPECT_EQ(Dialogs.Questions.size(), 1u);
  EXPECT_EQ(Holdings.Coin.Value(), 3000000000);
}

TEST_F(NetworkClientInventoryTest, WhatTheUserBeforeHadIsNotTheNextOnes) {
  Answers["/currency/get"] = {R"({"responseCode":"0","amount":9})"};
  // The request must start under the old token and finish under the new one. The answer then
  // belongs to the previous login, so it is dropped and the task canceled.
  const Task<> late = Client->RequestCurrencyGet();
  ApiManager::SetAccessToken("somebody else's");
  EXPECT_EQ(Finish(late), TaskStatus::Canceled);
  EXPECT_EQ(Holdings.Coin.Value(), 0);
}

TEST_F(NetworkClientInventoryTest, EverythingIsReloadedBeforeTheBalance) {
  int signals = 0;
  Client->CharacterAllInventoryUpdatedObservable().Subscribe([&] { ++signals; });
  Answers["/specialEvent/lives"] = {
      R"({"responseCode":0,"details":[{"id":3,"eventType":"STREET","status":"ON_LIVE","canJoin":true}]})"};
  Answers["/specialEvent/meegrees"] = {R"({"responseCode":0,"details":[]})"};
  Answers["/riddleRoom/list"] = {
      R"({"responseCode":"0","details":[{"id":8,"remainingQuestions":1,"canEnter":true}]})"};
  Answers["/present/getList"] = {
      R"({"responseCode":"0","presents":[{"presentId":1,"fromType":0,"fromInformation":"f",)"
      R"("characterIdTo":"me","createDate":"2026-01-02T03:04:05Z","opened":false,)"
      R"("presentTitle":"","attachedItem":)" +
      Item("p") + "}]}"};
  Answers["/gift/sendableList"] = {Page("items", Item("g"), false)};
  Answers["/currency/get"] = {R"({"responseCode":"0","amount":9})"};
  ASSERT_EQ(Finish(Client->RequestUpdateCharacter()), TaskStatus::Succeeded);
  // The balance is asked for last, and a single signal covers the whole reload.
  EXPECT_EQ(PathOf(Requests.back()), "/currency/get");
  EXPECT_EQ(signals, 1);
  EXPECT_EQ(Holdings.SpecialEventDetailInventory.GetJoinableLives({SpecialEventStatus::ONLIVE}),
            (Numbers{3}));
  EXPECT_EQ(Holdings.SpecialEventDetailInventory.GetJoinableRiddleRooms(), (Numbers{8}));
  EXPECT_EQ(Holdings.PresentInventory.Count(), 1u);
  EXPECT_TRUE(Holdings.GiftInventory.CanSendAsGift("g"));
  EXPECT_EQ(Holdings.Coin.Value(), 9);

  // One failure ends the reload without a signal; the others still store what they read.
  Requests.clear();
  // The lives now fail, while the sendable gifts change from g to h to show that the other
  // requests still do their work.
  Answers["/specialEvent/lives"] = {R"({"responseCode":1,"details":[]})"};
  Answers["/gift/sendableList"] = {Page("items", Item("h"), false)};
  EXPECT_EQ(Finish(Client->RequestUpdateCharacter()), TaskStatus::Canceled);
  // The reload was canceled at the failure, possibly before the gift answer was stored, so the
  // test steps on until h appears.
  StepUntil([&] { return Holdings.GiftInventory.CanSendAsGift("h"); });
  EXPECT_EQ(signals, 1);
  // The list of requests was cleared above, so this shows that the failed reload never got as far
  // as the balance. The refused lives also leave event 3 in place.
  EXPECT_TRUE(Sent("/currency/get").empty());
  EXPECT_EQ(Holdings.SpecialEventDetailInventory.GetJoinableLives({SpecialEventStatus::ONLIVE}),
            (Numbers{3}));
}

TEST_F(NetworkClientInventoryTest, GivingAwayIsToldBeforeTheItemsAreReloaded) {
  std::vector<std::string> told;
  Client->PresentSentObservable().Subscribe([&](const PresentSentEventArgs& sent) {
    // Notes the latest request at the moment of the call. Seeing /present/send there proves that
    // the reload of the items had not started yet.
    told.push_back(sent.ItemDetails.ItemId.Str() + " to " + sent.CharacterId.Str() + " after " +
                   PathOf(Requests.back()));
  });
  Client->OnGiftSent().Subscribe([&](const GiftSentEventArgs& sent) {
    told.push_back(sent.ItemDetails.ItemId.Str() + " as " + std::to_string(sent.UserGiftId));
  });
  const ItemDetails item{.ItemId = "i", .MasterItemId = 7};
  // No answer is set for this path, so the fixture gives its plain success.
  EXPECT_EQ(Finish(Client->SendPresentAsync("c", item)), TaskStatus::Succeeded);
  Answers["/gift/send"] = {R"({"responseCode":"0","userGiftId":5000000000})"};
  // Each call of this starts a new request, so the same gift can be sent once with success and
  // once refused.
  const auto send = [&] {
    return Client->SendArchiveGiftAsync("c", item, nullptr, RequestLevel::Block);
  };
  EXPECT_EQ(ResultOf(send()).UserGiftId, 5000000000);
  EXPECT_EQ(told, (Strings{"i to c after /present/send", "i as 5000000000"}));
  EXPECT_EQ(Sent("/gift/send"),
            (Strings{R"({"type":"KARAOKE_ARCHIVE_UPLOADER","itemId":"i","characterId":"c",)"
                     R"("messageInfo":null})"}));
  // One reload for the present and one for the gift. The two refusals below reload as well, which
  // makes four, but they tell the observers nothing.
  EXPECT_EQ(Sent("/item/inventory").size(), 2u);

  Answers["/gift/send"] = {R"({"responseCode":"10002"})"};
  Answers["/present/send"] = {R"({"responseCode":"7401"})"};
  EXPECT_EQ(Finish(send()), TaskStatus::Canceled);
  EXPECT_EQ(Finish(Client->SendPresentAsync("c", item)), TaskStatus::Canceled);
  EXPECT_EQ(told.size(), 2u);
  EXPECT_EQ(Sent("/item/inventory").size(), 4u) << "another phone may have been faster";
}

TEST_F(NetworkClientInventoryTest, WhatIsGivenWhileTheListIsOnItsWayDoesNotComeBack) {
  Answers["/item/inventory"] = {Page("inventoryItems", Item("i") + "," + Item("j"), false)};
  const Task<> reading = Client->RequestItemInventory();
  // The item is spent after the list was requested and before its answer is processed. The answer
  // still contains i, which must be left out, while j is stored.
  AnsweredState::Current().SpentItem.Publish("i");
  EXPECT_EQ(Finish(reading), TaskStatus::Succeeded);
  EXPECT_FALSE(Holdings.ItemInventory.HaveItem("i"));
  EXPECT_TRUE(Holdings.ItemInventory.HaveItem("j"));
  // A list requested after the item was spent is believed as it is, so the mark does not outlive
  // the reading that it was meant for.
  EXPECT_EQ(Finish(Client->RequestItemInventory()), TaskStatus::Succeeded);
  EXPECT_TRUE(Holdings.ItemInventory.HaveItem("i")) << "a friend may give it back";
}

TEST_F(NetworkClientInventoryTest, ReceivedGiftsComeWithTheirSenders) {
  const auto gift = [](std::string id, std::string from) {
    return R"({"userGiftId":)" + id + R"(,"masterLiverGiftId":1,"fromCharacterId":")" + from +
           R"(","receivedAt":"2026-01-02T03:04:05Z","hasExhausted":false})";
  };
  // Gifts 1 and 2 come from a, and gift 3 from a character for whom no profile is returned. That
  // gift is left out, so two of the three are stored.
  Answers["/gift/receivedList"] = {R"({"responseCode":"0","gifts":[)" + gift("1", "a") + "," +
                                   gift("2", "a") + "," + gift("3", "gone") + "]}"};
  Answers["/character/getProfile"] = {
      R"({"responseCode":"0","charactersPublicProfiles":[{"characterId":"a","characterCode":1,)"
      R"("CharacterPublicProfile":{"characterName":"A","characterStatus":0,"iconPath":"",)"
      R"("headerImagePath":"","profile":"","selectedAvatarId":""}}]})"};
  // The photo is taken, and the caller does not wait for the reload.
  EXPECT_TRUE(ResultOf(Client->RequestGiftUseForPhotoItem(1, "png")));
  // Zero at this point shows that the call returned before the reload was done; the stepping below
  // lets it finish.
  EXPECT_EQ(Holdings.GiftInventory.ReceivedGiftCount(), 0u);
  StepUntil([&] { return Holdings.GiftInventory.ReceivedGiftCount() == 2; });
  // The senders are asked for in one request, one id per gift, so a appears twice.
  EXPECT_EQ(Sent("/character/getProfile"), (Strings{R"({"characterIds":["a","a","gone"]})"}));

  Answers["/gift/useForPhotoItem"] = {R"({"responseCode":"10603"})"};
  // A refused photo gives false, whereas a refused sequential emote below cancels its task.
  EXPECT_FALSE(ResultOf(Client->RequestGiftUseForPhotoItem(1, "png")));

  // A gift that is used up stays so when the reload fails.
  Answers["/gift/receivedList"] = {R"({"responseCode":"10201"})"};
  EXPECT_EQ(Finish(Client->RequestUseSequentialEmoteGift(2)), TaskStatus::Succeeded);
  Answers["/gift/useForSequentialEmote"] = {R"({"responseCode":"10503"})"};
  EXPECT_EQ(Finish(Client->RequestUseSequentialEmoteGift(2)), TaskStatus::Canceled);
}

}  // namespace
}  // namespace Zorvan
