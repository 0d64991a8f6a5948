/*
 * Connects the client of the web API with the app's master data, server clock, settings, flags and
 * signed-in user. Apart from FollowTerms, the methods hand on to the objects that own the state
 * and keep nothing here. FollowTerms starts a task in the background that waits a little, requests
 * the master data and gives it to MasterDataManager.
 */
#include "app/startup/client/ClientState.h"

#include "app/api/facade/NetworkClientSystem.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/core/analytics/AnalyticsEventSender.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterErrorController.h"
#include "app/masterdata/controllers/MasterIdCampaignController.h"
#include "app/user/AvatarDataMigrator.h"
#include "app/user/SignedIn.h"
#include "app/user/SystemFlags.h"
#include "app/user/UserSettings.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

// Whoever is where a term has just ended sees that first.
constexpr double SecondsBeforeNewTerms = 10;

// Who was not there when it ended, as with a machine asleep, need not wait.
Task<> TakeNewTermsAsync(DateTime endedAt) {
  // A term that ended at 12:00:00 is due at 12:00:10. If the server's clock already reads
  // 12:03:00, the condition holds at once. Both sides are in UTC, as endedAt was made from Unix
  // time.
  const DateTime due = endedAt.AddSeconds(SecondsBeforeNewTerms);
  co_await WaitUntil([due] { return ServerDateTime::Now().ToUtc() >= due; });
  const auto tables = co_await NetworkClientSystem::Current().RequestMasterDataUnseenAsync();
  MasterDataManager::Current().TakeTerms(tables);
}

}  // namespace

std::string ClientState::ErrorText(std::int32_t code) const {
  return MasterDataManager::Current().Error->GetErrorTextById(code).Str();
}

bool ClientState::IsJapanese() const { return IsJapaneseChosen(); }

std::optional<std::int32_t> ClientState::MasterDataVersion() const {
  const MasterDataManager& master = MasterDataManager::Current();
  // Without loaded master data there is no version to give, and the empty value tells that apart
  // from a real number.
  if (!master.IsInitialized()) return std::nullopt;
  return master.CurrentMasterDataVersion();
}

void ClientState::FollowTerms(std::int64_t version) {
  const MasterDataManager& master = MasterDataManager::Current();
  // Nothing starts without master data, for a version that is not newer, or while an earlier fetch
  // is pending. With TermsVersion at 100, a call with 100 is ignored and one with 101 starts the
  // fetch. A version passed over during a fetch can start one in a later call, if it is still the
  // newer one then.
  if (!master.IsInitialized() || version <= master.TermsVersion() || _newTerms.IsPending()) return;
  // The version is the second in which the last one ended.
  _newTerms = TakeNewTermsAsync(DateTime::FromUnixMilliseconds(version * 1000));
  // Nobody awaits the task. It stays in the field so that the next call can ask whether it is
  // pending.
  _newTerms.Forget();
}

Task<bool> ClientState::IsNewAssetAvailable() {
  return MainSystem::Instance()->RemoteAssets->IsNewAssetAvailable();
}

bool ClientState::BringUpToDate(Avatar& avatar) { return AvatarDataMigrator::Migrate(avatar); }

DateTime ClientState::ServerTime() const { return ServerDateTime::Now(); }
void ClientState::SetServerTime(DateTime time) { ServerDateTime::SetServerTime(time); }

std::string ClientState::LoginAccessToken() const {
  return UserSettings::Current().LoginAccessToken.Value();
}

void ClientState::SetLoginAccessToken(std::string token) {
  UserSettings::Current().LoginAccessToken.Set(std::move(token));
}

void ClientState::KeepLogin(std::string userId, std::string token) {
  SignedIn::User().KeepLogin(userId, token);
}

void ClientState::UpdateSystemFlag(std::string label, std::string value) {
  SystemFlags::SetFlagValue(label, value);
}

Box<MasterIdCampaign> ClientState::OpenIdCampaign() const {
  const MasterIdCampaign* campaign = MasterDataManager::Current().IdCampaign->TryGetOpenRecord();
  // The result is null when no campaign is open, so callers have to check it.
  return campaign ? Box<MasterIdCampaign>(*campaign) : nullptr;
}

void ClientState::SetIdaasQvIdLinked(bool isLinked) {
  SignedIn::User().SetIdaasQvIdLinked(isLinked);
}
bool ClientState::IsQvIdRewardDialogShown() const {
  return SignedIn::User().IsQvIdRewardDialogShown();
}

void ClientState::ReportApiError(const std::string& operationId, std::int64_t status,
                                 const std::string& text) {
  AnalyticsEventSender::SendApiError(operationId, status, text);
}

}  // namespace Zorvan
