/*
 * Describes karaoke songs, the filters that narrow them, rankings with rewards, and the rooms and
 * terminals where people sing. Songs reach their genre filters through a combination table, which
 * allows several genres for one song. Rooms refer to a terminal by id and to their opening times
 * by group id.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// Positions, sizes and radii are in thousandths of a world unit, angles in thousandths of a degree,
// unless a record says otherwise.

NUMBER_ENUM(EnumKaraokeSongFilterType, (GENRE, 1), (PERIOD, 2));

struct MasterKaraokeSong {
  // The last two ids are Decimal, while the filter and combination tables use int32_t, so convert
  // before comparing. The field InfoText goes by the name Info through Named.
  RECORD(MasterKaraokeSong,
         (int32_t, Id), (String, Number), (String, Title), (String, TitleRead), (String, Singer),
         (String, SingerRead), (String, Writer), (String, Composer), (String, Style),
         (String, JasracCode), (String, NextoneCode), (String, ReleaseDate), (String, Genre),
         (String, InfoText, Named("Info")), (String, FirstBars), (String, LyricManagement),
         (String, CompositionManagement), (DateTime, OpenAt), (DateTime, CloseAt),
         (Decimal, ReleaseDateKaraokeFilterId), (Decimal, KaraokeSongGenreCombinationGroupId));
};

struct MasterKaraokeFilterCategory {
  RECORD(MasterKaraokeFilterCategory, (int32_t, Id), (int32_t, GroupId), (String, Name));
};

struct MasterKaraokeFilter {
  RECORD(MasterKaraokeFilter,
         (int32_t, Id), (int32_t, GroupId), (int32_t, Priority), (String, Name),
         (std::optional<EnumKaraokeSongFilterType>, FilterType), (String, FilterParam1),
         (String, FilterParam2));
};

// Links songs to filters many to many. If a song's group is 12 and the rows pair 12 with filters 3
// and 5, the song belongs to both filters.
struct MasterKaraokeSongGenreCombination {
  RECORD(MasterKaraokeSongGenreCombination,
         (int32_t, Id), (int32_t, GroupId), (int32_t, KaraokeFilterId));
};

struct MasterKaraokeRanking {
  RECORD(MasterKaraokeRanking,
         (int32_t, Id), (String, Name), (int32_t, RankingBorder), (DateTime, OpenAt),
         (DateTime, CloseAt));
};

struct MasterRankReward {
  RECORD(MasterRankReward, (int32_t, Id), (int32_t, Rank), (int32_t, RewardItemId));
};

// Number, Jasrac and Release are integers here, but MasterKaraokeSong keeps its number, codes and
// release date as strings, so leading zeros can survive only there.
struct MasterKaraoke {
  RECORD(MasterKaraoke,
         (int32_t, Id), (int32_t, Number), (String, Title), (String, TitleRead), (String, Singer),
         (String, SingerRead), (String, Lyricist), (String, Composer), (String, Duet),
         (int32_t, Jasrac), (String, Nextone), (int32_t, Release), (String, Genre),
         (String, InfoText, Named("Info")), (String, Songbegin));
};

// GroupId governs warps into the room, KaraokeOpenSpanGroupId when it is listed. The place is that
// of a recording's singer.
struct MasterKaraokeRoom {
  // All six coordinates are optional, so check them before placing a singer; an empty value is not
  // the origin. KaraokeTerminalId can be empty too, for a room without a terminal.
  RECORD(MasterKaraokeRoom,
         (int32_t, Id), (std::optional<int32_t>, GroupId), (int32_t, AreaId), (String, AssetId),
         (int32_t, Priority), (String, Name), (int32_t, SpawnPointId),
         (std::optional<int32_t>, KaraokeTerminalId), (int32_t, KaraokeOpenSpanGroupId),
         (int32_t, RoomGroupId), (std::optional<float>, X), (std::optional<float>, Y),
         (std::optional<float>, Z), (std::optional<float>, RotateX),
         (std::optional<float>, RotateY), (std::optional<float>, RotateZ));
};

// Several rows may share a GroupId, which gives a room more than one opening period.
struct MasterKaraokeRoomOpenSpan {
  RECORD(MasterKaraokeRoomOpenSpan,
         (int32_t, Id), (int32_t, GroupId), (DateTime, OpenAt), (DateTime, CloseAt));
};

struct MasterKaraokeTerminal {
  // Positions are integers in thousandths, so X 2500 is 2.5 units, unlike the float columns of
  // MasterKaraokeRoom. Only the rotations may be empty.
  RECORD(MasterKaraokeTerminal,
         (int32_t, Id), (int32_t, AreaId), (String, AssetId), (int32_t, X), (int32_t, Y),
         (int32_t, Z), (std::optional<int32_t>, RotationX), (std::optional<int32_t>, RotationY),
         (std::optional<int32_t>, RotationZ));
};

}  // namespace Zorvan
