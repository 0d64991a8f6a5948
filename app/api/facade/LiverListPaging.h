#pragma once

#include <memory>

#include "app/api/ops/liver/LiverListRecords.h"

namespace Zorvan {

// The first page of all performers, the latest stream first.
LiverListRequest LatestStreams(std::int32_t limit = 50);

// One page of the streaming performers for the signage in the city. The request leads to the next
// page, and from the last one back to the first.
struct RequestLiverListForSignageResult {
  std::shared_ptr<LiverListRequest> NextRequest;
  LiverListResponse Response;

  // Before the first page.
  static RequestLiverListForSignageResult First();
};

// The list dialog's way through all performers. A new one starts over.
struct RequestLiverListForLiverListDialogHandler {
  LiverListRequest NextRequest;
  // All rows so far, each performer once.
  LiverListResponse ResponseCache;
  bool HasMore = true;
  bool Loading = false;

  RequestLiverListForLiverListDialogHandler();
  void ToNext() { NextRequest.Offset += NextRequest.Limit; }
};

}  // namespace Zorvan
