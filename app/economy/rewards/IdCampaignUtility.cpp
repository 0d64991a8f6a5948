/*
 * Leads the user through linking an account and tells of the reward for it. Two records keep the
 * reward from being told twice, one with the signed-in user and one flag on the server; both are
 * set once the reward dialog has been opened. AnnounceAsync chooses between checking for a reward,
 * inviting the user and doing nothing.
 */
#include "app/economy/rewards/IdCampaignUtility.h"

#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/facade/NetworkClientSystem.h"
#include "app/api/ops/system/SystemRecords.h"
#include "app/core/device/InAppBrowser.h"
#include "app/economy/rewards/CampaignItemRewardDialog.h"
#include "app/economy/rewards/CampaignPromotionDialog.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterIdCampaignController.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

namespace {

constexpr const char* Shown = "True";

}  // namespace

Task<bool> IdCampaignUtility::OpenBrowserAndVerifyIdentityLink(CancelToken token) {
  const String page = co_await NetworkClientAccount::Current().RequestUserIdaasSocialEdit();
  co_await InAppBrowser::ShowAsync(page.Str());
  co_return co_await VerifyIdentityLinkAsync(token);
}

// Looks at the records before asking the server to link and reward, so no such request is made
// once the dialog has been shown. False covers both a reward told earlier and none received.
Task<bool> IdCampaignUtility::VerifyIdentityLinkAsync(CancelToken token) {
  if (co_await IsCampaignItemRewardDialogShownAsync(token)) co_return false;
  const IdCampaignReward reward =
      co_await NetworkClientAccount::Current().CheckAndLinkQvIdThenRequestReward();
  if (!reward.IsReceived) co_return false;
  co_await OpenRewardDialogAndSetFlagAsync(
      MasterIdCampaignExtensions::LocalizedCheckAssetId(*reward.Campaign).Str());
  co_return true;
}

Task<> IdCampaignUtility::AnnounceAsync(CancelToken token) {
  const MasterIdCampaign* campaign = MasterDataManager::Current().IdCampaign->TryGetOpenRecord();
  // Guests have nothing to link.
  if (!campaign || SignedIn::User().IsPromotionDialogShown() ||
      !SignedIn::User().IsIDaaSRegistered())
    co_return;
  // A linked user gets no invitation, and the promotion flag stays unset, so a later call checks
  // for the reward again.
  if (SignedIn::User().IsIdaasQvIdLinked()) {
    co_await VerifyIdentityLinkAsync(token);
    co_return;
  }
  // Set before the dialog opens, so a call that comes while it is up returns at once.
  SignedIn::User().SetPromotionDialogShown(true);
  const auto answer = co_await CampaignPromotionDialog::OpenAsync(
      {.AssetAddress = MasterIdCampaignExtensions::LocalizedNoticeAssetId(*campaign).Str()}, token);
  if (answer.SelectOK) OpenBrowserAndVerifyIdentityLink().Forget();
}

// The dialog is not awaited, so the flag is stored without waiting for the user to close it.
Task<> IdCampaignUtility::OpenRewardDialogAndSetFlagAsync(std::string checkAssetId, CancelToken) {
  CampaignItemRewardDialog::OpenAsync({.AssetAddress = std::move(checkAssetId)}).Forget();
  SignedIn::User().SetQvIdRewardDialogShown(true);
  co_await SetCampaignItemRewardDialogAsync();
}

Task<bool> IdCampaignUtility::IsCampaignItemRewardDialogShownAsync(CancelToken token) {
  if (SignedIn::User().IsQvIdRewardDialogShown()) co_return true;
  const auto flags = co_await NetworkClientSystem::Current().RequestSystemFlagGet(
      {FLAG_QVID_REWARD_DIALOG_SHOWN}, token);
  // One label was asked for, so the first entry is the one; no entry, or another value, means not
  // shown yet.
  co_return !flags.empty() && flags.Items().front().Value == Shown;
}

Task<> IdCampaignUtility::SetCampaignItemRewardDialogAsync(CancelToken token) {
  return NetworkClientSystem::Current().RequestSystemFlagSet(
      SystemFlagData{.Label = FLAG_QVID_REWARD_DIALOG_SHOWN, .Value = Shown}, token);
}

}  // namespace Zorvan
