#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/core/Task.h"
#include "engine/record/Box.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

struct Avatar;
struct MasterIdCampaign;

// What the client of the web API reads and changes of the app's state.
class IClientState {
 public:
  virtual ~IClientState() = default;

  // The master data's text for a response code, empty when it has none.
  virtual std::string ErrorText(std::int32_t code) const = 0;
  virtual bool IsJapanese() const = 0;

  // None before the master data has been loaded.
  virtual std::optional<std::int32_t> MasterDataVersion() const = 0;
  // The server has dates of this version in its tables. Whoever holds older ones gets them soon.
  virtual void FollowTerms(std::int64_t version) {}
  virtual Task<bool> IsNewAssetAvailable() = 0;
  // Avatars may wear what has been retired since. Whether this one changed.
  virtual bool BringUpToDate(Avatar& avatar) = 0;
  virtual DateTime ServerTime() const = 0;
  virtual void SetServerTime(DateTime time) = 0;

  // The token that the next start signs in with; it lies in secure storage.
  virtual std::string LoginAccessToken() const = 0;
  virtual void SetLoginAccessToken(std::string token) = 0;
  // Who has signed in, and the token that the next start does it with; a guest leaves none.
  virtual void KeepLogin(std::string userId, std::string token) = 0;
  // A flag that the server keeps for the user.
  virtual void UpdateSystemFlag(std::string label, std::string value) = 0;

  // The account-link campaign that is open now.
  virtual Box<MasterIdCampaign> OpenIdCampaign() const = 0;
  virtual void SetIdaasQvIdLinked(bool isLinked) = 0;
  virtual bool IsQvIdRewardDialogShown() const = 0;

  // Sends the analytics event of a failed request.
  virtual void ReportApiError(const std::string& operationId, std::int64_t status,
                              const std::string& text) = 0;
};

}  // namespace Zorvan
