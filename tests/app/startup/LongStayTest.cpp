/*
 * Keeps one visitor in a place while the city's clock passes midnight or the turn of the week, and
 * checks that what is open on the screen follows without being opened again. Each test first shows
 * the old state, moves the clock with StayUntil and then reads the same menu, list or counter.
 * Midnight renews the daily questions; the week's shop, lottery and events change at five.
 */
#include <gmock/gmock.h>

#include "app/core/MainSystem.h"
#include "app/economy/rewards/LotteryScrollItem.h"
#include "app/economy/rewards/LotteryView.h"
#include "app/economy/shop/ShopView.h"
#include "app/economy/shop/packages/ShopLoopList.h"
#include "app/events/riddle/host/RiddleRoomMainView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterConversationNpcController.h"
#include "app/masterdata/controllers/MasterRiddleRoomEventController.h"
#include "app/npc/talk/AIChatPanel.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/lists/LoopList.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/move/menu/MoveDestinations.h"
#include "city/store/CityDay.h"
#include "engine/store/Database.h"
#include "tests/support/PlaceTest.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

using testing::Contains;
using testing::Not;

// These numbers have to match the city's content: the flower outfit is sold in the week that ends,
// the lantern outfit in the one that begins.
constexpr std::int32_t Ticket = 7206, Lounge = 31101, FlowerOutfit = 501, LanternOutfit = 511;

// Somebody who has been there since Sunday evening. The week turns at five in the morning.
class LongStayTest : public PlaceTest {
 protected:
  // Mio is signed in by her initializer before this body runs, so she is already there when the
  // clock is set.
  LongStayTest() { Out.SetTime(CityDay::Moment(DateTime(2026, 4, 5, 22, 30, 0))); }

  // Moves the city's clock and then lets the app run for 15 seconds, time for it to notice and
  // fetch what is new.
  void StayUntil(int hour) {
    Out.SetCityHour(hour);
    Mio.Step(15);
  }
  template <class TView>
  void Open() {
    Mio.Await([] { return MainSystem::Instance()->ViewManager->ChangeViewAsync<TView>(); });
    AwaitRest(Mio);
  }
  static std::vector<std::int32_t> EventsInMenu() {
    std::vector<std::int32_t> places;
    for (const auto& row : MoveDestinations::PickUps()) places.push_back(row.SpawnPointId);
    return places;
  }
  // Reads the rows that the list holds at the moment of the call, so it has to be called again
  // after the clock has moved. The caller's function picks the number out of a row, as each list
  // has its own kind.
  template <class TList, class TId>
  std::vector<std::int32_t> RowsOf(const char* list, TId id) {
    std::vector<std::int32_t> ids;
    for (const auto& row : Mio.Find<TList>(list)->Rows()) ids.push_back(id(row));
    return ids;
  }

  Visitor& Mio = Out.SignIn();
};

TEST_F(LongStayTest, TheMenuLeadsToTheNewWeeksMeetAndGreet) {
  Out.Give(Mio, Ticket);
  Mio.GoTo(TestPlace);
  // Midnight and five o'clock are passed one after the other, as they would be in a real night:
  // first a new day, then a new week.
  StayUntil(0);
  StayUntil(6);
  EXPECT_THAT(EventsInMenu(), Contains(Lounge));
}

TEST_F(LongStayTest, AnOpenShopSellsWhatTheNewWeekBrings) {
  Mio.GoTo(TestPlace);
  Open<ShopView>();
  const auto packages = [&] {
    return RowsOf<ShopLoopList>("avatarLoopScroll",
                                [](const auto& row) { return row.Package.MasterShopPackageId; });
  };
  // From half past ten to five it is six and a half hours, and only the full ones are shown. After
  // three less than two are left, which gives 1.
  EXPECT_TRUE(Mio.IsTextShown("あと6時間"));
  Out.SetCityHour(3);
  Mio.Step(61);
  EXPECT_TRUE(Mio.IsTextShown("あと1時間"));
  StayUntil(6);
  EXPECT_THAT(packages(), Not(Contains(FlowerOutfit)));
  EXPECT_THAT(packages(), Contains(LanternOutfit));
}

TEST_F(LongStayTest, AnOpenLotteryTakesTheNewWeeksEntries) {
  Mio.GoTo(TestPlace);
  Open<LotteryView>();
  const auto lotteries = [&] {
    return RowsOf<LoopList<LotteryScrollItem>>("jenreScrollController/scroll",
                                               [](const auto& row) { return row.Id; });
  };
  EXPECT_THAT(lotteries(), Contains(1));
  StayUntil(6);
  EXPECT_THAT(lotteries(), Not(Contains(1)));
  EXPECT_THAT(lotteries(), Contains(2));
}

TEST_F(LongStayTest, MidnightBringsNewQuestionsToATalkThatIsGoingOn) {
  constexpr std::int32_t Gardener = 1;
  Mio.GoTo(TestPlace);
  const auto* npc = MasterDataManager::Current().ConversationNpc->GetRecordById(Gardener);
  // All but one of today's questions are used up. This has to be stored before the panel is set
  // up, for that is when it learns what is left. The row counts for its day only, so it no longer
  // matters after midnight.
  Town().Edit([&](Database& db) {
    db.Run("INSERT INTO npc_questions (character_id, npc_id, day, asked) VALUES (?, ?, ?, ?)",
           Mio.CharacterId, Gardener, CityDay::NumberOf(Out.Now()), npc->LimitPlayNum - 1);
  });
  AIChatPanel& panel = *GlobalUIManager::Current().GetPanel<AIChatPanel>();
  Mio.Await([&] { return panel.SetupAsync(*npc, {}); });
  panel.ShowAsync().Forget();
  AwaitRest(Mio);
  EXPECT_EQ(Mio.TextOf("questCountText"), "01");
  StayUntil(0);
  // The counter fills up to two digits, as in 01, and to_string does not, so this fits a limit of
  // ten or more.
  EXPECT_EQ(Mio.TextOf("questCountText"), std::to_string(npc->LimitPlayNum));
}

TEST_F(LongStayTest, MidnightBringsNewQuestionsToWhoIsAtARiddle) {
  Mio.GoTo(TestPlace);
  Mio.Await([] {
    const auto* event = MasterDataManager::Current().RiddleRoomEvent->GetRecordById(1);
    // The 3 is handed in by the test and does not come from the city. Any other number after
    // midnight shows that the view has got a new count.
    return MainSystem::Instance()->ViewManager->ChangeViewAsync<RiddleRoomMainView>(
        {.RiddleRoomEvent = *event, .Remaining = 3}, {.ClearHistory = true});
  });
  EXPECT_EQ(Mio.TextOf("questCountText"), "03");
  StayUntil(0);
  EXPECT_NE(Mio.TextOf("questCountText"), "03");
}

}  // namespace
}  // namespace Zorvan
