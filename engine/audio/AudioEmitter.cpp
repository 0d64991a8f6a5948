#include "engine/audio/AudioEmitter.h"

#include "engine/audio/AudioMixer.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

AudioSource& AudioEmitter::Source() {
  if (_source) return *_source;
  _source = Platform::Current().Audio().CreateSource();
  const float near = _maxDistance > 0 ? std::clamp(_minDistance / _maxDistance, 0.f, 1.f) : 0;
  _source->SetMaxDistance(_maxDistance);
  _source->SetRolloffCurve({{{0, 1}, {near, 1}, {1, 0}}});
  // What is very near has hardly a direction, and must not jump from ear to ear.
  _source->SetSpatialBlendCurve({{{0, 0}, {near, _spatialBlend}, {1, _spatialBlend}}});
  _source->SetPlace(Owner()->Position());
  return *_source;
}

void AudioEmitter::OnLateFrame() {
  if (_source) _source->SetPlace(Owner()->Position());
}

void AudioEmitter::OnDisabled() {
  if (_source) _source->Stop();
}

}  // namespace Zorvan
