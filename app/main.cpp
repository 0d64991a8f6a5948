/*
 * Runs the app in a window, with a local city that answers its requests, or as a tour that plays
 * by itself. The arguments choose between the two, and the tour is also the fallback where no
 * window is possible. The exit code is 0 for success, 1 for an error or a tour that failed, and 2
 * for wrong usage.
 */
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <exception>
#include <string>

#include "app/startup/ZorvanApp.h"
#include "app/startup/browser/BrowserWindow.h"
#include "app/startup/gallery/DesktopGallery.h"
#include "engine/core/App.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/platform/Platform.h"
#include "engine/window/Window.h"
#include "tour/LocalCity.h"
#include "tour/Tour.h"

namespace {

int Usage() {
  std::puts(
      "zorvan [--data FOLDER] [--tour [--out FOLDER]]\n"
      "  --data  where the app and its city keep their files\n"
      "  --tour  shows the app by itself, as it does without a display\n"
      "  --out   where the tour's pictures go; out/ unless given");
  return 2;
}

std::string HomeFolder() {
  // An empty variable counts as unset. With only HOME=/home/user the result is
  // /home/user/.local/share/zorvan; with neither variable it starts at the working directory.
  if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data)
    return std::string(data) + "/zorvan";
  const char* home = std::getenv("HOME");
  return std::string(home && *home ? home : ".") + "/.local/share/zorvan";
}

int RunInWindow(const std::string& folder) {
  // Declared before the app and so destroyed after it: the browser set below keeps a reference to
  // the city.
  Zorvan::LocalCity city(folder + "/city");
  Zorvan::App app;
  const Zorvan::App::Scope scope(app);
  // Has to come before Platform::Current() is asked for the device.
  Zorvan::Platform::Install(app, {.Folder = folder + "/phone", .HasSound = true});
  Zorvan::Device& device = Zorvan::Platform::Current().Device();
  device.Browser->Visit = Zorvan::BrowserWindow(
      [&](const Zorvan::HttpRequest& request) { return city.Servers().Handle(request); });
  device.Gallery =
      std::make_unique<Zorvan::DesktopGallery>(app, Zorvan::PictureFolder::OfUser());
  Zorvan::ZorvanApp::Start(city.Settings());
  Zorvan::Window(app, {}).Run();
  app.Close();
  return 0;
}

}  // namespace

int main(int argc, char** argv) {
  std::string data = HomeFolder();
  std::string out = "out";
  bool isTour = !Zorvan::Window::IsPossible();
  for (int i = 1; i < argc; ++i) {
    if (!std::strcmp(argv[i], "--tour")) {
      isTour = true;
    } else if (!std::strcmp(argv[i], "--data") && i + 1 < argc) {
      data = argv[++i];
    } else if (!std::strcmp(argv[i], "--out") && i + 1 < argc) {
      out = argv[++i];
    } else {
      // --data or --out as the last argument ends here too, because its value is missing.
      return Usage();
    }
  }
  try {
    if (!isTour) return RunInWindow(data);
    return Zorvan::Tour(out).Play() ? 0 : 1;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
