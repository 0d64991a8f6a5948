#pragma once

#include "app/api/client/Operation.h"
#include "engine/record/Record.h"

namespace Zorvan {

struct RecommendDoRequest {
  RECORD(RecommendDoRequest,
         (int64_t, ContentType, Required),
         (String, ContentId, Required),
         (String, RecommendMessage, Required));
};

RESPONSE_CODE(RecommendDoResponseCode, 0x52BA9F14, (_0, 0), (_4001, 4001), (_4004, 4004));

struct RecommendDoResponse {
  RECORD(RecommendDoResponse,
         (RecommendDoResponseCode, ResponseCode, Required),
         (int64_t, ContentType),
         (String, ContentId),
         (String, RecommendMessage));
};

struct RecommendUndoRequest {
  RECORD(RecommendUndoRequest, (int64_t, ContentType, Required), (String, ContentId, Required));
};

RESPONSE_CODE(RecommendUndoResponseCode, 0xF97F452A, (_0, 0), (_4005, 4005), (_4007, 4007),
              (_4008, 4008));

struct RecommendUndoResponse {
  RECORD(RecommendUndoResponse,
         (RecommendUndoResponseCode, ResponseCode, Required),
         (int64_t, ContentType),
         (String, ContentId),
         (String, Message));
};

struct RecommendGetCountRequest {
  RECORD(RecommendGetCountRequest, (int32_t, ContentType, Required), (String, ContentId, Required));
};

RESPONSE_CODE(RecommendGetCountResponseCode, 0xE394B72A, (_0, 0), (_4009, 4009), (_4012, 4012));

struct RecommendGetCountResponse {
  RECORD(RecommendGetCountResponse,
         (RecommendGetCountResponseCode, ResponseCode, Required),
         (int32_t, ContentType),
         (String, ContentId),
         (int64_t, Count));
};

struct RecommendGetDetailsRequest {
  RECORD(RecommendGetDetailsRequest,
         (int32_t, ContentType, Required),
         (String, ContentId, Required),
         (std::optional<int64_t>, Offset),
         (std::optional<int64_t>, Limit));
};

struct RecommendGetDetailsResponseRecommends {
  RECORD(RecommendGetDetailsResponseRecommends,
         (String, CharacterId),
         (String, Message),
         (String, CreatedAt),
         (String, UpdatedAt));
};

RESPONSE_CODE(RecommendGetDetailsResponseCode, 0x88C43D8D, (_0, 0), (_4013, 4013), (_4015, 4015),
              (_4016, 4016));

struct RecommendGetDetailsResponse {
  RECORD(RecommendGetDetailsResponse,
         (RecommendGetDetailsResponseCode, ResponseCode, Required),
         (int32_t, ContentType),
         (String, ContentId),
         (List<RecommendGetDetailsResponseRecommends>, Recommends));
};

RESPONSE_CODE(RecommendGetSelfCountResponseCode, 0xDF1AEE3A, (_0, 0), (_4017, 4017));

struct RecommendGetSelfCountResponse {
  RECORD(RecommendGetSelfCountResponse,
         (RecommendGetSelfCountResponseCode, ResponseCode, Required),
         (int64_t, Count));
};

struct RecommendGetSelfDetailsRequest {
  RECORD(RecommendGetSelfDetailsRequest,
         (std::optional<int64_t>, Offset),
         (std::optional<int64_t>, Limit));
};

struct RecommendGetSelfDetailsList {
  RECORD(RecommendGetSelfDetailsList,
         (int32_t, ContentType, Required),
         (String, ContentId, Required),
         (String, Message, Required),
         (String, CreatedAt, Required),
         (String, UpdatedAt, Required));
};

RESPONSE_CODE(RecommendGetSelfDetailsResponseCode, 0xD0B1FA02, (_0, 0), (_4019, 4019),
              (_4020, 4020));

struct RecommendGetSelfDetailsResponse {
  RECORD(RecommendGetSelfDetailsResponse,
         (RecommendGetSelfDetailsResponseCode, ResponseCode, Required),
         (List<RecommendGetSelfDetailsList>, Recommends));
};

// Deprecated.
struct RecommendApi {
  API_GROUP(RecommendApi);
  OPERATION(RecommendDoPost, Post, "/recommend/do", Secured, RecommendDoRequest,
            RecommendDoResponse);
  OPERATION(RecommendUndoPost, Post, "/recommend/undo", Secured, RecommendUndoRequest,
            RecommendUndoResponse);
  OPERATION(RecommendGetCountPost, Post, "/recommend/getCount", Secured, RecommendGetCountRequest,
            RecommendGetCountResponse);
  OPERATION(RecommendGetDetailsPost, Post, "/recommend/getDetails", Secured,
            RecommendGetDetailsRequest, RecommendGetDetailsResponse);
  OPERATION(RecommendGetSelfCountPost, Post, "/recommend/getSelfCount", Secured, NoRequest,
            RecommendGetSelfCountResponse);
  OPERATION(RecommendGetSelfDetailsPost, Post, "/recommend/getSelfDetails", Secured,
            RecommendGetSelfDetailsRequest, RecommendGetSelfDetailsResponse);
};

}  // namespace Zorvan
