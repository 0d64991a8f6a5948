#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// A song as the karaoke engine takes it.
struct JSContentInfo {
  String Title = "";
  String Singer = "";
  String Lyricist = "";
  String Composer = "";
  String MusicUrl = "";
  String TelopUrl = "";
  String ExampleUrl = "";
};

}  // namespace Zorvan
