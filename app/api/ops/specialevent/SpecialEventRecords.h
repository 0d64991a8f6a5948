/*
 * Holds the records for two kinds of special events, lives and meegrees, and for the list of areas
 * a GM asks about. The first two share the request and the response code, and both report a status
 * and whether one can join. For a live these stand on the event itself, for a meegree on each
 * section.
 */
#pragma once

#include "app/api/ops/BuiltWith.h"
#include "app/masterdata/tables/LiveTables.h"
#include "engine/record/Record.h"

namespace Zorvan {

// Two names differ from their texts and so give the text as a third value: ONLIVE goes with
// ON_LIVE, COMINGSOON with COMING_SOON.
TEXT_ENUM(SpecialEventStatus, (EXPIRED, 1), (ONLIVE, 2, "ON_LIVE"), (COMINGSOON, 3, "COMING_SOON"));

// A response code, yet it travels as a number.
ZORVAN_ENUM(SpecialEventResponseCode, Number, 0xA8484A0B, (NUMBER_0, 0));

// The window is given in days before and after, not as dates. There is no offset or cursor, so
// this record can't ask for a second page.
struct SpecialEventRequest {
  RECORD(SpecialEventRequest,
         (int32_t, DaysBefore),
         (int32_t, DaysAfter),
         (BuiltWith<10>, Limit));
};

// A show in an event hall.
struct SpecialEventLiveDetail {
  RECORD(SpecialEventLiveDetail,
         (int32_t, Id, Required),
         (EnumSpecialEventLiveType, EventType, Required),
         (SpecialEventStatus, Status, Required),
         (int32_t, TicketMasterItemId),
         (bool, CanJoin, Required));
};

struct SpecialEventLivesResponse {
  RECORD(SpecialEventLivesResponse,
         (SpecialEventResponseCode, ResponseCode, Required),
         (List<SpecialEventLiveDetail>, Details, Required));
};

struct SpecialEventMeegreeSection {
  RECORD(SpecialEventMeegreeSection,
         (int32_t, Seq, Required),
         (SpecialEventStatus, Status, Required),
         (int32_t, TicketMasterItemId),
         (bool, CanJoin, Required));
};

struct SpecialEventMeegreeDetail {
  // The meegree and each of its sections have a status of their own. Ticket and CanJoin exist only
  // on the sections, so whether one can join has to be asked per section.
  RECORD(SpecialEventMeegreeDetail,
         (int32_t, Id, Required),
         (SpecialEventStatus, Status, Required),
         (List<SpecialEventMeegreeSection>, Sections, Required));
};

struct SpecialEventMeegreesResponse {
  RECORD(SpecialEventMeegreesResponse,
         (SpecialEventResponseCode, ResponseCode, Required),
         (List<SpecialEventMeegreeDetail>, Details, Required));
};

struct SpecialEventGmGetJoinableListRequest {
  RECORD(SpecialEventGmGetJoinableListRequest, (String, UserId, Required));
};

struct SpecialEventGmGetJoinableListDetail {
  RECORD(SpecialEventGmGetJoinableListDetail,
         (int32_t, MasterAreaId, Required),
         (bool, CanJoin, Required));
};

RESPONSE_CODE(SpecialEventGmGetJoinableListResponseCode, 0xC6B4F900, (SUCCESS, 0),
              (INVALID_GM, 440001), (NOT_FOUND_USER, 440002));

struct SpecialEventGmGetJoinableListResponse {
  // The list type is written with its namespace because the field itself is named List and would
  // hide it.
  RECORD(SpecialEventGmGetJoinableListResponse,
         (SpecialEventGmGetJoinableListResponseCode, ResponseCode, Required),
         (Zorvan::List<SpecialEventGmGetJoinableListDetail>, List));
};

}  // namespace Zorvan
