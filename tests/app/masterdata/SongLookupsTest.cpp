/*
 * Fills small master tables, installs them and asks the karaoke controllers for songs, singers,
 * filters, rooms and terminals. The rows are finished before Install takes the data, and the
 * lookups then go through Master. What counts as open depends on the fixture's clock, which the
 * test of the rooms moves between two spans.
 */
#include "app/masterdata/Agenda.h"
#include "app/masterdata/controllers/MasterKaraokeRoomController.h"
#include "app/masterdata/controllers/MasterKaraokeRoomOpenSpanController.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "app/masterdata/controllers/MasterKaraokeTerminalController.h"
#include "tests/app/masterdata/MasterDataTest.h"

namespace Zorvan {
namespace {

class SongLookupsTest : public MasterDataTest {
 protected:
  using Ids = std::vector<std::int64_t>;
  using Tab = KaraokeSongSearchTabType;

  static MasterKaraokeSong Song(std::int32_t id, const char* title, const char* read,
                                const char* singer, const char* singerRead) {
    MasterKaraokeSong song;
    song.Id = id;
    song.Title = title, song.TitleRead = read;
    song.Singer = singer, song.SingerRead = singerRead;
    // The fixture's clock stands at noon of this day, so a song that opens at 12:00 is just open.
    song.OpenAt = DateTime(2026, 4, 1, 12), song.CloseAt = DateTime(2027, 1, 1);
    return song;
  }
  // Keeps the order of the result, so the comparisons check the sorting too.
  static Ids IdsOfSongs(const MasterKaraokeSongController::Songs& songs) {
    Ids ids;
    for (const MasterKaraokeSong* song : songs) ids.push_back(song->Id);
    return ids;
  }
};

TEST_F(SongLookupsTest, AWordFindsSongsAndSingersHoweverItIsTyped) {
  AllMasterdata data;
  data.MasterKaraokeSongs = {Song(1, "夜の海", "ヨルノウミ", "ＡＯＩ", "アオイ"),
                             Song(2, "Summer Tide", "サマータイド", "Aoi Band", "アオイバンド"),
                             Song(3, "あめ", "アメ", "ＡＯＩ", "アオイ"),
                             Song(4, "Old", "オールド", "Aoi", "アオイ")};
  // Index 3 is the song with Id 4. It ended one second before the fixture's noon, so no search may
  // return it, although its singer matches.
  data.MasterKaraokeSongs.Edit()[3].CloseAt = DateTime(2026, 4, 1, 11, 59, 59);
  // The first bars are searched as well: they are stored in hiragana, and the word キミガ finds them
  // in katakana.
  data.MasterKaraokeSongs.Edit()[1].FirstBars = "きみがいた";
  Install(std::move(data));

  struct Case {
    Tab In;
    const char* Word;
    Ids Songs, Singers;
  };
  // Width, case, kind of kana and spaces at the end make no difference, but a word of nothing but
  // spaces finds nothing. Songs come with the highest Id first. Singers are listed under Anything
  // alone, one song for each: songs 1 and 3 share ＡＯＩ, so "aoi" gives 1 and 2.
  const Case cases[] = {
      {Tab::Anything, "aoi", {3, 2, 1}, {1, 2}},
      {Tab::Anything, "よる　", {1}, {}},
      {Tab::Anything, "ｓｕｍｍｅｒ", {2}, {}},
      {Tab::Anything, "キミガ", {2}, {}},
      {Tab::SingerName, "ｱｵｲ", {3, 2, 1}, {}},
      {Tab::SingerName, "あめ", {}, {}},
      {Tab::SongName, "アメ", {3}, {}},
      {Tab::SongName, "aoi", {}, {}},
      {Tab::Anything, " 　", {}, {}},
      {Tab::SubmitterName, "aoi", {}, {}},
  };
  for (const Case& one : cases) {
    const auto found = Master.KaraokeSong->GetDataList(one.In, one.Word);
    EXPECT_EQ(IdsOfSongs(found.Songs), one.Songs) << one.Word;
    EXPECT_EQ(IdsOfSongs(found.Singers), one.Singers) << one.Word;
  }
  EXPECT_EQ(IdsOfSongs(Master.KaraokeSong->GetOpenSongs()), (Ids{3, 2, 1}));
}

TEST_F(SongLookupsTest, AFilterLetsThroughItsGenreOrItsYears) {
  using Kind = EnumKaraokeSongFilterType;
  AllMasterdata data;
  data.MasterKaraokeSongs = {Song(1, "a", "a", "b", "b")};
  data.MasterKaraokeSongs.Edit()[0].ReleaseDateKaraokeFilterId = 3;
  data.MasterKaraokeSongs.Edit()[0].KaraokeSongGenreCombinationGroupId = 7;
  data.MasterKaraokeFilters = {{.Id = 1, .FilterType = Kind::GENRE},
                               {.Id = 2, .FilterType = Kind::GENRE},
                               {.Id = 3, .FilterType = Kind::PERIOD},
                               {.Id = 4}};
  // Group 7, the song's own, names the filters 2 and 4, while group 8 names 1.
  data.MasterKaraokeSongGenreCombinations = {{1, 7, 2}, {2, 8, 1}, {3, 7, 4}};
  Install(std::move(data));
  const MasterKaraokeSong& song = *Master.KaraokeSong->GetRecordById(1);
  const auto passes = [&](std::vector<std::int32_t> filters) {
    return KaraokeSongUtility::IsContainsFilter(song, filters);
  };
  EXPECT_TRUE(passes({2}));
  // One match is enough: 1 belongs to another group, but 3 is the song's release period.
  EXPECT_TRUE(passes({1, 3}));
  EXPECT_FALSE(passes({1}));
  // Filter 4 is in the song's group but its row has no type, and 99 has no row, so neither lets
  // the song through.
  EXPECT_FALSE(passes({4, 99}));
  EXPECT_FALSE(passes({}));
}

TEST_F(SongLookupsTest, RoomsAreOpenInTheirHours) {
  AllMasterdata data;
  data.MasterKaraokeRooms = {{.Id = 3, .KaraokeOpenSpanGroupId = 1},
                             {.Id = 5, .KaraokeOpenSpanGroupId = 2}};
  // Group 1 has two spans with a gap from 12 to 14, and group 2 has none, so room 5 does not open.
  // Both ends count: room 3 is open at 12:00 and again at 14:00.
  data.MasterKaraokeRoomOpenSpans = {{1, 1, DateTime(2026, 4, 1, 10), DateTime(2026, 4, 1, 12)},
                                     {2, 1, DateTime(2026, 4, 1, 14), DateTime(2026, 4, 1, 16)}};
  // Positions and angles are stored in thousandths: 1500 becomes 1.5, and 90'000 becomes 90
  // degrees, which turns the Z axis onto X.
  data.MasterKaraokeTerminals = {{.Id = 1, .X = 1500, .Y = -250, .RotationY = 90'000}};
  Install(std::move(data));
  EXPECT_EQ(IdsOf(Master.KaraokeRoom->GetOpeningRooms()), (Ids{3}));
  SetNow(DateTime(2026, 4, 1, 13));
  EXPECT_EQ(IdsOf(Master.KaraokeRoom->GetOpeningRooms()), Ids());
  EXPECT_FALSE(Master.KaraokeRoomOpenSpan->GetAgendaByGroupId(1).IsHolding());
  SetNow(DateTime(2026, 4, 1, 14));
  EXPECT_TRUE(Master.KaraokeRoomOpenSpan->IsGroupOpening(1));

  const auto rooms = Master.KaraokeRoom->GetRecordByIds({5, 999, 3}).ToList();
  // An unknown id keeps its place as a null pointer, so the results line up with the ids that were
  // asked for.
  ASSERT_EQ(rooms.size(), 3u);
  EXPECT_EQ(rooms[0]->Id, 5);
  EXPECT_EQ(rooms[1], nullptr);
  const MasterKaraokeTerminal& terminal = *Master.KaraokeTerminal->GetRecordById(1);
  EXPECT_EQ(MasterKaraokeTerminalExtensions::WorldPosition(terminal), (Vector3{1.5f, -0.25f, 0}));
  const Vector3 ahead = MasterKaraokeTerminalExtensions::WorldRotation(terminal) * Vector3{0, 0, 1};
  EXPECT_NEAR(ahead.X, 1, 1e-5);
}

}  // namespace
}  // namespace Zorvan
