#include "app/karaoke/rooms/SharedSongResult.h"

#include <charconv>

#include "engine/json/Json.h"

namespace Zorvan {

namespace {

std::string Replaced(std::string text, std::string_view from, std::string_view to) {
  for (std::size_t at = text.find(from); at != std::string::npos;
       at = text.find(from, at + to.size()))
    text.replace(at, from.size(), to);
  return text;
}

}  // namespace

std::optional<SharedSongResult> SharedSongResult::Read(const std::string& result,
                                                       const std::string& score) {
  SharedSongResult shared;
  const char* end = score.data() + score.size();
  if (std::from_chars(score.data(), end, shared.Score).ptr != end || shared.Score < 0 ||
      shared.Score > 100)
    return std::nullopt;
  try {
    shared.Result = FromJson<KaraokeSongSaveResultResponseResult>(Replaced(result, "%3A", ":"));
    return shared;
  } catch (const JsonError&) {
    return std::nullopt;
  }
}

// Within JSON a "%3A" that somebody has in their name can be written in another way, so that it
// comes out as it was.
std::string SharedSongResult::Masked(const std::string& json) {
  return Replaced(Replaced(json, "%3A", "%\\u0033A"), ":", "%3A");
}

}  // namespace Zorvan
