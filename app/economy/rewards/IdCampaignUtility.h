#pragma once

#include <string>

#include "engine/core/Task.h"

namespace Zorvan {

// The campaign for those who link their account with the maker's ID. The server gives the reward
// once; the app tells of it once.
struct IdCampaignUtility {
  static constexpr const char* FLAG_QVID_REWARD_DIALOG_SHOWN = "is_qvid_reward_dialog_shown";

  // The page where accounts are linked, and then the reward, if there is one now. Says whether the
  // user was told of one.
  static Task<bool> OpenBrowserAndVerifyIdentityLink(CancelToken token = {});
  // Only the second half.
  static Task<bool> VerifyIdentityLinkAsync(CancelToken token = {});
  // When the user has come home: tells of a reward, or invites to link the account, once a run.
  static Task<> AnnounceAsync(CancelToken token);

  static Task<> OpenRewardDialogAndSetFlagAsync(std::string checkAssetId, CancelToken token = {});
  static Task<bool> IsCampaignItemRewardDialogShownAsync(CancelToken token = {});
  static Task<> SetCampaignItemRewardDialogAsync(CancelToken token = {});
};

}  // namespace Zorvan
