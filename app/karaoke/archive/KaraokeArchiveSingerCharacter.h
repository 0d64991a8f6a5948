#pragma once

#include "app/avatar/character/CharacterBase.h"

namespace Zorvan {

// Whoever sings in a recorded performance: stands where it is put.
class KaraokeArchiveSingerCharacter : public CharacterBase {
 public:
  KaraokeArchiveSingerCharacter() : CharacterBase(true) {}
};

}  // namespace Zorvan
