/*
 * Describes the records for friend lists, pending requests and the calls that change them. The
 * list responses give a character id with each entry, and the request, approve, decline, cancel
 * and delete records send such an id back. Those five answers may carry the resulting
 * EnumContactStatus, which a caller can use to update its view without reading the lists again.
 * Failure numbers are partly shared between calls, but cancel has its own set.
 */
#pragma once

#include "app/api/ops/BuiltWith.h"
#include "app/api/ops/contact/EnumContactStatus.h"
#include "engine/record/Record.h"

namespace Zorvan {

struct ContactListRequest {
  // The numbers in the types are 0 for Order and Offset and 100 for Limit. Writing int64_t{100}
  // makes that argument a 64-bit value, while a bare 0 is an int.
  RECORD(ContactListRequest,
         (OptionalBuiltWith<0>, Order),  // 0 ascending, 1 descending
         (OptionalBuiltWith<0>, Offset),
         (OptionalBuiltWith<int64_t{100}>, Limit));
};

struct ContactListResponseFriends {
  RECORD(ContactListResponseFriends,
         (String, UserId),
         (String, CharacterId),
         (String, CharacterName),
         (String, IconPath),
         (String, CreatedAt));
};

RESPONSE_CODE(ContactListResponseCode, 0xBD9A29CD, (SUCCESS, 0));
struct ContactListResponse {
  RECORD(ContactListResponse,
         (ContactListResponseCode, ResponseCode, Required),
         (List<ContactListResponseFriends>, Friends));
};

struct ContactPendingApprovalListRequest {
  RECORD(ContactPendingApprovalListRequest,
         (OptionalBuiltWith<0>, Order),  // 0 ascending, 1 descending
         (OptionalBuiltWith<0>, Offset),
         (OptionalBuiltWith<int64_t{100}>, Limit));
};

// IsNew appears in these entries but not in those of the friend list or the pending request list,
// so one shared entry type would not fit all three.
struct ContactPendingApprovalListResponsePendingApprovals {
  RECORD(ContactPendingApprovalListResponsePendingApprovals,
         (String, UserId),
         (String, CharacterId),
         (String, CharacterName),
         (String, IconPath),
         (bool, IsNew),
         (String, CreatedAt));
};

RESPONSE_CODE(ContactPendingApprovalListResponseCode, 0x2CB76479, (SUCCESS, 0));
struct ContactPendingApprovalListResponse {
  RECORD(ContactPendingApprovalListResponse,
         (ContactPendingApprovalListResponseCode, ResponseCode, Required),
         (List<ContactPendingApprovalListResponsePendingApprovals>, PendingApprovals));
};

// Has an order but no Offset or Limit, so unlike the other two lists it cannot be asked for page
// by page.
struct ContactPendingRequestListRequest {
  RECORD(ContactPendingRequestListRequest,
         (OptionalBuiltWith<0>, Order));  // 0 ascending, 1 descending
};

struct ContactPendingRequestListResponsePendingRequests {
  RECORD(ContactPendingRequestListResponsePendingRequests,
         (String, UserId),
         (String, CharacterId),
         (String, CharacterName),
         (String, IconPath),
         (String, CreatedAt));
};

RESPONSE_CODE(ContactPendingRequestListResponseCode, 0x03E5A127, (SUCCESS, 0));
struct ContactPendingRequestListResponse {
  RECORD(ContactPendingRequestListResponse,
         (ContactPendingRequestListResponseCode, ResponseCode, Required),
         (List<ContactPendingRequestListResponsePendingRequests>, PendingRequests));
};

struct ContactRequestRequest {
  RECORD(ContactRequestRequest, (String, CharacterId, Required));
};

RESPONSE_CODE(ContactRequestResponseCode, 0x16A070B5, (SUCCESS, 0), (INVALID_INPUT, 3002),
              (TARGET_NOT_FOUND, 3101), (EXISTED_FRIENDSHIP, 3102), (DUPLICATE_REQUEST, 3103),
              (FRIEND_MAX_EXCEED, 3016), (FRIEND_REQUEST_MAX_EXCEED, 3111));
struct ContactRequestResponse {
  // Status is optional so that a missing status stays apart from NONE, which is the real value 0.
  // Test that it is present before reading it.
  RECORD(ContactRequestResponse,
         (ContactRequestResponseCode, ResponseCode, Required),
         (String, CharacterId),
         (std::optional<EnumContactStatus>, Status));
};

struct ContactRequestApproveRequest {
  RECORD(ContactRequestApproveRequest, (String, CharacterId, Required));
};

// Two limits are told apart here: SELF_FRIEND_MAX_EXCEED is 3107 for the asking side and
// TARGET_FRIEND_MAX_EXCEED is 3108 for the other. ContactRequestResponseCode has a single
// FRIEND_MAX_EXCEED with the number 3016.
RESPONSE_CODE(ContactRequestApproveResponseCode, 0xAC408417, (SUCCESS, 0), (INVALID_INPUT, 3002),
              (TARGET_NOT_FOUND, 3101), (EXISTED_FRIENDSHIP, 3102), (SELF_FRIEND_MAX_EXCEED, 3107),
              (TARGET_FRIEND_MAX_EXCEED, 3108), (EXPIRED, 3109), (REQUEST_NOT_FOUND, 3110));
struct ContactRequestApproveResponse {
  RECORD(ContactRequestApproveResponse,
         (ContactRequestApproveResponseCode, ResponseCode, Required),
         (String, CharacterId),
         (std::optional<EnumContactStatus>, Status));
};

struct ContactRequestDeclineRequest {
  RECORD(ContactRequestDeclineRequest, (String, CharacterId, Required));
};

// The three failures have the same numbers as in the request and approve codes, but there is no
// EXPIRED or REQUEST_NOT_FOUND to handle.
RESPONSE_CODE(ContactRequestDeclineResponseCode, 0xADECC836, (SUCCESS, 0), (INVALID_INPUT, 3002),
              (TARGET_NOT_FOUND, 3101), (EXISTED_FRIENDSHIP, 3102));
struct ContactRequestDeclineResponse {
  RECORD(ContactRequestDeclineResponse,
         (ContactRequestDeclineResponseCode, ResponseCode, Required),
         (String, CharacterId),
         (std::optional<EnumContactStatus>, Status));
};

struct ContactRequestCancelRequest {
  RECORD(ContactRequestCancelRequest, (String, CharacterId, Required));
};

// The names repeat those of the approve codes with other numbers: EXPIRED is 3109 there and 3303
// here, and TARGET_NOT_FOUND is 3101 there and 3301 here. Code that handles both calls must
// compare by enum, not by number.
RESPONSE_CODE(ContactRequestCancelResponseCode, 0x00433931, (SUCCESS, 0), (TARGET_NOT_FOUND, 3301),
              (EXISTED_FRIENDSHIP, 3302), (EXPIRED, 3303), (REQUEST_NOT_FOUND, 3304));
struct ContactRequestCancelResponse {
  // Returns a UserId besides the CharacterId, which the request, approve, decline and delete
  // answers do not.
  RECORD(ContactRequestCancelResponse,
         (ContactRequestCancelResponseCode, ResponseCode, Required),
         (String, UserId),
         (String, CharacterId),
         (std::optional<EnumContactStatus>, Status));
};

struct ContactDeleteRequest {
  RECORD(ContactDeleteRequest, (String, CharacterId, Required));
};

RESPONSE_CODE(ContactDeleteResponseCode, 0x31C33716, (SUCCESS, 0), (INVALID_INPUT, 3002),
              (TARGET_NOT_FOUND, 3101));
struct ContactDeleteResponse {
  RECORD(ContactDeleteResponse,
         (ContactDeleteResponseCode, ResponseCode, Required),
         (String, CharacterId),
         (std::optional<EnumContactStatus>, Status));
};

RESPONSE_CODE(ContactTotalCountResponseCode, 0x8AE5E2D4, (SUCCESS, 0));
struct ContactTotalCountResponse {
  RECORD(ContactTotalCountResponse,
         (ContactTotalCountResponseCode, ResponseCode, Required),
         (int32_t, TotalCount, Required));
};

RESPONSE_CODE(ContactTotalRequestCountResponseCode, 0xB90B4295, (SUCCESS, 0));
struct ContactTotalRequestCountResponse {
  // TotalRequestCount is not marked Required, while TotalCount in the response above is.
  RECORD(ContactTotalRequestCountResponse,
         (ContactTotalRequestCountResponseCode, ResponseCode, Required),
         (int32_t, TotalRequestCount));
};

}  // namespace Zorvan
