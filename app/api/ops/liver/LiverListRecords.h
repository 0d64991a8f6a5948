/*
 * Describes how performers are listed, looked up singly and recommended. LiverListRequest pages,
 * sorts and searches, and its answer adds how many are streaming. LiverListRow and LiverDetail
 * have the same fields but for Followers, so ToLiverListRow and ToLiverDetail can copy between
 * them. Recommended performers have a row type of their own with a profile text, and recommended
 * hashtags come as plain strings.
 */
#pragma once

#include "app/api/ops/BuiltWith.h"
#include "app/api/ops/EnumOrderType.h"
#include "app/api/ops/building/BuildingArea.h"
#include "engine/record/Record.h"

namespace Zorvan {

// Names just the sort key; the direction is given apart from it in Order, so both are needed to
// fix a sequence.
TEXT_ENUM(EnumLiverListSortByType, (STREAM_START_AT, 1), (NAME, 2));

// Every field is Required, Query too, so a listing without a search term still has to set it.
struct LiverListRequest {
  RECORD(LiverListRequest,
         (BuiltWith<50>, Limit, Required),
         (int32_t, Offset, Required),
         (EnumLiverListSortByType, SortBy, Required),
         (EnumOrderType, Order, Required),
         (String, Query, Required));
};

// One performer in a list, and the place where they stream.
struct LiverListRow {
  // StreamStartAt is std::optional, as a performer who is not streaming may have no start; test it
  // before use.
  RECORD(LiverListRow,
         (String, CharacterId),
         (String, CharacterName),
         (String, IconPath),
         (int32_t, MasterAreaId),
         (Box<Zorvan::BuildingArea>, BuildingArea),
         (bool, IsStreaming),
         (std::optional<DateTime>, StreamStartAt),
         (DateTime, RegisteredAt));
};

RESPONSE_CODE(LiverListResponseCode, 0xB6F573AA, (SUCCESS, 0));

// Do not count the rows to get StreamingLiverCount: with a Limit of 20 and 35 performers
// streaming, a page has up to 20 rows while the count is 35.
struct LiverListResponse {
  RECORD(LiverListResponse,
         (LiverListResponseCode, ResponseCode, Required),
         (List<LiverListRow>, Livers),
         (int32_t, StreamingLiverCount));  // over all pages
};

struct LiverGetRequest {
  RECORD(LiverGetRequest, (String, UserId, Required));
};

struct LiverDetail {
  RECORD(LiverDetail,
         (String, CharacterId),
         (String, CharacterName),
         (String, IconPath),
         (int32_t, MasterAreaId),
         (Box<Zorvan::BuildingArea>, BuildingArea),
         (bool, IsStreaming),
         (std::optional<DateTime>, StreamStartAt),
         (DateTime, RegisteredAt),
         (int32_t, Followers));
};

RESPONSE_CODE(LiverGetResponseCode, 0x83DFC675, (SUCCESS, 0), (NOT_LIVER, 15701));

// The code is std::optional here, where the other responses in this header require it, so test
// that it is there before comparing it with SUCCESS.
struct LiverGetResponse {
  RECORD(LiverGetResponse,
         (std::optional<LiverGetResponseCode>, ResponseCode),
         (Box<LiverDetail>, Liver));
};

// StreamStartAt is a plain DateTime, not an optional as in LiverListRow, so go by IsStreaming to
// tell whether a stream is on.
struct LiverRecommendListResponseRecommendLivers {
  RECORD(LiverRecommendListResponseRecommendLivers,
         (String, CharacterId),
         (String, CharacterName),
         (String, CharacterProfile),
         (String, IconPath),
         (int32_t, MasterAreaId),
         (Box<Zorvan::BuildingArea>, BuildingArea),
         (bool, IsStreaming),
         (DateTime, StreamStartAt),
         (DateTime, RegisteredAt));
};

RESPONSE_CODE(LiverRecommendListResponseCode, 0xFC55EEAD, (SUCCESS, 0));

struct LiverRecommendListResponse {
  RECORD(LiverRecommendListResponse,
         (LiverRecommendListResponseCode, ResponseCode, Required),
         (List<LiverRecommendListResponseRecommendLivers>, RecommendLivers));
};

RESPONSE_CODE(LiverRecommendHashtagResponseCode, 0xFC314876, (SUCCESS, 0));

struct LiverRecommendHashtagResponse {
  RECORD(LiverRecommendHashtagResponse,
         (LiverRecommendHashtagResponseCode, ResponseCode, Required),
         (List<String>, Hashtags));
};

}  // namespace Zorvan
