/*
 * Asks the server for visitor summaries, with a shared count that holds back new requests while
 * too many run. A caller waits frame by frame for its turn.
 */
#include "app/live/visitors/VisitorSummaryProvider.h"

#include "app/api/facade/NetworkClient.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Wait.h"

namespace Zorvan::VisitorSummaryProvider {

namespace {
const AppStatic<std::uint32_t> RequestCount{[] { return 0u; }};
}

bool CanExecuteNewGetVisitorSummariesRequest() {
  return *RequestCount <= MAX_PARALLEL_REQUEST;
}

Task<std::optional<List<LiverListenerSummary>>> RequestUserInteractionGetVisitorSummariesAsync(
    std::vector<String> characterIds, CancelToken token) {
  while (!CanExecuteNewGetVisitorSummariesRequest()) co_await NextFrame(token);
  // Counted after the wait, so a wait that ends in an exception leaves the count as it was.
  ++*RequestCount;
  std::optional<List<LiverListenerSummary>> summaries;
  try {
    summaries =
        co_await NetworkClient::Current().RequestLiverListenerSummariesAsync(characterIds, token);
  } catch (...) {
    // A summary is an extra: the visitor shows without it.
  }
  // Reached after a failure too, since the catch lets nothing through; otherwise the place would
  // stay taken. The caller then gets nullopt.
  --*RequestCount;
  co_return summaries;
}

}  // namespace Zorvan::VisitorSummaryProvider
