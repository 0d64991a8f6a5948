#include "app/api/client/ApiValidator.h"

#include <charconv>

#include "app/api/client/ApiExceptions.h"
#include "app/api/client/ClientHost.h"
#include "app/api/client/IClientState.h"
#include "app/api/client/RequestContext.h"

namespace Zorvan {

Task<> ApiValidator::ExecAsync(std::shared_ptr<RequestContext> context, ApiNext next,
                               CancelToken token) {
  co_await next(context, token);
  CheckMasterData(*context);
  co_await CheckAssets();
}

void ApiValidator::CheckMasterData(const RequestContext& context) {
  const std::string* header = context.Response.Headers.Find(MasterHashKey);
  const std::optional<std::int32_t> held = ClientHost::Current().State->MasterDataVersion();
  if (!header || !held) return;
  std::int32_t announced = 0;
  const char* end = header->data() + header->size();
  const auto read = std::from_chars(header->data(), end, announced);
  if (read.ec != std::errc() || read.ptr != end) return;
  if (*held < announced) throw UpdateMasterAvailableException();
}

Task<> ApiValidator::CheckAssets() {
  IClientState& state = *ClientHost::Current().State;
  if (state.ServerTime() - _lastAssetCheckDateTime <= AssetCheckInterval) co_return;
  bool isNewAvailable = false;
  try {
    isNewAvailable = co_await state.IsNewAssetAvailable();
  } catch (const Canceled&) {
    co_return;
  }
  _lastAssetCheckDateTime = state.ServerTime();
  if (isNewAvailable) throw NewAssetAvailableException();
}

}  // namespace Zorvan
