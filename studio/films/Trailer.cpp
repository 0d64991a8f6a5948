// An evening in the city, from the plaza to the stars and back.
#include "studio/films/Film.h"
#include "studio/sounds/Tune.h"

namespace Zorvan::Studio {
namespace {

using namespace Cast;

const Location Plaza{"Plaza", "plaza", "dusk"}, Riverside{"Riverside", "riverside", "dusk"},
    Hill{"Hill", "hill", "night"};

constexpr const char* Stick = "emote/light_stick";

// The cuts fall at 4, 8, 10, 14, 16, 20 and 22 s, and the last scene ends at 29 s. Music places
// its tunes by these times without reading this list, so a changed length here has to be followed
// there by hand.
const std::vector<Scene> Scenes{
    // The lamps go on around the fountain.
    {.Place = Plaza,
     .Seconds = 4,
     .Eyes = {{-1.4, .9, 27}, {0, 2.4, 20.5}},
     .Targets = {{0, 3.4, 10}, {0, 7.5, -12}},
     .FieldOfView = 50,
     .FadeIn = 1.4f},
    // Two friends under the lanterns of the lane.
    {.Place = Plaza,
     .Seconds = 4,
     .Eyes = {{.9, 1.15, 39.4}, {-.2, 1.3, 45.2}},
     .Targets = {{0, 1.25, 36}, {0, 1.3, 42}},
     .FieldOfView = 48,
     .Roles = {{Mio, {{-.5, 0, 35.6}, {-.45, 0, 43}}},
               {Riku, {{.5, 0, 35.3}, {.5, 0, 43}}, "walk", 0, .3f}}},
    {.Place = Plaza,
     .Seconds = 2,
     .Eyes = {{4.2, 1.5, 5.4}, {5.6, 1.9, 8.4}},
     .Targets = {{0, 2.3, 10}},
     .FieldOfView = 42},
    // Low over the water, under the bridge, towards the hall.
    {.Place = Riverside,
     .Seconds = 4,
     .Eyes = {{.2, -.1, 89}, {0, -.1, 97}, {0, .5, 103}, {0, 2.6, 109}},
     .Targets = {{0, 1, 106}, {0, 2.4, 125}, {0, 6, 142}},
     .FieldOfView = 56},
    {.Place = Riverside,
     .Seconds = 2,
     .Eyes = {{-2.4, 1.7, 111.4}, {-1.2, 2.6, 109.8}},
     .Targets = {{12, 4.6, 109.2}, {12, 5.4, 109}},
     .FieldOfView = 56},
    {.Place = Hill,
     .Seconds = 4,
     .Eyes = {{-1.9, 3, .4}, {-.6, 3.3, 1.8}},
     .Targets = {{.8, 4.6, 14}, {0, 9.4, 15}},
     .FieldOfView = 58},
    {.Place = Plaza,
     .Seconds = 2,
     .Eyes = {{.5, .85, -.7}, {0, .95, -.2}},
     .Targets = {{0, 1.12, 3}},
     .FieldOfView = 38,
     .Roles = {{Yuna, {{-1.6, 0, 3}}, "cheer_loop", 165, .3f, Stick},
               {Riku, {{-.55, 0, 3.2}}, "cheer_loop", 175, .1f, Stick},
               {Mio, {{.55, 0, 3.1}}, "cheer_loop", 185, .3f, Stick},
               {Sora, {{1.6, 0, 3}}, "cheer_loop", 200, .2f, Stick}}},
    {.Place = Plaza,
     .Seconds = 7,
     .Eyes = {{0, 5, 26}, {0, 10, 33}, {0, 13, 38}},
     .Targets = {{0, 5, 4}, {0, 7.5, -10}},
     .FieldOfView = 52,
     .Words = {"今夜、みなもで。", "MEET ME IN MINAMO TONIGHT", .2f},
     .FadeOut = 1.6f},
};

// A bar for every two seconds, so that each cut falls on a beat.
Track Music(Dice& roll) {
  // At 120 beats a minute and four beats a bar, a bar takes 2 s. Each chord has one bar, so the
  // number of chords gives a tune's length, and its melody needs as many bars.
  const auto part = [&](const char* chords) { return Tune(roll, 120, 4, chords, 2.5f); };
  // Two chords make 4 s, the length of the first scene.
  Tune lamps = part("BbM7 C7");
  // The beats of a bar add up to four, where a note without a number counts as one: 1.5 + .5 + 1 +
  // 1.
  lamps.Melody(Piano, 0, "D5:1.5 F5:.5 A5 C6 | Bb5:1.5 G5:.5 E5:2 |", .7f)
      .Pattern(Piano, 3, "1 3 5 6 7 6 5 3", .3f, -.3f)
      .Pattern(Strings, 4, "*", .16f, .3f);
  // Six chords fill the 12 s from the lane to the hill, across four scenes.
  Tune streets = part("Am7 Dm7 Gm7 BbM7 C7 Am7");
  const char* stroll =
      "A5:.5 C6:.5 E6 D6:.5 C6:.5 A5 | A5:.5 F5:.5 D5 F5 A5 | Bb5:.5 D6:.5 F6 D6 Bb5 | "
      "A5:1.5 F5:.5 D6:2 | C6:1.5 Bb5:.5 G5 E5 | C6:.5 E6:.5 G6:1.5 E6:.5 C6 |";
  streets.Melody(Piano, 0, stroll, .7f)
      .Melody(Bell, 0, stroll, .2f, .4f)
      .Pattern(Guitar, 4, "* - * * - * * -", .2f, -.4f)
      .Pattern(Strings, 4, "*", .15f, .3f)
      .Pattern(Bass, 2, "1 - 1 3 - 1 3 1", .65f)
      .Drums("k s cs s ks k cs s", .5f);
  // Two bars for the hill, with neither bass nor drums until the friends cheer.
  Tune stars = part("Dm7 Gm7");
  stars.Melody(MusicBox, 0, "F6:2 A6:2 | G6:3 D6 |", .6f, .2f)
      .Pattern(SoftKeys, 4, "1 _ 3 _ 4 _ 2 _", .25f, -.4f)
      .Pattern(Strings, 4, "*", .2f);
  // Three bars, from the cheering at 20 s on into the last scene.
  Tune together = part("C7 BbM7 C7");
  const char* home = "E6 G6 Bb6:2 | A6:1.5 F6:.5 D6 F6 | G6:1.5 E6:.5 C6 E6 |";
  together.Melody(Piano, 0, home, .7f)
      .Melody(Flute, 0, home, .35f, .3f)
      .Melody(Bell, 0, home, .2f, -.3f)
      .Pattern(Guitar, 4, "* - * * - * * -", .2f, -.4f)
      .Pattern(Strings, 4, "*", .2f, .3f)
      .Pattern(Bass, 2, "1 - 1 3 - 1 3 1", .65f)
      .Drums("k s cs s ks k cs cs", .5f);
  // One bar at 26 s, within the last scene and not on a cut.
  Tune end = part("F");
  end.Melody(Piano, 0, "F6:4 |", .7f)
      .Melody(Bell, 0, "F6:4 |", .3f)
      .Pattern(Piano, 3, "1 5 6 7 _ _ _ _", .4f)
      .Pattern(Strings, 4, "*", .25f)
      .Pattern(Bass, 2, "1", .6f)
      .Drums("k - - - - - - -", .6f);
  // Half a second longer than the scenes together.
  Track music = Track::Once(29.5f);
  // Each tune starts where the bars of the one before end: 0, 4, 4 + 12 = 16, 16 + 4 = 20 and 20 +
  // 6 = 26.
  music.Lay(0, lamps.Recording()).Lay(4, streets.Recording()).Lay(16, stars.Recording());
  music.Lay(20, together.Recording()).Lay(26, end.Recording());
  // The noise starts its own length before the cut, so that it swells up to it: from 2.8 to 4 s,
  // and from 18.8 to 20 s.
  for (const float cut : {4.f, 20.f}) music.Add(cut - 1.2f, Noise(900, 5200, 1.2f, Swell, 3), .14f);
  // The echo comes last, so that it covers the tunes and the noise alike.
  return music.Echo(.3f, .5f);
}

const Commission trailer = MakeFilm("trailer", Scenes, Music);

}  // namespace
}  // namespace Zorvan::Studio
