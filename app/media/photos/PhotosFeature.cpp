#include "app/media/photos/PhotosFeature.h"

namespace Zorvan {

void AddPhotosFeature(MainSystem&) {}

}  // namespace Zorvan
