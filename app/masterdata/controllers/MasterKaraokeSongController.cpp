/*
 * Searches the karaoke songs that are open now and sorts them by reading, and checks a song
 * against chosen filters. A search folds the word once, then looks for it in the column sets that
 * the tab allows. Results point to the table's rows and are not copies.
 */
#include "app/masterdata/controllers/MasterKaraokeSongController.h"

#include <algorithm>

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/controllers/MasterKaraokeFilterController.h"
#include "app/masterdata/controllers/MasterKaraokeSongGenreCombinationController.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

using Column = String MasterKaraokeSong::*;

constexpr Column SongColumns[] = {&MasterKaraokeSong::Title, &MasterKaraokeSong::TitleRead};
constexpr Column SingerColumns[] = {&MasterKaraokeSong::Singer, &MasterKaraokeSong::SingerRead};
// Searched only on the Anything tab.
constexpr Column OtherColumns[] = {&MasterKaraokeSong::Writer,   &MasterKaraokeSong::Composer,
                                   &MasterKaraokeSong::Style,    &MasterKaraokeSong::ReleaseDate,
                                   &MasterKaraokeSong::Genre,    &MasterKaraokeSong::InfoText,
                                   &MasterKaraokeSong::FirstBars};

// Expects a word that is already folded, as only the column is folded here. The word may stand
// anywhere in the text.
template <std::size_t N>
bool HasWord(const MasterKaraokeSong& song, const Column (&columns)[N], const std::string& folded) {
  return std::ranges::any_of(columns, [&](Column column) {
    return Utf8::Fold((song.*column).Str()).find(folded) != std::string::npos;
  });
}

int CompareColumn(const MasterKaraokeSong* a, const MasterKaraokeSong* b, Column column) {
  return Utf8::Compare((a->*column).Str(), (b->*column).Str());
}

// Songs equal in both readings keep their table order, as the sort is stable.
void SortByReading(std::vector<const MasterKaraokeSong*>& songs) {
  std::ranges::stable_sort(songs, [](const auto* a, const auto* b) {
    const int order = CompareColumn(a, b, &MasterKaraokeSong::TitleRead);
    return order != 0 ? order < 0 : CompareColumn(a, b, &MasterKaraokeSong::SingerRead) < 0;
  });
}

}  // namespace

MasterKaraokeSongController::Songs MasterKaraokeSongController::GetOpenSongs() const {
  Songs songs = Data().Where(OpenTermExtension::WhenOpen).ToList();
  SortByReading(songs);
  return songs;
}

MasterKaraokeSongController::Matches MasterKaraokeSongController::GetDataList(
    KaraokeSongSearchTabType type, std::string_view inputWord) const {
  using enum KaraokeSongSearchTabType;
  Matches found;
  // An empty word would be found in every column, so a blank one ends here with no matches. These
  // two tabs search no songs.
  if (Utf8::IsBlank(inputWord) || type == None || type == SubmitterName) return found;
  const std::string word = Utf8::Fold(Utf8::Trim(inputWord));
  for (const MasterKaraokeSong* song : Data().Where(OpenTermExtension::WhenOpen)) {
    // With None and SubmitterName gone, "not SongName" means Anything or SingerName; the next line
    // works the same way for titles.
    const bool isSinger = type != SongName && HasWord(*song, SingerColumns, word);
    const bool isSong = type != SingerName && HasWord(*song, SongColumns, word);
    const bool isOther = type == Anything && HasWord(*song, OtherColumns, word);
    if (isSinger || isSong || isOther) found.Songs.push_back(song);
    const auto isSame = [&](const auto* other) { return other->Singer == song->Singer; };
    // The first matching song in table order stands for its singer, since sorting comes later.
    // Singers count as the same only if the Singer text is equal.
    if (type == Anything && isSinger && std::ranges::none_of(found.Singers, isSame)) {
      found.Singers.push_back(song);
    }
  }
  SortByReading(found.Songs);
  std::ranges::stable_sort(found.Singers, [](const auto* a, const auto* b) {
    return CompareColumn(a, b, &MasterKaraokeSong::SingerRead) < 0;
  });
  return found;
}

// One fitting filter is enough, even across kinds: with period filter 5 and genre filter 9, a song
// of another period still passes if 9 is among its genres. An empty list fits no song.
bool KaraokeSongUtility::IsContainsFilter(const MasterKaraokeSong& song,
                                          const std::vector<int32_t>& filterIds) {
  const MasterDataManager& master = MasterDataManager::Current();
  // Fetched once, ahead of the loop over the filters.
  const auto genres = master.KaraokeSongGenreCombination->GetFilterIds(
      song.KaraokeSongGenreCombinationGroupId.ToInt32());
  return std::ranges::any_of(filterIds, [&](int32_t id) {
    const MasterKaraokeFilter* filter = master.KaraokeFilter->GetRecordById(id);
    // An unknown filter id, or a filter without a type, fits no song.
    if (!filter || !filter->FilterType) return false;
    switch (*filter->FilterType) {
      case EnumKaraokeSongFilterType::PERIOD:
        return song.ReleaseDateKaraokeFilterId.ToInt32() == id;
      case EnumKaraokeSongFilterType::GENRE:
        return std::ranges::find(genres, id) != genres.end();
    }
    return false;
  });
}

}  // namespace Zorvan
