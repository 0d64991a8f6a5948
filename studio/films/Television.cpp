// What televisions show at home, all day long: songs of the Lantern Hall, and what comes between.
#include "studio/films/Programme.h"
#include "studio/shows/ShowSong.h"

namespace Zorvan::Studio {
namespace {

const std::vector<std::string>& Between() {
  static const std::vector<std::string> films = {"one_day", "moon_ice_cream", "hundred_years",
                                                 "nagare_shoes", "trailer"};
  return films;
}

const Commission television(
    "films/television",
    [](Work& work) {
      Programme programme(work);
      auto song = ShowSongs().begin();
      for (const std::string& film : Between()) {
        programme.Show(film);
        if (song != ShowSongs().end()) programme.Sing(song++->Name);
      }
      work.Write("Film_television/films/television.webm", programme.Finish());
    },
    Programme::Parts(Between()));

}  // namespace
}  // namespace Zorvan::Studio
