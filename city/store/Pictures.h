#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Zorvan {

struct Call;

inline constexpr std::size_t LargestPicture = 8 << 20;

// By the first bytes; empty for anything but a picture.
std::string PictureEnding(std::string_view bytes);
// Whether apps can show it. Reads all of it, aside: ask before anything is written.
bool IsPicture(Call& call, std::string_view bytes);
// A name that nobody can guess.
std::string NewPictureName(std::string_view bytes);
// Those whom the city plays have theirs beside the songs.
inline constexpr std::string_view OwnPictures = "Songs/";
inline std::string SongHousePicture(std::int32_t singerId) {
  return std::string(OwnPictures) + "singer_" + std::to_string(singerId) + ".png";
}
inline std::string PerformerPicture(std::int32_t performerId) {
  return std::string(OwnPictures) + "performer_" + std::to_string(performerId) + ".png";
}
// The address of somebody's picture; empty when there is none.
std::string PictureUrl(const Call& call, std::string_view name);

}  // namespace Zorvan
