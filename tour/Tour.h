#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "desktop/LocalCity.h"
#include "tour/Outing.h"
#include "tour/TownClock.h"
#include "tour/WindowShapes.h"

namespace Zorvan {

struct Chapter;

// Goes through the app like a visitor who shows it to others: presses the real controls, says what
// it does and keeps a picture of each screen.
class Tour {
 public:
  // Pictures go to `folder`, and their names begin with the chapter's `number`.
  Tour(std::string folder, int number);
  ~Tour();

  // False when it could not go on.
  bool Play(const Chapter& chapter);

  // Starts the app as from its icon, with all that it kept; a running one ends first.
  void OpenApp();
  // Closes the app and deletes all that it kept, as on a phone that never had it.
  void ForgetApp();
  AppDriver& App() { return *_app; }
  // Where the pictures go.
  const std::string& Folder() const { return _folder; }
  City& Servers() { return _outing ? _outing->Town() : _city.Servers(); }
  // Of the city that OpenApp leads to.
  std::string CityUrl() const { return _city.Settings().APIUrl; }
  TownClock& CityClock() { return _cityClock; }

  // Begins anew in a city of its own, with somebody who stands at a spawn point at this hour. That
  // app is App() from then on; more people come by Out().Arrive.
  Visitor& Arrive(std::int32_t spawnPointId, const VisitorProfile& profile = {}, int hour = 12);
  // The same, but still at the title.
  Visitor& SignIn(const VisitorProfile& profile = {}, int hour = 12);
  Outing& Out() { return *_outing; }

  // As the driver's own, and says what it does. WaitFor waits until the control can be tapped.
  void WaitFor(std::string_view control);
  void Tap(std::string_view control);
  void Type(std::string_view control, const std::string& text);
  void WaitForText(const std::string& text);
  template <class T>
  T Await(const Task<T>& task) {
    _app->Until([&] { return !task.IsPending(); }, "a task");
    return task.Result();
  }
  // Lets what moves on the screen come to rest, then keeps its picture and tries its window in other
  // shapes.
  void Show(std::string_view picture) { Show(picture, App()); }
  void Show(std::string_view picture, AppDriver& app);
  // For what passes by itself: keeps the picture of this moment.
  void ShowNow(std::string_view picture) { ShowNow(picture, App()); }
  // Gives the picture's name.
  std::string ShowNow(std::string_view picture, AppDriver& app);

 private:
  void CloseApp();
  void Say(const std::string& step);
  void CheckFailures();
  std::string NextPicture(std::string_view name);

  std::string _folder;
  std::string _phone;
  int _number;
  TownClock _cityClock;
  LocalCity _city{{}, {}, [this] { return _cityClock.Now(); }};
  // The one or the other runs the app.
  std::unique_ptr<AppDriver> _phoneApp;
  std::unique_ptr<Outing> _outing;
  AppDriver* _app = nullptr;
  int _pictures = 0;
  WindowShapes _shapes;
  // What could no longer be pressed in a window of another shape.
  std::vector<std::string> _lost;
};

}  // namespace Zorvan
