#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "app/api/ops/liver/LiverVisitorRecords.h"
#include "engine/core/Task.h"

// Keeps a crowd that arrives at once from asking the server all at once.
namespace Zorvan::VisitorSummaryProvider {

// A request starts while no more than these are under way.
inline constexpr std::uint32_t MAX_PARALLEL_REQUEST = 3;

bool CanExecuteNewGetVisitorSummariesRequest();
// None when the request fails.
Task<std::optional<List<LiverListenerSummary>>> RequestUserInteractionGetVisitorSummariesAsync(
    std::vector<String> characterIds, CancelToken token);

}  // namespace Zorvan::VisitorSummaryProvider
