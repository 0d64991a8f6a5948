/*
 * Lets players meet the city's characters: trade, collect stamps, receive items, draw fortune
 * slips, and keep flags and phrases. Much of it depends on where a player is and when. InArea puts
 * a player into an area for as long as the object lives, and City.Now is moved by hand to let a
 * turn pass. The tests mix refused calls with accepted ones and then read the state back, to show
 * that a refusal has changed nothing.
 */
#include "app/api/ops/npc/NpcApi.h"
#include "app/api/ops/textemote/Text2EmoteApi.h"
#include "tests/city/PlayerFixture.h"
#include "tests/support/InPlace.h"

namespace Zorvan {

namespace {

class EncounterTest : public PlayerFixture {
 protected:
  static constexpr int Fragment = 7201;

  // Adds the items in one debug request, for which the player is made a game master first. The ids
  // come from the answer, since a trade names single items and not their kind.
  std::vector<String> GiveFragments(Player& player, int count) {
    ItemDebugAddRequest add;
    for (int i = 0; i < count; ++i) add.MasterItemIds.Add({Fragment});
    Operator.MakeGameMaster(player);
    std::vector<String> ids;
    for (const ItemDetails& item : player.Ask(ItemApi::ItemDebugAddPost, add).AddedItems) {
      ids.push_back(item.ItemId);
    }
    return ids;
  }
};

TEST_F(EncounterTest, ATradeTakesItsPriceOnce) {
  using Code = NpcExchangeTradeResponseCode;
  const auto trade = [&](int lineup, std::vector<String> cost) {
    return Mio.Ask(NpcApi::NpcExchangeTradePost, {1, lineup, std::move(cost)}).ResponseCode;
  };
  const std::vector<String> own = GiveFragments(Mio, 4);
  const std::vector<String> foreign = GiveFragments(Riku, 1);
  // The price is three different fragments of one's own. Two are too few, the same one twice
  // doesn't count as two, Riku's is not Mio's to spend, and four are too many.
  EXPECT_EQ(trade(1, {own[0], own[1]}), Code::WRONG_COST_ITEMS);
  EXPECT_EQ(trade(1, {own[0], own[1], own[1]}), Code::WRONG_COST_ITEMS);
  EXPECT_EQ(trade(1, {own[0], own[1], foreign[0]}), Code::WRONG_COST_ITEMS);
  EXPECT_EQ(trade(1, own), Code::WRONG_COST_ITEMS);
  EXPECT_EQ(trade(9, own), Code::NOT_FOUND_EXCHANGE);
  EXPECT_TRUE(Mio.Item(4010).empty());
  EXPECT_EQ(trade(1, {own[0], own[1], own[2]}), Code::SUCCESS);
  EXPECT_FALSE(Mio.Item(4010).empty());
  EXPECT_EQ(Mio.Item(Fragment), own[3].Str()) << "what was refused took nothing";
  // These three are spent by now, yet the answer names the limit. So the limit is checked before
  // the cost.
  EXPECT_EQ(trade(1, {own[0], own[1], own[2]}), Code::REACHED_USER_LIMIT);
  const auto lineups = Mio.Ask(NpcApi::NpcExchangeListPost, {1}).Lineups;
  EXPECT_EQ(lineups[0].RestUserLimit, 0);
  EXPECT_EQ(lineups[1].RestUserLimit, 1);
}

TEST_F(EncounterTest, AFullStampCardIsRewardedOnce) {
  using enum NpcStampCardReceiveResponseCode;
  constexpr int Plaza = 101, Riverside = 102, Hill = 110;
  const auto stamp = [&](int page) { return Mio.Ask(NpcApi::NpcStampCardReceivePost, {1, page}); };
  EXPECT_EQ(stamp(9).ResponseCode, NOT_FOUND_STAMP_CARD);
  EXPECT_EQ(stamp(1).ResponseCode, OUT_OF_TERM) << "from home";
  {
    // Mio is in the plaza until this block ends, and the stamps after it need other areas.
    const InArea plaza(City.Town, Mio, Plaza);
    EXPECT_EQ(stamp(1).ResponseCode, SUCCESS);
    EXPECT_TRUE(stamp(1).IsAlreadyReceived);
    // A ticket to the hill is not yet an arrival, so page 3, which belongs to the hill, stays
    // closed.
    TicketTo(City.Town, Mio, PlaceName(PlaceKind::Area, Hill).ToString());
    EXPECT_EQ(stamp(3).ResponseCode, OUT_OF_TERM) << "only on the way there";
    EXPECT_EQ(Riku.Ask(NpcApi::NpcStampCardReceivePost, {1, 1}).ResponseCode, OUT_OF_TERM);
  }
  const InArea hill(City.Town, Mio, Hill), riverside(City.Town, Mio, Riverside);
  stamp(3);
  // The third stamp completes the card, and its answer alone carries the reward. Asking for the
  // same page again returns no items.
  const auto last = stamp(2);
  EXPECT_TRUE(last.IsComplete);
  ASSERT_EQ(last.Items.size(), 1u);
  EXPECT_EQ(last.Items[0].MasterItemId, 7102);
  EXPECT_TRUE(stamp(2).Items.empty());
  const auto card = Mio.Ask(ItemApi::ItemGetStampCardPost, {Mio.Item(7203)});
  EXPECT_TRUE(card.StampCard->IsCompleted);
}

TEST_F(EncounterTest, AnNpcGivesWhatItsScriptSaysAndOnce) {
  const auto receive = [&](int npc, int group, int count) {
    return Mio.Ask(NpcApi::NpcReceiveItemPost, {npc, group, count}).Items.size();
  };
  const int rin = 16, ume = 17, fragments = 3, riverside = 102;
  const HttpRequest fromHome{
      .Method = "POST",
      .Url = "http://city.test/npc/receiveItem",
      .Headers = {{"X-Client-Version", "1.0.0"}, {"Authorization", "Bearer " + Mio.Token}},
      .Body = ToJson(NpcReceiveItemRequest{rin, fragments, 1})};
  // Sent as a plain request, because the status is what matters here.
  EXPECT_EQ(City.Town.Handle(fromHome).Status, 502) << "an app asks again then";
  const InArea mio(City.Town, Mio, riverside), riku(City.Town, Riku, riverside);
  EXPECT_EQ(receive(ume, fragments, 1), 0u) << "hers are candies";
  EXPECT_EQ(receive(999, fragments, 1), 0u);
  // The count in the request is ignored: 1000 asked for gives the 3 of the script. The next call
  // gives none, while Riku still gets all 3, so the limit holds for each player.
  EXPECT_EQ(receive(rin, fragments, 1000), 3u) << "nobody says how much but the city";
  EXPECT_EQ(receive(rin, fragments, 1), 0u);
  EXPECT_EQ(Riku.Ask(NpcApi::NpcReceiveItemPost, {rin, fragments, 1}).Items.size(), 3u);
}

TEST_F(EncounterTest, OnePersonDrawsAtATime) {
  const auto draw = [](Player& player) { return player.Ask(NpcApi::NpcOmikujiLottery, {1}); };
  const int slip = draw(Mio).MasterNpcOmikujiRateId;
  EXPECT_EQ(draw(Riku).ResponseCode, NpcOmikujiLotteryResponseCode::OCCUPIED);
  // A draw keeps the place occupied for a moment, and three seconds are enough to free it.
  City.Now = City.Now + TimeSpan::FromSeconds(3);
  EXPECT_EQ(draw(Riku).ResponseCode, NpcOmikujiLotteryResponseCode::SUCCESS);
  int drawn = 0;
  for (const auto& item : Mio.Ask(NpcApi::NpcOmikujiGetInfo, {1}).Items) {
    // The list shows the other slips too, and only the one Mio drew is marked.
    EXPECT_EQ(item.IsAlreadyGet, item.MasterNpcOmikujiRateId == slip);
    drawn += item.IsAlreadyGet;
  }
  EXPECT_EQ(drawn, 1);
}

TEST_F(EncounterTest, WhoDrawsAgainAndAgainLetsTheOthersGoFirst) {
  Player sora(City, "そら");
  const auto mayDraw = [](Player& player) {
    return player.Ask(NpcApi::NpcOmikujiLottery, {1}).ResponseCode ==
           NpcOmikujiLotteryResponseCode::SUCCESS;
  };
  const auto pass = [&](double seconds) { City.Now = City.Now.AddSeconds(seconds); };
  EXPECT_TRUE(mayDraw(Mio));
  EXPECT_TRUE(mayDraw(Mio)) << "nobody waits";
  // Being refused puts a player in line. The second call runs because the first returns false, so
  // Riku stands before Sora.
  EXPECT_FALSE(mayDraw(Riku) || mayDraw(sora));
  pass(3);
  // The place is free, but Riku is first in line. Mio now waits behind Sora, which is why Sora
  // draws after Riku and Mio after Sora.
  EXPECT_FALSE(mayDraw(Mio));
  EXPECT_TRUE(mayDraw(Riku));
  pass(3);
  EXPECT_FALSE(mayDraw(Riku) || mayDraw(Mio));
  EXPECT_TRUE(mayDraw(sora));
  pass(3);
  EXPECT_TRUE(mayDraw(Mio));
  EXPECT_FALSE(mayDraw(Riku));
  // Riku was refused just before and waits next in line, but doesn't ask for 16 seconds and loses
  // the turn. Otherwise Mio would be held up by somebody who has left.
  pass(16);
  EXPECT_TRUE(mayDraw(Mio)) << "Riku has gone";
}

TEST_F(EncounterTest, NobodyFillsTheCityWithFlags) {
  constexpr int Many = 600;
  const auto setFrom = [&](int first, int count, const std::string& name = {}) {
    NpcUpdateFlagRequest request;
    for (int i = first; i < first + count; ++i) request.NpcFlags.Add({name + std::to_string(i), 1});
    return City.Town
        .Handle({.Method = "POST",
                 .Url = "http://city.test/npc/updateFlag",
                 .Headers = {{"X-Client-Version", "1.0.0"}, {"Authorization", "Bearer " + Mio.Token}},
                 .Body = ToJson(request)})
        .Status;
  };
  EXPECT_EQ(setFrom(0, Many), 200);
  // Another 600 would make 1200. The smaller batch after it has 200 flags with names of 193
  // characters and is refused as well.
  EXPECT_EQ(setFrom(Many, Many), 400);
  EXPECT_EQ(setFrom(Many, Many / 3, std::string(190, 'a')), 400);
  // A refused batch is dropped whole, so exactly the first 600 remain.
  EXPECT_EQ(Mio.Ask(NpcApi::NpcFlagListPost, {0, 0}).NpcFlags.size(), std::size_t{Many});
}

TEST_F(EncounterTest, FlagsAndPhrasesBelongToTheirCharacter) {
  // The same name twice in one request leaves one flag, with the later value.
  Mio.Ask(NpcApi::NpcUpdateFlagPost, {{{"met_cat", 1}, {"met_cat", 2}}});
  const auto flags = Mio.Ask(NpcApi::NpcFlagListPost, {0, 0}).NpcFlags;
  ASSERT_EQ(flags.size(), 1u);
  EXPECT_EQ(flags[0].Value, 2);
  EXPECT_TRUE(Riku.Ask(NpcApi::NpcGetFlagPost, {{"met_cat"}}).NpcFlags.empty());

  using Code = Text2EmoteResponseCode;
  const auto save = [&](Player& player, std::string phrase, Decimal id) {
    return player.Ask(Text2EmoteApi::Text2EmoteSavePost, {phrase, id});
  };
  EXPECT_EQ(save(Mio, "ばかやろう", 0).ResponseCode, Code::_900302);
  EXPECT_EQ(save(Mio, "ながすぎる言葉のながすぎる長い言葉", 0).ResponseCode, Code::_900301);
  EXPECT_EQ(save(Mio, "two\nlines", 0).ResponseCode, Code::_900301);
  // The id 0 saves a new phrase, and an existing id replaces that phrase, if it is one's own.
  const Decimal id = save(Mio, "やあ", 0).Details[0].Id;
  EXPECT_EQ(save(Riku, "ねえ", id).ResponseCode, Code::_900304);
  EXPECT_EQ(save(Mio, "おはよう", id).Details[0].Value, "おはよう");
  // Nine more make ten, which is the most a character can keep. Equal phrases count separately.
  for (int i = 1; i < 10; ++i) save(Mio, "やあ", 0);
  EXPECT_EQ(save(Mio, "やあ", 0).ResponseCode, Code::_900303);
  EXPECT_EQ(Riku.Ask(Text2EmoteApi::Text2EmoteDeletePost, {id}).ResponseCode, Code::_900304);
  EXPECT_EQ(Mio.Ask(Text2EmoteApi::Text2EmoteDeletePost, {id}).Details.size(), 9u);
}

}  // namespace

}  // namespace Zorvan
