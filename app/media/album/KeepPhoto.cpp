/*
 * Files a new photo under one name, taken from the wall clock: first in the device's gallery, then
 * on a worker in the album, together with a note whether the gallery took it.
 */
#include "app/media/album/KeepPhoto.h"

#include "app/media/album/AlbumFolder.h"
#include "app/ui/pictures/ImageUtility.h"
#include "engine/core/Tasks.h"
#include "engine/device/DeviceSharing.h"

namespace Zorvan {

Task<std::string> KeepPhotoAsync(std::shared_ptr<const Texture> photo) {
  const AlbumFolder album = AlbumFolder::Current();
  const std::string name = AlbumFolder::NameAt(App::Current().Time().WallClock());
  const bool isInGallery =
      co_await ImageUtility::AddToGalleryAsync(photo, name) == GallerySave::Saved;
  co_await OnWorker([=] {
    album.NoteIsInGallery(name, isInGallery);
    album.ExportImage(*photo, name);
    // Comes after the export, so that the new photo counts towards the limit.
    album.LimitExportFiles();
  });
  co_return name;
}

}  // namespace Zorvan
