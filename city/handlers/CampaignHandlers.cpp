/*
 * Takes applications to campaigns, answers questions about which ones an account has applied to,
 * and leaves the rewards as presents. A campaign has its texts and rewards in one master table and
 * its period in the lottery that points to it, so Apply needs both rows. Applications are counted
 * from the lottery's opening date on, which lets a campaign that returns start afresh. Rewards are
 * left for the first application of a run only.
 */
#include "app/api/ops/photocontest/PhotoContestCampaignApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/content/UserText.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/server/HttpError.h"
#include "city/store/Characters.h"
#include "city/store/Items.h"
#include "city/store/Paging.h"
#include "city/store/Rewards.h"
#include "engine/json/JsonValue.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

// For each single answer; the two limits below are for all that an account sends in one campaign.
constexpr std::size_t LongestAnswer = 200;
// Of one account, while the campaign lasts.
constexpr std::int64_t MostApplications = 50, MostApplicationBytes = 64 << 10;

bool AreInputsSound(const Call& call, const MasterApplyCampaign& campaign,
                    const List<String>& inputs) {
  const auto& fields = call.Content.Master().MasterApplyCampaignInputFields.Items();
  const auto expected = std::ranges::count(fields, campaign.InputFieldGroupId,
                                           &MasterApplyCampaignInputField::GroupId);
  // The number of answers has to match the campaign's fields exactly, so a missing or an extra one
  // is refused like a bad one.
  return std::ssize(inputs.Items()) == expected &&
         std::ranges::all_of(inputs.Items(), [&](const String& input) {
           return !input.empty() && IsParagraph(input, LongestAnswer) && !HasBannedWord(call, input);
         });
}

void LeaveRewards(Call& call, const MasterApplyCampaign& campaign) {
  // A slot may lack its item or its amount, unlike in tables where 0 means none.
  const std::pair<std::optional<std::int32_t>, std::optional<std::int32_t>> rewards[] = {
      {campaign.RewardItemId1, campaign.RewardAmount1},
      {campaign.RewardItemId2, campaign.RewardAmount2},
      {campaign.RewardItemId3, campaign.RewardAmount3},
      {campaign.RewardItemId4, campaign.RewardAmount4},
      {campaign.RewardItemId5, campaign.RewardAmount5}};
  for (const auto& [item, amount] : rewards) {
    // Without an item the slot is skipped, and without an amount it gives one. An amount of 2
    // leaves two presents.
    for (std::int32_t i = 0; item && i < amount.value_or(1); ++i) {
      LeavePresent(call, {.To = call.CharacterId,
                          .MasterItemId = *item,
                          .Title = campaign.Name,
                          .TitleEn = campaign.NameEn});
    }
  }
}

// The app sets this flag too, but may be gone before it gets to that. With the entry it goes when
// the campaign ends.
void MarkAsApplied(Call& call, const MasterShopLottery& lottery) {
  EnterLottery(call, lottery.Id);
  // The time is bound once and used as both created_at and updated_at. A flag the app has already
  // set is replaced.
  call.Db.Run(
      "INSERT OR REPLACE INTO flags (account_id, label, value, created_at, updated_at) "
      "VALUES (?1, ?2, '1', ?3, ?3)",
      call.AccountId, std::string(LotteryFlag) + std::to_string(lottery.Id), call.Now);
}

PhotoContestCampaignApplyPostResponse Apply(Call& call,
                                            const PhotoContestCampaignApplyPostRequest& request) {
  using Code = PhotoContestCampaignResponseCode;
  // Called for its check alone; what it returns is not used.
  OwnCharacter(call);
  const AllMasterdata& master = call.Content.Master();
  const auto* campaign = FindId(master.MasterApplyCampaigns, request.CampaignId);
  // The link goes from the lottery to the campaign, hence the search by ApplyCampaignId and not by
  // id.
  const auto* lottery = FindRow(master.MasterShopLotteries, [&](const MasterShopLottery& row) {
    return row.ApplyCampaignId == request.CampaignId;
  });
  if (!campaign || !lottery) return {Code::CAMPAIGN_NOT_FOUND};
  if (!IsBetween(call.Now, lottery->OpenDate, lottery->CloseDate)) return {Code::OUT_OF_PERIOD};
  if (!AreInputsSound(call, *campaign, request.Inputs)) return {Code::INVALID_INPUT};
  // Has to be asked before the insert below, which would make it true for everybody.
  const bool hasApplied = call.Db.Number(
      "SELECT count(*) FROM applications WHERE account_id = ? AND campaign_id = ? "
      "AND applied_at >= ?",
      call.AccountId, campaign->Id, lottery->OpenDate);
  if (hasApplied && campaign->Type == EnumApplyCampaignType::ONE_TIME) {
    return {Code::ALREADY_APPLIED};
  }

  // Kept as one JSON list in the order of the fields.
  JsonValue::List inputs;
  for (const String& input : request.Inputs) inputs.emplace_back(input.Str());
  call.Db.Run(
      "INSERT INTO applications (account_id, campaign_id, inputs, applied_at) VALUES (?, ?, ?, ?)",
      call.AccountId, campaign->Id, JsonValue(std::move(inputs)).Write(), call.Now);
  // Asked after the insert, so the new application is included: the 50th passes and the 51st is
  // refused. The cast to BLOB makes length count bytes, of which 65536 are allowed; as text it
  // would count characters.
  if (call.Db.Number("SELECT count(*) > ? OR sum(length(CAST(inputs AS BLOB))) > ? FROM applications "
                     "WHERE account_id = ? AND campaign_id = ? AND applied_at >= ?",
                     MostApplications, MostApplicationBytes, call.AccountId, campaign->Id,
                     lottery->OpenDate)) {
    throw HttpError(429, "too many applications");
  }
  // Only a ONE_TIME campaign is marked, since the others may be applied to again.
  if (campaign->Type == EnumApplyCampaignType::ONE_TIME) MarkAsApplied(call, *lottery);
  if (!hasApplied) {
    LeaveRewards(call, *campaign);
    return {};
  }
  // The application has been stored although the code says that there is no further reward, so
  // this answer must not be taken for a failure.
  call.CountsAnyway = true;
  return {Code::REWARD_ALREADY_RECEIVED};
}

PhotoContestCampaignGetAppliedPostResponse ListApplied(
    Call& call, const PhotoContestCampaignGetAppliedPostRequest& request) {
  PhotoContestCampaignGetAppliedPostResponse response;
  response.Campaigns.Edit();
  const Paging page(request.Offset, request.Limit);
  // One row per campaign with the number of applications from all its runs, not just the current
  // one. The order by id keeps the pages apart.
  for (const DatabaseRow& row : call.Db.All(
           "SELECT campaign_id, count(*) AS times FROM applications WHERE account_id = ? "
           "GROUP BY campaign_id ORDER BY campaign_id LIMIT ? OFFSET ?",
           call.AccountId, page.Limit, page.Offset)) {
    response.Campaigns.Add({row.Int("campaign_id"), row.Int("times")});
  }
  return response;
}

}  // namespace

// Both operations go by the account of the call, so neither request names one.
void AddCampaignHandlers(Handlers& handlers) {
  handlers.On(PhotoContestCampaignApi::PhotoContestCampaignApplyPost, Apply);
  handlers.On(PhotoContestCampaignApi::PhotoContestCampaignGetAppliedPost, ListApplied);
}

}  // namespace Zorvan
