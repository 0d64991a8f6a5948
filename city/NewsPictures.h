#pragma once

namespace Zorvan {

// Where the studio leaves the pictures of notices and pages; the city serves them below /news/.
inline constexpr const char* NewsPictures = ZORVAN_SOURCE_DIR "/build/art/.host/news/";

}  // namespace Zorvan
