/*
 * Gives out login bonuses by the day and the rewards of campaigns for linked accounts, all as
 * presents to the character. NextDay alone decides whether a visit counts and as which day;
 * Receive stores that day and leaves its reward, and ListReceivable asks the same question without
 * changing anything. CountLastVisit runs Receive once more as of the previous visit, so a day that
 * was never claimed is not lost. The tables login_bonuses and id_campaigns remember what has been
 * given.
 */
#include "app/api/ops/idcampaign/IdCampaignApi.h"
#include "app/api/ops/loginbonus/LoginBonusApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/handlers/LastVisit.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/store/Accounts.h"
#include "city/store/CityDay.h"
#include "city/store/Items.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

// Sorted by PageCount, since LeaveReward walks the pages in order and takes the days of each from
// the total.
std::vector<MasterLoginBonusPage> PagesOf(const Call& call, const MasterLoginBonus& bonus) {
  std::vector<MasterLoginBonusPage> pages;
  for (const auto& page : call.Content.Master().MasterLoginBonusPages) {
    if (page.GroupId == bonus.LoginBonusPageGroupId) pages.push_back(page);
  }
  std::sort(pages.begin(), pages.end(),
            [](const auto& a, const auto& b) { return a.PageCount < b.PageCount; });
  return pages;
}

// The day that a visit now would count as; 0 when it counts for nothing. After its last page a
// lasting bonus begins anew, one for a limited time has ended.
std::int32_t NextDay(Call& call, const MasterLoginBonus& bonus) {
  // Without a character there is nobody to leave a present for, so such a visit does not use up a
  // day.
  if (!IsBetween(call.Now, bonus.OpenAt, bonus.CloseAt) || call.CharacterId.empty()) return 0;
  std::int32_t days = 0;
  for (const auto& page : PagesOf(call, bonus)) days += page.TotalCount;
  // One that comes back begins anew.
  const auto counted = call.Db.First(
      "SELECT * FROM login_bonuses WHERE account_id = ? AND bonus_id = ? AND counted_at >= ?",
      call.AccountId, bonus.Id, bonus.OpenAt);
  // The first visit of this run is day 1, unless the bonus has no days at all.
  if (!counted) return days > 0 ? 1 : 0;
  // Days are the city's, not spans of 24 hours. The comparison also stops a call for an earlier
  // moment, as CountLastVisit makes, when a later day has been counted.
  if (CityDay::NumberOf(counted->Date("counted_at")) >= CityDay::NumberOf(call.Now)) return 0;
  if (counted->Int("count") < days) return counted->Int("count") + 1;
  // With two pages of 7 days there are 14: after a count of 13 comes 14, and after 14 a NORMAL
  // bonus returns to 1 while others give 0.
  return bonus.Type == EnumLoginBonusType::NORMAL ? 1 : 0;
}

// Who has a thing already that is of use once gets something to trade in instead.
std::int32_t Useful(Call& call, std::int32_t itemId) {
  const auto& materials = call.Content.Master().MasterMaterials;
  const bool isOfNoUse = IsOfUseOnce(call, itemId) && Owns(call, itemId);
  // The first material stands in. Without any materials the item is given again.
  return isOfNoUse && !materials.empty() ? materials[0].ItemId : itemId;
}

void LeaveReward(Call& call, const MasterLoginBonus& bonus, std::int32_t day) {
  for (const auto& page : PagesOf(call, bonus)) {
    // Turns the day of the whole bonus into one of a page. With pages of 7 and 7, day 9 passes the
    // first and becomes day 2 of the second.
    if (day > page.TotalCount) {
      day -= page.TotalCount;
      continue;
    }
    for (const auto& reward : call.Content.Master().MasterLoginBonusRewards) {
      // Several rewards may share a day; each becomes a present of its own.
      if (reward.GroupId != page.LoginBonusRewardGroupId || reward.Count != day) continue;
      NewPresent present{.To = call.CharacterId,
                         .MasterItemId = Useful(call, reward.ItemId),
                         .Title = bonus.PresentHead,
                         .TitleEn = bonus.PresentHeadEn,
                         .Text = bonus.PresentBody,
                         .TextEn = bonus.PresentBodyEn};
      // The app has promised the thing itself.
      const MasterItem* promised = MasterOf(call, reward.ItemId);
      if (promised && present.MasterItemId != reward.ItemId) {
        present.Title = "「" + promised->Name.Str() + "」のかわりに";
        present.TitleEn = "In place of “" + promised->NameEn.Str() + "”";
      }
      LeavePresent(call, present);
    }
    return;
  }
}

// Goes through all bonuses, and may count a day for several in one call. A second call on the same
// day finds each of them counted and gives nothing.
LoginBonusReceiveResponse Receive(Call& call) {
  LoginBonusReceiveResponse response;
  response.LoginBonuses.Edit();
  bool isNewDay = false;
  for (const MasterLoginBonus& bonus : call.Content.Master().MasterLoginBonuses) {
    const std::int32_t day = NextDay(call, bonus);
    if (!day) continue;
    // Stored before the reward is left. It replaces the row of an earlier run, which NextDay has
    // ignored because it is older than OpenAt.
    call.Db.Run(
        "INSERT OR REPLACE INTO login_bonuses (account_id, bonus_id, count, counted_at) "
        "VALUES (?, ?, ?, ?)",
        call.AccountId, bonus.Id, day, call.Now);
    LeaveReward(call, bonus, day);
    response.LoginBonuses.Add({bonus.Id, day, call.Now});
    isNewDay |= bonus.Type == EnumLoginBonusType::NORMAL;
  }
  // However many NORMAL bonuses were counted, the visit is one.
  if (isNewDay) {
    // SQLite works out both right-hand sides from the old row, so visits + 1 is the new count in
    // both places. Once it reaches DaysOfNewcomer the address is cleared.
    call.Db.Run(
        "UPDATE accounts SET visits = visits + 1, address = iif(visits + 1 < ?, address, NULL) "
        "WHERE id = ?",
        DaysOfNewcomer, call.AccountId);
  }
  return response;
}

LoginBonusReceivableListResponse ListReceivable(Call& call) {
  LoginBonusReceivableListResponse response;
  response.MasterLoginBonusIds.Edit();
  for (const MasterLoginBonus& bonus : call.Content.Master().MasterLoginBonuses) {
    if (NextDay(call, bonus)) response.MasterLoginBonusIds.Add(bonus.Id);
  }
  return response;
}

IdCampaignReceiveResponse ReceiveCampaign(Call& call, const IdCampaignReceiveRequest& request) {
  using Code = IdCampaignReceiveResponseCode;
  // The checks run before anything is written, so a refusal does not use up the campaign.
  const auto* campaign =
      FindId(call.Content.Master().MasterIdCampaign, request.MasterIdCampaignId);
  if (!campaign) return {Code::NOT_EXIST_CAMPAIGN};
  if (!IsBetween(call.Now, campaign->OpenAt, campaign->CloseAt)) return {Code::OUT_OF_DATE};
  // One '1' anywhere in social_links is enough.
  const bool isLinked =
      call.Db.Number("SELECT count(*) FROM accounts JOIN id_users ON id_users.id = id_user "
                     "WHERE accounts.id = ? AND instr(social_links, '1')",
                     call.AccountId) > 0;
  if (!isLinked || call.CharacterId.empty()) return {Code::HAS_NOT_ACHEIVED};
  // An ignored insert changes no row, which is how a second claim is recognised; this needs the
  // pair of account and campaign to be unique.
  if (!call.Db.Run("INSERT OR IGNORE INTO id_campaigns (account_id, campaign_id) VALUES (?, ?)",
                   call.AccountId, campaign->Id)) {
    return {Code::HAS_RECEIVED};
  }
  const std::pair<std::int32_t, std::int32_t> rewards[] = {
      {campaign->ItemId1, campaign->ItemAmount1}, {campaign->ItemId2, campaign->ItemAmount2},
      {campaign->ItemId3, campaign->ItemAmount3}, {campaign->ItemId4, campaign->ItemAmount4},
      {campaign->ItemId5, campaign->ItemAmount5}};
  for (const auto& [item, amount] : rewards) {
    // An item of 0 marks an unused slot. An amount of 3 leaves three presents.
    for (std::int32_t i = 0; item && i < amount; ++i) {
      LeavePresent(call, {.To = call.CharacterId,
                          .MasterItemId = item,
                          .Title = campaign->PresentTitle,
                          .TitleEn = campaign->PresentTitleEn,
                          .Text = campaign->PresentText,
                          .TextEn = campaign->PresentTextEn});
    }
  }
  return {};
}

}  // namespace

// Must run before last_seen is moved on to today, or the early return below always applies. The
// account has to exist, since its row is used unchecked.
void CountLastVisit(Call& call, std::int64_t account) {
  const auto last =
      *call.Db.First("SELECT character_id, last_seen FROM accounts WHERE id = ?", account);
  const DateTime seen = last.Date("last_seen");
  if (CityDay::NumberOf(seen) >= CityDay::NumberOf(call.Now)) return;
  // The week may have ended since, and its presents with it.
  const auto content = call.Content.At(seen);
  // The same request, but with the time, content and character of the last visit. Seen on Monday
  // and back on Thursday, this counts Monday if nothing has yet, and the days between stay
  // uncounted.
  Call then{.Town = call.Town,
            .Db = call.Db,
            .Content = *content,
            .Http = call.Http,
            .Now = seen,
            .AccountId = account,
            .CharacterId = last.Text("character_id")};
  // The answer is dropped: the presents are left and the days stored, which is all that is wanted
  // here.
  Receive(then);
}

void AddBonusHandlers(Handlers& handlers) {
  handlers.On(LoginBonusApi::LoginBonusReceivePost, Receive);
  handlers.On(LoginBonusApi::LoginBonusReceivableListPost, ListReceivable);
  handlers.On(IdCampaignApi::IdCampaignReceive, ReceiveCampaign);
}

}  // namespace Zorvan
