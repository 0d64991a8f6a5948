/*
 * Finds the user's pictures folder, lists it and adds pictures to it. File system errors mostly
 * turn into a fallback, a shorter list or an empty path. What counts as a picture is decided in
 * one place, for listing and for recognizing a saved photo alike.
 */
#include "desktop/gallery/PictureFolder.h"

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <fstream>

#include "app/media/album/AlbumFolder.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/UserSystem.h"
#include "engine/store/ReadFile.h"
#include "engine/text/Ascii.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace files = std::filesystem;

namespace {

// In bytes: 64 * 1,048,576 = 67,108,864.
constexpr std::uintmax_t LargestFile = 64 << 20;

// The place that the desktop's settings name, if any: XDG_PICTURES_DIR="$HOME/Pictures".
std::string ReadPicturesSetting(const std::string& home, const std::string& settings) {
  constexpr std::string_view key = "XDG_PICTURES_DIR=\"";
  std::ifstream file(settings + "/user-dirs.dirs");
  std::string found;
  for (std::string line; std::getline(file, line);) {
    if (!line.starts_with(key)) continue;
    // For "$HOME/Pictures" the last quote is at 32 and the key has 18 characters, which leaves 14.
    // Without a closing quote, rfind finds the opening one at 17; 17 - 18 wraps around to npos,
    // and the rest of the line is taken.
    found = line.substr(key.size(), line.rfind('"') - key.size());
    if (found.starts_with("$HOME")) found.replace(0, 5, home);
    while (found.ends_with('/')) found.pop_back();
  }
  // A later line with the key replaces an earlier one; without any, this is empty.
  return found;
}

// By the first bytes: names lie.
bool IsPicture(const files::path& path) {
  const std::string ending = Ascii::Lower(path.extension().string());
  if (ending != ".png" && ending != ".jpg" && ending != ".jpeg" && ending != ".webp") return false;
  // Zeros stay where a file is shorter, so it matches no longer signature.
  char start[12] = {};
  std::ifstream(path, std::ios::binary).read(start, sizeof(start));
  const std::string_view bytes(start, sizeof(start));
  // In WebP, four bytes of size lie between the two words, so the second ends at byte 12.
  return bytes.starts_with("\x89PNG") || bytes.starts_with("\xFF\xD8\xFF") ||
         (bytes.starts_with("RIFF") && bytes.ends_with("WEBP"));
}

// A photo is known by its time. What was saved when it was taken is sharper than what the album
// keeps of it.
bool IsIn(const std::string& path, const std::string& name, std::string_view png) {
  return AlbumFolder::TimeOf(name) ? IsPicture(path) : ReadFile(path) == png;
}

}  // namespace

std::shared_ptr<Texture> PictureFile::ReadThumbnail(int size) const {
  const auto picture = Texture::Decode(ReadFile(Path).value_or(""));
  if (!IsUsable(picture)) return nullptr;
  const int side = std::min(picture->Width(), picture->Height());
  Texture middle(side, side);
  // Of 1000 x 600 pixels this takes the 600 x 600 that start at 200, 0.
  middle.SetPixels(0, 0, side, side,
                   picture->GetPixels((picture->Width() - side) / 2, (picture->Height() - side) / 2,
                                      side, side));
  // A small picture is not enlarged.
  size = std::min(size, side);
  return middle.Scaled(size, size);
}

PictureFolder PictureFolder::OfUser(const std::string& home, const std::string& settings) {
  for (const std::string& path : {ReadPicturesSetting(home, settings), home + "/Pictures"}) {
    std::error_code ignored;
    // An empty setting is no directory, so the search moves on to the next place.
    if (files::is_directory(path, ignored)) return PictureFolder(path);
  }
  return PictureFolder(home);
}

PictureFolder PictureFolder::OfUser() {
  return OfUser(UserSystem::HomeFolder(), UserSystem::SettingsFolder());
}

std::vector<PictureFile> PictureFolder::List() const {
  std::vector<PictureFile> folders;
  std::vector<std::pair<files::file_time_type, PictureFile>> pictures;
  std::error_code error;
  // An error ends the loop, and what was found until then is still returned.
  for (files::directory_iterator at(_path, error), end; !error && at != end; at.increment(error)) {
    const files::path& path = at->path();
    if (path.filename().string().starts_with('.')) continue;
    std::error_code failure;
    if (at->is_directory(failure)) {
      folders.push_back({path, true});
    } else if (at->is_regular_file(failure) && at->file_size(failure) <= LargestFile &&
               IsPicture(path)) {
      pictures.push_back({at->last_write_time(failure), {path}});
    }
  }
  std::ranges::sort(folders, [](const PictureFile& a, const PictureFile& b) {
    return Utf8::Compare(a.Name(), b.Name()) < 0;
  });
  // Compares the times alone, as PictureFile has no order.
  std::ranges::sort(pictures, std::greater(), [](const auto& one) { return one.first; });
  for (auto& [time, picture] : pictures) folders.push_back(std::move(picture));
  return folders;
}

std::string PictureFolder::Add(const std::string& name, std::string_view png) const {
  std::error_code failure;
  files::create_directories(_path, failure);
  std::string path = PathOf(name);
  // "x": only a file that is not there yet, also when another program is just making it.
  std::FILE* file = std::fopen(path.c_str(), "wbx");
  // If "a.png" holds another picture, "a (2).png" is tried, then "a (3).png". Errors other than an
  // existing file end the loop.
  for (int number = 2; !file && errno == EEXIST; ++number) {
    if (IsIn(path, name, png)) return path;
    path = PathOf(name + " (" + std::to_string(number) + ")");
    file = std::fopen(path.c_str(), "wbx");
  }
  if (!file) return "";
  const bool isWritten = std::fwrite(png.data(), 1, png.size(), file) == png.size();
  // Buffered bytes may reach the disk only on closing, so a full disk can show up here. The
  // incomplete file is then removed.
  if (std::fclose(file) == 0 && isWritten) return path;
  files::remove(path, failure);
  return "";
}

}  // namespace Zorvan
