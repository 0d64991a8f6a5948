#pragma once

#include "app/api/client/Operation.h"
#include "engine/record/Record.h"

namespace Zorvan {

struct KaraokeDebugRegisterRankingDummyRequestScoreRange {
  RECORD(KaraokeDebugRegisterRankingDummyRequestScoreRange,
         (float, Max, Required),
         (float, Min, Required));
};

struct KaraokeDebugRegisterRankingDummyRequest {
  RECORD(KaraokeDebugRegisterRankingDummyRequest,
         (int32_t, MasterKaraokeRankingId, Required),
         (Box<KaraokeDebugRegisterRankingDummyRequestScoreRange>, ScoreRange),
         (List<String>, MasterKaraokeSongNumbers),
         (int32_t, RegisterNum, Required));
};

RESPONSE_CODE(KaraokeDebugRegisterRankingDummyResponseCode, 0x5DF4A6DC, (SUCCESS, 0),
              (NOT_FOUND, 320001), (NOT_OPENED, 320002), (INVALID_SCORE_RANGE, 320003),
              (INVALID_SONG_NUMBER, 320004));

struct KaraokeDebugRegisterRankingDummyResponse {
  RECORD(KaraokeDebugRegisterRankingDummyResponse,
         (KaraokeDebugRegisterRankingDummyResponseCode, ResponseCode, Required));
};

struct KaraokeDebugApi {
  API_GROUP(KaraokeDebugApi);
  OPERATION(KaraokeDebugRegisterRankingDummyPost, Post, "/karaoke/debug/registerRankingDummy", Open,
            KaraokeDebugRegisterRankingDummyRequest, KaraokeDebugRegisterRankingDummyResponse);
};

}  // namespace Zorvan
