/*
 * Reads the command line and picks one way to run: a city's performer, a link handed to an app
 * that runs already, the tour, or the app in a window. Run() tries them in that order and returns
 * at the first that applies, so a folder and its lock are taken only when a window is to open.
 * That window shows either a visited city or the app's own, which is opened here with its
 * performers. Failures travel up as exceptions to main(), which puts them into words for the user.
 */
#include <unistd.h>

#include <cstdio>
#include <exception>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "app/ZorvanApp.h"
#include "app/core/Constants.h"
#include "app/ui/RuntimePermissionUtil.h"
#include "city/OpenSeasonsOption.h"
#include "city/performers/CityPerformers.h"
#include "desktop/CityAddress.h"
#include "desktop/DesktopShell.h"
#include "desktop/LocalCity.h"
#include "desktop/StartError.h"
#include "desktop/browser/BrowserWindow.h"
#include "desktop/browser/FetchPage.h"
#include "desktop/gallery/DesktopGallery.h"
#include "desktop/gallery/DesktopSharing.h"
#include "desktop/links/OneStart.h"
#include "desktop/links/SharedLink.h"
#include "engine/core/App.h"
#include "engine/core/Tasks.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/device/DeviceSharing.h"
#include "engine/platform/CommandLine.h"
#include "engine/platform/Platform.h"
#include "engine/platform/SystemBrowser.h"
#include "engine/platform/UserSystem.h"
#include "engine/render/Gizmos.h"
#include "engine/window/Window.h"
#include "tour/PlayTour.h"
#include "tour/stage/PlayPerformer.h"

namespace Zorvan {
namespace {

void RunInWindow(const std::string& phoneFolder, const OneStart& start, const std::string& inboxes,
                 const ZorvanServiceSettings& settings, const std::string& launchLink,
                 bool showsGizmos) {
  App app;
  const App::Scope scope(app);
  const PlatformOptions options{.Folder = phoneFolder, .HasSound = true, .IsWatched = true};
  Device& device = Platform::Install(app, options).Device();
  device.Info.Language = UserSystem::Language();
  const CityAddress city(settings.APIUrl);
  // The callbacks hold their own copy of the city, so they do not depend on this function's
  // variable.
  device.Browser->Visit = [city](const std::string& url) {
    return ShowInBrowserWindow(city.Redirect(url));
  };
  device.Browser->OpenOutside = [city](const std::string& url) {
    return SystemBrowser::Open(city.Redirect(url));
  };
  device.Gallery = std::make_unique<DesktopGallery>(app, PictureFolder::OfUser());
  // A desktop's user is not asked whether their pictures may be saved, and a phone asks only once.
  RuntimePermissionUtil::RequestStorageImagePermissionAsync().Forget();
  device.Sharing = std::make_unique<DesktopSharing>(device.Life, PictureFolder::OfUser());
  DesktopShell shell(device, settings.APIUrl, inboxes, phoneFolder + "/orders");
  // From here RaiseFirst() of a later start finds an inbox, and a start that is polling in
  // WaitForFirst() stops waiting.
  start.ListenAt(shell.Links());
  if (!launchLink.empty()) device.Links->Activate(launchLink);
  Gizmos::SetShown(showsGizmos);
  ZorvanApp::Start(settings);
  {
    Window window(app, {.Title = Constants::PRODUCT_NAME, .Memory = phoneFolder + "/window"});
    shell.RaiseWindow = [&window] { window.Raise(); };
    window.Run([&shell] { shell.Update(); });
    // As soon as the loop ends, so that a start which comes during the shutdown finds no inbox and
    // waits for the folder to become free, instead of raising a window that is closing.
    start.StopListening();
  }
  app.Close();
}

// Another city has no use for a short link, and must not be sent a room's password.
bool HandOver(const SharedLink& link, const std::string& inboxes, const CommandLine& line) {
  // The city option decides alone when it is given. Without it a deep link, whose CityUrl is
  // empty, suits the first app that is asked, while a short link is looked up at that app's city.
  return LinkInbox::HandOver(inboxes, link.DeepLink, [&](const std::string& city) {
    if (line.Has("city")) return city == CityAddress(line.Get("city")).Settings().APIUrl;
    return link.CityUrl.empty() || link.IsOfCity(city, FetchPage);
  });
}

// Without room the app would start and lose what its user does.
void RequireRoom(const std::string& folder) {
  // 32 << 20 is 33,554,432 bytes, or 32 MiB.
  constexpr std::uintmax_t LeastRoom = 32 << 20;
  std::error_code failure;
  std::filesystem::create_directories(folder, failure);
  // A full disk may have kept the folder from being made. The checks below would then fail over a
  // missing folder, so isFull skips them and leads to the message about room.
  const bool isFull = failure == std::errc::no_space_on_device;
  // create_directories() does not complain about a folder that exists but is read-only, so
  // access() has to ask.
  if (!isFull && (failure || access(folder.c_str(), W_OK) != 0)) {
    throw std::filesystem::filesystem_error("No right to write", folder, failure);
  }
  if (!isFull && std::filesystem::space(folder).available >= LeastRoom) return;
  throw StartError("The disk is full. Make some room on it and start again.\n" + folder,
                   "ディスクの空き容量がありません。空きを作ってから、もう一度始めてください。\n" + folder);
}

int Run(const CommandLine& line) {
  // A performer leaves here, before the links, the folders and the lock below come into play.
  if (line.Has("play"))
    return PlayPerformer(CityAddress(line.Get("play")).Settings(), line.Get("data"));
  const std::string data = line.Get("data", UserSystem::DataFolder() + "/zorvan");
  const std::string inboxes = data + "/running";
  SharedLink link;
  if (line.Has("link")) {
    // These are asked in turn when the link's own address leads nowhere: first the cities of the
    // running apps, then the one named on the command line.
    std::vector<std::string> cities = LinkInbox::Cities(inboxes);
    if (line.Has("city")) cities.push_back(CityAddress(line.Get("city")).Settings().APIUrl);
    link = SharedLink::Follow(line.Get("link"), cities, FetchPage);
    if (HandOver(link, inboxes, line)) {
      std::puts("The running app has the link.");
      return 0;
    }
    // Checked only after HandOver(), because a running app can take the link even when this start
    // has no display.
    if (!Window::IsPossible()) {
      throw StartError("A link needs a running app or a display.",
                       "リンクを開くには、起動中のアプリか画面が必要です。");
    }
  }
  // A short link makes this a visit to its city. A deep link alone does not, and opens in the
  // app's own city.
  const bool isVisit = line.Has("city") || !link.CityUrl.empty();
  // A visit outranks the tour options. Without a visit, a missing display is enough to play the
  // tour.
  if (!isVisit && (line.Has("tour") || line.Has("chapter") || !Window::IsPossible())) {
    const bool isPlayed =
        PlayTour(line.Get("out", "out"), line.Get("chapter"), line.Has("keyboard"));
    return isPlayed ? 0 : 1;
  }
  if (!Window::IsPossible()) {
    throw StartError("A visit to a city needs a display.", "街を訪れるには画面が必要です。");
  }
  std::optional<CityAddress> city;
  if (isVisit) city.emplace(line.Get("city", link.CityUrl));
  // OneStart locks this folder and not all of data, so a visit and the app in its own city can run
  // side by side.
  const std::string phone = city ? city->FolderIn(data + "/phones") : data + "/phone";
  RequireRoom(phone);
  // Declared before the city and its performers, so it is destroyed after them: the folder is let
  // go of when they have ended.
  OneStart start(phone);
  start.WaitForFirst();
  if (!start.IsFirst()) {
    const bool isRunning = start.RaiseFirst();
    // The inbox may have been that of an app about to end. If the lock comes free within two
    // seconds, 40 tries of 50 ms, this start goes on as the first one.
    if (!start.OutlivesFirst()) {
      std::puts(isRunning ? "The app is running already." : "The app is starting already.");
      return 0;
    }
  }
  std::optional<LocalCity> own;
  // Either city or own is set, never both, so own can be read below whenever city is empty.
  if (!city) own.emplace(data + "/city", SeasonsOf(line));
  std::optional<CityPerformers> performers;
  if (own) {
    // The link in /proc gives the real path of the running program, whatever name or folder it was
    // started from.
    performers.emplace(own->Servers(), own->Settings().APIUrl,
                       std::filesystem::read_symlink("/proc/self/exe").string());
    performers->Begin();
  }
  RunInWindow(phone, start, inboxes, city ? city->Settings() : own->Settings(), link.DeepLink,
              line.Has("gizmos"));
  return 0;
}

}  // namespace
}  // namespace Zorvan

int main(int argc, char** argv) {
  // Declared first, so it outlives everything that Run() makes.
  const Zorvan::WorkersOfMain workers;
  const Zorvan::CommandLine line(
      argc, argv,
      {{"city", "URL", "visits a city that somebody has opened, in place of the app's own"},
       {"data", "FOLDER", "where the app and its city keep their files"},
       Zorvan::OpenSeasonsOption,
       {"gizmos", "", "draws the volumes that can't be seen, for those who build places"},
       {"tour", "", "shows the app by itself, as it does without a display"},
       {"keyboard", "", "the tour presses its controls with the keys alone"},
       {"chapter", "WORDS", "only the chapters of the tour whose title holds these words"},
       {"out", "FOLDER", "where the tour's pictures go; out/ unless given"},
       {"play", "URL", "how a city starts the apps of its own performers"}},
      {"link", "LINK",
       "follows an invitation or a link to a room, in the running app if there is one"});
  // A code here ends the program before Run() looks at any option.
  if (const auto code = line.Refusal()) return *code;
  try {
    return Zorvan::Run(line);
  } catch (const std::exception& error) {
    const Zorvan::StartError known = Zorvan::StartError::From(error);
    known.TellOnTerminal();
    // A tour and the city's performers have nobody in front of them.
    if (!line.Has("tour") && !line.Has("chapter") && !line.Has("play")) known.TellInWindow();
    return 1;
  }
}
