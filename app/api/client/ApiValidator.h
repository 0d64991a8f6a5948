#pragma once

#include "app/api/client/IAsynchronousClientComponent.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

// Looks after every answer whether the app's master data and assets are still the current ones.
class ApiValidator : public IAsynchronousClientComponent {
 public:
  static constexpr const char* MasterHashKey = "X-Masterdata-Version";
  static constexpr const char* TermsKey = "X-Masterdata-Terms";
  static constexpr TimeSpan AssetCheckInterval = TimeSpan::FromMinutes(1);

  Task<> ExecAsync(std::shared_ptr<RequestContext> context, ApiNext next,
                   CancelToken token) override;

 private:
  static void FollowTerms(const RequestContext& context);
  static void CheckMasterData(const RequestContext& context);
  Task<> CheckAssets();

  DateTime _lastAssetCheckDateTime;
};

}  // namespace Zorvan
