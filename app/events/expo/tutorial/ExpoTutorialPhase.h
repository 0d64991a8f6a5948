#pragma once

#include <cstdint>

namespace Zorvan {

// The phases of the guided tour in their order, by the numbers that its texts have.
enum class ExpoTutorialPhase : std::int32_t {
  Intro,
  Start,
  ShowMoveControl,
  ReachToDoctor,
  TalkToDoctor,
  OpenSideMenu,
  OpenBinderView,
  CloseBinderView,
  StampIntro,
  StampShow,
  StampCardDescription,
  TapStampCard,
  End
};

}  // namespace Zorvan
