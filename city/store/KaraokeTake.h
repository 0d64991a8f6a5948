#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Zorvan {

// What is kept of an uploaded recording: its sound, without whatever follows that in the file, and the
// notes that were sung.
struct KaraokeTake {
  // None for anything but a recording. The sound is a part of what was given.
  static std::optional<KaraokeTake> Read(std::string_view mix, const std::string& notes);

  std::string_view Mix;
  std::string Notes;
  double Seconds = 0;
};

}  // namespace Zorvan
