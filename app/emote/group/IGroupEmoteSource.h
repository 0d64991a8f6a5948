#pragma once

#include "engine/core/Stream.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

// What a time gauge shows and follows.
class IGroupEmoteSource {
 public:
  virtual ~IGroupEmoteSource() = default;
  virtual Vector3 Position() const = 0;
  // Milliseconds.
  virtual float MaxLifeTime() const = 0;
  // Seconds so far.
  virtual Stream<float>& LifeTimeObservable() = 0;
};

}  // namespace Zorvan
