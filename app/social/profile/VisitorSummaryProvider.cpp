/*
 * Limits how many summary requests run at once through one counter that callers share: a call
 * waits frame by frame for room, raises the count, sends, and lowers the count when it ends.
 */
#include "app/social/profile/VisitorSummaryProvider.h"

#include "app/api/facade/NetworkClientLiver.h"
#include "engine/core/AppStatic.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"

namespace Zorvan::VisitorSummaryProvider {

namespace {
const AppStatic<std::uint32_t> RequestCount{[] { return 0u; }};
}

bool CanExecuteNewGetVisitorSummariesRequest() {
  // With three under way a fourth may still start; a fifth waits until the count is back at three.
  return *RequestCount <= MAX_PARALLEL_REQUEST;
}

Task<std::optional<List<LiverListenerSummary>>> RequestUserInteractionGetVisitorSummariesAsync(
    std::vector<String> characterIds, CancelToken token) {
  while (!CanExecuteNewGetVisitorSummariesRequest()) co_await NextFrame(token);
  ++*RequestCount;
  // Lowers the count also when the request throws; counts left behind would in time block later
  // requests for good.
  const AtEnd answered([] { --*RequestCount; });
  try {
    co_return co_await NetworkClientLiver::Current().RequestLiverListenerSummariesAsync(
        characterIds, token);
  } catch (const Canceled&) {
    // A summary is an extra: the visitor shows without it.
    co_return std::nullopt;
  }
}

}  // namespace Zorvan::VisitorSummaryProvider
