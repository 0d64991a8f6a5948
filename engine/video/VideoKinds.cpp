/*
 * Registers the video player as a kind of component, with its fields by name.
 */
#include "engine/audio/AudioEmitter.h"
#include "engine/render/Renderer.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/EngineKinds.h"
#include "engine/video/VideoPlayer.h"

namespace Zorvan {

void AddVideoKinds() {
  // The first four go through methods, because a new clip or url stops the film and a new screen
  // or emitter moves picture or sound. The cast picks one of two overloads.
  ComponentKinds::Add<VideoPlayer>("VideoPlayer")
      .Field("clip", &VideoPlayer::Clip, &VideoPlayer::SetClip)
      .Field("url", &VideoPlayer::Url, &VideoPlayer::SetUrl)
      .Field("screen", &VideoPlayer::Screen, &VideoPlayer::ShowOn)
      .Field("sound", &VideoPlayer::Emitter,
             static_cast<void (VideoPlayer::*)(AudioEmitter*)>(&VideoPlayer::SendSoundTo))
      .Field("playOnStart", &VideoSettings::PlayOnStart)
      .Field("isLooping", &VideoSettings::IsLooping)
      .Field("speed", &VideoSettings::Speed)
      .Field("waitForFirstFrame", &VideoSettings::WaitForFirstFrame)
      .Field("skipLateFrames", &VideoSettings::SkipLateFrames);
}

}  // namespace Zorvan
