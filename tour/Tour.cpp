#include "tour/Tour.h"

#include <cstdio>
#include <filesystem>

#include "app/ZorvanApp.h"
#include "engine/platform/Platform.h"
#include "tour/Chapters.h"

namespace Zorvan {

Tour::Tour(std::string folder) : _folder(std::move(folder)), _phone(_folder + "/phone") {
  std::filesystem::remove_all(_folder);
  std::filesystem::create_directories(_folder);
}

Tour::~Tour() {
  if (_app) _app->GetApp().Close();
  _app.reset();
  std::filesystem::remove_all(_phone);
}

bool Tour::Play(std::string_view part) {
  try {
    for (const Chapter& chapter : Chapters) {
      if (std::string_view(chapter.Title).find(part) == std::string_view::npos) continue;
      std::printf("\n%s\n", chapter.Title);
      chapter.Play(*this);
      CheckFailures();
    }
    return true;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "The tour can't go on: %s\n", error.what());
    if (_app) _app->SavePicture(_folder + "/failed.png");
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
  _app = std::make_unique<AppDriver>(PlatformOptions{.Folder = _phone});
  ZorvanApp::Start(_city.Settings());
}

void Tour::CloseApp() {
  if (!_app) return;
  CheckFailures();
  _app->GetApp().Close();
  _app.reset();
}

void Tour::ForgetApp() {
  CloseApp();
  std::filesystem::remove_all(_phone);
}

void Tour::WaitFor(std::string_view control) {
  _app->Until([&] { return _app->CanPress(control); }, "\"" + std::string(control) + "\"");
}

void Tour::Press(std::string_view control) {
  WaitFor(control);
  Say("press " + std::string(control));
  _app->Press(control);
}

void Tour::Type(std::string_view control, const std::string& text) {
  WaitFor(control);
  Say("type \"" + text + "\" into " + std::string(control));
  _app->Type(control, text);
}

void Tour::WaitForText(const std::string& text) {
  _app->WaitForText(text);
}

void Tour::Show(std::string_view picture) {
  _app->Step(1);
  char number[8];
  std::snprintf(number, sizeof(number), "%02d-", ++_pictures);
  const std::string name = number + std::string(picture) + ".png";
  _app->SavePicture(_folder + "/" + name);
  Say("see " + name);
}

}  // namespace Zorvan
