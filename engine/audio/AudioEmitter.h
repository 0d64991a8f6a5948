#pragma once

#include <memory>

#include "engine/assets/Element.h"
#include "engine/audio/AudioSource.h"

namespace Zorvan {

// Gives an object a source of sound that goes where the object goes. The source stops when the
// object is hidden.
class AudioEmitter : public Component {
 public:
  // Made at its first use, with the values below. Its curves stay level up to the minimum distance,
  // which is their second key; the volume then falls to nothing at the maximum.
  AudioSource& Source();

 protected:
  void OnLateFrame() override;
  void OnDisabled() override;
  void OnDestroyed() override { _source.reset(); }

 private:
  std::shared_ptr<AudioSource> _source;

  TUNED(float, _spatialBlend, 1);
  TUNED(float, _minDistance, 2);
  TUNED(float, _maxDistance, 20);
};

}  // namespace Zorvan
