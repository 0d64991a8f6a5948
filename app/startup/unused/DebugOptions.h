#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Stream.h"

namespace Zorvan {

// One line of a debug panel: something to read, a number to change or a button.
struct DebugOption {
  std::string Category;
  std::string DisplayName;
  std::function<std::string()> Read;
  std::function<void()> Run;
  float* Number = nullptr;
  // Lower ones come first within their category.
  int Sort = 0;
};

// What developers look up and try out in the running app.
class DebugOptions {
 public:
  // Those that the app's debug panel shows and changes.
  static DebugOptions& Current();

  // The name of an option that has changed in another way than through the panel.
  Subject<std::string> PropertyChanged;
  void OnPropertyChanged(std::string propertyName) {
    PropertyChanged.Publish(std::move(propertyName));
  }

  // In metres per second.
  float WorkSpeed = 0;
  float RunningSpeed = 0;

  // Gives them to the player, in a session.
  void SetCharacterSpeed() const;

  std::vector<DebugOption> Options();
};

}  // namespace Zorvan
