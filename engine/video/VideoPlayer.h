#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"
#include "engine/video/VideoClip.h"

namespace Zorvan {

class AudioEmitter;
class AudioSource;
class Renderer;
class Texture;
class VideoFrames;

// May be changed at any time.
struct VideoSettings {
  // Plays by itself whenever its object is shown.
  bool PlayOnStart = false;
  bool IsLooping = false;
  float Speed = 1;
  // The film's time stands still until the first picture is there.
  bool WaitForFirstFrame = true;
  // Pictures that are late are left out and the film keeps time; otherwise it waits for each.
  bool SkipLateFrames = true;
};

// Plays a film. It is heard through any audio source, and seen on a Renderer or wherever else its
// texture is shown. While nobody looks the film goes on, but no picture is decoded.
//   _player->ShowOn(_screen);  // on a canvas: _rawImage->SetTexture(_player->Picture());
//   _player->SendSoundTo(_emitter->Source());
//   _player->SetClip(film);
//   co_await _player->PrepareAsync(token);
//   _player->Play();
//   co_await WaitUntil([this] { return !_player->IsPlaying(); }, token);
class VideoPlayer final : public Component, public VideoSettings {
 public:
  VideoPlayer();
  ~VideoPlayer() override;

  VideoSettings& Settings() { return *this; }

  // Ends what was there before: it no longer plays and is not prepared. None clears; the same clip
  // again changes nothing.
  void SetClip(std::shared_ptr<VideoClip> clip);
  // A film from the web, which is fetched when it is prepared.
  void SetUrl(std::string url);
  const std::string& Url() const { return _url; }
  // Knows size and length at once. The clip of an address is none until it is prepared.
  const std::shared_ptr<VideoClip>& Clip() const { return _clip; }

  // Has the first picture ready; works on a hidden object too. Fails for a film that can't be
  // fetched or played, and is cancelled by Stop and by another clip.
  Task<> PrepareAsync(CancelToken token = {});
  // Until Stop or another clip. The natural end leaves it prepared: it can play again at once.
  bool IsPrepared() const { return _isPrepared; }

  // Goes on from Time, at the end from the start. Prepares first if need be. A hidden player does
  // not play; hiding it stops it.
  void Play();
  // Back to the start, no longer prepared. Screens show their own material again.
  void Stop();
  // True from the call of Play on, also while the app is in the background; false from the natural
  // end on, from Stop on, and when the film turns out not to be playable.
  bool IsPlaying() const { return _isPlaying; }
  // The film has come to its end; also each time that it then starts over. Stop may be called
  // inside.
  Stream<Unit>& OnEnd() { return _onEnd; }

  // In seconds. Until the picture of a time that was set is there, Time tells the old one.
  double Time() const { return _time; }
  void SetTime(double seconds);
  // The picture of that time, counted from 0.
  std::int64_t Frame() const;
  void SetFrame(std::int64_t frame);

  // Stretches the picture over a renderer, in place of the main texture of whatever materials it
  // has, from Play to Stop. None takes it off.
  void ShowOn(Renderer* screen);
  Renderer* Screen() const { return _screen; }
  // The picture, in the film's own size, for a RawImage or a material. It is there from SetClip on,
  // another one for each clip; a RawImage follows it by itself.
  const std::shared_ptr<Texture>& Picture() const { return _picture; }
  // The sound plays beside the source's own clip: Play and Stop of the source don't matter to it,
  // volume, mute and place do. Without a source the film is silent.
  void SendSoundTo(AudioSource& source);
  void SendSoundTo(AudioEmitter* emitter);
  AudioEmitter* Emitter() const { return _emitter; }

 protected:
  void OnEnabled() override;
  void OnEachFrame() override;
  void OnDisabled() override;
  void OnDestroyed() override;

 private:
  void TakeClip(std::shared_ptr<VideoClip> clip);
  Task<> PrepareNowAsync(CancelToken token);
  Task<> PlayWhenPreparedAsync();
  void Begin();
  void GoTo(double seconds);
  void GoOn(double seconds);
  void KeepWithSound(double passed);
  void PlaySound();
  void EndSound();
  void PutOnScreen();
  void TakeOffScreen();
  AudioSource* Source() const;

  std::shared_ptr<VideoClip> _clip;
  std::string _url;
  std::shared_ptr<Texture> _picture;
  std::shared_ptr<VideoFrames> _frames;

  // Ends with Stop.
  CancelSource _run;
  Task<> _preparation;
  bool _isPrepared = false;
  bool _isPlaying = false;
  double _time = 0;
  // A time that was set and whose picture is not there yet.
  std::optional<double> _sought;
  Subject<Unit> _onEnd;

  Ref<Renderer> _screen;
  Ref<AudioEmitter> _emitter;
  std::weak_ptr<AudioSource> _source;
  float _soundSpeed = 1;
  bool _isHeard = false;
};

}  // namespace Zorvan
