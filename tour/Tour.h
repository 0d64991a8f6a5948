#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "desktop/LocalCity.h"
#include "engine/drive/AppDriver.h"

namespace Zorvan {

// Goes through the app like a visitor who shows it to others: presses the real controls, says what
// it does and keeps a picture of each screen.
class Tour {
 public:
  // Pictures go to `folder`.
  explicit Tour(std::string folder);
  ~Tour();

  // Plays the chapters whose title holds `part`; false when one of them could not go on.
  bool Play(std::string_view part = {});

  // Starts the app as from its icon, with all that it kept; a running one ends first.
  void OpenApp();
  // Closes the app and deletes all that it kept, as on a phone that never had it.
  void ForgetApp();
  AppDriver& App() { return *_app; }
  City& Servers() { return _city.Servers(); }

  // Until the control is there and can be used; what follows waits for that too.
  void WaitFor(std::string_view control);
  void Press(std::string_view control);
  void Type(std::string_view control, const std::string& text);
  void WaitForText(const std::string& text);
  // Lets what moves on the screen come to rest, then keeps its picture.
  void Show(std::string_view picture);

 private:
  void CloseApp();
  void Say(const std::string& step);
  void CheckFailures();

  std::string _folder;
  std::string _phone;
  LocalCity _city;
  std::unique_ptr<AppDriver> _app;
  int _pictures = 0;
};

}  // namespace Zorvan
