/*
 * A table ties each instrument's name to a function that plays one note and to the filters and
 * effect amounts that belong to its sound. Small adapters bind the parameters of a string, reed or
 * body, so that differing ways of making sound share one signature. The table is built at the
 * first lookup and only read from then on. Nothing here applies the filters or effects; they are
 * handed out as data.
 */
#include "studio/songs/Instrument.h"

#include <map>
#include <stdexcept>

#include "studio/songs/Blow.h"
#include "studio/songs/Pluck.h"
#include "studio/songs/Strike.h"

namespace Zorvan::Studio::Band {

namespace {

// The string is captured by value, because the table passes a temporary that is gone once the
// entry is built. The function keeps nothing from one note to the next, so one entry can serve
// many players.
auto Plucked(const PluckedString& string) {
  return
      [string](Stereo& out, const Tone& tone, NoiseDice& dice) { Pluck(out, tone, string, dice); };
}
auto Blown(const Reed& reed) {
  return [reed](Stereo& out, const Tone& tone, NoiseDice& dice) { Blow(out, tone, reed, dice); };
}
// Captured by reference, unlike strings and reeds: the body must outlive the table, so pass a
// named object such as Piano and not a temporary.
auto Struck(const StruckBody& body) {
  return [&body](Stereo& out, const Tone& tone, NoiseDice& dice) { Strike(out, tone, body, dice); };
}

std::map<std::string, Instrument> MakeAll() {
  const auto high = [](float hertz) { return Biquad::HighPass(hertz); };
  const auto peak = [](float hertz, float q, float decibels) {
    return Biquad::Peak(hertz, q, decibels);
  };
  const auto shelf = [](float hertz, float decibels) { return Biquad::HighShelf(hertz, decibels); };
  // Drops the dice, which ElectricPiano does not take, to fit the signature of Play.
  const auto electricPiano = [](Stereo& out, const Tone& tone, NoiseDice&) {
    ElectricPiano(out, tone);
  };
  // An entry lists Play, Colour, Width and Drive in that order, and whatever is left off stays 0.
  // The rock guitar ends in 0.25 and 9, a narrow ensemble and a strong drive; the harp ends after
  // its filters and so has neither. A lone last number is thus always the width, and a drive needs
  // a width before it.
  return {
      // Low strings.
      {"finger-bass", {Plucked({5, 0.30f, 0.45f, 0.13f}), {peak(80, 0.8f, 4)}}},
      {"upright-bass", {Plucked({2.2f, 0.42f, 0.22f, 0.21f}), {peak(80, 0.8f, 4)}}},
      {"synth-bass",
       {Blown({2, 7, 0.004f, 0.06f, 14, 3, 0.12f, 0, 0, 0, 0.4f, 1.6f}), {peak(75, 0.8f, 4)}}},
      // Guitars and their relatives.
      {"electric-guitar",
       {Plucked({3, 0.20f, 0.65f, 0.12f}), {high(110), peak(210, 1.2f, 3), shelf(3500, 9)}}},
      {"steel-guitar",
       {Plucked({5, 0.12f, 0.58f, 0.17f}), {high(110), peak(210, 1.2f, 3), shelf(3500, 9)}}},
      {"nylon-guitar", {Plucked({3.2f, 0.3f, 0.4f, 0.24f}), {high(95), shelf(3000, 6)}}},
      {"rock-guitar",
       {Plucked({6, 0.16f, 0.7f, 0.1f}),
        {high(100), peak(2600, 0.8f, 5), Biquad::LowPass(5200, 0.8f)},
        0.25f,
        9}},
      {"harp", {Plucked({3.6f, 0.24f, 0.34f, 0.4f, 1.5f}), {high(120), shelf(3500, 5)}}},
      {"koto", {Plucked({2.4f, 0.1f, 0.8f, 0.06f, 0.9f}), {high(160), peak(900, 1, 3)}}},
      {"banjo", {Plucked({0.9f, 0.06f, 0.85f, 0.08f}), {high(180), peak(700, 1.2f, 4)}}},
      // Keys and bars.
      {"electric-piano", {electricPiano, {high(140)}, 0.5f}},
      {"piano", {Struck(Piano), {high(60), shelf(3000, 4)}, 0.12f}},
      {"vibraphone", {Struck(Vibraphone), {high(150)}, 0.15f}},
      {"marimba", {Struck(Marimba), {high(100), shelf(3000, 4)}}},
      {"music-box", {Struck(MusicBox), {high(250)}, 0.1f}},
      {"celesta", {Struck(Celesta), {high(200)}, 0.2f}},
      {"kalimba", {Struck(Kalimba), {high(150), shelf(4000, 4)}, 0.1f}},
      {"organ", {Blown({4, 5, 0.012f, 0.06f, 5, 4.5f, 0.2f, 9, 0, 0, 0.85f}), {high(110)}, 0.6f}},
      {"accordion", {Blown({3, 13, 0.04f, 0.07f, 10, 9, 0.2f, 0, 0, 0, 0.4f}), {high(160)}}},
      // Synthesisers.
      {"synth-pad", {Blown({4, 12, 0.5f, 0.9f, 5, 4, 1, 3}), {high(180)}, 0.7f}},
      {"synth-pluck",
       {Blown({2, 8, 0.003f, 0.12f, 20, 2, 0.07f, 0, 0, 0, 0.3f, 0.28f}), {high(200)}, 0.3f}},
      {"synth-lead",
       {Blown({3, 9, 0.008f, 0.1f, 14, 9, 0.3f, 14, 30, 0, 0.35f}), {high(180)}, 0.3f}},
      // Whatever is bowed or blown.
      {"strings", {Blown({4, 11, 0.14f, 0.35f, 9, 7, 0.5f, 5}), {high(220)}, 0.7f}},
      {"violin",
       {Blown({2, 3, 0.06f, 0.14f, 12, 9, 0.3f, 22, 25, 0.015f}), {high(190), peak(2900, 1, 3)}}},
      {"brass", {Blown({4, 8, 0.018f, 0.09f, 14, 6, 0.12f, 4, 45, 0.01f}), {high(200)}}},
      {"trumpet",
       {Blown({2, 3, 0.022f, 0.08f, 16, 8, 0.12f, 15, 40, 0.02f}), {high(200), peak(1300, 1, 3)}}},
      {"saxophone", {Blown({2, 4, 0.03f, 0.09f, 11, 7, 0.2f, 17, 35, 0.05f}), {high(150)}}},
      {"clarinet", {Blown({1, 0, 0.035f, 0.08f, 9, 6, 0.2f, 10, 15, 0.02f, 0.92f}), {high(140)}}},
      {"whistle", {Blown({1, 0, 0.045f, 0.10f, 3, 1.7f, 0.1f, 13, 25, 0.12f}), {high(200)}}},
      {"harmonica",
       {Blown({2, 6, 0.03f, 0.08f, 12, 10, 0.2f, 16, 60, 0.03f, 0.5f}),
        {high(300), peak(1700, 1, 4)}}},
      // "Ah": the same mouth for every note, so that it is made once.
      {"choir",
       {Blown({4, 9, 0.09f, 0.25f, 24, 24, 1, 14, 20, 0.05f}),
        {high(180), peak(720, 2, 12), peak(1180, 3, 10), peak(2800, 3, 12),
         Biquad::LowPass(4500)}}}};
}

}  // namespace

const Instrument& Instrument::Named(const std::string& name) {
  // Initialised once even if several threads ask at the same time. Entries of a map do not move,
  // so the references handed out stay valid until the program ends.
  static const std::map<std::string, Instrument> all = MakeAll();
  const auto found = all.find(name);
  // The name must match exactly. A misspelt one stops here, where DrumKit::Named would fall back
  // on its acoustic kit.
  if (found == all.end()) throw std::runtime_error("no such instrument: " + name);
  return found->second;
}

}  // namespace Zorvan::Studio::Band
