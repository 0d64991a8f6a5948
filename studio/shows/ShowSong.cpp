/*
 * Keeps the table of songs that music and films are made from, and works out their times from the
 * sheets that earlier works have written. SecondsOf gives one song's length with the audience
 * around it, and IntermissionIn takes all of these from a round. Scores names the works that must
 * be done before a sheet can be read.
 */
#include "studio/shows/ShowSong.h"

#include <cmath>

#include "engine/json/Json.h"

namespace Zorvan::Studio {

// Read and parsed anew at each call, so keep the result where it is needed more than once.
SongSheet ShowSong::SheetIn(const Work& work) const {
  return FromJson<SongSheet>(work.Read("Songs/" + Number + ".telop.json"));
}

const std::vector<ShowSong>& ShowSongs() {
  using Acting::Holds;
  using enum Acting::Holds;
  // Built at the first call and not changed after it, so references to a song stay valid for works
  // that run later.
  static const std::vector<ShowSong> songs{
      {.Name = "midnight_rocket",
       .File = "mayonaka-rocket",
       .Number = "1007",
       .Singers = {SingingVoice::Child, SingingVoice::High},
       .Night = 0x1c1450,
       .Light = 0x48d8ff,
       .Accent = 0xff5cb8,
       .Calls = {{40.6f, 10}, {60.8f, 4}, {101.4f, 10}, {121.7f, 4}},
       .Cast = {{"piko", {-.95f, 0, -1.5f}, Microphone, false, true},
                {"poko", {.95f, 0, -1.5f}, Microphone, true, true},
                {"kai", {-3.1f, 0, .4f}},
                {"nana", {3.1f, 0, .4f}, Holds::Nothing, true}}},
      {.Name = "water_signal",
       .File = "mizuiro-signal",
       .Number = "1004",
       .Singers = {SingingVoice::High},
       .Night = 0x0c2c5c,
       .Light = 0x50e8d8,
       .Accent = 0xffb84c,
       .Calls = {{45.8f, 8}, {87.2f, 8}, {107.6f, 8.5f}},
       .Cast = {{"rei", {0, 0, -2}, Microphone, false, true},
                {"kai", {-2.4f, 0, -.1f}},
                {"nana", {2.4f, 0, -.1f}, Holds::Nothing, true}},
       .HasCrystal = true},
      {.Name = "carry_the_lanterns",
       .File = "carry-the-lanterns",
       .Number = "1014",
       .Singers = {SingingVoice::Bright, SingingVoice::Soft},
       .Night = 0x2c1848,
       .Light = 0xffb058,
       .Accent = 0xff7a5c,
       .Calls = {{40, 13}, {93.3f, 13}, {120, 26}},
       .Cast = {{"rei", {0, 0, -2}, Lantern, false, true},
                {"piko", {-1.7f, 0, -1.2f}, Lantern, false, true},
                {"poko", {1.7f, 0, -1.2f}, Lantern, true, true},
                {"kai", {-3.5f, 0, .1f}, Lantern, false, true},
                {"nana", {3.5f, 0, .1f}, Lantern, true, true}},
       .OpensTheRoof = true,
       .Dances = {{"intro", "ready"}, {"verse", "sway"}, {"chorus", "sway"}, {"outro", "wind"}}}};
  return songs;
}

const std::string& DanceOf(const ShowSong& song, const std::string& section) {
  static const std::map<std::string, std::string> usual{
      {"intro", "clap"}, {"verse", "groove"}, {"bridge", "wind"}, {"chorus", "burst"},
      {"solo", "wind"},  {"break", "sway"},   {"outro", "burst"}, {"end", "finale"}};
  // The song's own dances go first: the lanterns' outro is "wind" instead of "burst", while their
  // bridge falls back to the usual "wind". A section that neither map knows makes at() throw.
  const auto own = song.Dances.find(section);
  return own == song.Dances.end() ? usual.at(section) : own->second;
}

// Whole tenths, so that songs follow each other without a rounding error.
float SecondsOf(const SongSheet& sheet) {
  // Length is in milliseconds and is rounded up, so that no song is cut: 95340 becomes 95.4
  // seconds, and 102.4 with Upbeat and Applause.
  return Upbeat + std::ceil(sheet.Length / 100.f) / 10 + Applause;
}

std::vector<std::string> Scores() {
  std::vector<std::string> works;
  for (const ShowSong& song : ShowSongs()) works.push_back("songs/" + song.File);
  return works;
}

float IntermissionIn(const Work& work) {
  // Below 0 if the songs together are longer than the round.
  float left = SecondsOfARound;
  for (const ShowSong& song : ShowSongs()) left -= SecondsOf(song.SheetIn(work));
  return left;
}

}  // namespace Zorvan::Studio
