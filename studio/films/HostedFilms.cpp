// Films that the city shows from an address of their own, in place of a download.
#include "studio/frame/Work.h"

namespace Zorvan::Studio {
namespace {

// An evening at the forum: what televisions show, on a large screen and for all together.
const Commission evening(
    "films/hosted/evening",
    [](Work& work) {
      work.Write(".host/films/evening.webm", work.Read("Film_television/films/television.webm"));
    },
    {"films/television"});

}  // namespace
}  // namespace Zorvan::Studio
