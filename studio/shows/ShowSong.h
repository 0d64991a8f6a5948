#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/karaoke/SongSheet.h"
#include "engine/singing/SingingVoice.h"
#include "studio/frame/Work.h"
#include "studio/kit/Paint.h"
#include "studio/shows/Cast.h"

namespace Zorvan::Studio {

// A song as it is put on: the thing "show/<Name>" with all that belongs to it.
struct ShowSong {
  std::string Name;
  // Its file below studio/songs/karaoke, and the number that this gives it.
  std::string File, Number;
  std::vector<SingingVoice> Singers;
  // The key in which they sing it, in semitones.
  float Key = 0;
  // What stage and screen are lit in: the ground, the light and the accent.
  Paint Night, Light, Accent;
  // When the audience answers, in seconds of the song.
  struct Call {
    float At, Length;
  };
  std::vector<Call> Calls;
  std::vector<Part> Cast;
  // In the last chorus the hall stands under the sky.
  bool OpensTheRoof = false;
  bool HasCrystal = false;
  // By the sections of the song; those that are not named here are danced as usual.
  std::map<std::string, std::string> Dances = {};

  SongSheet SheetIn(const Work& work) const;
};

// The audience is heard for a moment before each song and after it.
constexpr float Upbeat = 3, Applause = 4;

const std::vector<ShowSong>& ShowSongs();
const std::string& DanceOf(const ShowSong& song, const std::string& section);
float SecondsOf(const SongSheet& sheet);

// A round is all songs and a pause; the works with the songs' sheets come before any that asks.
constexpr float SecondsOfARound = 600;
std::vector<std::string> Scores();
float IntermissionIn(const Work& work);

}  // namespace Zorvan::Studio
