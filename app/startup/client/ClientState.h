/*
 * Lets the client of the web API work against the IClientState interface, without knowing which
 * managers and settings stand behind it.
 */
#pragma once

#include "app/api/client/IClientState.h"

namespace Zorvan {

// The app's state, as the client of the web API reads and changes it.
class ClientState : public IClientState {
 public:
  std::string ErrorText(std::int32_t code) const override;
  bool IsJapanese() const override;

  // Empty until the master data is initialized.
  std::optional<std::int32_t> MasterDataVersion() const override;
  // Takes a time in Unix seconds. Repeated calls with the same version do no harm.
  void FollowTerms(std::int64_t version) override;
  Task<bool> IsNewAssetAvailable() override;
  bool BringUpToDate(Avatar& avatar) override;
  DateTime ServerTime() const override;
  void SetServerTime(DateTime time) override;

  std::string LoginAccessToken() const override;
  void SetLoginAccessToken(std::string token) override;
  void KeepLogin(std::string userId, std::string token) override;
  void UpdateSystemFlag(std::string label, std::string value) override;

  Box<MasterIdCampaign> OpenIdCampaign() const override;
  void SetIdaasQvIdLinked(bool isLinked) override;
  bool IsQvIdRewardDialogShown() const override;

  void ReportApiError(const std::string& operationId, std::int64_t status,
                      const std::string& text) override;

 private:
  // The wait and fetch that FollowTerms started last. While it is pending, no second one begins.
  Task<> _newTerms;
};

}  // namespace Zorvan
