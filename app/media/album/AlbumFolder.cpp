/*
 * Keeps each photo as several files in one folder that share a name and differ in extension.
 * Exporting crops the picture, compresses it and a square thumbnail, and writes the note last;
 * reading goes the other way, from the note's sizes and format to the pixels. Listing goes by the
 * notes, so a photo without one does not show up. The class holds no state but its store, and what
 * it knows about a photo is read from the files on each call.
 */
#include "app/media/album/AlbumFolder.h"

#include <algorithm>
#include <stdexcept>
#include <system_error>

#include "engine/graphics/Bc1.h"
#include "engine/graphics/Texture.h"
#include "engine/json/Json.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

constexpr const char* Folder = "Capture";
// Codes of the layouts in which pixels are stored.
constexpr int Rgb24 = 3, Rgba32 = 4, Dxt1 = 10;

// Rounds down: 1079 becomes 1076, and anything below 4 becomes 0, which ExportImage refuses.
int MultipleOf4(int pixels) {
  return pixels / 4 * 4;
}

// The 1 by 1 texture is just a holder until Swap gives it the copied pixels and their size.
std::shared_ptr<Texture> Part(const Texture& picture, int x, int y, int width, int height) {
  std::vector<Color32> pixels = picture.GetPixels(x, y, width, height);
  auto part = std::make_shared<Texture>(1, 1);
  part->Swap(width, height, pixels);
  return part;
}

// Cuts the largest centred square before scaling, so nothing is distorted. A picture of 1920 by
// 1080 gives a side of 1080 starting at x = 960 - 540 = 420 and y = 0.
std::shared_ptr<Texture> ThumbnailOf(const Texture& picture) {
  const int width = picture.Width(), height = picture.Height(), side = std::min(width, height);
  return Part(picture, width / 2 - side / 2, height / 2 - side / 2, side, side)
      ->Scaled(AlbumFolder::ThumbnailSide, AlbumFolder::ThumbnailSide);
}

std::shared_ptr<Texture> ReadPlain(std::string_view data, int width, int height, int bytes) {
  constexpr int LongestSide = 8192;
  if (width <= 0 || height <= 0 || width > LongestSide || height > LongestSide) return nullptr;
  // The length must fit the noted size exactly, as the loop below steps through the data without
  // checking for its end. A 100 by 50 picture with 3 bytes per pixel needs 15000 bytes.
  if (data.size() != static_cast<std::size_t>(width) * height * bytes) return nullptr;
  std::vector<Color32> pixels(static_cast<std::size_t>(width) * height);
  const auto* from = reinterpret_cast<const std::uint8_t*>(data.data());
  for (Color32& pixel : pixels) {
    // Three-byte pixels have no alpha, so they become opaque.
    pixel = {from[0], from[1], from[2], bytes == 4 ? from[3] : std::uint8_t{255}};
    from += bytes;
  }
  auto texture = std::make_shared<Texture>(1, 1);
  texture->Swap(width, height, pixels);
  return texture;
}

// The files have no header, so the format in the note alone decides how the bytes are read. Write
// stores only Dxt1; the plain layouts are still readable, and an unknown code gives none.
std::shared_ptr<Texture> Expand(std::string_view data, const PictureData& picture) {
  switch (picture.Format) {
    case Rgb24:
      return ReadPlain(data, picture.Width, picture.Height, 3);
    case Rgba32:
      return ReadPlain(data, picture.Width, picture.Height, 4);
    case Dxt1:
      return Bc1::Expand(data, picture.Width, picture.Height);
    default:
      return nullptr;
  }
}

}  // namespace

AlbumFolder::AlbumFolder(FileStore store) : _store(std::move(store)) {
  _store.CreateFolder(Folder);
}

AlbumFolder AlbumFolder::Current() {
  return AlbumFolder(Platform::Current().Data());
}

// Takes exactly 17 digits, the form NameAt writes: 20240131094501123 is turned into
// 2024-01-31T09:45:01.123 for the parser. The length check comes first, so the fixed positions in
// part always exist.
std::optional<DateTime> AlbumFolder::TimeOf(const std::string& name) {
  constexpr std::size_t Digits = 17;
  if (name.size() != Digits ||
      !std::ranges::all_of(name, [](char c) { return c >= '0' && c <= '9'; }))
    return std::nullopt;
  const auto part = [&](int from, int count) { return name.substr(from, count); };
  return DateTime::ParseIso(part(0, 4) + "-" + part(4, 2) + "-" + part(6, 2) + "T" + part(8, 2) +
                            ":" + part(10, 2) + ":" + part(12, 2) + "." + part(14, 3));
}

std::string AlbumFolder::PathOf(const std::string& name, const char* extension) {
  return std::string(Folder) + "/" + name + "." + extension;
}

std::vector<std::string> AlbumFolder::NamesOf(const char* extension) const {
  std::vector<std::string> names;
  for (const std::string& path : _store.List(Folder, std::string(".") + extension)) {
    // Without a slash, rfind gives npos, and adding 1 wraps it to 0, so a bare file name works
    // too.
    const std::size_t start = path.rfind('/') + 1;
    names.push_back(path.substr(start, path.rfind('.') - start));
  }
  // Names are digits of equal length with the year first, so descending text order is also newest
  // first.
  std::ranges::sort(names, std::greater());
  return names;
}

AlbumMetaData AlbumFolder::GetMetaData(const std::string& name) const {
  const std::optional<std::string> text = _store.Read(PathOf(name, Meta));
  if (!text) throw std::runtime_error("the album has no photo " + name);
  return FromJson<AlbumMetaData>(*text);
}

// The note is read first because it says how to expand the data. A missing note, missing data and
// a size that does not match all end as none; exceptions other than runtime_error pass through.
std::shared_ptr<Texture> AlbumFolder::Read(const std::string& name, bool isThumbnail) const {
  try {
    const AlbumMetaData meta = GetMetaData(name);
    const auto data = _store.Read(PathOf(name, isThumbnail ? Thumbnail : Picture));
    auto texture = data ? Expand(*data, isThumbnail ? meta.Thumbnail : meta.Picture) : nullptr;
    if (texture) texture->Name = meta.FileName.Str();
    return texture;
  } catch (const std::runtime_error&) {
    // It has gone, or can't be read.
    return nullptr;
  }
}

// Crops from the corner at 0, 0, and throws before writing anything if a side would be 0. The
// thumbnail is made from the uncropped picture. Both Write calls finish before WriteMeta starts,
// so a failure in either leaves no new note.
void AlbumFolder::ExportImage(const Texture& picture, const std::string& name) const {
  const int width = MultipleOf4(picture.Width()), height = MultipleOf4(picture.Height());
  if (width == 0 || height == 0) throw std::invalid_argument("too small for the album");
  const PictureData written = Write(*Part(picture, 0, 0, width, height), name, Picture);
  WriteMeta(name, written, Write(*ThumbnailOf(picture), name, Thumbnail));
}

// Returns the entry for the note, which has to describe the very file just written, since Read
// relies on its size and format.
PictureData AlbumFolder::Write(const Texture& picture, const std::string& name,
                               const char* extension) const {
  _store.Write(PathOf(name, extension), Bc1::Compress(picture));
  PictureData data;
  data.FileName = name + "." + extension;
  data.Width = picture.Width();
  data.Height = picture.Height();
  data.Format = Dxt1;
  return data;
}

void AlbumFolder::WriteMeta(const std::string& name, PictureData picture,
                            PictureData thumbnail) const {
  AlbumMetaData meta;
  meta.FileName = name + "." + Meta;
  meta.Picture = std::move(picture);
  meta.Thumbnail = std::move(thumbnail);
  _store.Write(PathOf(name, Meta), ToJson(meta));
}

bool AlbumFolder::DeleteFile(const std::string& name) const {
  try {
    // The note first: what is left of a photo is never listed.
    for (const char* extension : {Meta, Picture, Thumbnail, OnlyCopy}) {
      _store.Delete(PathOf(name, extension));
    }
    return true;
  } catch (const std::system_error&) {
    return false;
  }
}

// The marker is an empty file whose mere existence counts: it is there while the album holds the
// only copy, and goes once the gallery has the photo.
void AlbumFolder::NoteIsInGallery(const std::string& name, bool isInGallery) const {
  isInGallery ? _store.Delete(PathOf(name, OnlyCopy)) : _store.Write(PathOf(name, OnlyCopy), "");
}

// Photos come newest first, so the index starts at the first one beyond the limit. With 103
// photos, those at 100 to 102 are looked at; any with the marker stay, so the album can remain
// above the limit.
void AlbumFolder::LimitExportFiles() const {
  const std::vector<std::string> names = Photos();
  for (std::size_t i = MAX_EXPORT_FILES; i < names.size(); ++i) {
    if (!_store.Exists(PathOf(names[i], OnlyCopy))) DeleteFile(names[i]);
  }
}

// A lost picture can't be made again, so the rest of the photo goes; a lost thumbnail can be
// rebuilt from the picture.
void AlbumFolder::CheckImageConsistency() const {
  for (const std::string& name : Photos()) {
    if (!_store.Exists(PathOf(name, Picture))) {
      DeleteFile(name);
    } else if (!_store.Exists(PathOf(name, Thumbnail))) {
      Repair(name);
    }
  }
}

// An unreadable picture leaves everything as it was. Otherwise the note is rewritten after the
// thumbnail, keeping its picture entry, because the new thumbnail may differ in size or format
// from the one noted before.
void AlbumFolder::Repair(const std::string& name) const {
  const std::shared_ptr<Texture> picture = Read(name, false);
  if (!picture) return;
  const PictureData thumbnail = Write(*ThumbnailOf(*picture), name, Thumbnail);
  WriteMeta(name, GetMetaData(name).Picture, thumbnail);
}

// Returns the full path, as another app knows nothing of the store's own paths. The PNG stays
// until DeleteSharePicture, which removes every shared one, not just the latest.
std::string AlbumFolder::WriteSharePicture(const std::string& name) const {
  const std::shared_ptr<Texture> picture = Read(name, false);
  if (!picture) throw std::runtime_error("the photo " + name + " can't be read");
  _store.Write(PathOf(name, Shared), picture->EncodePng());
  return _store.FullPath(PathOf(name, Shared));
}

void AlbumFolder::DeleteSharePicture() const {
  for (const std::string& name : NamesOf(Shared)) _store.Delete(PathOf(name, Shared));
}

std::vector<std::string> AlbumFolder::OldPhotos() const {
  std::vector<std::string> names = NamesOf(Old);
  std::ranges::reverse(names);
  return names;
}

std::shared_ptr<Texture> AlbumFolder::ReadOld(const std::string& name) const {
  return Texture::Decode(_store.Read(PathOf(name, Old)).value_or(""));
}

}  // namespace Zorvan
