#include "desktop/gallery/DesktopSharing.h"

#include <filesystem>

#include "engine/input/Input.h"
#include "engine/platform/SystemBrowser.h"
#include "engine/store/ReadFile.h"

namespace Zorvan {

DesktopSharing::DesktopSharing(DeviceLife& life, PictureFolder folder)
    : DeviceSharing([](const std::function<void()>&) {}, life), _folder(std::move(folder)) {
  HasMessagingApp = false;
}

void DesktopSharing::Share(SharedContent content) {
  const std::string words =
      content.Text + (content.Text.empty() || content.Link.empty() ? "" : " ") + content.Link;
  if (!words.empty()) Input::Current().SetClipboard(words);
  if (content.FilePath.empty()) return;
  // The app deletes the file again. A photo mostly lies in the folder since it was taken; another
  // picture of the same name, such as a newer one, gets a name of its own.
  const PictureFolder saved = _folder.OfApp();
  const std::string name = std::filesystem::path(content.FilePath).stem().string();
  const std::string picture = ReadFile(content.FilePath).value_or("");
  std::string path = saved.PathOf(name);
  for (int number = 2; ReadFile(path).value_or(picture) != picture; ++number) {
    path = saved.PathOf(name + " (" + std::to_string(number) + ")");
  }
  if (!std::filesystem::exists(path)) saved.Add(name, picture);
  SystemBrowser::OpenFile(path, Opener);
}

}  // namespace Zorvan
