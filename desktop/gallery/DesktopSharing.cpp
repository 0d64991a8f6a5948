#include "desktop/gallery/DesktopSharing.h"

#include <filesystem>

#include "app/media/MediaTexts.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/device/DeviceLife.h"
#include "engine/input/Input.h"
#include "engine/platform/SystemBrowser.h"
#include "engine/store/ReadFile.h"

namespace Zorvan {

namespace {

Task<> TellPlaceAsync(std::string path, DeviceLife& life) {
  co_await OkCancelDialog::OpenAsync({.Message = Texts::PictureIsInFolderText({path})});
  // Whoever shared it waits for the user to come back.
  life.OnFocus(false);
  life.OnFocus(true);
}

}  // namespace

DesktopSharing::DesktopSharing(DeviceLife& life, PictureFolder folder)
    : DeviceSharing([](const std::function<void()>&) {}, life), _folder(std::move(folder)) {
  HasMessagingApp = false;
  TellPlace = [&life](const std::string& path) { TellPlaceAsync(path, life).Forget(); };
}

void DesktopSharing::Share(SharedContent content) {
  const std::string words =
      content.Text + (content.Text.empty() || content.Link.empty() ? "" : " ") + content.Link;
  if (!words.empty()) Input::Current().SetClipboard(words);
  if (content.FilePath.empty()) return;
  // The app deletes the file again. A photo mostly lies in the folder since it was taken.
  const std::string path =
      _folder.OfApp().Add(std::filesystem::path(content.FilePath).stem().string(),
                          ReadFile(content.FilePath).value_or(""));
  if (path.empty()) return;
  if (!SystemBrowser::OpenFile(path, Opener)) TellPlace(path);
}

}  // namespace Zorvan
