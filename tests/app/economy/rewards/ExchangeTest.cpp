#include "app/api/facade/NetworkClientNpc.h"
#include "app/economy/rewards/ExchangeItemDialog.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterExchangeController.h"
#include "app/ui/dialogs/DialogManager.h"
#include "tests/app/economy/rewards/RewardsTest.h"

namespace Zorvan {

namespace {

class ExchangeTest : public RewardsTest {
 protected:
  void OpenCounter() {
    const auto lineups =
        Me.Await([] { return NetworkClientNpc::Current().RequestExchangeList(Counter); });
    _visit = Me.In([&] {
      return ExchangeItemDialog::OpenAsync({.ExchangeId = Counter, .ExchangeLineUpList = lineups});
    });
    Me.Step(1);
  }
  const std::vector<ExchangeScrollData>& Offers() {
    return Me.Find<LoopList<ExchangeScrollItem>>("exchangeList")->Rows();
  }
  void Choose(std::int32_t item) {
    const auto& offers = Offers();
    const auto offer = std::ranges::find(
        offers, item, [](const ExchangeScrollData& data) { return data.MasterData->ItemId; });
    ASSERT_NE(offer, offers.end());
    Me.Press(Me.Find<LoopList<ExchangeScrollItem>>("exchangeList")
                 ->ItemOf(static_cast<int>(offer - offers.begin()))
                 ->Owner());
    Me.Step(1);
  }

  static constexpr std::int32_t Counter = 1;
  Task<ExchangeItemDialog::Result> _visit;
};

TEST_F(ExchangeTest, ATradeTakesWhatItCostsAndNoMore) {
  Give(StarFragment, 5);
  OpenCounter();
  const int candies = Count(Candy);
  EXPECT_TRUE(Offers()[0].Exchangeble);
  const MasterExchange& counter = *MasterDataManager::Current().Exchange->GetRecordById(Counter);
  const auto lineups = MasterExchangeExtensions::Lineups(counter).ToList();
  for (const ExchangeScrollData& offer : Offers())
    EXPECT_EQ(std::ranges::count(lineups, offer.MasterData), 1);
  Choose(Candy);
  Use("createButton", 2);
  Me.PressBack();
  Me.WaitUntilGone("GenerateItemOkDialog(Clone)");
  EXPECT_EQ(Count(StarFragment), 2);
  EXPECT_EQ(Count(Candy), candies + 1);
  // The list follows: nothing can be had for two of them.
  for (const ExchangeScrollData& offer : Offers()) EXPECT_FALSE(offer.Exchangeble);
  Choose(Candy);
  EXPECT_FALSE(Me.CanPress("createButton"));
  Me.PressBack();
  Me.Step(1);
  Use("closeBtn");
  EXPECT_FALSE(_visit.IsPending());
}

TEST_F(ExchangeTest, WhatIsUsedUpSinksToTheEndAndIsRefused) {
  Give(StarFragment, 6);
  OpenCounter();
  const std::int32_t once = Offers()[0].MasterData->ItemId;
  Choose(once);
  Use("createButton", 2);
  Use("okButton");
  EXPECT_EQ(Offers().back().MasterData->ItemId, once);
  // It can still be asked for, and the city says no.
  Choose(once);
  Use("createButton", 2);
  EXPECT_EQ(Count(StarFragment), 3);
  Use("okButton");
  EXPECT_TRUE(Me.CanPress("createButton"));
}

TEST_F(ExchangeTest, AfterARefusalTheCounterTakesThePiecesThatAreLeft) {
  Give(StarFragment, 4);
  OpenCounter();
  Choose(Candy);
  const int candies = Count(Candy);
  Town().Edit([](Database& db) {
    db.Run("DELETE FROM items WHERE rowid = (SELECT min(rowid) FROM items "
           "WHERE master_item_id = 7201)");
  });
  Use("createButton", 2);
  Use("okButton");
  Use("createButton", 2);
  EXPECT_EQ(Count(Candy), candies + 1);
  EXPECT_EQ(Count(StarFragment), 0);
}

TEST_F(ExchangeTest, ALostAnswerNeitherLosesNorDoublesATrade) {
  Give(StarFragment, 6);
  OpenCounter();
  Town().Script().Once("/npc/exchangeTrade", CityScript::Lost());
  Town().Script().Once("/item/inventory", CityScript::Status(500));
  Choose(Candy);
  Me.Press("createButton");
  Me.Until([&] { return Me.Find("GenerateItemOkDialog(Clone)"); }, "the thing", 200);
  EXPECT_EQ(CountInTheCity("SELECT count(*) FROM trades"), 1);
  EXPECT_EQ(CountInTheCity("SELECT count(*) FROM items WHERE master_item_id = 7201"), 3);
}

}  // namespace

}  // namespace Zorvan
