// Films that the city shows from an address of their own, in place of a download.
#include "studio/frame/Work.h"

namespace Zorvan::Studio {
namespace {

const Commission oneDay("films/hosted/one_day",
                        [](Work& work) {
                          work.Write(".host/films/one_day.webm",
                                     work.Read("Film_one_day/films/one_day.webm"));
                        },
                        {"films/one_day"});

}  // namespace
}  // namespace Zorvan::Studio
