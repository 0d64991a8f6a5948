#include "app/live/gifts/GiftsFeature.h"

namespace Zorvan {

void AddGiftsFeature(MainSystem&) {}

}  // namespace Zorvan
