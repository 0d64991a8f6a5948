/*
 * Mixes the sound effects of celebrations and things, and the wordless voices, from the synthetic
 * instruments. Each effect follows the same path: a Track of fixed length takes Sounds at their
 * moments, gets an echo if it needs a room, and is written at its own peak level. Since writing
 * scales to that peak, the levels given to Add only balance the parts of one effect against each
 * other.
 */
#include <cmath>

#include "studio/frame/Work.h"
#include "studio/sounds/Instruments.h"

namespace Zorvan::Studio {
namespace {

// Scatters short crackles between two moments, the later the quieter. Between 0.8 and 2.2 seconds,
// a part of 0.25 lands at 1.15 with a level of 0.375. The index serves as the seed, so that the
// crackles of one effect differ.
void AddCrackle(Track& track, Dice& roll, float from, float to, int count) {
  for (int i = 0; i < count; ++i) {
    const float part = roll(0, 1);
    track.Add(std::lerp(from, to, part), Noise(4500, 3000, 0.02f, Burst, i), 0.5f * (1 - part),
              roll(-1, 1));
  }
}

const Commission celebration("sound/celebration", [](Work& work) {
  Track firework = Track::Once(2.6f);
  // The whistle rises for 0.6 seconds, and the bang starts just as it ends.
  firework.Add(0, Glide(900, 2400, 0.6f), 0.15f).Add(0.6f, Noise(500, 90, 1, Burst), 1.5f);
  AddCrackle(firework.Add(0.6f, Kick()), work.Roll, 0.8f, 2.2f, 70);
  firework.Echo(0.5f, 0.7f).Write(work, "Basics/se/firework.wav", 0.6f);

  Track cracker = Track::Once(1);
  cracker.Add(0, Noise(2200, 700, 0.16f, Burst), 2).Add(0, Glide(420, 90, 0.07f));
  AddCrackle(cracker, work.Roll, 0.08f, 0.8f, 30);
  cracker.Echo(0.3f, 0.3f).Write(work, "Basics/se/0027_SE_Cracker.wav", 0.6f);

  Track applause = Track::Once(1.9f);
  // Up to 0.02 seconds of delay and a seed for each clap keep the row from sounding mechanical.
  // The last ends by 1.6 seconds, which leaves room for the echo.
  for (int i = 0; i < 7; ++i) applause.Add(i * 0.24f + work.Roll(0, 0.02f), Clap(i));
  applause.Echo(0.3f, 0.3f).Write(work, "Basics/se/clap.wav", 0.45f);

  Track::Once(0.4f).Add(0, Clap(0)).Echo(0.3f, 0.3f).Write(work, "Basics/se/beat.wav", 0.35f);

  Track bonus = Track::Once(1.6f);
  bonus.Add(0, Noise(1400, 200, 0.6f, Burst), 1.5f).Add(0, Kick());
  // All three start together, as a chord.
  for (const char* note : {"C6", "E6", "G6"}) bonus.Add(0.05f, Bell(Hertz(note), 0.2f), 0.4f);
  bonus.Echo(0.4f, 0.5f).Write(work, "Basics/se/0029_SE_LoginBonusExplosion.wav", 0.55f);

  Track::Once(0.4f).Add(0, Glide(260, 900, 0.3f)).Write(work, "Basics/se/jump.wav", 0.35f);
});

const Commission things("sound/things", [](Work& work) {
  Track stamp = Track::Once(0.3f);
  stamp.Add(0, Glide(190, 60, 0.12f)).Add(0, Noise(900, 500, 0.06f, Burst), 0.7f);
  stamp.Write(work, "Basics/se/stamp.wav", 0.5f);

  Track click = Track::Once(0.15f);
  click.Add(0, Noise(3200, 2500, 0.012f, Burst)).Add(0.045f, Noise(1900, 1500, 0.02f, Burst));
  click.Write(work, "Basics/se/switch.wav", 0.35f);

  Track::Once(0.8f)
      .Add(0, Noise(1800, 3200, 0.7f, Swell))
      .Write(work, "Basics/se/slide.wav", 0.15f);

  Track drum = Track::Once(0.9f);
  drum.Add(0, Glide(110, 50, 0.5f)).Add(0, Noise(500, 200, 0.1f, Burst), 0.6f);
  drum.Echo(0.3f, 0.4f).Write(work, "Basics/se/drum.wav", 0.6f);
});

// Nobody in the city speaks a language, so one voice serves both.
const Commission voices("sound/voices", [](Work& work) {
  // Two spaces make a pause of two syllables. The loop below relies on there being four lines.
  const char* lines[] = {"oUoo  aAaoAaaO uuoU", "auA  oIiaaOe EaeIeE", "uIa aIaaaO  oeeIeE",
                         "eIaA  iEaAiI"};
  for (int i = 0; i < 4; ++i) {
    const Sound line = Babble(lines[i], 310, 0.095f);
    const std::string path = "Basics/voice/000" + std::to_string(i + 1) + "_Voice_Tutorial.ogg";
    // The track is measured by its line, as Track::Once cuts off what runs over: 19 characters of
    // 0.095 seconds are 1.8 seconds, and 0.3 more let the echo fade.
    Track::Once(line.Seconds + 0.3f).Add(0, line).Echo(0.1f, 0.1f).Write(work, path, 0.4f);
  }
  Track::Once(0.7f).Add(0, Babble("IAu", 560, 0.17f)).Write(work, "Basics/se/cat.wav", 0.35f);
  Track::Once(0.8f).Add(0, Babble("iEEi", 340, 0.15f)).Write(work, "Basics/se/cheer.wav", 0.35f);
  Track::Once(0.9f).Add(0, Babble("AAaaa", 300, 0.14f)).Write(work, "Basics/se/laugh.wav", 0.35f);
});

}  // namespace
}  // namespace Zorvan::Studio
