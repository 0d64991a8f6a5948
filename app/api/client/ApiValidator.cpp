/*
 * Lets the rest of the chain run first and then reads the response headers, so an exception from
 * further down skips every check here. The announced terms version is handed to the client state.
 * After that, outdated master data or a waiting asset update ends the call with an exception,
 * although its response has already arrived.
 */
#include "app/api/client/ApiValidator.h"

#include "app/api/client/ApiExceptions.h"
#include "app/api/client/ClientHost.h"
#include "app/api/client/IClientState.h"
#include "app/api/client/RequestContext.h"
#include "app/core/util/StringExtensions.h"

namespace Zorvan {

Task<> ApiValidator::ExecAsync(std::shared_ptr<RequestContext> context, ApiNext next,
                               CancelToken token) {
  co_await next(context, token);
  // Stands before the SuppressErrorHandle return, so such calls still pass on the terms version.
  FollowTerms(*context);
  // Such a call tells the user nothing; the next one finds it out.
  if (context->SuppressErrorHandle) co_return;
  CheckMasterData(*context);
  co_await CheckAssets();
}

void ApiValidator::FollowTerms(const RequestContext& context) {
  const std::string* header = context.Response.Headers.Find(TermsKey);
  const auto version =
      header ? StringExtensions::ParseNumber<std::int64_t>(*header) : std::nullopt;
  if (version) ClientHost::Current().State->FollowTerms(*version);
}

void ApiValidator::CheckMasterData(const RequestContext& context) {
  const std::string* header = context.Response.Headers.Find(MasterHashKey);
  const std::optional<std::int32_t> held = ClientHost::Current().State->MasterDataVersion();
  if (!header || !held) return;
  const auto announced = StringExtensions::ParseNumber<std::int32_t>(*header);
  // Held 7 against announced 8 throws; 8 against 8 or 9 against 8 passes, and so does a header
  // that gave no number.
  if (announced && *held < *announced) throw UpdateMasterAvailableException();
}

Task<> ApiValidator::CheckAssets() {
  IClientState& state = *ClientHost::Current().State;
  // Until the server tells its time this is the device's, which may have been ahead.
  const TimeSpan sinceLast = state.ServerTime() - _lastAssetCheckDateTime;
  // A negative difference counts as expired: with a last check at 10:05 and a server time of 10:00
  // the assets are asked for again instead of being skipped until 10:06.
  if (sinceLast >= TimeSpan() && sinceLast <= AssetCheckInterval) co_return;
  bool isNewAvailable = false;
  try {
    isNewAvailable = co_await state.IsNewAssetAvailable();
  } catch (const Canceled&) {
    co_return;
  }
  // Set only after an answer, so a cancelled check is repeated with the next call, and before the
  // throw, so the exception doesn't return with every call of the next minute.
  _lastAssetCheckDateTime = state.ServerTime();
  if (isNewAvailable) throw NewAssetAvailableException();
}

}  // namespace Zorvan
