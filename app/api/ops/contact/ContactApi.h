/*
 * Binds the friend endpoints to their records, each as a Secured Post. A contact starts with a
 * request, which approve, decline or cancel then settles, and delete is the call for an existing
 * contact. These calls all name the other side by character id, which the list calls supply in
 * their entries. The two count calls take NoRequest and return a number without the entries.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/contact/ContactRecords.h"

namespace Zorvan {

struct ContactApi {
  API_GROUP(ContactApi);
  OPERATION(ContactDeletePost, Post, "/contact/delete", Secured, ContactDeleteRequest,
            ContactDeleteResponse);
  OPERATION(ContactListPost, Post, "/contact/list", Secured, ContactListRequest,
            ContactListResponse);
  // The operation name says Approve where the path and the records say Approval, so search for
  // both spellings.
  OPERATION(ContactPendingApproveListPost, Post, "/contact/pendingApprovalList", Secured,
            ContactPendingApprovalListRequest, ContactPendingApprovalListResponse);
  OPERATION(ContactPendingRequestListPost, Post, "/contact/pendingRequestList", Secured,
            ContactPendingRequestListRequest, ContactPendingRequestListResponse);
  OPERATION(ContactRequestApprovePost, Post, "/contact/request/approve", Secured,
            ContactRequestApproveRequest, ContactRequestApproveResponse);
  OPERATION(ContactRequestCancelPost, Post, "/contact/request/cancel", Secured,
            ContactRequestCancelRequest, ContactRequestCancelResponse);
  OPERATION(ContactRequestDeclinePost, Post, "/contact/request/decline", Secured,
            ContactRequestDeclineRequest, ContactRequestDeclineResponse);
  OPERATION(ContactRequestPost, Post, "/contact/request", Secured, ContactRequestRequest,
            ContactRequestResponse);
  OPERATION(ContactTotalCountPost, Post, "/contact/totalCount", Secured, NoRequest,
            ContactTotalCountResponse);
  OPERATION(ContactTotalRequestCountPost, Post, "/contact/totalRequestCount", Secured, NoRequest,
            ContactTotalRequestCountResponse);
};

}  // namespace Zorvan
