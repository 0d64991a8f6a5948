// Films that the city shows from an address of their own, in place of a download.
#include "studio/films/Programme.h"
#include "studio/shows/ShowSong.h"

namespace Zorvan::Studio {
namespace {

// An evening at the forum: a day in the city, and then the songs of the Lantern Hall.
const Commission evening(
    "films/hosted/evening",
    [](Work& work) {
      Programme film(work);
      film.Show("one_day");
      for (const ShowSong& song : ShowSongs()) film.Sing(song.Name);
      work.Write(".host/films/evening.webm", film.Finish());
    },
    Programme::Parts({"one_day"}));

}  // namespace
}  // namespace Zorvan::Studio
