#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

class Texture;

// A picture, or a folder that may hold some.
struct PictureFile {
  std::string Path;
  bool IsFolder = false;

  bool operator==(const PictureFile&) const = default;

  std::string Name() const { return Path.substr(Path.rfind('/') + 1); }
  // The middle of the picture as a square with sides of at most `size`; none when it can't be read.
  std::shared_ptr<Texture> ReadThumbnail(int size) const;
};

// A folder of the machine with the user's pictures. Everything but the paths may be slow.
class PictureFolder {
 public:
  explicit PictureFolder(std::string path) : _path(std::move(path)) {}

  // Where the desktop keeps pictures; the home folder when it has no place for them. `settings` is
  // the folder with the desktop's settings.
  static PictureFolder OfUser(const std::string& home, const std::string& settings);
  static PictureFolder OfUser();

  const std::string& Path() const { return _path; }
  // The one in it for what the app saves.
  PictureFolder OfApp() const { return PictureFolder(_path + "/Zorvan"); }
  std::string PathOf(const std::string& name) const { return _path + "/" + name + ".png"; }
  // Folders by name, then PNG and JPEG files, the newest first. Without what can't be read or is
  // too large.
  std::vector<PictureFile> List() const;
  // The path of the picture: that of a file which has it already, or of a new one, whose name has a
  // number where another picture has that name. Empty when it can't be written.
  std::string Add(const std::string& name, std::string_view png) const;

 private:
  std::string _path;
};

}  // namespace Zorvan
