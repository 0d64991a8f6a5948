// Yawns, cries, sneezes and soft blows. Nobody speaks a language in their sleep.
#include "studio/frame/Work.h"
#include "studio/sounds/Instruments.h"

namespace Zorvan::Studio {
namespace {

struct Sleeper {
  const char* Number;
  // The pitch of the yawn. The cry is 1.25 times as high and the sneeze 1.4 times: 118 gives 147.5
  // and 165.2.
  float Hertz;
  const char* Yawn;
  const char* Cry;
  const char* Sneeze;
  // What is in the hand: a pillow, a loaf, a letter.
  void (*Blow)(Track&);
};

void Pillow(Track& track) {
  track.Add(0, Noise(420, 120, .22f, Burst), 1.6f).Add(0, Glide(150, 60, .14f), .8f);
}

void Loaf(Track& track) {
  track.Add(0, Marimba(Hertz("A4"), .1f), .7f).Add(0, Noise(2600, 1200, .05f, Burst), .8f);
  // Five crumbs, from .04 to .18, whose last value changes between -.5 and .5.
  for (int i = 0; i < 5; ++i)
    track.Add(.04f + i * .035f, Noise(4200, 3000, .02f, Burst, i), .35f, i % 2 ? .5f : -.5f);
}

void Letter(Track& track) {
  // Six rustles .045 apart; each starts 300 lower than the one before, from 5200 down to 3700.
  for (int i = 0; i < 6; ++i)
    track.Add(i * .045f, Noise(5200 - i * 300, 3600, .035f, Burst, i), .7f, i * .3f - .7f);
  track.Add(0, Glide(620, 300, .09f), .5f);
}

const Sleeper sleepers[] = {{"01", 118, "uoOAAaaoou", "ooOAA", "a aA IUu", Pillow},
                            {"02", 146, "oOAAAaouu", "aaAOO", "e eE AUu", Loaf},
                            {"03", 186, "uUOAaAoou", "oeIEE", "i iI AOo", Letter}};

const Commission voices("zombies/voices", [](Work& work) {
  for (const Sleeper& who : sleepers) {
    // For "01" and "growl" this gives Halloween/Ingame/Sound/zombie01_growl.ogg.
    const auto path = [&](const char* name) {
      return std::string("Halloween/Ingame/Sound/zombie") + who.Number + "_" + name + ".ogg";
    };
    const Sound yawn = Babble(who.Yawn, who.Hertz, .15f);
    // The track is .5 longer than the yawn, which leaves the echo room to fade.
    Track::Once(yawn.Seconds + .5f).Add(0, yawn).Echo(.25f, .4f).Write(work, path("growl"), .5f);

    const Sound cry = Babble(who.Cry, who.Hertz * 1.25f, .085f);
    Track attack = Track::Once(cry.Seconds + .4f);
    attack.Add(0, cry).Add(0, Noise(500, 1500, .25f, Swell), .35f);
    attack.Echo(.2f, .3f).Write(work, path("attack"), .5f);

    // Then somebody is wide awake.
    const Sound sneeze = Babble(who.Sneeze, who.Hertz * 1.4f, .11f);
    Track die = Track::Once(2.6f);
    die.Add(0, sneeze).Add(.55f, Noise(3200, 900, .22f, Burst), 1.1f);
    // Raised before each note is added, so the four notes begin at 1.09, 1.18, 1.27 and 1.36,
    // after the burst at .55.
    float at = 1;
    for (const char* note : {"G5", "C6", "E6", "G6"})
      die.Add(at += .09f, MusicBox(Hertz(note), .5f), .35f);
    die.Echo(.35f, .5f).Write(work, path("die"), .5f);

    Track hit = Track::Once(.6f);
    // Blow only adds to the track it is given; length, echo and file are the same for all three.
    who.Blow(hit);
    hit.Echo(.15f, .2f).Write(work, path("hit"), .5f);
  }
});

}  // namespace
}  // namespace Zorvan::Studio
