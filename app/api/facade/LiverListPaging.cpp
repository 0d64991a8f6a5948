/*
 * Supplies the starting values of both ways of paging, each with a request for the latest streams
 * and a response without rows.
 */
#include "app/api/facade/LiverListPaging.h"

namespace Zorvan {

namespace {

LiverListResponse NoRows() { return {.Livers = std::vector<LiverListRow>()}; }

}  // namespace

LiverListRequest LatestStreams(std::int32_t limit) {
  return {.Limit = limit,
          .SortBy = EnumLiverListSortByType::STREAM_START_AT,
          .Order = EnumOrderType::DESC,
          .Query = ""};
}

RequestLiverListForSignageResult RequestLiverListForSignageResult::First() {
  return {std::make_shared<LiverListRequest>(LatestStreams(36)), NoRows()};
}

// ToNext adds the limit to the offset, so here each step moves on by 50.
RequestLiverListForLiverListDialogHandler::RequestLiverListForLiverListDialogHandler()
    : NextRequest(LatestStreams()), ResponseCache(NoRows()) {}

}  // namespace Zorvan
