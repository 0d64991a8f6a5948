#pragma once

#include <functional>
#include <string>

namespace Zorvan {

// What controls sound like. They only carry keys; the app says what a key stands for.
struct ControlSound {
  static constexpr float UserVolume = -1;

  static ControlSound& Current();
  // A volume below 0 stands for the one that the user has set.
  static void Play(const std::string& key, float volume = UserVolume);

  std::function<void(const std::string& key, float volume)> Player;
};

}  // namespace Zorvan
