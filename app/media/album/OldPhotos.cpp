/*
 * Moves old photos in two passes that can each be broken off and taken up again. The backup copies
 * them one by one to the device's gallery and remembers the last one saved; the change of format
 * refuses to start until that pass has set its flag. It then exports the photos that the album has
 * places for and deletes the old file of each one it could read.
 */
#include "app/media/album/OldPhotos.h"

#include <ranges>

#include "app/media/album/AlbumPrefs.h"
#include "app/media/album/PhotoStorage.h"
#include "app/ui/RuntimePermissionUtil.h"
#include "app/ui/pictures/ImageUtility.h"
#include "engine/core/Tasks.h"
#include "engine/device/DeviceSharing.h"
#include "engine/graphics/Texture.h"

namespace Zorvan {

namespace {

// The preference holds a full path.
std::string NameIn(const std::string& path) {
  // Without a slash rfind gives npos, and npos + 1 wraps to 0, so the whole string is taken.
  const std::string file = path.substr(path.rfind('/') + 1);
  return file.substr(0, file.rfind('.'));
}

// Whether it could be read.
bool Convert(const AlbumFolder& album, const std::string& name, bool isKept) {
  const std::shared_ptr<Texture> photo = album.ReadOld(name);
  if (!photo) return false;
  // The export comes before the deletion, so an exception there leaves the old file in place.
  if (isKept) album.ExportImage(*photo, name);
  album.DeleteOldFile(name);
  return true;
}

}  // namespace

Task<OldPhotos::Outcome> OldPhotos::FirstTimeAlbumBackupProcessAsync() {
  if (Prefs::FirstTimeAlbumProcess.Get()) co_return Outcome::Finished;
  const bool isAllowed = co_await RuntimePermissionUtil::RequestStorageImagePermissionAsync();
  const std::string last = NameIn(Prefs::FirstTimeAlbumProcessLastSavePath.Get());
  for (const std::string& name : _album.OldPhotos()) {
    // Asked inside the loop: with no old photos the backup finishes even without permission.
    if (!isAllowed) co_return Outcome::Waits;
    // Skipping by comparison needs the list in ascending order of names.
    if (name <= last) continue;
    if (!PhotoStorage::HasRoom()) co_return Outcome::NoRoom;
    const std::shared_ptr<Texture> photo =
        co_await OnWorker([album = _album, name] { return album.ReadOld(name); });
    if (!photo) continue;
    const GallerySave answer = co_await ImageUtility::AddToGalleryAsync(photo, name);
    if (answer == GallerySave::Denied) co_return Outcome::Waits;
    if (answer == GallerySave::Failed) co_return Outcome::NotSaved;
    // Set after each saved photo, so the next run goes on behind it and does not save it twice.
    Prefs::FirstTimeAlbumProcessLastSavePath.Set(_album.OldPathOf(name));
  }
  Prefs::FirstTimeAlbumProcess.Set(true);
  co_return Outcome::Finished;
}

Task<OldPhotos::Outcome> OldPhotos::AlbumChangeFormatProcessAsync() {
  if (!Prefs::FirstTimeAlbumProcess.Get()) co_return Outcome::Waits;
  std::size_t kept = 0;
  // From the end of the list, so that the newest photos get the places and the older ones are only
  // deleted.
  for (const std::string& name : _album.OldPhotos() | std::views::reverse) {
    if (!PhotoStorage::HasRoom()) co_return Outcome::NoRoom;
    const bool isKept = kept < AlbumFolder::MAX_EXPORT_FILES;
    const bool isRead = co_await OrNone(
        OnWorker([album = _album, name, isKept] { return Convert(album, name, isKept); }), {});
    // An unreadable photo takes up no place.
    if (isRead) ++kept;
  }
  co_return Outcome::Finished;
}

}  // namespace Zorvan
