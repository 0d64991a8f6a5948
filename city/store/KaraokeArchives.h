#pragma once

#include <string_view>
#include <vector>

#include "engine/store/Database.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

struct Call;
struct MasterKaraokeRanking;
struct Paging;

// The recorded performances. Each comes as a row of karaoke_archives with its singer's name, icon and
// user_id.
namespace KaraokeArchives {

// These have also how many views, likes and votes there were. The caller's own come whoever may hear
// them, the latest first.
std::vector<DatabaseRow> Own(Call& call);
std::optional<DatabaseRow> FindOwn(Call& call, std::string_view id);
// None also for one that the caller may not hear.
std::optional<DatabaseRow> FindOpen(Call& call, std::string_view id);

// Of somebody's recordings of a song the latest that everybody may hear; empty without one.
std::string LatestOf(Call& call, std::string_view singer, std::int32_t songId);

// What the caller may hear of some songs, those with the most views first. With a folded word only what
// is by people whose names hold it.
struct Search {
  std::vector<std::int32_t> Songs;
  std::optional<std::string> Singer = std::nullopt;

  std::vector<DatabaseRow> Find(Call& call, const Paging& page) const;
  std::int32_t Count(Call& call) const;
};

// The best of what everybody may hear, each with its `value`, the highest first; who was there earlier
// wins a tie. What regulars give counts in every ranking.
enum class Merit { Views = 1, Likes = 2, Votes = 3 };
std::vector<DatabaseRow> Best(Call& call, Merit merit, const MasterKaraokeRanking& ranking);
// By a score that came with the ranking, in parts of one; the regulars sing in every one.
std::vector<DatabaseRow> BestSung(Call& call, std::int32_t parts, const MasterKaraokeRanking& ranking);
// Adds what has come just now to the ranking that is open.
void Credit(Call& call, std::string_view id, Merit merit, std::int64_t amount = 1);

// Opens the archive's files to whoever knows the id that it returns, for as long as apps need to load
// them.
std::string OpenFiles(Call& call, const DatabaseRow& archive);
// The same for one that begins to play. It counts once a day for each viewer.
std::string BeginViewing(Call& call, const DatabaseRow& archive);
// The archive whose files are open; none after a while, or when who opened them may no longer hear it.
std::optional<DatabaseRow> FindOpened(Call& call, std::string_view id);

}  // namespace KaraokeArchives

}  // namespace Zorvan
