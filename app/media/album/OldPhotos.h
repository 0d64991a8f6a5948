#pragma once

#include "app/media/album/AlbumFolder.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Brings the photos of the app's first versions into the album. They are saved in the device's
// gallery first, and wait where they are for as long as that can't be done; so do damaged ones.
class OldPhotos {
 public:
  enum class Outcome {
    Finished,
    Waits,  // without permission
    NoRoom,
    NotSaved,
  };

  // Only the first of these that finishes has anything to do. A later one goes on where an earlier
  // one stopped.
  Task<Outcome> FirstTimeAlbumBackupProcessAsync();
  // Nothing before the backup has finished. The newest photos come into the album.
  Task<Outcome> AlbumChangeFormatProcessAsync();

  bool HasAny() const { return !_album.OldPhotos().empty(); }

 private:
  AlbumFolder _album = AlbumFolder::Current();
};

}  // namespace Zorvan
