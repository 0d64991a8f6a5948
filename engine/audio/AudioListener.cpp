/*
 * Keeps the enabled listeners in the order of their enabling; the last one writes the mixer's ears
 * in its late frame, and the ears are cleared when the list runs empty.
 */
#include "engine/audio/AudioListener.h"

#include "engine/audio/AudioMixer.h"
#include "engine/core/AppStatic.h"
#include "engine/core/SceneObject.h"
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"

namespace Zorvan {

namespace {

AppStatic<std::vector<AudioListener*>> Listeners;

}  // namespace

AudioListener* AudioListener::Current() {
  return Listeners->empty() ? nullptr : Listeners->back();
}

void AudioListener::OnEnabled() {
  Listeners->push_back(this);
}

void AudioListener::OnLateFrame() {
  if (Current() != this) return;
  const Camera* camera = Camera::Main();
  const Quaternion facing = (camera ? camera->Owner() : Owner())->Rotation();
  Platform::Current().Audio().SetEars(
      AudioMixer::Ears{Owner()->Position(), facing.Rotate(Vector3::Right())});
}

void AudioListener::OnDisabled() {
  std::erase(*Listeners, this);
  // While others are left, the old ears stay until the new last listener sets its own in its late
  // frame.
  if (Listeners->empty()) Platform::Current().Audio().SetEars(std::nullopt);
}

}  // namespace Zorvan
