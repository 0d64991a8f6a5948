/*
 * Plays one chapter on a running app, tells each step and keeps numbered pictures. The app is
 * either the phone's own, from OpenApp, or the first visitor of an outing, from SignIn; _app
 * points at it without owning it. Both ways go through CloseApp first, which throws what the old
 * app failed at, and Play turns such errors into a false result.
 */
#include "tour/Tour.h"

#include <cstdio>
#include <filesystem>

#include "app/ZorvanApp.h"
#include "engine/drive/KeyboardHand.h"
#include "engine/platform/Platform.h"
#include "tour/Chapters.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

// Members are set in the order of their declaration, so _folder is filled before _phone reads it:
// "out" and 3 give "out/phone-3".
Tour::Tour(std::string folder, int number)
    : _folder(std::move(folder)),
      _phone(_folder + "/phone-" + std::to_string(number)),
      _number(number) {}

Tour::~Tour() {
  // An app is still open here when Play stopped on an error. CloseApp can throw, so a destructor
  // doesn't call it. The folder goes last, after the app that keeps its files there.
  if (_phoneApp) _phoneApp->GetApp().Close();
  _phoneApp.reset();
  std::filesystem::remove_all(_phone);
}

bool Tour::Play(const Chapter& chapter) {
  try {
    std::printf("\n%s\n", chapter.Title);
    chapter.Play(*this);
    // Inside the try, so that failures found only at the end also make the chapter fail.
    CloseApp();
    for (const std::string& lost : _lost) std::fprintf(stderr, "Lost in %s\n", lost.c_str());
    return _lost.empty();
  } catch (const std::exception& error) {
    std::fprintf(stderr, "The tour can't go on: %s\n", error.what());
    if (_app && !_app->Failures.empty()) {
      std::fprintf(stderr, "Before that: %s\n", _app->Failures.front().c_str());
    }
    if (_app) _app->SavePicture(_folder + "/" + NextPicture("failed"));
    return false;
  }
}

void Tour::CheckFailures() {
  if (_app && !_app->Failures.empty()) throw DriveError(_app->Failures.front());
}

void Tour::Say(const std::string& step) {
  std::printf("  %s\n", step.c_str());
  std::fflush(stdout);
}

void Tour::OpenApp() {
  CloseApp();
  Say("open the app");
  _phoneApp = std::make_unique<AppDriver>(PlatformOptions{.Folder = _phone});
  _app = _phoneApp.get();
  // The device gets the city's time before the app starts and can read it.
  _cityClock.RunWith(_app->GetApp());
  ZorvanApp::Start(_city.Settings());
}

void Tour::CloseApp() {
  if (!_app) return;
  CheckFailures();
  // Cleared before the app it points at is destroyed. CheckFailures comes earlier, so after its
  // error Play can still picture the app.
  _app = nullptr;
  if (_phoneApp) _phoneApp->GetApp().Close();
  _phoneApp.reset();
  if (!_outing) return;
  // The exchange empties _outing first, so a later CloseApp finds nothing to end, even after the
  // throw below.
  const std::vector<std::string> failures = std::exchange(_outing, nullptr)->End();
  if (!failures.empty()) throw DriveError(failures.front());
}

Visitor& Tour::SignIn(const VisitorProfile& profile, int hour) {
  CloseApp();
  Say(profile.Name + " signs in");
  _outing = std::make_unique<Outing>();
  _outing->SetHour(hour);
  Visitor& visitor = _outing->SignIn(profile);
  _app = &visitor;
  return visitor;
}

Visitor& Tour::Arrive(std::int32_t spawnPointId, const VisitorProfile& profile, int hour) {
  Visitor& visitor = SignIn(profile, hour);
  Say("arrives at " + std::to_string(spawnPointId));
  visitor.GoTo(spawnPointId);
  return visitor;
}

void Tour::ForgetApp() {
  CloseApp();
  std::filesystem::remove_all(_phone);
}

void Tour::WaitFor(std::string_view control) {
  _app->WaitUntilReady(control);
}

void Tour::Tap(std::string_view control) {
  Say("tap " + std::string(control));
  _app->Tap(control);
}

void Tour::Type(std::string_view control, const std::string& text) {
  Say("type \"" + text + "\" into " + std::string(control));
  _app->Type(control, text);
}

void Tour::WaitForText(const std::string& text) {
  _app->WaitForText(text);
}

std::string Tour::NextPicture(std::string_view name) {
  char numbers[32];
  // The fifth picture of chapter 3, named "poster", becomes "03-05-poster.png". Counting up before
  // use makes the first one 01.
  std::snprintf(numbers, sizeof(numbers), "%02d-%02d-", _number, ++_pictures);
  return numbers + std::string(name) + ".png";
}

void Tour::Show(std::string_view picture, AppDriver& app) {
  AwaitRest(app);
  const std::string name = ShowNow(picture, app);
  // A finger tries them on the ordinary tour.
  if (KeyboardHand::IsUsed()) return;
  const std::string stem = name.substr(0, name.rfind('.'));
  for (const std::string& lost : _shapes.Try(app, _folder + "/" + stem)) {
    _lost.push_back(stem + ", " + lost);
  }
}

std::string Tour::ShowNow(std::string_view picture, AppDriver& app) {
  const std::string name = NextPicture(picture);
  app.SavePicture(_folder + "/" + name);
  Say("see " + name);
  return name;
}

}  // namespace Zorvan
