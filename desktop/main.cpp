#include <cstdio>
#include <exception>
#include <string>

#include "app/ZorvanApp.h"
#include "desktop/CityAddress.h"
#include "desktop/LocalCity.h"
#include "desktop/browser/BrowserWindow.h"
#include "desktop/browser/FetchPage.h"
#include "desktop/gallery/DesktopGallery.h"
#include "engine/core/App.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/platform/CommandLine.h"
#include "engine/platform/Platform.h"
#include "engine/platform/UserSystem.h"
#include "engine/window/Window.h"
#include "tour/Tour.h"

namespace Zorvan {
namespace {

void RunInWindow(const std::string& phoneFolder, const ZorvanServiceSettings& settings) {
  App app;
  const App::Scope scope(app);
  Device& device = Platform::Install(app, {.Folder = phoneFolder, .HasSound = true}).Device();
  device.Info.Language = UserSystem::Language();
  device.Browser->Visit = BrowserWindow(FetchPage);
  device.Gallery = std::make_unique<DesktopGallery>(app, PictureFolder::OfUser());
  ZorvanApp::Start(settings);
  Window(app, {}).Run();
  app.Close();
}

int Run(const CommandLine& line) {
  const std::string data = line.Get("data", UserSystem::DataFolder() + "/zorvan");
  if (line.Has("city")) {
    const CityAddress city(line.Get("city"));
    if (!Window::IsPossible()) throw std::runtime_error("A visit to a city needs a display");
    RunInWindow(data + "/phones/" + city.FolderName(), city.Settings());
  } else if (line.Has("tour") || line.Has("chapter") || !Window::IsPossible()) {
    return Tour(line.Get("out", "out")).Play(line.Get("chapter")) ? 0 : 1;
  } else {
    const LocalCity city(data + "/city");
    RunInWindow(data + "/phone", city.Settings());
  }
  return 0;
}

}  // namespace
}  // namespace Zorvan

int main(int argc, char** argv) {
  const Zorvan::CommandLine line(
      argc, argv,
      {{"city", "URL", "visits a city that somebody has opened, in place of the app's own"},
       {"data", "FOLDER", "where the app and its city keep their files"},
       {"tour", "", "shows the app by itself, as it does without a display"},
       {"chapter", "WORDS", "only the chapters of the tour whose title holds these words"},
       {"out", "FOLDER", "where the tour's pictures go; out/ unless given"}});
  if (const auto code = line.Refusal()) return *code;
  try {
    return Zorvan::Run(line);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
