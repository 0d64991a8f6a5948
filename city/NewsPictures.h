#pragma once

#include "engine/platform/InProject.h"

namespace Zorvan {

// Where the studio leaves the pictures of notices and pages; the city serves them below /news/.
inline const std::string NewsPictures = InProject("/build/art/.host/news/");
// And the films that have an address of their own, below /films/.
inline const std::string HostedFilms = InProject("/build/art/.host/films/");

}  // namespace Zorvan
