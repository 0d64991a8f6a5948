#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/assets/Element.h"

namespace Zorvan {

// Plays a clip as soon as it is there, for trying the clip out.
class TestAnime : public Component {
 protected:
  void OnFirstFrame() override { animation->Play(); }

 private:
  ELEMENT(ClipPlayer, animation);
};

}  // namespace Zorvan
