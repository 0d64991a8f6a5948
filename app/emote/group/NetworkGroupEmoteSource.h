/*
 * Adapts a networked balloon to what a time gauge reads: the position of its object, a limit in
 * milliseconds and a stream of its age.
 */
#pragma once

#include "app/emote/group/IGroupEmoteSource.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Stream.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

class NetworkGroupEmoteSource : public IGroupEmoteSource {
 public:
  // The stream is that of a component on the model.
  NetworkGroupEmoteSource(Ref<SceneObject> modelTransform, float maxLifeTime,
                          Stream<float>& lifeTime)
      : _refTransform(modelTransform), _maxLifeTime(maxLifeTime), _lifeTime(lifeTime) {}

  // Once the object is gone this falls back to a default vector.
  Vector3 Position() const override {
    return _refTransform ? _refTransform->Position() : Vector3();
  }
  float MaxLifeTime() const override { return _maxLifeTime; }
  Stream<float>& LifeTimeObservable() override { return _lifeTime; }

 private:
  Ref<SceneObject> _refTransform;
  float _maxLifeTime;
  // Not owned. The component that has the stream unregisters this source when it is destroyed.
  Stream<float>& _lifeTime;
};

}  // namespace Zorvan
