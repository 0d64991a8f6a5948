#include "app/api/facade/NetworkClientContact.h"

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/contact/ContactApi.h"
#include "app/api/ops/inquiry/InquiryApi.h"

namespace Zorvan {

namespace {

CallOptions ContactOptions(RequestLevel level) {
  return {.Level = level,
          .OnError = CodePolicy::ShowUnlessSilent,
          .SuppressErrors = level == RequestLevel::Silent};
}

}  // namespace

NetworkClientContact& NetworkClientContact::Current() { return Client(); }

Task<ContactRequestResponse> NetworkClientContact::RequestContactRequest(String characterId,
                                                                         CancelToken token,
                                                                         bool suppressErrors) {
  return Call(ContactApi::ContactRequestPost, {.CharacterId = characterId}, token,
              {.Level = suppressErrors ? RequestLevel::Silent : RequestLevel::Block,
               .OnError = CodePolicy::Return,
               .SuppressErrors = suppressErrors});
}

Task<ContactRequestApproveResponse> NetworkClientContact::RequestContactRequestApprove(
    String characterId, CancelToken token) {
  return Call(ContactApi::ContactRequestApprovePost, {.CharacterId = characterId}, token);
}

Task<ContactRequestDeclineResponse> NetworkClientContact::RequestContactRequestDecline(
    String characterId, CancelToken token) {
  return Call(ContactApi::ContactRequestDeclinePost, {.CharacterId = characterId}, token);
}

Task<ContactRequestCancelResponse> NetworkClientContact::RequestContactRequestCancelAsync(
    String characterId, CancelToken token) {
  return Call(ContactApi::ContactRequestCancelPost, {.CharacterId = characterId}, token);
}

Task<ContactDeleteResponse> NetworkClientContact::RequestContactDelete(String characterId,
                                                                       CancelToken token) {
  return Call(ContactApi::ContactDeletePost, {.CharacterId = characterId}, token);
}

Task<> NetworkClientContact::RequestReportAsync(String characterId, std::int32_t reportType,
                                                String reportText) {
  return Run(InquiryApi::InquiryReportPost,
             {.TargetId = characterId, .ReportType = reportType, .ReportText = reportText});
}

Task<List<ContactListResponseFriends>> NetworkClientContact::RequestContactList(
    std::int32_t order, std::int32_t offset, std::int64_t limit, CancelToken token,
    RequestLevel level) {
  return Call<&ContactListResponse::Friends>(
      ContactApi::ContactListPost, {.Order = order, .Offset = offset, .Limit = limit}, token,
      ContactOptions(level));
}

Task<List<ContactPendingApprovalListResponsePendingApprovals>>
NetworkClientContact::RequestContactPendingApprovalList(std::int32_t order, RequestLevel level,
                                                        CancelToken token) {
  return Call<&ContactPendingApprovalListResponse::PendingApprovals>(
      ContactApi::ContactPendingApproveListPost, {.Order = order, .Offset = 0, .Limit = 100}, token,
      ContactOptions(level));
}

Task<ContactPendingRequestListResponse> NetworkClientContact::RequestContactPendingRequestListAsync(
    std::int32_t order, CancelToken token, RequestLevel level) {
  return Call(ContactApi::ContactPendingRequestListPost, {.Order = order}, token,
              ContactOptions(level));
}

Task<std::int32_t> NetworkClientContact::RequestContactTotalCount(CancelToken token) {
  return Call<&ContactTotalCountResponse::TotalCount>(ContactApi::ContactTotalCountPost, {}, token);
}

Task<ContactTotalRequestCountResponse> NetworkClientContact::RequestContactTotalRequestCountAsync(
    RequestLevel level, CancelToken token) {
  return Call(ContactApi::ContactTotalRequestCountPost, {}, token, {.Level = level});
}

}  // namespace Zorvan
