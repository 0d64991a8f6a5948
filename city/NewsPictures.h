#pragma once

namespace Zorvan {

// Where the studio leaves the pictures of notices and pages; the city serves them below /news/.
inline constexpr const char* NewsPictures = ZORVAN_SOURCE_DIR "/build/art/.host/news/";
// And the films that have an address of their own, below /films/.
inline constexpr const char* HostedFilms = ZORVAN_SOURCE_DIR "/build/art/.host/films/";

}  // namespace Zorvan
