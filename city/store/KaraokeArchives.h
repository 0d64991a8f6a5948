#pragma once

#include <string_view>
#include <vector>

#include "engine/store/Database.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

struct Call;

// The recorded performances. Each comes as a row of karaoke_archives with its singer's name, icon and
// user_id and how many views, likes and votes it has.
namespace KaraokeArchives {

// What everybody may hear, with the counts since then, the latest first.
std::vector<DatabaseRow> Published(Call& call, DateTime since = {});
// The caller's own, whoever may hear them.
std::vector<DatabaseRow> Own(Call& call);
std::optional<DatabaseRow> FindOwn(Call& call, std::string_view id);
// None also for one that the caller may not hear.
std::optional<DatabaseRow> FindOpen(Call& call, std::string_view id);

// A viewing opens the archive's files to whoever knows its id, for as long as apps need to load them.
// It counts once a day for each viewer.
std::string BeginViewing(Call& call, const DatabaseRow& archive);
// The archive that is viewed; none when the viewing has ended, or its viewer may no longer hear it.
std::optional<DatabaseRow> FindViewed(Call& call, std::string_view viewingId);

}  // namespace KaraokeArchives

}  // namespace Zorvan
