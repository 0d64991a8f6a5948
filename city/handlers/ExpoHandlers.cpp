/*
 * Serves the Expo: its items, the progress of its tour, the questions about the future, the stamp
 * cards with their page of letters, and the rewards for a report. Most handlers check the request
 * against the master data or the city's content, then read or write rows for the calling
 * character. The stamps table feeds the public page of letters, and HasAllStamps decides both the
 * status of a card and whether a report is rewarded.
 */
#include "app/api/ops/expo/ZivazExpoApi.h"
#include "app/api/ops/npc/NpcApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/handlers/Distinct.h"
#include "city/relay/Admission.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/server/HtmlPage.h"
#include "city/server/HttpError.h"
#include "city/store/Characters.h"
#include "city/store/Expo.h"
#include "city/store/Items.h"
#include "city/store/Language.h"
#include "city/store/Token.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

// Only what the Expo has to give, where it does so and while it is open, and each once.
ZivazExpoItemAddResponse AddItems(Call& call, const ZivazExpoItemAddRequest& request) {
  using enum ZivazExpoItemAddResponseCode;
  ZivazExpoItemAddResponse response;
  response.Items.Edit();
  for (const std::int32_t id : Distinct(request.MasterItemIds)) {
    // An id that the master data does not know gets a code of its own; one that is known but not
    // to be had here and now gets INVALID_ITEM below.
    if (!MasterOf(call, id)) return {NOT_FOUND_ITEM};
    const ExpoItem* thing =
        FindRow(call.Content.ExpoItems, [&](const ExpoItem& row) { return row.ItemId == id; });
    // The order matters: the area is read from the row, so the test for a missing row has to come
    // first.
    if (!thing || !IsExpoOpen(call) || !Admission::IsInArea(call, thing->AreaId)) {
      return {INVALID_ITEM};
    }
    // One copy for each owner. Distinct has already dropped repeated ids, so naming an item twice
    // in one request does not lead here.
    if (Owns(call, id)) return {LIMIT_EXCEEDED};
    response.Items.Add(GrantItem(call, {.Owner = OwnCharacter(call), .MasterItemId = id}));
  }
  return response;
}

ZivazExpoTutorialProgressSaveResponse SaveTour(
    Call& call, const ZivazExpoTutorialProgressSaveRequest& request) {
  SaveExpoTour(call, request);
  return {};
}

ZivazExpoTutorialProgressCompleteResponse FinishTour(Call& call) {
  FinishExpoTour(call);
  return {};
}

ZivazExpoVirtualCpsGetCountResponse CountPresentations(Call& call) {
  return {.Count = static_cast<std::int32_t>(CountOwnAnswers(call))};
}

ZivazExpoVirtualCpsResultResponse TellFuture(Call& call,
                                             const ZivazExpoVirtualCpsResultRequest& request) {
  // The answers are recorded before the futures are added up for the response.
  const auto future = RecordAnswers(call, {request.Choices->Question1, request.Choices->Question2});
  return {.Future = future, .Aggregate = AggregateFutures(call)};
}

ZivazExpoVirtualCpsShowAggregateResponse ShowAggregate(Call& call) {
  return {.Aggregate = AggregateFutures(call)};
}

// The letters are those of the stamps that somebody has collected. Anybody with the address reads
// them.
ZivazExpoCollectLettersPublishUrlResponse PublishLetters(Call& call) {
  // When the character has a row already, the fresh token is dropped and the old one stays, so an
  // address that has been passed on keeps working.
  call.Db.Run("INSERT OR IGNORE INTO expo_letters (character_id, token) VALUES (?, ?)",
              OwnCharacter(call), NewToken());
  // Read back rather than taken from the INSERT, since the token that holds may be an earlier one.
  const auto row =
      call.Db.First("SELECT token FROM expo_letters WHERE character_id = ?", call.CharacterId);
  return {.Url = call.BaseUrl + "/expo/letters/" + row->Text("token")};
}

HttpResponse ShowLetters(Call& call, const PathValues& path) {
  // The first path value is the {token} of the route. Whose stamps are shown depends on it alone,
  // not on who is calling.
  const auto owner =
      call.Db.First("SELECT character_id FROM expo_letters WHERE token = ?", path[0].second);
  const MasterStampCard* card = ExpoStampCard(call);
  if (!owner || !card) throw HttpError(404, "no such page");
  std::string list;
  for (const MasterStampCardPage& page : call.Content.Master().MasterStampCardPages) {
    // The table holds the pages of all cards; those of this card share its page group.
    if (page.GroupId != card->StampCardPageGroupId) continue;
    const bool isStamped = call.Db
                               .First("SELECT 1 FROM stamps WHERE character_id = ? AND page_id = ?",
                                      owner->Text("character_id"), page.Id)
                               .has_value();
    // A page without a stamp keeps its place in the list but not its title, so readers see how
    // many letters are missing and where.
    list += "<li>" + (isStamped ? EscapeHtml(page.Title) : "？") + "</li>";
  }
  return HtmlPage(EscapeHtml(card->Name), "<ul>" + list + "</ul>");
}

NpcStampCardCheckResponse CheckCard(Call& call, const NpcStampCardCheckRequest& request) {
  using Code = NpcStampCardCheckResponseCode;
  using enum EnumNpcStampCardCheckStatus;
  const auto* card = FindId(call.Content.Master().MasterStampCards, request.MasterStampCardId);
  if (!card) return {.ResponseCode = Code::NOT_FOUND_STAMP_CARD};
  if (!IsBetween(call.Now, card->OpenAt, card->CloseAt)) return {.ResponseCode = Code::OUT_OF_TERM};
  NpcStampCardCheckResponse response;
  response.Items.Edit();
  // The card itself is an item, and these are the caller's copies of it.
  for (const DatabaseRow& item :
       call.Db.All("SELECT * FROM items WHERE character_id = ? AND master_item_id = ?",
                   OwnCharacter(call), card->ItemId)) {
    response.Items.Add(ToItemDetails(call, item));
  }
  const bool hasBegun = !response.Items.empty();
  // Without a copy of the card the status is START, whatever stamps there are. With one,
  // HasAllStamps decides between COMPLETED and IN_PROGRESS.
  response.Status = !hasBegun ? START : HasAllStamps(call, *card) ? COMPLETED : IN_PROGRESS;
  return response;
}

// For the report, which only somebody with all stamps can make.
NpcStampCardShareResponse RewardReport(Call& call, const NpcStampCardShareRequest& request) {
  using Code = NpcStampCardShareResponseCode;
  const AllMasterdata& master = call.Content.Master();
  const auto* report = FindId(master.MasterShareCards, request.MasterShareCardId);
  if (!report) return {Code::NOT_FOUND_SHARE_CARD};
  const MasterStampCard* card = ExpoStampCard(call);
  // A report without a reward group and a caller who lacks stamps get the same code. The test for
  // the group also allows the optional to be read in the loop below.
  if (!report->ShareCardRewardGroupId || !card || !HasAllStamps(call, *card)) {
    return {Code::NO_REWARD_SHARE_CARD};
  }
  // The row marks the reward as taken and is written before anything is granted. Where it exists
  // already, no row is added and the call ends without a second gift.
  if (!call.Db.Run(
          "INSERT OR IGNORE INTO report_rewards (character_id, share_card_id) VALUES (?, ?)",
          OwnCharacter(call), report->Id)) {
    return {.IsAlreadyRewardReceived = true};
  }
  for (const MasterShareCardReward& reward : master.MasterShareCardRewards) {
    // A group may have several rows, and each of them gives one item.
    if (reward.GroupId != *report->ShareCardRewardGroupId) continue;
    GrantItem(call, {.Owner = call.CharacterId, .MasterItemId = reward.ItemId});
  }
  return {};
}

NpcStampCardShareCountResponse CountShare(Call& call) {
  // The first share inserts a row with 1, and later ones add to it: after three calls shares is 3.
  call.Db.Run(
      "INSERT INTO report_shares (character_id, shares) VALUES (?, 1) "
      "ON CONFLICT DO UPDATE SET shares = shares + 1",
      OwnCharacter(call));
  return {};
}

}  // namespace

// The answers of the terminals are counted whenever somebody asks, so realAggregate has nothing to
// do.
void AddExpoHandlers(Handlers& handlers) {
  handlers.On(ZivazExpoApi::ZivazExpoItemAddPost, AddItems);
  handlers.On(ZivazExpoApi::ZivazExpoTutorialProgressShow, ShowExpoTour);
  handlers.On(ZivazExpoApi::ZivazExpoTutorialProgressSave, SaveTour);
  handlers.On(ZivazExpoApi::ZivazExpoTutorialProgressComplete, FinishTour);
  handlers.On(ZivazExpoApi::ZivazExpoVirtualCpsGetCount, CountPresentations);
  handlers.On(ZivazExpoApi::ZivazExpoVirtualCpsResult, TellFuture);
  handlers.On(ZivazExpoApi::ZivazExpoVirtualCpsShowAggregate, ShowAggregate);
  handlers.On(ZivazExpoApi::ZivazExpoVirtualCpsDataShare, CountAnswers);
  handlers.On(ZivazExpoApi::ZivazExpoCollectLettersPublishUrl, PublishLetters);
  handlers.OnPage(ApiMethod::Get, "/expo/letters/{token}", ShowLetters);
  handlers.On(NpcApi::NpcStampCardCheckPost, CheckCard);
  handlers.On(NpcApi::NpcStampCardSharePost, RewardReport);
  handlers.On(NpcApi::NpcStampCardShareCountPost, CountShare);
}

}  // namespace Zorvan
