#pragma once

#include <cstdint>

#include "engine/assets/Element.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// What a number of a round stands for.
enum class EVENT_CONTENT_TYPE : std::int32_t {
  eGetEp,
  eTotalEp,
  ePossessionEp,
  eDust,
  eZombieKill,
  eRescure
};

// A source of points with what it gave.
class Halloween2023EventResultContent : public Component {
 public:
  // Only the last three are sources.
  void SetData(int point, EVENT_CONTENT_TYPE type);

 private:
  ELEMENT(Text, _text);
  ELEMENT(Text, _point);
};

}  // namespace Zorvan
