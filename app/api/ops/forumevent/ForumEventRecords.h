#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

struct ForumEventDetailModerators {
  RECORD(ForumEventDetailModerators, (String, UserId, Required), (String, CharacterName, Required));
};

struct ForumEventDetail {
  RECORD(ForumEventDetail,
         (String, ForumEventId, Required),
         (int32_t, AreaId, Required),
         (DateTime, StartAt, Required),
         (DateTime, EndAt, Required),
         (List<ForumEventDetailModerators>, Moderators, Required),
         (String, VideoResourcePath, Required),
         (String, VideoResourceUrl));

  // Whether both are the same event with the same term.
  bool CompareEvent(const ForumEventDetail& other) const {
    return ForumEventId == other.ForumEventId && StartAt == other.StartAt && EndAt == other.EndAt;
  }
};

struct ForumEventCreateRequest {
  RECORD(ForumEventCreateRequest,
         (int32_t, AreaId, Required),
         (DateTime, StartAt, Required),
         (DateTime, EndAt, Required),
         (List<String>, Moderators, Required));
};

RESPONSE_CODE(ForumEventCreateResponseCode, 0xEFC75DA9, (SUCCESS, 0), (USER_IS_NOT_GM, 460001),
              (AREA_NOT_FOUND, 460002), (AREA_IS_NOT_FORUM_AREA, 460003),
              (MODERATOR_USER_NOT_FOUND, 460004), (PERIOD_IS_OVERLAPED, 460005),
              (INVALID_PERIOD, 460006), (MODERATOR_LENGTH_OVER, 460007));

struct ForumEventCreateResponse {
  RECORD(ForumEventCreateResponse,
         (ForumEventCreateResponseCode, ResponseCode, Required),
         (Box<ForumEventDetail>, Result));
};

struct ForumEventUpdateRequest {
  RECORD(ForumEventUpdateRequest,
         (String, ForumEventId, Required),
         (int32_t, AreaId, Required),
         (DateTime, StartAt, Required),
         (DateTime, EndAt, Required),
         (List<String>, Moderators, Required));
};

RESPONSE_CODE(ForumEventUpdateResponseCode, 0xB54CBC62, (SUCCESS, 0), (USER_IS_NOT_GM, 460101),
              (FORUM_EVENT_NOT_FOUND, 460102), (AREA_NOT_FOUND, 460103),
              (AREA_IS_NOT_FORUM_AREA, 460104), (MODERATOR_USER_NOT_FOUND, 460105),
              (PERIOD_IS_OVERLAPED, 460106), (INVALID_PERIOD, 460107),
              (MODERATOR_LENGTH_OVER, 460108));

struct ForumEventUpdateResponse {
  RECORD(ForumEventUpdateResponse,
         (ForumEventUpdateResponseCode, ResponseCode, Required),
         (Box<ForumEventDetail>, Result));
};

struct ForumEventDeleteRequest {
  RECORD(ForumEventDeleteRequest, (String, ForumEventId, Required));
};

RESPONSE_CODE(ForumEventDeleteResponseCode, 0x6E2DD946, (SUCCESS, 0), (USER_IS_NOT_GM, 460201),
              (FORUM_EVENT_NOT_FOUND, 460202));

struct ForumEventDeleteResponse {
  RECORD(ForumEventDeleteResponse, (ForumEventDeleteResponseCode, ResponseCode, Required));
};

struct ForumEventGetDetailRequest {
  RECORD(ForumEventGetDetailRequest, (String, ForumEventId, Required));
};

RESPONSE_CODE(ForumEventGetDetailResponseCode, 0x8047B7FA, (SUCCESS, 0), (USER_IS_NOT_GM, 460301),
              (FORUM_EVENT_NOT_FOUND, 460302));

struct ForumEventGetDetailResponse {
  RECORD(ForumEventGetDetailResponse,
         (ForumEventGetDetailResponseCode, ResponseCode, Required),
         (Box<ForumEventDetail>, Result));
};

struct ForumEventGetListByMonthRequest {
  RECORD(ForumEventGetListByMonthRequest,
         (int32_t, Year, Required),
         (int32_t, Month, Required),
         (int32_t, AreaId, Required));
};

// One day of the month that has events.
struct ForumEventGetListByMonthResponseResult {
  RECORD(ForumEventGetListByMonthResponseResult,
         (DateTime, Date, Required),
         (Box<ForumEventDetail>, FirstEvent, Required),
         (int32_t, Count, Required));
};

RESPONSE_CODE(ForumEventGetListByMonthResponseCode, 0x4E7E1B31, (SUCCESS, 0),
              (USER_IS_NOT_GM, 460401), (INVALID_DATE, 460402), (AREA_NOT_FOUND, 460403),
              (AREA_IS_NOT_FORUM_AREA, 460404));

struct ForumEventGetListByMonthResponse {
  RECORD(ForumEventGetListByMonthResponse,
         (ForumEventGetListByMonthResponseCode, ResponseCode, Required),
         (List<ForumEventGetListByMonthResponseResult>, Result));
};

struct ForumEventGetListByDateRequest {
  RECORD(ForumEventGetListByDateRequest,
         (int32_t, Year, Required),
         (int32_t, Month, Required),
         (int32_t, Day, Required),
         (int32_t, AreaId, Required));
};

RESPONSE_CODE(ForumEventGetListByDateResponseCode, 0x07652A5D, (SUCCESS, 0),
              (USER_IS_NOT_GM, 460501), (INVALID_DATE, 460502), (AREA_NOT_FOUND, 460503),
              (AREA_IS_NOT_FORUM_AREA, 460504));

struct ForumEventGetListByDateResponse {
  RECORD(ForumEventGetListByDateResponse,
         (ForumEventGetListByDateResponseCode, ResponseCode, Required),
         (DateTime, Date),
         (List<ForumEventDetail>, Events));
};

struct ForumEventGetScheduleRequest {
  RECORD(ForumEventGetScheduleRequest, (int32_t, AreaId, Required), (int32_t, Limit, Required));
};

RESPONSE_CODE(ForumEventGetScheduleResponseCode, 0x12D323B9, (SUCCESS, 0), (AREA_NOT_FOUND, 460601),
              (AREA_IS_NOT_FORUM_AREA, 460602));

struct ForumEventGetScheduleResponse {
  RECORD(ForumEventGetScheduleResponse,
         (ForumEventGetScheduleResponseCode, ResponseCode, Required),
         (List<ForumEventDetail>, Result));
};

struct ForumEventBanRequest {
  RECORD(ForumEventBanRequest,
         (String, ForumEventId, Required),
         (List<String>, TargetUserIds, Required));
};

RESPONSE_CODE(ForumEventBanResponseCode, 0x209C4C04, (SUCCESS, 0),
              (NOT_PERMITTED_BAN_OPERATION, 460701), (FORUM_EVENT_NOT_FOUND, 460702),
              (FORUM_EVENT_OUT_OF_TERM, 460703), (TARGET_USER_NOT_FOUND, 460704));

struct ForumEventBanResponse {
  RECORD(ForumEventBanResponse, (ForumEventBanResponseCode, ResponseCode, Required));
};

}  // namespace Zorvan
