#pragma once

#include <memory>
#include <string>

#include "app/ui/global/nameplates/LabelRow.h"
#include "engine/assets/AssetLoader.h"
#include "engine/assets/Element.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

class AudioClip;
class AudioSource;
class RectTransform;

// The balloon that shows a phrase over an avatar for a few seconds.
class TextEmoteEffect : public Component {
 public:
  static Stream<Ref<TextEmoteEffect>>& TextEmoteEffectGeneratedObservable();

  Zorvan::AudioSource& AudioSource();
  // The offset grows with the camera's distance, as the nameplate below it does.
  void SetPositionY(float baseY, float offsetY);
  // From now on it goes where they go.
  void Follow(SceneObject& speaker);
  void SetupAndPlay(const std::string& text);
  // In each frame, the newest first.
  void Place();

 protected:
  void OnCreate() override;

 private:
  void PointAtSpeaker(float aside);
  Task<> PlayAsync(double seconds);

  TUNED(std::shared_ptr<AudioClip>, _sound, nullptr);
  // Over the head.
  Vector3 _speaker;
  Ref<SceneObject> _followed;
  Vector3 _overFollowed;
  float _offsetY = 0;
  Ref<RectTransform> _bubble, _tail;
  LabelRow _row;
};

}  // namespace Zorvan
