/*
 * Mixes the sounds of a Halloween place: two effects that play once, for a cleaner, and two loops,
 * for a cauldron and for sleepers. The effects tell a small story by the moments at which their
 * parts start. The loops rely on Track::Add, which carries whatever runs over the end round to the
 * beginning.
 */
#include "studio/frame/Work.h"
#include "studio/sounds/Wash.h"

namespace Zorvan::Studio {
namespace {

// It slurps up rubbish, and puffs at those who are in the way.
const Commission cleaner("sound/cleaner", [](Work& work) {
  Track inhale = Track::Once(1.5f);
  inhale.Add(0, Noise(500, 2600, 1.05f, Swell), 1.3f).Add(0, Glide(90, 210, .9f), .35f);
  // Nine blips, each higher than the last, climb from 0.3 to 0.9 seconds under the rising suction;
  // the gulp follows at 1 and the chime just after.
  for (int i = 0; i < 9; ++i)
    inhale.Add(.3f + i * .07f, Glide(300 + i * 60, 900 + i * 90, .05f), .25f, work.Roll(-.4f, .4f));
  inhale.Add(1, Glide(420, 1300, .09f), .9f).Add(1.08f, Marimba(Hertz("E6"), .2f), .5f);
  inhale.Echo(.12f, .2f).Write(work, "Halloween/Ingame/Sound/vacuum_cleaner_inhaledust.ogg", .2f);

  Track puff = Track::Once(2.2f);
  puff.Add(0, Glide(140, 620, .45f), .5f).Add(.4f, Noise(3200, 500, .9f, Burst), 1.6f);
  int step = 0;
  for (const char* note : {"E5", "A5", "C#6", "E6", "A6"})
    puff.Add(.5f + step++ * .07f, Bell(Hertz(note), 1), .35f, work.Roll(-.5f, .5f));
  puff.Echo(.35f, .5f).Write(work, "Halloween/Ingame/Sound/vacuum_cleaner_fightoff.ogg", .25f);
});

const Commission cauldron("sound/field/cauldron", [](Work& work) {
  Track track = Track::Loop(11);
  AddWash(track, work.Roll, 300, 2, 0.05f);
  AddBubbles(track, work.Roll, 130, 160, 520);
  for (int crackle = 0; crackle < 60; ++crackle) {
    // A crackle may start right before the end at 11 seconds; its rest is then heard at the start
    // of the loop.
    track.Add(work.Roll(0, 11), Noise(2600, 1800, 0.015f, Burst, crackle), work.Roll(0.1f, 0.4f),
              work.Roll(-0.6f, 0.6f));
  }
  track.Echo(0.15f, 0.2f).Write(work, "Halloween/field/cauldron.ogg", 0.2f);
});

// An owl in the garden, between the breaths of those who sleep there.
const Commission sleepers("sound/field/sleepers", [](Work& work) {
  Track track = Track::Loop(16);
  // Breaths start at 0.4, 4.4, 8.4 and 12.4 seconds. As 16 is a multiple of 4, the rhythm holds
  // across the seam.
  for (float at = 0.4f; at < 15; at += 4) {
    track.Add(at, Noise(240, 420, 1.3f, Swell, static_cast<int>(at)), 0.5f, -0.5f);
    track.Add(at + 1.7f, Noise(700, 260, 1.5f, Swell, static_cast<int>(at) + 50), 0.3f, -0.5f);
  }
  for (const float call : {2.6f, 10.2f}) {
    // One long hoot and two short ones, to the right, while the sleepers lie to the left.
    for (const float later : {0.f, 0.55f, 0.75f})
      track.Add(call + later, Flute(Hertz("F4"), later == 0 ? 0.35f : 0.14f), 0.35f, 0.6f);
  }
  track.Echo(0.5f, 0.7f).Write(work, "Halloween/field/sleepers.ogg", 0.15f);
});

}  // namespace
}  // namespace Zorvan::Studio
