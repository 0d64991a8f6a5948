/*
 * Gives new characters what they begin with, and later leaves badges and lottery prizes in the
 * present boxes. EnterLottery notes an entry with the moment of its draw. The first HandOutRewards
 * after that moment holds the draw, whoever calls, and deletes the entries, which keeps it from
 * being held again. Then it looks after the signed-in character: badges that are due, and prizes
 * that they haven't heard of yet.
 */
#include "city/store/Rewards.h"

#include <algorithm>
#include <set>

#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/push/PushService.h"
#include "city/server/Call.h"
#include "city/store/Currency.h"
#include "city/store/Items.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

constexpr std::int64_t WelcomeMoney = 1000;

// How far the signed-in character has come.
std::int64_t Progress(Call& call, EnumBadgeGoal goal) {
  const auto count = [&](const char* query) { return call.Db.Number(query, call.CharacterId); };
  const auto ofAccount = [&](const char* query) { return call.Db.Number(query, call.AccountId); };
  // Visits and purchases are counted for the account, so all its characters share them; the rest
  // is the character's own.
  switch (goal) {
    case EnumBadgeGoal::FRIENDS:
      return count("SELECT count(*) FROM friends WHERE character_id = ?");
    case EnumBadgeGoal::VISITS:
      return ofAccount("SELECT visits FROM accounts WHERE id = ?");
    case EnumBadgeGoal::PURCHASES:
      return ofAccount("SELECT count(*) FROM purchases WHERE account_id = ?");
    case EnumBadgeGoal::PRESENTS:
      // A counter is read here, not the presents themselves, so it doesn't fall when their rows
      // go.
      return count("SELECT presents_sent FROM characters WHERE character_id = ?");
    case EnumBadgeGoal::FURNITURE:
      return count(
          "SELECT count(*) FROM room_objects JOIN rooms USING (room_id) "
          "WHERE character_id = ? AND attribute = 1");
    case EnumBadgeGoal::SLIPS:
      return count("SELECT count(*) FROM draws WHERE character_id = ?");
    case EnumBadgeGoal::PHRASES:
      return count("SELECT count(*) FROM phrases WHERE character_id = ?");
  }
  // A value outside the enum counts as no progress.
  return 0;
}

void LeaveBadges(Call& call) {
  for (const BadgeGoal& goal : call.Content.BadgeGoals) {
    // Owning is asked first, which saves the count for badges already won. With a Count of 10, the
    // tenth wins.
    if (Owns(call, goal.ItemId) || Progress(call, goal.Goal) < goal.Count) continue;
    LeavePresent(call, {.To = call.CharacterId,
                        .MasterItemId = goal.ItemId,
                        .Text = "新しいバッジを手に入れました。",
                        .TextEn = "You have won a new badge."});
    PushService::TellOfPrize(call, call.CharacterId, goal.ItemId, "バッジ", "the badge");
  }
}

// As their lots come up. Each crowd (see Accounts.h) has one, and its others follow when everybody's have
// been drawn.
std::vector<DatabaseRow> EntrantsOf(Call& call, std::int32_t lotteryId) {
  // Each address numbers its entries in random order, and all with number 1 come before those with
  // number 2. If three entries share an address and a fourth has its own, the first two lots are
  // one of the three and the fourth. An account without an address is a crowd of its own.
  return call.Db.All(
      "SELECT accounts.character_id FROM lottery_entries JOIN accounts ON accounts.id = account_id "
      "WHERE lottery_id = ? AND drawn_at <= ? AND accounts.character_id NOT NULL ORDER BY "
      "row_number() OVER (PARTITION BY coalesce(address, user_id) ORDER BY random()), random()",
      lotteryId, call.Now);
}

// Whoever has won is out of the next prize's draw, and nobody wins what is of no use to them.
void Draw(Call& call, const LotteryPrize& prize, std::vector<DatabaseRow>& entrants) {
  const bool isOfUseOnce = IsOfUseOnce(call, prize.ItemId);
  for (std::int32_t left = prize.Winners; left > 0; --left) {
    // The list is shuffled already, so the first who can use the prize wins it. Those passed over
    // stay in the list for the next prize.
    const auto winner = std::ranges::find_if(entrants, [&](const DatabaseRow& entrant) {
      return !isOfUseOnce || !Owns(call, entrant.Text("character_id"), prize.ItemId);
    });
    // Prizes that nobody left can use are not given out.
    if (winner == entrants.end()) return;
    // Copied before the erasure, which makes the iterator invalid.
    const std::string character = winner->Text("character_id");
    entrants.erase(winner);
    LeavePresent(call, {.To = character,
                        .MasterItemId = prize.ItemId,
                        .Title = prize.Title,
                        .TitleEn = prize.TitleEn,
                        .Text = prize.Text,
                        .TextEn = prize.TextEn});
  }
}

void EndLottery(Call& call, std::int32_t lotteryId) {
  // Read once for all prizes of the lottery, as Draw takes its winners out of this list.
  std::vector<DatabaseRow> entrants = EntrantsOf(call, lotteryId);
  for (const LotteryPrize& prize : call.Content.LotteryPrizes) {
    if (prize.LotteryId == lotteryId) Draw(call, prize, entrants);
  }
  // Flags go before entries, because this statement finds the accounts through the entries. For
  // lottery 7 the label is Shop_7. Accounts that have won nothing lose theirs too.
  call.Db.Run(
      "DELETE FROM flags WHERE label = ?2 || ?1 AND account_id IN "
      "(SELECT account_id FROM lottery_entries WHERE lottery_id = ?1 AND drawn_at <= ?3)",
      lotteryId, LotteryFlag, call.Now);
  call.Db.Run("DELETE FROM lottery_entries WHERE lottery_id = ? AND drawn_at <= ?", lotteryId,
              call.Now);
}

// Most winners are away when their prize is drawn, so they hear of it when they are here. What is
// one of a kind has its own messenger.
void TellOfPrizes(Call& call) {
  for (const DatabaseRow& present :
       call.Db.All("SELECT id, master_item_id, title FROM presents WHERE character_id = ? "
                   "AND from_id = '' AND opened_at IS NULL AND is_announced = 0 "
                   "AND (expires_at IS NULL OR expires_at > ?) ORDER BY id DESC",
                   call.CharacterId, call.Now)) {
    const std::int32_t item = present.Int("master_item_id");
    const MasterItem* master = MasterOf(call, item);
    // A present doesn't say that it was won, so it is known by having both the item and the title
    // of a prize. Others stay unannounced and are looked at again the next time.
    const bool isPrize = FindRow(call.Content.LotteryPrizes, [&](const LotteryPrize& prize) {
      return prize.ItemId == item && prize.Title == present.Text("title");
    });
    if (!isPrize || !master || master->IsNft) continue;
    call.Db.Run("UPDATE presents SET is_announced = 1 WHERE id = ?", present.Number("id"));
    PushService::TellOfPrize(call, call.CharacterId, item, "抽選で", "the draw:");
  }
}

}  // namespace

void Welcome(Call& call, std::string_view characterId, const std::vector<std::int32_t>& firstLook) {
  const AllMasterdata& master = call.Content.Master();
  // Remembers what has been given here, so that a chosen piece that is also an initial item isn't
  // given twice.
  std::set<std::int32_t> owned;
  const auto grant = [&](std::int32_t item) {
    GrantItem(call, {.Owner = characterId, .MasterItemId = item});
    owned.insert(item);
  };
  for (const MasterInitialItem& row : master.MasterInitialItems) grant(row.ItemId);
  const auto grantWorn = [&](const auto& offered) {
    // Begins anew for each of the three lists, so equal category numbers in two of them don't get
    // in each other's way.
    std::set<std::int32_t> kinds;
    for (const auto& row : offered) {
      const bool isChosen = row.IsTutorial && std::ranges::count(firstLook, row.ItemId) > 0;
      // The order of these tests matters: only a piece that is about to be given may take its
      // category. If 11 and 12 of one category are both chosen, the one that the master data lists
      // first is given.
      if (isChosen && !owned.contains(row.ItemId) && kinds.insert(row.Category).second) {
        grant(row.ItemId);
      }
    }
  };
  grantWorn(master.MasterAvatarBodyParts);
  grantWorn(master.MasterAvatarCostumes);
  grantWorn(master.MasterAvatarAccessories);

  ChangeBalance(call, {.Amount = WelcomeMoney, .Reason = "welcome"});
  for (const WelcomePresent& present : call.Content.WelcomePresents) {
    LeavePresent(call, {.To = characterId,
                        .MasterItemId = present.ItemId,
                        .Title = present.Title,
                        .TitleEn = present.TitleEn,
                        .Text = present.Text,
                        .TextEn = present.TextEn});
  }
}

void HandOutRewards(Call& call) {
  // Comes before the question who is signed in, so that draws don't wait for winners. It also
  // comes before the telling below, so a caller who wins in this very call hears of it at once.
  for (const DatabaseRow& due : call.Db.All(
           "SELECT DISTINCT lottery_id FROM lottery_entries WHERE drawn_at <= ?", call.Now)) {
    EndLottery(call, due.Int("lottery_id"));
  }
  if (call.CharacterId.empty()) return;
  LeaveBadges(call);
  TellOfPrizes(call);
}

bool EnterLottery(Call& call, std::int32_t lotteryId) {
  const auto* lottery = FindId(call.Content.Master().MasterShopLotteries, lotteryId);
  if (!lottery || !IsBetween(call.Now, lottery->OpenDate, lottery->CloseDate)) return false;
  // Who enters again keeps the first entry and still gets true. The later of the two dates counts:
  // with an announcement on the 1st and a close on the 3rd, the draw is on the 3rd, when no more
  // entries come in.
  call.Db.Run(
      "INSERT OR IGNORE INTO lottery_entries (account_id, lottery_id, drawn_at) VALUES (?, ?, ?)",
      call.AccountId, lotteryId, std::max(lottery->LotteryAnnouncementDate, lottery->CloseDate));
  return true;
}

}  // namespace Zorvan
