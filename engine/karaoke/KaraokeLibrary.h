#pragma once

#include <string_view>

#include "engine/karaoke/NamedMembers.h"

namespace Zorvan {

class JSKaraokePlayer;
class JSRexText;

// The karaoke engine as a library that is loaded by its name, with what it keeps to itself.
struct KaraokeLibrary {
  static constexpr std::string_view Name = "jsl-managed-plugin";

  NamedMembers<JSKaraokePlayer> Player;
  NamedMembers<JSRexText> RexText;

  // The app has it from here on.
  static void Install();
  // Throws std::runtime_error when there is none of this name.
  static const KaraokeLibrary& Load(std::string_view name);
};

}  // namespace Zorvan
