/*
 * Checks calls that treat particular refusal codes differently from the rest, and calls whose side
 * effects depend on the server's consent. A table pairs codes with calls and records whether the
 * caller gets the code back, a dialog appears, and where its answer leads. The other tests cover
 * the game's error text, trade and flag notices, the rounding of coordinates and the remembered
 * shop list. Dialog records and the access token are shared by the table's cases, so the loop
 * resets them between cases.
 */
#include "app/api/ops/halloween2023/Halloween2023Records.h"
#include "app/api/ops/npc/NpcConversationRecords.h"
#include "app/api/ops/npc/NpcRecords.h"
#include "app/api/ops/riddleroom/RiddleRoomRecords.h"
#include "app/api/ops/shop/ShopRecords.h"
#include "app/user/NPCFlags.h"
#include "tests/app/api/facade/HoldingsFixture.h"

namespace Zorvan {
namespace {

using NetworkClientSpecialCodesTest = HoldingsFixture;

// Calls whose callers word some refusals themselves, while all others are shown.
TEST_F(NetworkClientSpecialCodesTest, SomeRefusalsAreLeftToTheCaller) {
  // Returned means the task succeeds and the caller sees the code; the others cancel it. Silent
  // asks nothing. Shown and ShownHere both mean one dialog and no move, while ShownToTitle and
  // ShownToRoom also name where confirming it leads.
  enum Outcome { Returned, Shown, ShownToTitle, ShownToRoom, ShownHere, Silent };
  struct Case {
    const char* Name;
    int Code;
    Outcome Expected;
    std::function<TaskStatus()> Call;
  };
  const auto enter = [&] { return Finish(Client->EnterAsync(1)); };
  const auto ask = [&] { return Finish(Client->AskPostAsync(1, "?")); };
  const auto whisper = [&] { return Finish(Client->WhisperPostAsync(1, "wav")); };
  const auto converse = [&] { return Finish(Client->NpcConversationAskAsync(1, "?")); };
  const auto lottery = [&] { return Finish(Client->RequestOmikujiLottery(1)); };
  const auto rates = [&] { return Finish(Client->RequestOmikujiGetInfo(1)); };
  const auto start = [&] { return Finish(Client->Halloween2023GameStartAsync()); };
  const auto useItem = [&] { return Finish(Client->Halloween2023GameUseItemAsync(nullptr)); };
  const auto points = [&] { return Finish(Client->Halloween2023GetUserInfoAsync({"u"})); };
  const auto apply = [&] { return Finish(Client->RequestPhotoContestCampaignApply(1, {"a"})); };
  const auto packages = [&] { return Finish(Client->RequestShopPackage()); };
  const auto purchase = [&] { return Finish(Client->RequestShopPurchase(1, 2, 3)); };
  // The same code can end differently by call: 900202 returns to the caller when asking, but leads
  // to the title when entering or whispering.
  const Case cases[] = {
      {"room cleared", 900205, Returned, enter},
      {"bad question on entering", 900202, ShownToTitle, enter},
      {"bad question", 900202, Returned, ask},
      {"question too late", 900207, Returned, ask},
      {"no answers left on asking", 900203, ShownToTitle, ask},
      {"recording too late", 900207, Returned, whisper},
      {"bad recording", 900202, ShownToTitle, whisper},
      {"answer too late", 470203, Returned, converse},
      {"no questions left", 470202, ShownToTitle, converse},
      {"lottery taken", 420102, Returned, lottery},
      {"no such lottery", 420101, Shown, lottery},
      {"no such rates", 420001, Shown, rates},
      {"event over", 400001, ShownToRoom, start},
      {"unknown to the game", 400201, ShownToTitle, start},
      {"not in the game", 400303, ShownToRoom, useItem},
      {"no such user", 400301, ShownHere, points},
      {"unknown to the points", 400302, ShownToTitle, points},
      {"reward received", 500005, Returned, apply},
      {"applied already", 500003, Shown, apply},
      {"packages refused", 17202, Silent, packages},
      {"sold out", 17306, Returned, purchase},
  };
  for (const Case& test : cases) {
    SCOPED_TRACE(test.Name);
    Dialogs.Questions.clear();
    // The counts add up over cases, so without this reset an earlier move would spoil the
    // comparisons below.
    Dialogs.WentToTitle = Dialogs.WentToMyRoom = 0;
    Serve(R"({"responseCode":")" + std::to_string(test.Code) + R"("})");
    EXPECT_EQ(test.Call(),
              test.Expected == Returned ? TaskStatus::Succeeded : TaskStatus::Canceled);
    const bool isShown = test.Expected != Returned && test.Expected != Silent;
    ASSERT_EQ(Dialogs.Questions.size(), isShown ? 1u : 0u);
    if (!isShown) continue;
    Answer(true);
    // The move that follows the answer is given two frames to take place before it is counted.
    Frames(2);
    // The count is compared with a bool, so exactly one move is expected where the case names the
    // title, and none elsewhere.
    EXPECT_EQ(Dialogs.WentToTitle, test.Expected == ShownToTitle);
    EXPECT_EQ(Dialogs.WentToMyRoom, test.Expected == ShownToRoom);
    // A case that led to the title leaves nobody signed in, and the next call needs a token to be
    // sent.
    ApiManager::SetAccessToken("token");
  }
}

TEST_F(NetworkClientSpecialCodesTest, TheGamesErrorTextNamesTheRefusal) {
  // The text has the refusal twice: {0} becomes the code's name and {0:D} its number, here 400502.
  LoadMasterData(
      {List<MasterStringTable>{{.CodeName = "EventErrorMsg", .Japanese = "{0} ({0:D})"}}});
  Serve(R"({"responseCode":"400502"})");
  EXPECT_EQ(Finish(Client->Halloween2023GameNotifySnsSharedAsync("s")), TaskStatus::Canceled);
  EXPECT_EQ(Dialogs.Questions.at(0).Message, "HAS_SHARED_GAME_SESSION_ID (400502)");
}

TEST_F(NetworkClientSpecialCodesTest, FlagsAndTradesAreToldWhenTheServerAgreed) {
  std::vector<std::int32_t> trades;
  Client->ExchangeTradeObservable().Subscribe(
      [&](std::int32_t lineup) { trades.push_back(lineup); });
  const auto trade = [&] { return ResultOf(Client->RequestExchangeTrade(1, 77, {"i"})); };
  const auto setFlag = [&](std::int32_t value) {
    return Finish(Client->RequestNpcUpdateFlag({NpcFlag{.FlagName = "f", .Value = value}}));
  };
  // The fixture's own answer stands for consent until the refusal is served below.
  EXPECT_TRUE(trade());
  EXPECT_EQ(setFlag(5), TaskStatus::Succeeded);
  Serve(R"({"responseCode":"430103"})");
  EXPECT_FALSE(trade());
  EXPECT_EQ(setFlag(6), TaskStatus::Canceled);
  // The refused trade announces nothing, and the refused flag keeps its earlier value of 5 instead
  // of taking 6.
  EXPECT_EQ(trades, std::vector<std::int32_t>{77});
  EXPECT_EQ(NPCFlags::GetFlagValue("f"), 5);
}

TEST_F(NetworkClientSpecialCodesTest, PlacesTravelInThousandthsCutOff) {
  // Values are multiplied by 1000 and cut toward zero, not rounded: 1.2345 becomes 1234 and 0.9999
  // becomes 999. The negative -0.0019 gives -1, where rounding down would give -2.
  EXPECT_EQ(Finish(Client->RequestSaveExpoTutorialProgress(4, {1.2345f, -0.0019f, 10},
                                                           {0.9999f, 0, 90.0004f})),
            TaskStatus::Succeeded);
  EXPECT_EQ(Requests.at(0).Body,
            R"({"masterExpoTutorialTextId":4,"locationPoint":{"x":1234,"y":-1,"z":10000,)"
            R"("viewX":999,"viewY":0,"viewZ":90000}})");
}

TEST_F(NetworkClientSpecialCodesTest, ShopsStayKnownWhenTheyCantBeRead) {
  // Two answers are queued: one shop for the first call, a refusal for the second.
  Answers["/shop/getList"] = {
      R"({"responseCode":"0","shops":[{"masterShopId":4,"name":"s","tutorialTipsTypeId":0,)"
      R"("openDate":"2026-01-01T00:00:00Z","closeDate":"2027-01-01T00:00:00Z"}]})",
      R"({"responseCode":"17101"})"};
  EXPECT_EQ(ResultOf(Client->RequestShopListItem()).size(), 1u);
  // Starts as the success code, so the check below proves that the callback really ran with the
  // refusal.
  auto failure = ShopGetListResponseCode::_0;
  EXPECT_EQ(Finish(Client->RequestShopListItem([&](auto code) { failure = code; })),
            TaskStatus::Canceled);
  EXPECT_EQ(failure, ShopGetListResponseCode::_17101);
  EXPECT_TRUE(Dialogs.Questions.empty());
  // The list from the first call survives the refusal.
  EXPECT_EQ(Client->ShopList().size(), 1u);
}

}  // namespace
}  // namespace Zorvan
