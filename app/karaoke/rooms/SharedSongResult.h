#pragma once

#include <optional>
#include <string>

#include "app/api/ops/karaoke/KaraokeSongRecords.h"

namespace Zorvan {

// What a singer shows the room of their song: the city's answer to the result, and the score. It
// travels as a command. The relay reads it too, and passes on only what the city has confirmed.
struct SharedSongResult {
  KaraokeSongSaveResultResponseResult Result;
  float Score = 0;

  // None unless these are a command's last two fields.
  static std::optional<SharedSongResult> Read(const std::string& result, const std::string& score);
  // The first of them, from JSON: a colon would divide the command.
  static std::string Masked(const std::string& json);

  // A song that could not be marked has no score to show.
  bool operator==(const SharedSongResult& other) const {
    return Result == other.Result && (!Result.EnableRating || Score == other.Score);
  }
};

}  // namespace Zorvan
