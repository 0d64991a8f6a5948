#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/media/album/AlbumMetaData.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

class Texture;

// The files of the user's photos. A photo's name is the local time at which it was taken. It has a
// picture (.qv), a thumbnail (.thumb) and a note about both (.meta), which is written last and
// makes it exist.
//   const AlbumFolder album = AlbumFolder::Current();
//   co_await OnWorker([=] { album.ExportImage(*picture, name); });
// All but Current may be called from any thread, and is slow.
class AlbumFolder {
 public:
  static constexpr std::size_t MAX_EXPORT_FILES = 100;
  static constexpr int ThumbnailSide = 320;

  explicit AlbumFolder(FileStore store);
  // Of the running app.
  static AlbumFolder Current();

  static std::string NameAt(DateTime time) { return time.Format("yyyyMMddHHmmssfff"); }
  // None for a name that is no time.
  static std::optional<DateTime> TimeOf(const std::string& name);

  // The newest first.
  std::vector<std::string> Photos() const { return NamesOf(Meta); }
  // Throws a std::exception when it is missing or damaged.
  AlbumMetaData GetMetaData(const std::string& name) const;
  // None when it can't be read.
  std::shared_ptr<Texture> Read(const std::string& name, bool isThumbnail) const;
  // Loses up to three pixels on either side, so that both are multiples of 4.
  void ExportImage(const Texture& picture, const std::string& name) const;
  // False when a file could not be deleted.
  bool DeleteFile(const std::string& name) const;

  // A photo that the device's gallery did not take stays, however many others come.
  void NoteIsInGallery(const std::string& name, bool isInGallery) const;
  // Keeps the newest ones.
  void LimitExportFiles() const;
  // Gives a photo its lost thumbnail, and removes what is left of one whose picture is lost.
  void CheckImageConsistency() const;

  // A PNG for other apps; the full path.
  std::string WriteSharePicture(const std::string& name) const;
  void DeleteSharePicture() const;

  // What the first versions of the app kept: one PNG or JPEG for a photo. The oldest first.
  std::vector<std::string> OldPhotos() const;
  std::shared_ptr<Texture> ReadOld(const std::string& name) const;
  void DeleteOldFile(const std::string& name) const { _store.Delete(PathOf(name, Old)); }
  std::string OldPathOf(const std::string& name) const {
    return _store.FullPath(PathOf(name, Old));
  }

 private:
  static constexpr const char* Picture = "qv";
  static constexpr const char* Thumbnail = "thumb";
  static constexpr const char* Meta = "meta";
  static constexpr const char* Shared = "png";
  static constexpr const char* OnlyCopy = "only";
  static constexpr const char* Old = "bytes";

  static std::string PathOf(const std::string& name, const char* extension);
  std::vector<std::string> NamesOf(const char* extension) const;
  PictureData Write(const Texture& picture, const std::string& name, const char* extension) const;
  void WriteMeta(const std::string& name, PictureData picture, PictureData thumbnail) const;
  void Repair(const std::string& name) const;

  FileStore _store;
};

}  // namespace Zorvan
