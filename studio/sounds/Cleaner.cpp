// What a cleaner says on Pumpkin Street: it slurps up rubbish and puffs at those who are in the
// way.
#include <cmath>

#include "studio/frame/Work.h"
#include "studio/sounds/Instruments.h"

namespace Zorvan::Studio {
namespace {

const Commission cleaner("sound/cleaner", [](Work& work) {
  Track inhale = Track::Once(1.5f);
  inhale.Add(0, Noise(500, 2600, 1.05f, Swell), 1.3f).Add(0, Glide(90, 210, .9f), .35f);
  for (int i = 0; i < 9; ++i)
    inhale.Add(.3f + i * .07f, Glide(300 + i * 60, 900 + i * 90, .05f), .25f, work.Roll(-.4f, .4f));
  inhale.Add(1, Glide(420, 1300, .09f), .9f).Add(1.08f, Marimba(Hertz("E6"), .2f), .5f);
  inhale.Echo(.12f, .2f).Write(work, "Halloween/Ingame/Sound/vacuum_cleaner_inhaledust.ogg", .5f);

  Track puff = Track::Once(2.2f);
  puff.Add(0, Glide(140, 620, .45f), .5f).Add(.4f, Noise(3200, 500, .9f, Burst), 1.6f);
  int step = 0;
  for (const char* note : {"E5", "A5", "C#6", "E6", "A6"})
    puff.Add(.5f + step++ * .07f, Bell(Hertz(note), 1), .35f, work.Roll(-.5f, .5f));
  puff.Echo(.35f, .5f).Write(work, "Halloween/Ingame/Sound/vacuum_cleaner_fightoff.ogg", .55f);
});

}  // namespace
}  // namespace Zorvan::Studio
