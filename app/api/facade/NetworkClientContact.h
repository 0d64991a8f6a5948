#pragma once

#include "app/api/facade/NetworkClientCore.h"

namespace Zorvan {

struct ContactDeleteResponse;
struct ContactListResponseFriends;
struct ContactPendingApprovalListResponsePendingApprovals;
struct ContactPendingRequestListResponse;
struct ContactRequestApproveResponse;
struct ContactRequestCancelResponse;
struct ContactRequestDeclineResponse;
struct ContactRequestResponse;
struct ContactTotalRequestCountResponse;

// Friends, friend requests, and reports of those who are none.
class NetworkClientContact : protected NetworkClientCore {
 public:
  static NetworkClientContact& Current();

  // The caller words the response code. With errors suppressed the user notices nothing, and a
  // failure only cancels the call.
  Task<ContactRequestResponse> RequestContactRequest(String characterId, CancelToken token = {},
                                                     bool suppressErrors = false);
  Task<ContactRequestApproveResponse> RequestContactRequestApprove(String characterId,
                                                                   CancelToken token = {});
  Task<ContactRequestDeclineResponse> RequestContactRequestDecline(String characterId,
                                                                   CancelToken token = {});
  Task<ContactRequestCancelResponse> RequestContactRequestCancelAsync(String characterId,
                                                                      CancelToken token = {});
  Task<ContactDeleteResponse> RequestContactDelete(String characterId, CancelToken token = {});
  // The kind is the place of its name in the list of reasons.
  Task<> RequestReportAsync(String characterId, std::int32_t reportType, String reportText);

  // An order of 0 is ascending, 1 descending. A silent call that fails is only cancelled.
  Task<List<ContactListResponseFriends>> RequestContactList(
      std::int32_t order = 0, std::int32_t offset = 0, std::int64_t limit = 1000,
      CancelToken token = {}, RequestLevel level = RequestLevel::Block);
  Task<List<ContactPendingApprovalListResponsePendingApprovals>> RequestContactPendingApprovalList(
      std::int32_t order = 0, RequestLevel level = RequestLevel::Block, CancelToken token = {});
  Task<ContactPendingRequestListResponse> RequestContactPendingRequestListAsync(
      std::int32_t order = 0, CancelToken token = {}, RequestLevel level = RequestLevel::Block);

  Task<std::int32_t> RequestContactTotalCount(CancelToken token = {});
  Task<ContactTotalRequestCountResponse> RequestContactTotalRequestCountAsync(
      RequestLevel level = RequestLevel::Block, CancelToken token = {});
};

}  // namespace Zorvan
