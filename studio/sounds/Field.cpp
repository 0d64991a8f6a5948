// What is heard from one spot of a place. These are quiet files: the app-wide rate, which halves
// music and ambience, does not reach them.
#include <array>

#include "studio/frame/Work.h"
#include "studio/sounds/Wash.h"

namespace Zorvan::Studio {
namespace {

const Commission fountain("sound/field/fountain", [](Work& work) {
  Track track = Track::Loop(12);
  AddWash(track, work.Roll, 1100, 1.5f, 0.3f);
  AddWash(track, work.Roll, 3600, 0.9f, 0.25f);
  AddBubbles(track, work.Roll, 2400, 700, 3200);
  track.Echo(0.15f, 0.2f).Write(work, "Basics/field/fountain.ogg", 0.2f);
});

void Lap(Work& work, const std::string& path, float seconds, int bubbles, float peak) {
  Track track = Track::Loop(seconds);
  AddWash(track, work.Roll, 480, 2.4f, 0.16f);
  for (float at = 0; at < seconds - 0.5f; at += work.Roll(0.7f, 1.6f)) {
    const int seed = work.Roll.Below(1000);
    track.Add(at, Noise(350, work.Roll(900, 1500), 0.7f, Swell, seed), work.Roll(0.1f, 0.25f));
  }
  AddBubbles(track, work.Roll, bubbles, 300, 1200);
  track.Echo(0.2f, 0.3f).Write(work, path, peak);
}

// Neighbouring stretches differ: one recording heard twice over sounds hollow.
const Commission canal("sound/field/canal", [](Work& work) {
  for (int stretch = 1; stretch <= 3; ++stretch) {
    Lap(work, "Riverside/field/canal_" + std::to_string(stretch) + ".ogg", 9 + 2 * stretch, 420,
        0.2f);
  }
});

const Commission pool("sound/field/pool",
                      [](Work& work) { Lap(work, "Roof/field/pool.ogg", 12, 60, 0.12f); });

const Commission pond("sound/field/pond", [](Work& work) {
  Track track = Track::Loop(18);
  AddWash(track, work.Roll, 900, 3, 0.02f);
  AddBubbles(track, work.Roll, 70, 500, 1400);
  for (const float call : {2.f, 3.1f, 11.f}) {
    for (int pulse = 0; pulse < 7; ++pulse) {
      track.Add(call + pulse * 0.028f, Glide(620 + pulse * 25, 480, 0.025f), 0.12f);
    }
  }
  track.Echo(0.6f, 0.8f).Write(work, "Conservatory/field/pond.ogg", 0.16f);
});

// The motor, and the cable's clamps as they pass over the wheel.
const Commission ropeway("sound/field/ropeway", [](Work& work) {
  Track track = Track::Loop(12);
  AddWash(track, work.Roll, 140, 3, 0.5f);
  AddWash(track, work.Roll, 520, 2, 0.08f);
  for (float at = 0; at < 12; at += 1.5f) {
    for (const float later : {0.f, 0.17f}) {
      track.Add(at + later, Glide(190, 120, 0.12f), 0.35f);
      track.Add(at + later, Noise(1500, 900, 0.06f, Burst, work.Roll.Below(1000)), 0.12f);
    }
  }
  track.Echo(0.3f, 0.4f).Write(work, "Basics/field/ropeway.ogg", 0.16f);
});

// The chirps by which a blind walker finds the crossing.
const Commission crossing("sound/field/crossing", [](Work& work) {
  Track track = Track::Loop(20);
  for (float at = 0; at < 7; at += 2.4f) {
    for (const float later : {0.f, 1.1f, 1.32f}) track.Add(at + later, Glide(3000, 1700, 0.16f));
  }
  track.Echo(0.3f, 0.5f).Write(work, "Plaza/field/crossing.ogg", 0.06f);
});

void Chime(Work& work, const std::string& path, const std::array<const char*, 6>& notes) {
  Track track = Track::Loop(20);
  for (float gust = 0; gust < 19; gust += work.Roll(2.2f, 4)) {
    float at = gust;
    for (int stroke = 2 + work.Roll.Below(4); stroke > 0; --stroke, at += work.Roll(0.1f, 0.4f)) {
      track.Add(at, Bell(Hertz(notes[work.Roll.Below(6)]), 1), work.Roll(0.3f, 1));
    }
  }
  track.Echo(0.4f, 0.6f).Write(work, path, 0.13f);
}

// Each is tuned to the music of its place.
const Commission chimes("sound/field/chimes", [](Work& work) {
  Chime(work, "Riverside/field/wind_bells.ogg", {"D6", "E6", "G6", "A6", "B6", "D7"});
  Chime(work, "Hill/field/star_chimes.ogg", {"Db6", "Eb6", "F6", "Ab6", "Bb6", "Db7"});
});

}  // namespace
}  // namespace Zorvan::Studio
