/*
 * Answers what a character asks of the city's NPCs: stored flags, one-time gifts, trades, fortune
 * slips and stamp cards. The offers and rules come from master data and city content, while what a
 * character has done is kept in database tables, so limits are worked out again from those rows on
 * each request. A handler first checks that the thing exists and that time, place or turn allow
 * it, and only then writes and grants items. Several handlers write a row first and grant by
 * whether it was new, which keeps a repeated request from being rewarded twice. Draw is the
 * exception that writes on refusal: it queues the caller, who must ask again.
 */
#include <cstring>
#include <map>

#include "app/api/ops/item/ItemApi.h"
#include "app/api/ops/npc/NpcApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/handlers/Distinct.h"
#include "city/handlers/Limit.h"
#include "city/relay/Admission.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/server/HttpError.h"
#include "city/store/Characters.h"
#include "city/store/Expo.h"
#include "city/store/Items.h"
#include "city/store/Paging.h"
#include "city/store/Rewards.h"
#include "engine/store/Database.h"
#include "engine/store/Random.h"

namespace Zorvan {

namespace {

// SetNpcFlags passes over a longer name without an error, and the other flags of the request are
// still stored.
constexpr std::size_t LongestFlagName = 200;
// Of one character, with the letters of all names.
constexpr std::int64_t MostNpcFlags = 1000, MostNpcFlagBytes = 32 << 10;
// Who was told to wait for a fortune slip, and has not asked again by then, is gone.
constexpr TimeSpan PatienceForDraw = TimeSpan::FromSeconds(15);

// Ordered by name so that successive offsets cut pages from one sequence; without the order the
// database could return rows differently each time, and a flag might be repeated or missed.
NpcFlagListResponse ListNpcFlags(Call& call, const NpcFlagListRequest& request) {
  NpcFlagListResponse response;
  response.NpcFlags.Edit();
  const Paging page(request.Offset, request.Limit);
  for (const DatabaseRow& flag :
       call.Db.All("SELECT * FROM npc_flags WHERE character_id = ? ORDER BY name LIMIT ? OFFSET ?",
                   call.CharacterId, page.Limit, page.Offset)) {
    response.NpcFlags.Add({flag.Text("name"), flag.Int("value")});
  }
  return response;
}

// A flag that was never set is left out of the answer and not reported as 0, so the caller can
// tell the two apart. A name asked for twice is answered once.
NpcGetFlagResponse GetNpcFlag(Call& call, const NpcGetFlagRequest& request) {
  NpcGetFlagResponse response;
  response.NpcFlags.Edit();
  for (const String& name : Distinct(request.FlagNames)) {
    const auto flag = call.Db.First("SELECT * FROM npc_flags WHERE character_id = ? AND name = ?",
                                    call.CharacterId, name);
    if (flag) response.NpcFlags.Add({name, flag->Int("value")});
  }
  return response;
}

NpcUpdateFlagResponse SetNpcFlags(Call& call, const NpcUpdateFlagRequest& request) {
  const HttpError tooMany(400, "too many flags");
  // Turns away an oversized request before anything is written; exactly 1000 flags still pass. The
  // total with the flags already stored is only known further down.
  if (std::ssize(request.NpcFlags) > MostNpcFlags) throw tooMany;
  for (const NpcFlag& flag : request.NpcFlags) {
    if (flag.FlagName.empty() || flag.FlagName.size() > LongestFlagName) continue;
    call.Db.Run("INSERT OR REPLACE INTO npc_flags (character_id, name, value) VALUES (?, ?, ?)",
                OwnCharacter(call), flag.FlagName, flag.Value);
  }
  // Checked after the writes, because a flag that replaces one of the same name adds no row, which
  // the request alone doesn't tell. The cast to BLOB makes length() count bytes instead of
  // characters. 1000 names of 33 bytes are 33000 bytes, more than the 32768 allowed, and are
  // refused though their number is not too high.
  if (call.Db.Number("SELECT count(*) > ? OR sum(length(CAST(name AS BLOB))) > ? FROM npc_flags "
                     "WHERE character_id = ?",
                     MostNpcFlags, MostNpcFlagBytes, OwnCharacter(call))) {
    throw tooMany;
  }
  return {};
}

// A missing date leaves that end open, so an NPC with neither date is there at any time.
bool IsThere(const Call& call, const MasterNpc& npc) {
  return IsBetween(call.Now, npc.OpenAt.value_or(DateTime::MinValue()),
                   npc.CloseAt.value_or(DateTime::MaxValue()));
}

// The row of the NPC's script that hands out this group; none for an NPC that doesn't have it to
// give, or isn't there.
const MasterNpcAi* GivingRow(const Call& call, const NpcReceiveItemRequest& request) {
  const AllMasterdata& master = call.Content.Master();
  const auto* npc = FindId(master.MasterNpcs, request.MasterNpcId);
  if (!npc || !IsThere(call, *npc)) return nullptr;
  // The script rows belong to a group that NPCs refer to, so the row is matched by the NPC's group
  // and not by its id. A row without Param1 counts as giving group 0.
  return FindRow(master.MasterNpcAi, [&](const MasterNpcAi& row) {
    const bool gives = row.ActionId == NPCActionType::ItemDelivery ||
                       row.ActionId == NPCActionType::InteractableItemDelivery;
    return gives && row.NpcAiGroupId == npc->NpcAiGroupId &&
           row.Param1.value_or(0) == request.MasterNpcItemGroupId;
  });
}

// How much it is, the script says; who asks again gets nothing.
NpcReceiveItemResponse ReceiveFromNpc(Call& call, const NpcReceiveItemRequest& request) {
  NpcReceiveItemResponse response;
  response.Items.Edit();
  const MasterNpcAi* row = GivingRow(call, request);
  // An app that has lost the relay for a moment asks again; told that there is nothing, the script would
  // go on, and never give it.
  if (row && !Admission::IsInArea(
                 call, FindId(call.Content.Master().MasterNpcs, request.MasterNpcId)->AreaId)) {
    // Thrown before npc_gifts is written, so the gift is still to be had when the app asks again.
    throw HttpError(502, "not there");
  }
  // The insert is also the test: it changes no row when this character already had this group from
  // this NPC. Without a script row it isn't run at all, so a gift that can't be given is not
  // marked as received.
  if (!row ||
      !call.Db.Run(
          "INSERT OR IGNORE INTO npc_gifts (character_id, npc_id, group_id) VALUES (?, ?, ?)",
          OwnCharacter(call), request.MasterNpcId, request.MasterNpcItemGroupId)) {
    return response;
  }
  // Param2 multiplies each gift of the group, and counts as 1 when missing. An Amount of 2 with a
  // Param2 of 3 grants six items, one by one, each with its own entry in the response.
  const auto times = static_cast<std::int32_t>(row->Param2.value_or(1));
  for (const NpcGift& gift : call.Content.NpcGifts) {
    if (gift.GroupId != request.MasterNpcItemGroupId) continue;
    for (std::int32_t i = 0; i < gift.Amount * times; ++i) {
      response.Items.Add(GrantItem(call, {.Owner = call.CharacterId, .MasterItemId = gift.ItemId}));
    }
  }
  return response;
}

// What is left of an offer, in stock and for this character. ListLineups shows it and Trade
// decides by it, so both follow the same count of the trades table.
NpcExchangeLineup StateOf(Call& call, const MasterExchangeLineup& lineup) {
  // An offer that comes back begins anew.
  const auto all =
      lineup.Stocks
          ? call.Db.Number("SELECT count(*) FROM trades WHERE lineup_id = ? AND traded_at >= ?",
                           lineup.Id, lineup.OpenAt)
          : 0;
  // Handed to RestForCaller as a function, not as a number. It counts trades since the opening by
  // characters whose accounts share the caller's address; an account without an address matches
  // nobody, as NULL equals nothing in SQL.
  const auto toNeighbours = [&] {
    return call.Db.Number(
        "SELECT count(*) FROM trades JOIN characters USING (character_id) "
        "JOIN accounts ON accounts.id = account_id WHERE lineup_id = ? AND traded_at >= ? "
        "AND address = (SELECT address FROM accounts WHERE id = ?)",
        lineup.Id, lineup.OpenAt, call.AccountId);
  };
  // What is of use once is not traded to who has it, from wherever.
  const bool isOfNoUse = IsOfUseOnce(call, lineup.ItemId) && Owns(call, lineup.ItemId);
  // For an item that would be of no use the whole limit counts as used: with a UserLimit of 3, own
  // is 3 without a single trade, and Trade answers REACHED_USER_LIMIT.
  const auto own =
      isOfNoUse ? lineup.UserLimit
                : call.Db.Number("SELECT count(*) FROM trades WHERE lineup_id = ? AND "
                                 "character_id = ? AND traded_at >= ?",
                                 lineup.Id, call.CharacterId, lineup.OpenAt);
  return {lineup.Id, RestForCaller(RestOf(lineup.Stocks, all), toNeighbours),
          RestOf(lineup.UserLimit, own)};
}

// Offers are listed whatever their opening times; only Trade compares them with the current time.
NpcExchangeListResponse ListLineups(Call& call, const NpcExchangeListRequest& request) {
  const AllMasterdata& master = call.Content.Master();
  const auto* exchange = FindId(master.MasterExchanges, request.MasterExchangeId);
  if (!exchange) return {.ResponseCode = NpcExchangeListResponseCode::NOT_FOUND_EXCHANGE};
  NpcExchangeListResponse response;
  response.Lineups.Edit();
  for (const MasterExchangeLineup& lineup : master.MasterExchangeLineups) {
    if (lineup.GroupId != exchange->ExchangeLineupGroupId) continue;
    response.Lineups.Add(StateOf(call, lineup));
  }
  return response;
}

// Takes exactly the items that a thing costs.
NpcExchangeTradeResponseCode Pay(Call& call, std::int32_t costGroupId, const List<String>& items) {
  using enum NpcExchangeTradeResponseCode;
  // What is still owed of each item. Rows for the same item are added up, so costs of 2 and 1 of
  // one item make 3 due.
  std::map<std::int64_t, std::int32_t> due;
  for (const MasterExchangeCost& cost : call.Content.Master().MasterExchangeCosts) {
    if (cost.GroupId == costGroupId) due[cost.ItemId] += cost.Count;
  }
  // A cost group without rows is an error and not a free offer.
  if (due.empty()) return NOT_FOUND_COST;
  for (const String& id : items) {
    const auto item = FindOwnItem(call, id);
    // Reading an item that isn't part of the cost creates an entry of 0, which falls to -1 and is
    // refused just like one item too many. With 2 due, the first two leave 1 and 0, and a third
    // gives -1.
    if (!item || --due[item->Number("master_item_id")] < 0) return WRONG_COST_ITEMS;
    // Deleted inside the loop, so that an id listed twice is no longer found the second time and
    // can't pay for two.
    call.Db.Run("DELETE FROM items WHERE item_id = ?", id);
  }
  // Too many items were caught above; a rest above 0 means too few.
  const bool isPaid = std::ranges::all_of(due, [](const auto& rest) { return rest.second == 0; });
  return isPaid ? SUCCESS : WRONG_COST_ITEMS;
}

NpcExchangeTradeResponse Trade(Call& call, const NpcExchangeTradeRequest& request) {
  using Code = NpcExchangeTradeResponseCode;
  const AllMasterdata& master = call.Content.Master();
  const auto* exchange = FindId(master.MasterExchanges, request.MasterExchangeId);
  const auto* lineup = FindId(master.MasterExchangeLineups, request.MasterExchangeLineupId);
  // Both ids come from the request, so the offer must also belong to the exchange that was named.
  if (!exchange || !lineup || lineup->GroupId != exchange->ExchangeLineupGroupId) {
    return {Code::NOT_FOUND_EXCHANGE};
  }
  if (!IsBetween(call.Now, lineup->OpenAt, lineup->CloseAt.value_or(DateTime::MaxValue()))) {
    return {Code::OUT_OF_TERM};
  }
  // Read before Pay, so a sold-out offer or a used-up limit is reported before any item is taken.
  const NpcExchangeLineup state = StateOf(call, *lineup);
  // An offer without Stocks has no common limit, and its RestStocks is not looked at. The same
  // goes for UserLimit below.
  if (lineup->Stocks && !state.RestStocks) return {Code::NO_STOCKS};
  if (lineup->UserLimit && !state.RestUserLimit) return {Code::REACHED_USER_LIMIT};
  const Code paid = Pay(call, lineup->ExchangeCostGroupId, request.CostItemIds);
  if (paid != Code::SUCCESS) return {paid};
  // This row is what StateOf counts next time, for the stock as well as for the character's own
  // limit.
  call.Db.Run("INSERT INTO trades (character_id, lineup_id, traded_at) VALUES (?, ?, ?)",
              call.CharacterId, lineup->Id, call.Now);
  GrantItem(call, {.Owner = call.CharacterId, .MasterItemId = lineup->ItemId});
  return {};
}

std::vector<MasterNpcOmikujiRate> SlipsOf(const Call& call, const MasterNpcOmikuji& lottery) {
  std::vector<MasterNpcOmikujiRate> slips;
  for (const MasterNpcOmikujiRate& row : call.Content.Master().MasterNpcOmikujiRates) {
    if (row.GroupId == lottery.NpcOmikujiRateGroupId) slips.push_back(row);
  }
  return slips;
}

// Each slip comes with whether this character has drawn it, however long ago.
NpcOmikujiGetInfoResponse ListSlips(Call& call, const NpcOmikujiGetInfoRequest& request) {
  const auto* lottery = FindId(call.Content.Master().MasterNpcOmikujis, request.MasterNpcOmikujiId);
  if (!lottery) return {.ResponseCode = NpcOmikujiGetInfoResponseCode::NOT_FOUND};
  NpcOmikujiGetInfoResponse response;
  response.Items.Edit();
  for (const MasterNpcOmikujiRate& slip : SlipsOf(call, *lottery)) {
    const auto drawn = call.Db.First("SELECT 1 FROM draws WHERE character_id = ? AND slip_id = ?",
                                     call.CharacterId, slip.Id);
    response.Items.Add({slip.Id, drawn.has_value()});
  }
  return response;
}

// Heavier slips come up more often; none when there is nothing to draw.
std::int32_t PickSlip(const std::vector<MasterNpcOmikujiRate>& slips) {
  // Each slip owns a stretch of the numbers below the total as long as its weight. With weights 1,
  // 3 and 6 the total is 10, and a ticket of 5 becomes 4 after the first slip and 1 after the
  // second, which is below 6: the third slip is drawn.
  std::int64_t weight = 0;
  for (const MasterNpcOmikujiRate& slip : slips) weight += slip.Weight;
  // Also keeps the remainder below from dividing by zero when the list is empty. Draw takes 0 for
  // no slip.
  if (weight <= 0) return 0;
  std::uint32_t random = 0;
  std::memcpy(&random, RandomBytes(sizeof random).data(), sizeof random);
  std::int64_t ticket = random % weight;
  for (const MasterNpcOmikujiRate& slip : slips) {
    if (ticket < slip.Weight) return slip.Id;
    ticket -= slip.Weight;
  }
  // Not reached with a positive total: the ticket is below the sum of the weights, so one of the
  // slips takes it.
  return 0;
}

// Of those who wait, and of their crowds (see Accounts.h), who has drawn lets the others go first.
std::string NextToDraw(Call& call, std::int32_t lotteryId) {
  // How long a crowd's last draw counts against its members. Older ones are left out of crowds, so
  // their members sort like those of a crowd that hasn't drawn.
  constexpr TimeSpan Memory = TimeSpan::FromMinutes(10);
  // The caller is added to those who asked within PatienceForDraw, so there is a row to read even
  // when nobody is queued. First comes whose crowd drew longest ago, then who did so personally,
  // and on a tie the caller. NULL sorts first in SQLite, so not having drawn is best. If the crowd
  // of A drew 2 minutes ago, that of B 5 minutes ago and that of C not at all, the order is C, B,
  // A. An account without an address is a crowd of its own.
  return call.Db
      .First(
          "WITH crowds AS MATERIALIZED (SELECT coalesce(address, user_id) AS crowd, "
          "max(drawn_at) AS at FROM draws JOIN characters USING (character_id) "
          "JOIN accounts ON accounts.id = account_id WHERE lottery_id = ?1 AND drawn_at > ?4 "
          "GROUP BY crowd) "
          "SELECT waiting.character_id FROM (SELECT character_id FROM draw_queue "
          "WHERE lottery_id = ?1 AND asked_at > ?3 UNION SELECT ?2) AS waiting "
          "JOIN characters USING (character_id) JOIN accounts ON accounts.id = account_id ORDER BY "
          "(SELECT at FROM crowds WHERE crowd = coalesce(address, user_id)), "
          "(SELECT max(drawn_at) FROM draws WHERE lottery_id = ?1 "
          "AND character_id = waiting.character_id), waiting.character_id <> ?2 LIMIT 1",
          lotteryId, call.CharacterId, call.Now - PatienceForDraw, call.Now - Memory)
      ->Text("character_id");
}

// While one person draws, the others wait.
bool IsOwnTurn(Call& call, const MasterNpcOmikuji& lottery) {
  // A draw by somebody else within the last BlockDuration seconds blocks the lottery; the caller's
  // own draw doesn't. After that it takes being first in NextToDraw as well.
  const TimeSpan turn = TimeSpan::FromSeconds(lottery.BlockDuration);
  return !call.Db.First(
             "SELECT 1 FROM draws WHERE lottery_id = ? AND character_id <> ? AND drawn_at > ?",
             lottery.Id, OwnCharacter(call), call.Now - turn) &&
         NextToDraw(call, lottery.Id) == call.CharacterId;
}

NpcOmikujiLotteryResponse Draw(Call& call, const NpcOmikujiLotteryRequest& request) {
  using Code = NpcOmikujiLotteryResponseCode;
  const auto* lottery = FindId(call.Content.Master().MasterNpcOmikujis, request.MasterNpcOmikujiId);
  if (!lottery) return {.ResponseCode = Code::NOT_FOUND};
  if (!IsOwnTurn(call, *lottery)) {
    // Asking again renews asked_at. Whoever stops asking drops out of NextToDraw after
    // PatienceForDraw, so nobody has to be removed for the others to move up.
    call.Db.Run(
        "INSERT OR REPLACE INTO draw_queue (lottery_id, character_id, asked_at) VALUES (?, ?, ?)",
        lottery->Id, call.CharacterId, call.Now);
    // The answer is a refusal, but the place in the queue must outlast it, or the others would
    // never see that this character waits.
    call.CountsAnyway = true;
    return {.ResponseCode = Code::OCCUPIED};
  }
  // Picked before anything is written, so a lottery without slips leaves queue and draws as they
  // were.
  const std::int32_t slip = PickSlip(SlipsOf(call, *lottery));
  if (!slip) return {.ResponseCode = Code::NOT_FOUND};
  // Left in the queue, the character would go on counting as waiting until PatienceForDraw had run
  // out.
  call.Db.Run("DELETE FROM draw_queue WHERE lottery_id = ? AND character_id = ?", lottery->Id,
              call.CharacterId);
  // The time stored here starts the turn that IsOwnTurn keeps for this character, and puts
  // character and crowd further back in NextToDraw.
  call.Db.Run(
      "INSERT OR REPLACE INTO draws (character_id, slip_id, lottery_id, drawn_at) "
      "VALUES (?, ?, ?, ?)",
      call.CharacterId, slip, lottery->Id, call.Now);
  HandOutRewards(call);
  return {.MasterNpcOmikujiRateId = slip};
}

// Starts out complete, and each page without a stamp undoes that, so a card without pages counts
// as complete. Stamp calls this after its insert to have the new stamp included.
StampCard ProgressOf(Call& call, const MasterStampCard& card) {
  StampCard progress{.MasterStampCardId = card.Id, .IsCompleted = true};
  progress.Pages.Edit();
  for (const MasterStampCardPage& page : call.Content.Master().MasterStampCardPages) {
    if (page.GroupId != card.StampCardPageGroupId) continue;
    const bool isReceived =
        call.Db
            .First("SELECT 1 FROM stamps WHERE character_id = ? AND page_id = ?", call.CharacterId,
                   page.Id)
            .has_value();
    progress.Pages.Add({page.Id, isReceived});
    progress.IsCompleted &= isReceived;
  }
  return progress;
}

ItemGetStampCardResponse GetStampCard(Call& call, const ItemGetStampCardRequest& request) {
  using Code = ItemGetStampCardResponseCode;
  const auto item = FindOwnItem(call, request.ItemId);
  if (!item) return {.ResponseCode = Code::NOT_FOUND_ITEM};
  // The request names an item the character owns, not a card; the card is found by the kind of
  // that item.
  const auto* card = FindRow(call.Content.Master().MasterStampCards, [&](const auto& row) {
    return row.ItemId == item->Number("master_item_id");
  });
  if (!card) return {.ResponseCode = Code::INVALID_ITEM_TYPE};
  return {.StampCard = ProgressOf(call, *card)};
}

// Whoever gets the first stamp gets the card with it.
void GrantCard(Call& call, const MasterStampCard& card) {
  // Looks for the item and not for earlier stamps, so a character who no longer has the card gets
  // it again with the next stamp, even a repeated one.
  if (call.Db.First("SELECT 1 FROM items WHERE character_id = ? AND master_item_id = ?",
                    call.CharacterId, card.ItemId)) {
    return;
  }
  GrantItem(call, {.Owner = call.CharacterId, .MasterItemId = card.ItemId});
}

// Next to somebody who gives this stamp.
bool IsAtStamp(Call& call, const MasterStampCard& card, const MasterStampCardPage& page) {
  const AllMasterdata& master = call.Content.Master();
  // One NPC has to fit in everything: its script gives this page of this card, it is there now,
  // and the caller is in its area. A row that lacks Param1 or Param2 never matches, as an empty
  // optional equals no value.
  return std::ranges::any_of(master.MasterNpcs, [&](const MasterNpc& npc) {
    const auto gives = [&](const MasterNpcAi& row) {
      return row.ActionId == NPCActionType::StampCollect && row.NpcAiGroupId == npc.NpcAiGroupId &&
             row.Param1 == card.Id && row.Param2 == page.Id;
    };
    return IsThere(call, npc) && FindRow(master.MasterNpcAi, gives) &&
           Admission::IsInArea(call, npc.AreaId);
  });
}

NpcStampCardReceiveResponse Stamp(Call& call, const NpcStampCardReceiveRequest& request) {
  using Code = NpcStampCardReceiveResponseCode;
  const AllMasterdata& master = call.Content.Master();
  const auto* card = FindId(master.MasterStampCards, request.MasterStampCardId);
  const auto* page = FindId(master.MasterStampCardPages, request.MasterStampCardPageId);
  if (!card || !page || page->GroupId != card->StampCardPageGroupId) {
    return {.ResponseCode = Code::NOT_FOUND_STAMP_CARD};
  }
  // The expo's card has its own dates and needs an open expo besides. For other cards IsExpoOpen
  // isn't asked.
  const bool isClosed = card == ExpoStampCard(call) && !IsExpoOpen(call);
  if (!IsBetween(call.Now, card->OpenAt, card->CloseAt) || isClosed ||
      !IsAtStamp(call, *card, *page)) {
    return {.ResponseCode = Code::OUT_OF_TERM};
  }

  // A stamp received before is no error: the answer shows the same progress with IsAlreadyReceived
  // set, and no rewards.
  const bool isNew =
      call.Db.Run("INSERT OR IGNORE INTO stamps (character_id, page_id) VALUES (?, ?)",
                  OwnCharacter(call), page->Id) > 0;
  GrantCard(call, *card);
  const StampCard progress = ProgressOf(call, *card);
  NpcStampCardReceiveResponse response{.StampCard = progress,
                                       .MasterStampCardPageId = page->Id,
                                       .IsAlreadyReceived = !isNew,
                                       .IsComplete = progress.IsCompleted};
  response.Items.Edit();
  const auto stamps = std::ranges::count_if(progress.Pages, &StampCardPage::IsReceived);
  for (const MasterStampCardReward& reward : master.MasterStampCardRewards) {
    // Compared for equality, so each reward falls due at one number of stamps only. With rewards
    // at 3 and 5, the third stamp brings the first, the fourth nothing and the fifth the second.
    // Without isNew, repeating the request at 3 stamps would bring the first again.
    const bool isDue =
        isNew && reward.GroupId == card->StampCardRewardGroupId && reward.RequiredCount == stamps;
    for (std::int32_t i = 0; isDue && i < reward.ItemAmount; ++i) {
      response.Items.Add(
          GrantItem(call, {.Owner = call.CharacterId, .MasterItemId = reward.ItemId}));
    }
  }
  return response;
}

}  // namespace

// GetStampCard belongs to the item API but is registered here, as it shares ProgressOf with Stamp.
void AddNpcHandlers(Handlers& handlers) {
  handlers.On(NpcApi::NpcFlagListPost, ListNpcFlags);
  handlers.On(NpcApi::NpcGetFlagPost, GetNpcFlag);
  handlers.On(NpcApi::NpcUpdateFlagPost, SetNpcFlags);
  handlers.On(NpcApi::NpcReceiveItemPost, ReceiveFromNpc);
  handlers.On(NpcApi::NpcExchangeListPost, ListLineups);
  handlers.On(NpcApi::NpcExchangeTradePost, Trade);
  handlers.On(NpcApi::NpcOmikujiGetInfo, ListSlips);
  handlers.On(NpcApi::NpcOmikujiLottery, Draw);
  handlers.On(NpcApi::NpcStampCardReceivePost, Stamp);
  handlers.On(ItemApi::ItemGetStampCardPost, GetStampCard);
}

}  // namespace Zorvan
