/*
 * Connects a programme's timeline and music to the hall it is played in. On creation it binds the
 * hall's scene and main light and picks the sound group; from the first frame on it follows the
 * user's microphone and lowers the music while that is open.
 */
#include "app/live/hall/PerformanceController.h"

#include "app/audio/SoundLevels.h"
#include "app/emote/live/ILiveScene.h"
#include "app/live/hall/LiveGlobalObject.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

namespace {

constexpr float RateWhileSpeaking = 0.5f;

}  // namespace

void PerformanceController::OnCreate() {
  const SceneManager& scenes = App::Current().Scenes();
  // Without a hall or its global object the programme still plays, with that binding left out.
  if (auto* hall = scenes.FindFirst<ILiveScene>()) _musicalProgram->Bind<ILiveScene>(hall);
  if (auto* things = scenes.FindFirst<LiveGlobalObject>())
    _musicalProgram->Bind<Light>(things->MainDirectionalLight());
  // Before the first frame, in which the music begins.
  _audioSource->Source().SetGroup(SoundLevels::Current()[SoundKind::Shows]);
}

void PerformanceController::OnFirstFrame() {
  AudioSource& music = _audioSource->Source();
  LiveSessionManager::Instance()->Voice().OnRecorderStateChange().Subscribe(
      this, [this, &music] { music.SetVolume(VolumeAdjustmentRate()); });
}

// Only Unmute lowers the music, to 0.5; every other state gives the full 1. The level of the sound
// group is set apart from this.
float PerformanceController::VolumeAdjustmentRate() const {
  const RecorderState state = LiveSessionManager::Instance()->Voice().RecorderState();
  return state == RecorderState::Unmute ? RateWhileSpeaking : 1;
}

}  // namespace Zorvan
