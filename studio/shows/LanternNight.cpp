// The show of the Lantern Hall: three rounds of three songs, with a pause after each, in exactly
// half an hour. Whoever comes finds a song running or about to begin.
#include "studio/shows/Script.h"
#include "studio/shows/ShowSong.h"

namespace Zorvan::Studio {
namespace {

constexpr int Rounds = 3;

const Commission lanternNight(
    "shows/lantern_night",
    [](Work& work) {
      std::string timeline = "set length=" + Text(Rounds * SecondsOfARound) + "\nprogramme Songs\n";
      for (int round = 0; round < Rounds; ++round) {
        float at = round * SecondsOfARound;
        const auto play = [&](const std::string& name, float length) {
          timeline += "  clip at=" + Text(at) + " length=" + Text(length) + " song=@show/" + name +
                      ".thing\n";
          at += length;
        };
        for (const ShowSong& song : ShowSongs()) play(song.Name, SecondsOf(song.SheetIn(work)));
        play("intermission", IntermissionIn(work));
      }
      work.Write("LanternNight/show/lantern_night.timeline", timeline);
      work.Write("LanternNight/show/lantern_night.thing",
                 "TimelinePlayer timeline=@show/lantern_night.timeline loop=true play=false\n");
    },
    Scores());

}  // namespace
}  // namespace Zorvan::Studio
