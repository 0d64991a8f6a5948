#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// On the recorder's object: makes the outgoing voice louder or softer, before its processors.
class VoiceMicAmplifier : public Component {
 public:
  float AmplificationFactor = 1;
};

}  // namespace Zorvan
