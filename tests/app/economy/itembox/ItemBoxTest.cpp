/*
 * Walks through the item box with one or more visitors against a scripted city: receiving
 * presents, passing items to friends, giving gifts to performers, throwing away expired ones and
 * reading about the event of a ticket. A test usually prepares the city's tables, opens the box,
 * acts through named controls and then compares three things: the screen, the app's inventory and
 * the rows in the city. Many tests lose, delay or refuse an answer, or change the tables behind
 * the app's back, because an item must neither vanish nor double then. The master data has to be
 * extended before Me arrives, which the fixture's constructor sees to.
 */
#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/facade/NetworkClientItem.h"
#include "app/api/ops/gift/GiftRecords.h"
#include "app/api/ops/item/ItemDetails.h"
#include "app/api/ops/present/PresentRecords.h"
#include "app/economy/itembox/GetItemView.h"
#include "app/economy/itembox/ItemBoxView.h"
#include "app/economy/itembox/PresentUserSelectDialog.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/UserLanguage.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "engine/store/Database.h"
#include "engine/ui/RectTransform.h"
#include "tests/support/LayoutCheck.h"
#include "tests/support/PlaceTest.h"
#include "tests/support/Soon.h"
#include "tour/Cast.h"
#include "tour/FriendSteps.h"
#include "tour/HomeSteps.h"
#include "tour/ItemBoxSteps.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

constexpr std::int32_t Candy = 7004, Popper = 7005, StarFragment = 7201, StampCard = 7203;
constexpr std::int32_t MeetSora = 7206, CleanEnergy = 7210;
constexpr std::int32_t Fan = 4012, Stand = 6012;

// Adds two events to the master data and brings in Me. The base class is constructed before the
// members, so the events are in place by the time Me arrives.
class ItemBoxTest : public PlaceTest {
 protected:
  // Here a candy is the ticket of a show.
  ItemBoxTest()
      : PlaceTest([](AllMasterdata& master) {
          // The event dialog has to show this start as 2026/04/07 and the opening as 18:30.
          master.MasterLives.Add({.Id = 900,
                                  .TicketMasterItemId = Candy,
                                  .Name = "星まつりの夜",
                                  .Description = "丘の上のコンサート",
                                  .PerformerName = "ミオ",
                                  .LocationName = "星見の丘",
                                  .StartsAt = DateTime(2026, 4, 7, 19, 0).ToLocal(),
                                  .OpensAt = DateTime(2026, 4, 7, 18, 30).ToLocal()});
          // A section that begins and ends on one day, 3 April, which is the day its ticket must
          // name.
          master.MasterMeegreeSections.Add({.Id = 900,
                                            .MeegreeId = 2,
                                            .TicketMasterItemId = CleanEnergy,
                                            .BeginsAt = DateTime(2026, 4, 3, 12, 0).ToLocal(),
                                            .EndsAt = DateTime(2026, 4, 3, 13, 0).ToLocal()});
        }) {}

  using Ids = std::vector<std::int32_t>;

  // Returns only after the screen has come to rest. A test that must act while something is still
  // under way calls Me.Press or Me.Tap directly.
  void Use(std::string_view control) {
    Me.Tap(control);
    AwaitRest(Me);
  }
  // On the screen, from top to bottom.
  Ids Listed(std::string_view list = "itemList") {
    // Reads the data rows behind the list, not the objects drawn for them. HeightOf tells where a
    // row stands.
    Ids ids;
    for (const ItemBoxScrollData& row : Me.Find<LoopList<ItemBoxScrollItem>>(list)->Rows()) {
      ids.push_back(row.MasterItem->Id);
    }
    return ids;
  }
  // Rows are found by the id of their master item: 7004 becomes "item7004". Several copies of an
  // item share one row.
  static std::string RowOf(std::int32_t item) { return "item" + std::to_string(item); }
  float HeightOf(std::int32_t item) { return Me.Find(RowOf(item))->Position().Y; }
  // What the city has stored, whatever the app believes. The table's name is pasted into the
  // query, as a name can't be bound like a value, so it has to be one with both columns, such as
  // items, presents or gifts.
  std::int64_t Count(const std::string& table, const Visitor& owner, std::int32_t item) {
    std::int64_t count = 0;
    Town().Edit([&](Database& db) {
      count = db.Number(
          "SELECT count(*) FROM " + table + " WHERE character_id = ? AND master_item_id = ?",
          owner.CharacterId, item);
    });
    return count;
  }
  // What the app believes it owns. It can differ from Count until the inventory has been loaded
  // again.
  std::size_t Owned(std::int32_t item) {
    return SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(item).size();
  }

  Visitor& Me = Arrive();
};

TEST_F(ItemBoxTest, PresentsAreReceivedAloneAndTogetherWhateverAnswerIsLost) {
  Use(MenuButton);
  EXPECT_EQ(Me.TextOf("SideMenuItemBoxButton/noticeBadge"), "4");
  OpenItemBox(Me);
  EXPECT_EQ(Me.TextOf("toggleReceive/noticeBadge"), "4");
  // World rectangles, because the list and the button may have different parents and their local
  // positions couldn't be compared.
  const auto placeOf = [&](const char* part) {
    return RectTransform::Of(Me.Find(part))->WorldRect();
  };
  EXPECT_FALSE(placeOf("itemList").Overlaps(placeOf("allReceiveButton")))
      << "the last present stays in reach";
  EXPECT_EQ(Me.TextOf(RowOf(StarFragment) + "/dateDelete"), "残り29日");

  // Three lost answers in a row are enough to bring up the error dialog. OK goes on to the
  // received message, and the app must then own one fragment, not one for each try.
  for (int i = 0; i < 3; ++i) Town().Script().Once("/present/read", CityScript::Lost());
  Me.Press(RowOf(StarFragment) + "/receiveButton");
  Me.WaitForText("通信エラー");
  Use("okButton");
  Me.WaitForText("プレゼントを受け取りました");
  EXPECT_EQ(Owned(StarFragment), 1u);
  Use("closeButton");
  // One of the four has been received, so three wait.
  EXPECT_EQ(Me.TextOf("toggleReceive/noticeBadge"), "3");

  // A single lost answer must be made up for without an error dialog: the received message comes
  // straight away.
  Town().Script().Once("/present/readAll", CityScript::Lost());
  Use("allReceiveButton");
  Me.WaitForText("プレゼントを受け取りました");
  Use("closeButton");
  EXPECT_TRUE(Me.IsTextShown("受け取っていないアイテムはありません"));
  EXPECT_FALSE(Me.Find("allReceiveButton") || Me.Find("toggleReceive/noticeBadge/badge"));
  // Both rounds have lost an answer by now, and still the city holds one fragment.
  EXPECT_EQ(Count("items", Me, StarFragment), 1);
  Use("toggleTicket");
  EXPECT_EQ(Listed(), (Ids{StampCard, StarFragment, Popper}));
  Use("backButton");
  Me.WaitUntilReady("SideMenuItemBoxButton/button");
}

// The present has a row in the box while it waits, but its detail dialog must count zero, since it
// isn't in the inventory before it is received.
TEST_F(ItemBoxTest, APresentThatWaitsIsNotYetOwned) {
  OpenItemBox(Me);
  Use(RowOf(StarFragment));
  EXPECT_EQ(Me.TextOf("OriginalItemDetailDialog(Clone)/itemCount"), "0");
}

TEST_F(ItemBoxTest, WhoLooksElsewhereWhileAllIsReceivedStaysThere) {
  OpenItemBox(Me);
  // Pressed without waiting for rest, so that the change of tab falls into the time in which the
  // presents are being received.
  Me.Press("allReceiveButton");
  Me.Step(0.11);
  Me.Press("toggleTicket");
  Me.WaitForText("プレゼントを受け取りました");
  Use("closeButton");
  // With everything received the tab of presents would be empty, so a filled list shows that the
  // ticket tab stayed open.
  EXPECT_FALSE(Listed().empty());
  EXPECT_FALSE(Me.Find("toggleReceive/noticeBadge/badge"));
}

TEST_F(ItemBoxTest, APresentThatExpiresWhileItShowsGoes) {
  Town().Edit([&](Database& db) {
    // The other presents go, so that the message for an empty list can appear once this one has
    // expired.
    db.Run("DELETE FROM presents WHERE master_item_id <> ?", StarFragment);
    // Expiry is 100 seconds away. The box first says one minute is left; after 50 seconds less
    // than a minute remains and it says the end is near; after 60 more, 110 in all, the row is
    // gone.
    db.Run("UPDATE presents SET expires_at = ?", Out.Now().AddSeconds(100));
  });
  OpenItemBox(Me);
  EXPECT_TRUE(Me.IsTextShown("残り1分"));
  Me.Step(50);
  EXPECT_TRUE(Me.IsTextShown("締切間近"));
  Me.Step(60);
  EXPECT_TRUE(Me.IsTextShown("受け取っていないアイテムはありません"));
}

TEST_F(ItemBoxTest, WhatAnotherPhoneHasReceivedGoes) {
  OpenItemBox(Me);
  Town().Edit([&](Database& db) {
    // Marks the present as opened in the city alone. The app still shows it and learns of this
    // when it asks to receive it.
    db.Run("UPDATE presents SET opened_at = 1 WHERE master_item_id = ?", StarFragment);
  });
  Use(RowOf(StarFragment) + "/receiveButton");
  // A message takes the place of the list of received things, and the row that led to it
  // disappears.
  EXPECT_FALSE(Me.Find("ReceiveListDialog(Clone)"));
  EXPECT_TRUE(Me.Find("OkCancelDialog(Clone)"));
  EXPECT_FALSE(Me.Find(RowOf(StarFragment)));
}

TEST_F(ItemBoxTest, WhatChangesWhileThePresentsLoadStaysInItsOwnTab) {
  OpenItemBox(Me);
  Use("toggleMyRoom");
  // The presents come late, which leaves time for the inventory to change while their tab is still
  // empty. Tap is used below because Use would wait for them.
  Town().Script().Once("/present/getList", CityScript::Late(3));
  Me.Tap("toggleReceive");
  // The inventory arrives first. Its items must not be put into the list, which belongs to the
  // presents now.
  Me.Await([] { return NetworkClientItem::Current().RequestItemInventory(RequestLevel::Silent); });
  EXPECT_EQ(Listed(), Ids());
  Me.WaitFor(RowOf(StarFragment));
}

TEST_F(ItemBoxTest, ANoticeOfAPresentShowsItInTheOpenBox) {
  Visitor& riku = Arrive({.Name = "リク"});
  Befriend(Me, riku);
  HandOver(Town(), riku, Candy);
  OpenItemBox(Me);
  Use("toggleTicket");
  // Runs in riku's app, so the inventory that is read and the client that sends are riku's.
  riku.Await([&] {
    const auto candy = SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(Candy);
    return NetworkClientInventory::Current().SendPresentAsync(Me.CharacterId, *candy.at(0));
  });
  Me.WaitForText("プレゼントが届きました");
  Me.Tap("notifyButton");
  // The box was open at the tickets. The notice has to switch it to the presents and load the new
  // one, not open a second box on top.
  Me.WaitFor(RowOf(Candy) + "/receiveButton");
  Use("backButton");
  Me.WaitUntilReady("SideMenuItemBoxButton/button");
}

TEST_F(ItemBoxTest, TheOrderAndTheLookAreKept) {
  HandOver(Town(), Me, Candy, 3);
  // Sets the two deliveries apart in time, since the order under test goes by age.
  Me.Step(2);
  HandOver(Town(), Me, StarFragment);
  OpenItemBox(Me);
  Use("toggleTicket");
  EXPECT_EQ(Listed(), (Ids{StampCard, Candy, StarFragment}));
  // Three copies make one row with a count.
  EXPECT_EQ(Me.TextOf(RowOf(Candy) + "/itemCount"), "× 3");
  EXPECT_LT(HeightOf(Candy), HeightOf(StarFragment));

  Use("sortTypeButton");
  // The kind of order is picked by dragging a wheel, and the button in the window confirms it. The
  // choice reads 古い順, oldest first, and turns the two heights around.
  Me.Drag("scrollSnap", {0, 120});
  AwaitRest(Me);
  Use("sortWindow/sortButton");
  EXPECT_GT(HeightOf(Candy), HeightOf(StarFragment));
  Use("gridToggle");
  EXPECT_FALSE(Me.Find("itemList"));
  Use("backButton");
  // Opened anew to show that both the order and the grid have been kept after leaving.
  OpenItemBox(Me);
  EXPECT_EQ(Me.TextOf("sortTypeText"), "古い順");
  EXPECT_TRUE(Me.Find("itemGrid"));
}

TEST_F(ItemBoxTest, WhatIsGivenToAFriendArrivesOnceAlsoWhenTheReloadFails) {
  Visitor& riku = Arrive({.Name = "リク"});
  Befriend(Me, riku);
  HandOver(Town(), Me, Stand, 2);
  OpenItemBox(Me);
  Use("toggleMyRoom");
  Use(RowOf(Stand));
  Use("OriginalItemDetailDialog(Clone)/presentButton");
  Use("PresentUserScrollItem(Clone)/presentButton");
  EXPECT_TRUE(Me.IsTextShown("リクにアイテムをゆずりますか？"));
  // The confirmation shows the number owned before and after: two stands, one of them given.
  EXPECT_TRUE(Me.IsTextShown("2→1"));

  // The gift is stored but its answer is lost, and then the reload of the inventory fails. The
  // giver must still see success, and the city must hold one stand for each of the two, not two
  // presents from a repeated request.
  Town().Script().Once("/present/send", CityScript::Lost());
  Town().Script().Once("/item/inventory", CityScript::Status(500));
  Me.Tap("PresentConfirmationDialog(Clone)/presentButton");
  Me.WaitForText("リクにアイテムをゆずりました。");
  EXPECT_EQ(Count("items", Me, Stand), 1);
  EXPECT_EQ(Count("presents", riku, Stand), 1);
  Use("okButton");
  // OK closes the whole stack down to the box: the choice of a friend and the detail dialog go
  // too.
  EXPECT_FALSE(Me.Find("OriginalItemDetailDialog(Clone)") ||
               Me.Find("PresentUserSelectDialog(Clone)"));

  riku.WaitForText("ミオさんからプレゼントが届きました。");
  OpenItemBox(riku);
  EXPECT_TRUE(riku.IsTextShown("ミオより"));
  EXPECT_TRUE(riku.Find(RowOf(Stand) + "/presentIcon"));
}

TEST_F(ItemBoxTest, TheListOfFriendsCanBeTriedWithoutAny) {
  Arrive({.Name = "Alma"});
  // The switch is set inside Me's app, just before the dialog opens and reads it.
  Me.In([] {
    *PresentUserSelectDialog::IsDummyList = true;
    PresentUserSelectDialog::Open();
  });
  const auto rows = [&] { return Me.Find<LoopList<PresentUserScrollItem>>("userScroll")->Rows(); };
  Me.Until([&] { return !rows().empty(); }, "the people");
  // Nobody has been befriended, and still the list has 100 rows. The last of them carries the name
  // of the other visitor.
  EXPECT_EQ(rows().size(), 100u);
  EXPECT_EQ(rows().back().UserData.UserName, "Alma");
}

TEST_F(ItemBoxTest, WhatSomebodyGaveWhoHasLeftSaysSo) {
  Visitor& riku = Arrive({.Name = "リク"});
  HandOver(Town(), riku, Stand);
  riku.Await([&] {
    const auto stand =
        SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(Stand).at(0);
    return NetworkClientInventory::Current().SendPresentAsync(Me.CharacterId, *stand);
  });
  // The account goes after the present was sent. The present itself stays, and in place of a name
  // it says that the giver has left.
  Town().Edit([&](Database& db) {
    db.Run("DELETE FROM accounts WHERE character_id = ?", riku.CharacterId);
  });
  OpenItemBox(Me);
  EXPECT_TRUE(Me.IsTextShown("退会済み"));
}

TEST_F(ItemBoxTest, TheOneInTheRoomIsGivenLastAndNotWithoutAWord) {
  Visitor& riku = Arrive({.Name = "リク"});
  Befriend(Me, riku);
  HandOver(Town(), Me, Stand, 2);
  // The older one stands there.
  Town().Edit([&](Database& db) {
    db.Run("INSERT INTO rooms (room_id, character_id, name, attribute, room_data, floor_style, "
           "wall_style, created_at, updated_at) VALUES ('home', ?, '', 1, 12, 6101, 6201, 0, 0)",
           Me.CharacterId);
    // Of the two stands the one with the lower rowid, the first handed over, is put into the room.
    // The other stays spare.
    db.Run("INSERT INTO room_objects (room_id, item_id, type, x, y, z, turn_x, turn_y, turn_z, "
           "direction) SELECT 'home', item_id, 3, 0, 0, 0, 0, 0, 0, 0 FROM items "
           "WHERE character_id = ? AND master_item_id = ? ORDER BY rowid LIMIT 1",
           Me.CharacterId, Stand);
  });
  // Counts the furniture in every room. One piece was put in above, so the count is 1 or 0.
  const auto furniture = [&] {
    std::int64_t count = 0;
    Town().Edit([&](Database& db) { count = db.Number("SELECT count(*) FROM room_objects"); });
    return count;
  };
  // Goes as far as the confirmation dialog and sends nothing, so that a test can look at its words
  // first.
  const auto offer = [&] {
    Use(RowOf(Stand));
    Use("OriginalItemDetailDialog(Clone)/presentButton");
    Use("PresentUserScrollItem(Clone)/presentButton");
  };
  OpenItemBox(Me);
  Use("toggleMyRoom");
  offer();
  // A spare stand is left to give, so there is no warning about the room.
  EXPECT_FALSE(Me.IsTextShown("マイルームに置いてある"));
  Use("PresentConfirmationDialog(Clone)/presentButton");
  Use("okButton");
  EXPECT_EQ(Count("presents", riku, Stand), 1);
  EXPECT_EQ(furniture(), 1);
  // At home the room shows what was asked for as gone.
  const auto asked = FromJson<PresentSendRequest>(*Town().Script().Requests("/present/send")[0].Body);
  // The id comes from the request that was really sent. That very copy has to be gone from the
  // app, not just any stand.
  EXPECT_FALSE(SignedIn::Character().ItemInventory.HaveItem(asked.ItemId.View()));

  offer();
  // Now the last stand is the one in the room. The dialog says so, and giving it away takes it out
  // of the room as well.
  EXPECT_TRUE(Me.IsTextShown("マイルームに置いてある"));
  ExpectGoodLayout("the last one");
  Use("PresentConfirmationDialog(Clone)/presentButton");
  EXPECT_EQ(furniture(), 0);
  Use("okButton");
}

TEST_F(ItemBoxTest, FromAProfileOnlyWhatCanBeGivenIsChosen) {
  Visitor& riku = Arrive({.Name = "リク"});
  const auto give = [&] {
    SharedScreen<ItemBoxParam>::Open(
        {.State = ItemBoxState::Present, .UserID = riku.CharacterId, .UserName = "<b>リク"});
    Me.WaitFor("itemList");
    AwaitRest(Me);
  };
  // Clears the items with ids above 7000 for the first visit. The stand, 6012, is then what there
  // is to give, and the box has to open on a tab that shows it.
  Town().Edit([](Database& db) { db.Run("DELETE FROM items WHERE master_item_id > 7000"); });
  HandOver(Town(), Me, Stand);
  give();
  EXPECT_TRUE(Me.Find(RowOf(Stand))) << "there is nothing among the sweets";
  Me.PressBack();
  AwaitRest(Me);

  HandOver(Town(), Me, Candy);
  HandOver(Town(), Me, 7001);
  give();
  // On this errand the tab of presents is shut, and what can't be given to a friend lies under a
  // blocker.
  EXPECT_FALSE(Me.CanPress("toggleReceive"));
  EXPECT_TRUE(Me.Find(RowOf(7001) + "/blocker"));
  // The press goes to the blocked row, and the second that follows gives a dialog the time to
  // appear, which it must not.
  Me.Press(RowOf(7001));
  Me.Step(1);
  EXPECT_FALSE(Me.Find("PresentConfirmationDialog(Clone)"));

  Use(RowOf(Candy));
  Use("PresentConfirmationDialog(Clone)/cancelButton");
  // Cancelling sends nothing and leaves the box open for another choice.
  EXPECT_EQ(Asked("/present/send"), 0u);
  Use(RowOf(Candy));
  Use("PresentConfirmationDialog(Clone)/presentButton");
  Use("okButton");
  // After the gift the box itself closes, as it was opened for this one errand.
  EXPECT_FALSE(Me.Find("itemList"));
  EXPECT_EQ(Count("presents", riku, Candy), 1);
}

TEST_F(ItemBoxTest, APerformerGetsAGiftOnceWhateverAnswerIsLost) {
  constexpr std::int32_t bouquet = 7001;
  Visitor& riku = Arrive({.Name = "リク", .IsPerformer = true});
  HandOver(Town(), Me, bouquet);
  SharedScreen<ItemBoxParam>::Open({.State = ItemBoxState::LiverGift,
                                    .UserID = riku.CharacterId,
                                    .UserName = "リク",
                                    .IsLiver = true});
  Me.WaitFor(RowOf(bouquet));
  // For a performer the rule is different: a bouquet can be given, a stamp card is blocked.
  EXPECT_TRUE(Me.Find(RowOf(StampCard) + "/blocker"));
  Use(RowOf(bouquet));
  Town().Script().Once("/gift/send", CityScript::Lost());
  // Nobody waits for the lists.
  Town().Script().Always("/item/inventory", CityScript::Late(30));
  // The gift list fails and the inventory is late, yet the thanks must appear without waiting for
  // either.
  Town().Script().Once("/gift/sendableList", CityScript::Status(500));
  Use("PresentConfirmationDialog(Clone)/presentButton");
  EXPECT_TRUE(Me.IsTextShown("リクにギフトを贈りました。"));
  EXPECT_EQ(Count("gifts", riku, bouquet), 1);
  Use("okButton");
  EXPECT_FALSE(Me.Find("itemList"));
}

TEST_F(ItemBoxTest, WhoHasNoGiftLearnsWhereThereAreSome) {
  Visitor& riku = Arrive({.Name = "リク", .IsPerformer = true});
  Town().Edit(
      [&](Database& db) { db.Run("DELETE FROM items WHERE character_id = ?", Me.CharacterId); });
  constexpr std::int32_t stampCard = 7203;
  // The stamp card is now Me's one item. It is no gift, so instead of a list with a blocked row
  // there is a hint where gifts are sold.
  Out.Give(Me, stampCard);
  SharedScreen<ItemBoxParam>::Open({.State = ItemBoxState::LiverGift,
                                    .UserID = riku.CharacterId,
                                    .UserName = "リク",
                                    .IsLiver = true});
  Me.WaitForText("「ギフト」で買えます");
  EXPECT_FALSE(Me.Find(RowOf(stampCard)));
  ExpectGoodLayout("no gifts");
}

TEST_F(ItemBoxTest, AnExpiredGiftIsNotOfferedAndCanBeThrownAway) {
  constexpr std::int32_t bouquet = 7001;
  Visitor& riku = Arrive({.Name = "リク", .IsPerformer = true});
  // A gift received 180 days ago has expired. The one handed over next is fresh, so of two owned
  // the box offers one.
  Out.Give(Me, bouquet, {.At = Out.Now().AddDays(-180)});
  HandOver(Town(), Me, bouquet);
  SharedScreen<ItemBoxParam>::Open({.State = ItemBoxState::LiverGift,
                                    .UserID = riku.CharacterId,
                                    .UserName = "リク",
                                    .IsLiver = true});
  Me.WaitFor(RowOf(bouquet));
  AwaitRest(Me);
  EXPECT_EQ(Me.TextOf(RowOf(bouquet) + "/itemCount"), "× 1");
  Use(RowOf(bouquet));
  Use("PresentConfirmationDialog(Clone)/presentButton");
  EXPECT_TRUE(Me.IsTextShown("リクにギフトを贈りました。"));
  Use("okButton");

  OpenItemBox(Me);
  Use("toggleTicket");
  // The fresh one has been given away. What is left is the expired one, which the ordinary box
  // still shows, so that it can be thrown away.
  EXPECT_EQ(Me.TextOf(RowOf(bouquet) + "/giftItemExpiryDate"), "使用期限が切れています");
  Use(RowOf(bouquet));
  ExpectGoodLayout("an old gift");
  Use("discardButton");
  // Confirms the question that the discard button raises.
  Use("okButton");
  EXPECT_FALSE(Me.Find("OriginalItemDetailDialog(Clone)"));
  EXPECT_FALSE(Me.Find(RowOf(bouquet)));
  EXPECT_EQ(Count("items", Me, bouquet), 0);
}

TEST_F(ItemBoxTest, WhatAnotherPhoneHasThrownAwayKeepsNoOtherCopy) {
  constexpr std::int32_t bouquet = 7001;
  // Three expired copies share one row and are thrown away together.
  for (int i = 0; i < 3; ++i) Out.Give(Me, bouquet, {.At = Out.Now().AddDays(-180)});
  OpenItemBox(Me);
  Use("toggleTicket");
  Use(RowOf(bouquet));
  Town().Edit([&](Database& db) {
    // Takes one of the three away behind the app's back. Discarding must pass over the missing
    // copy without a message and still remove the other two.
    db.Run("DELETE FROM items WHERE rowid = (SELECT min(rowid) FROM items "
           "WHERE master_item_id = ?)",
           bouquet);
  });
  Use("discardButton");
  Use("okButton");
  EXPECT_FALSE(Me.Find("OkCancelDialog(Clone)") || Me.Find(RowOf(bouquet)));
  EXPECT_EQ(Count("items", Me, bouquet), 0);
}

TEST_F(ItemBoxTest, WhatWasThrownAwayBeforeARefusalIsNoLongerShown) {
  constexpr std::int32_t bouquet = 7001;
  for (int i = 0; i < 3; ++i) Out.Give(Me, bouquet, {.At = Out.Now().AddDays(-180)});
  OpenItemBox(Me);
  Use("toggleTicket");
  Use(RowOf(bouquet));
  constexpr const char* discard = "/gift/discardGiftItem";
  // Scripted answers are used up in order. The first request is let through without delay and the
  // second is refused, so one of three copies is gone and the row has to show two.
  Town().Script().Once(discard, CityScript::Late(0));
  Town().Script().Once(discard, CityScript::Json(GiftDiscardGiftItemResponse{
                                    GiftDiscardGiftItemResponseCode::NOT_DISCARDABLE_GIFT_TYPE}));
  Use("discardButton");
  Use("okButton");
  // The first OK confirms the discarding, the second closes the message about the refusal.
  Use("okButton");
  EXPECT_EQ(Me.TextOf(RowOf(bouquet) + "/itemCount"), "× 2");
}

TEST_F(ItemBoxTest, ACopyThatAnotherPhoneHasGivenLeavesTheNextOne) {
  Visitor& riku = Arrive({.Name = "リク"});
  Befriend(Me, riku);
  HandOver(Town(), Me, Candy, 2);
  OpenItemBox(Me);
  Use("toggleTicket");
  Use(RowOf(Candy));
  const String& shown =
      SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(Candy).front()->ItemId;
  // Deletes the copy the app would send first, while the app still counts two.
  Town().Edit([&](Database& db) { db.Run("DELETE FROM items WHERE item_id = ?", shown); });
  Use("OriginalItemDetailDialog(Clone)/presentButton");
  Use("PresentUserScrollItem(Clone)/presentButton");
  Use("PresentConfirmationDialog(Clone)/presentButton");
  // The first try is refused and no present is made. The list of friends stays open behind the
  // message, so the next try begins there and takes the other copy.
  EXPECT_EQ(Count("presents", riku, Candy), 0);
  Use("okButton");
  Use("PresentUserScrollItem(Clone)/presentButton");
  Use("PresentConfirmationDialog(Clone)/presentButton");
  EXPECT_EQ(Count("presents", riku, Candy), 1);
  Use("okButton");
}

TEST_F(ItemBoxTest, AGiftThatExpiresInTheOpenListLeavesItsPlaceToAFreshOne) {
  constexpr std::int32_t bouquet = 7001;
  Visitor& riku = Arrive({.Name = "リク", .IsPerformer = true});
  // This gift has 20 seconds left when the box opens, so both count at first. The 30 seconds below
  // let it expire in the open list, and the gift then has to be the fresh one.
  Out.Give(Me, bouquet, {.At = Out.Now().AddDays(-180).AddSeconds(20)});
  HandOver(Town(), Me, bouquet);
  SharedScreen<ItemBoxParam>::Open({.State = ItemBoxState::LiverGift,
                                    .UserID = riku.CharacterId,
                                    .UserName = "リク",
                                    .IsLiver = true});
  Me.WaitFor(RowOf(bouquet));
  EXPECT_EQ(Me.TextOf(RowOf(bouquet) + "/itemCount"), "× 2");
  Me.Step(30);
  Use(RowOf(bouquet));
  Use("PresentConfirmationDialog(Clone)/presentButton");
  EXPECT_TRUE(Me.IsTextShown("リクにギフトを贈りました。"));
  Use("okButton");
}

TEST_F(ItemBoxTest, ATicketTellsOfItsEvent) {
  HandOver(Town(), Me, Candy);
  OpenItemBox(Me);
  Use("toggleTicket");
  EXPECT_TRUE(Me.Find(RowOf(Candy) + "/tagLive"));
  // The row has its own button for the event, which spares the way through the detail dialog.
  Use(RowOf(Candy) + "/eventInfoButton");
  EXPECT_EQ(Me.TextOf("mainDate"), "2026/04/07");
  EXPECT_EQ(Me.TextOf("mainOpenAt"), "18:30");
  EXPECT_FALSE(Me.Find("subTicket"));
  ExpectGoodLayout("a ticket");
  Use("ItemEventInfoDialog(Clone)/closeButton");

  // So does one that still waits.
  Town().Edit([&](Database& db) {
    // Turns a waiting present into a ticket in the city. Going back to the tab of presents has to
    // bring it up.
    db.Run("UPDATE presents SET master_item_id = ? WHERE master_item_id = ?", Candy, StarFragment);
  });
  Use("toggleReceive");
  Use(RowOf(Candy));
  Use("OriginalItemDetailDialog(Clone)/eventInfoButton");
  EXPECT_EQ(Me.TextOf("mainDate"), "2026/04/07");
}

// One is for each day of a week that has begun on Monday, the other for its Friday alone.
TEST_F(ItemBoxTest, TheTicketOfALongEventNamesTheDayToComeNext) {
  // The week is already running, so for the first ticket the next day is today by the server's
  // clock. The second has one fixed day.
  const std::pair<std::int32_t, std::string> tickets[] = {
      {MeetSora, ServerDateTime::Now().Format("yyyy/MM/dd")}, {CleanEnergy, "2026/04/03"}};
  for (const auto& [ticket, day] : tickets) HandOver(Town(), Me, ticket);
  OpenItemBox(Me);
  Use("toggleTicket");
  for (const auto& [ticket, day] : tickets) {
    Use(RowOf(ticket));
    Use("OriginalItemDetailDialog(Clone)/eventInfoButton");
    EXPECT_EQ(Me.TextOf("subDate"), day);
    Use("ItemEventInfoDialog(Clone)/closeButton");
    // Two dialogs lie on top of each other here. Both have to go before the next row can be
    // reached.
    Use("OriginalItemDetailDialog(Clone)/closeButton");
  }
}

TEST_F(ItemBoxTest, TheDeliveryCatGoesFirst) {
  // With a parcel waiting, the menu entry gives a message in place of the box, and after OK the
  // menu button must work again.
  LeaveParcels(Town(), Me, 1);
  OpenMenu(Me, "SideMenuItemBoxButton");
  Me.WaitForText("宅配猫からプレゼントを受け取ってください");
  Use("okButton");
  EXPECT_FALSE(Me.Find("itemList"));
  EXPECT_TRUE(Me.CanPress(MenuButton));
}

TEST_F(ItemBoxTest, AGiftsOneTimeEmoteIsPlayedOnce) {
  HandOver(Town(), Me, Popper);
  // The inventory won't come within the three seconds below, so the app has to take the used item
  // out of its own count.
  Town().Script().Always("/item/inventory", CityScript::Late(30));
  Use("EmoteButton/button");
  Use("oneTimeToggle");
  Use("emote51/button");
  Me.Step(3);
  EXPECT_EQ(Asked("/item/useOnceEmote"), 1u);
  EXPECT_EQ(Count("items", Me, Popper), 0);
  EXPECT_EQ(Owned(Popper), 0u);
}

TEST_F(ItemBoxTest, NewItemsAreAnnouncedOneByOne) {
  const MasterItem* candy = MasterDataManager::Current().Item->GetRecord(Candy);
  const MasterItem* fan = MasterDataManager::Current().Item->GetRecord(Fan);
  // The entry without master data is passed over: the fan follows the candy directly. Its count
  // isn't set and shows as ×1.
  const Task<> all =
      GetItemView::ShowAsync({{.MasterItemData = candy, .Count = 3, .IsShowMessage = true},
                              {.MasterItemData = nullptr},
                              {.MasterItemData = fan, .IsShowMessage = true}});
  Me.Step(0.05);
  EXPECT_FALSE(Me.Find("GetItemView(Clone)/okButton"));
  // The view is still opening and has no button yet. Going back now must not skip the item.
  Me.PressBack();
  Me.Step(1);
  EXPECT_EQ(Me.TextOf("itemNameText"), "あめ玉\n×3");
  EXPECT_FALSE(Me.Find("messageText"));
  Use("GetItemView(Clone)/okButton");
  EXPECT_EQ(Me.TextOf("itemNameText"), "うちわ\n×1");
  EXPECT_TRUE(Me.Find("messageText"));
  // The task covers the whole row of items and ends when the last has been closed.
  EXPECT_TRUE(all.IsPending());
  Use("GetItemView(Clone)/okButton");
  EXPECT_FALSE(all.IsPending() || Me.Find("itemNameText"));

  // Who hurries through them sees each in its size.
  const std::string next = "GetItemView(Clone)/okButton";
  GetItemView::ShowAsync(std::vector<GetItemView::GetItem>(5, {.MasterItemData = candy})).Forget();
  Me.Step(0.05);
  // Presses each of the first four as soon as its button can be pressed, perhaps before its
  // opening movement is over. The fifth is left alone and must come to rest at full size.
  for (int i = 0; i < 4; ++i) {
    Me.Until([&] { return Me.CanPress(next); }, "an item");
    Me.Press(next);
  }
  AwaitRest(Me);
  EXPECT_FLOAT_EQ(Me.Find("itemIcon")->LocalScale().X, 1);
  Use(next);
  // An empty list must finish without a button to press and leave no view behind.
  const Task<> nothing = GetItemView::ShowAsync({});
  EXPECT_SOON(Me, !(nothing.IsPending() || Me.Find("GetItemView(Clone)")));
}

TEST_F(ItemBoxTest, EverythingHasRoomInBothLanguages) {
  // Puts things of several kinds into the box, so that the layout is checked with rows and not
  // just with empty tabs.
  for (const std::int32_t item : {Candy, StarFragment, Fan, Stand}) HandOver(Town(), Me, item);
  for (const SystemLanguage language : {SystemLanguage::Japanese, SystemLanguage::English}) {
    UserLanguage().Set(language);
    for (const bool isGrid : {false, true}) {
      OpenItemBox(Me);
      Use(isGrid ? "gridToggle" : "listToggle");
      for (const char* tab : {"toggleAvatar", "toggleMyRoom", "toggleTicket", "toggleReceive"}) {
        Use(tab);
        ExpectGoodLayout(tab);
      }
      Use("backButton");
    }
    // Japanese is checked with the screen as it stands at first, English after it has been turned.
    Turn(Me);
  }
}

}  // namespace

}  // namespace Zorvan
