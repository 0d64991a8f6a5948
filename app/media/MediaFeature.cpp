#include "app/media/MediaFeature.h"

#include "app/media/GalleryMainParams.h"
#include "app/world/areas/AreaKinds.h"

namespace Zorvan {

void AddMediaFeature() {
  // LATER(media): it comes with the GalleryScene
  AreaKinds::Add({.Type = EnumAreaType::GALLERY,
                  .SceneName = "Gallery",
                  .BuildParam = AreaKind::OpenToAll<GalleryMainParams>});
}

}  // namespace Zorvan
