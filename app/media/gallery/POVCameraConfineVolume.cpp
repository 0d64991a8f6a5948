/*
 * Switches the box's collider and, in the same step, its works between HDTextureName and
 * TextureName; with an empty _items the parent work is used.
 */
#include "app/media/gallery/POVCameraConfineVolume.h"

#include "app/media/gallery/GalleryArtWork.h"

namespace Zorvan {

void POVCameraConfineVolume::SetEnable(bool enable) {
  BoxCollider()->SetEnabled(enable);
  const auto apply = [enable](GalleryArtWork* work) {
    if (work) work->ApplyTextureAsync(enable ? work->HDTextureName : work->TextureName).Forget();
  };
  for (const Ref<GalleryArtWork>& work : _items) apply(work.Get());
  if (_items.empty()) apply(GetInParents<GalleryArtWork>());
}

}  // namespace Zorvan
