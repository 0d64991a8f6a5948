#include "app/live/streams/StreamsFeature.h"

namespace Zorvan {

void AddStreamsFeature(MainSystem&) {}

}  // namespace Zorvan
