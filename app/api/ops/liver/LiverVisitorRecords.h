/*
 * Describes who visited a performer and what they gave. A page of listeners yields summaries,
 * whose CharacterId is the key for the two other requests: one fetches a single listener's
 * history, the other the summaries of several chosen listeners. The responses share one code enum,
 * held in an optional, so a missing code differs from 0.
 */
#pragma once

#include "app/api/ops/BuiltWith.h"
#include "app/api/ops/EnumOrderType.h"
#include "engine/record/Record.h"

namespace Zorvan {

// Each value has a number and a text of its own; renaming an enumerator leaves the quoted text as
// it is.
TEXT_ENUM(EnumUserInteractionType, (VISITAREA, 1, "VISIT_AREA"), (SENDPRESENT, 2, "SEND_PRESENT"),
          (PURCHASEDEDICATEDGIFT, 3, "PURCHASE_DEDICATED_GIFT"), (SENDGIFT, 4, "SEND_GIFT"),
          (VISITSTREAM, 5, "VISIT_STREAM"),
          (SENDGIFTFORKARAOKEARCHIVEUPLOADER, 6, "SEND_GIFT_FOR_KARAOKE_ARCHIVE_UPLOADER"));

// These texts are in camel case, unlike the upper case of the interaction types, so the spelling
// must be kept per enum.
TEXT_ENUM(EnumUserInteractionSortByType, (Count, 1, "count"), (EL, 2, "eL"),
          (LastVisitedAt, 3, "lastVisitedAt"));

// The leading underscore is there because a C++ name can't begin with a digit.
RESPONSE_CODE(LiverResponseCode, 0xF7A01874, (_0, 0), (_300101, 300101));

struct LiverListenersRequest {
  RECORD(LiverListenersRequest,
         (int32_t, Offset, Required),
         (BuiltWith<20>, Limit, Required),
         (EnumUserInteractionSortByType, SortBy, Required),
         (EnumOrderType, Order, Required));
};

// One visitor, as the performer sees them. Times are Unix milliseconds, 0 is never.
struct LiverListenerSummary {
  RECORD(LiverListenerSummary,
         (String, UserId, Required),
         (String, CharacterId, Required),
         (String, Name, Required),
         (int32_t, VisitCount, Required),
         (int64_t, LastVisitedAt, Required),
         (int32_t, EL, Required));
};

// Visitors is a number here, but a list of summaries in LiverListenerSummariesResponse.
struct LiverListenersResponse {
  RECORD(LiverListenersResponse,
         (std::optional<LiverResponseCode>, ResponseCode),
         (int32_t, Visitors, Required),
         (int32_t, EL, Required),
         (List<LiverListenerSummary>, Summaries, Required));
};

// Picks the listener by CharacterId, not by the UserId that the summary also carries.
struct LiverListenerDetailRequest {
  RECORD(LiverListenerDetailRequest,
         (String, CharacterId, Required),
         (int32_t, Offset, Required),
         (BuiltWith<20>, Limit, Required));
};

// One visit or gift. The gift's fields are absent for visits.
struct LiverHistory {
  RECORD(LiverHistory,
         (std::optional<int32_t>, MasterLiverGiftId),
         (String, GiftedItemName),
         (EnumUserInteractionType, Type, Required),
         (int64_t, CreatedAt, Required),
         (int32_t, EL, Required));
};

struct LiverListenerDetailResponse {
  RECORD(LiverListenerDetailResponse,
         (std::optional<LiverResponseCode>, ResponseCode),
         (List<LiverHistory>, Histories, Required));
};

// Has no offset or limit: the list itself decides who is asked for.
struct LiverListenerSummariesRequest {
  RECORD(LiverListenerSummariesRequest, (List<String>, CharacterIds, Required));
};

struct LiverListenerSummariesResponse {
  RECORD(LiverListenerSummariesResponse,
         (std::optional<LiverResponseCode>, ResponseCode),
         (List<LiverListenerSummary>, Visitors, Required));
};

}  // namespace Zorvan
