#include "engine/video/VideoPlayer.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/AssetError.h"
#include "engine/assets/LoadedBytes.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/core/App.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Platform.h"
#include "engine/render/Renderer.h"
#include "engine/video/VideoFrames.h"

namespace Zorvan {

namespace {

constexpr std::int64_t MostFetchedBytes = 1ll << 30;
// While it plays: pictures on their way to the screen, and those that the decoder still needs.
constexpr std::size_t BytesOfPixel = 40;

// Picture and sound may be so far apart: nobody notices the first, the second is past mending
// gently.
constexpr double UnnoticedDrift = 0.04;
constexpr double MostDrift = 0.25;

// Whatever sounds on for longer after the last picture is no echo.
constexpr double LongestEcho = 3;

// A film has its time: where the network is away as it begins, it comes when that is back.
constexpr double SecondsBetweenTries = 5;

std::size_t PixelsOf(const VideoClip& clip) {
  return std::size_t(clip.Width()) * clip.Height();
}

Task<std::string> FetchFilm(std::string url, CancelToken token) {
  HttpRequest request;
  request.Url = url;
  HttpResponse response;
  CancelSource tooLong = CancelSource::Linked({token});
  const auto watch = [tooLong](std::int64_t received, std::int64_t total) mutable {
    if (std::max(received, total) > MostFetchedBytes) tooLong.Cancel();
  };
  try {
    while (true) {
      response = co_await SendHttp(request, tooLong.Token(), watch);
      if (response.Result != HttpResult::ConnectionError) break;
      co_await Delay(SecondsBetweenTries, token, TimeKind::Real);
    }
    if (!response.IsSuccess()) throw AssetError("no film at " + url + ": " + response.Error);
    co_return std::move(response.Body);
  } catch (const Canceled&) {
    if (token.IsCanceled()) throw;
  }
  throw AssetError("the film at " + url + " is too large");
}

}  // namespace

VideoPlayer::VideoPlayer() = default;

VideoPlayer::~VideoPlayer() = default;

void VideoPlayer::SetClip(std::shared_ptr<VideoClip> clip) {
  if (_url.empty() && clip == _clip) return;
  Stop();
  _url.clear();
  TakeClip(std::move(clip));
}

void VideoPlayer::SetUrl(std::string url) {
  if (!url.empty() && url == _url) return;
  Stop();
  _url = std::move(url);
  TakeClip(nullptr);
}

void VideoPlayer::TakeClip(std::shared_ptr<VideoClip> clip) {
  _clip = nullptr;
  _picture = nullptr;
  if (!clip) return;
  constexpr Color32 black{0, 0, 0, 255};
  _picture = CountLoaded(std::make_shared<Texture>(clip->Width(), clip->Height(), black),
                         PixelsOf(*clip) * sizeof(Color32));
  _clip = std::move(clip);
}

Task<> VideoPlayer::PrepareAsync(CancelToken token) {
  if (_isPrepared) co_return;
  if (!_preparation.IsPending()) _preparation = PrepareNowAsync(_run.Token());
  const Task<> preparation = _preparation;
  co_await WaitUntil([preparation] { return !preparation.IsPending(); }, token);
  preparation.Result();
}

Task<> VideoPlayer::PrepareNowAsync(CancelToken token) {
  if (!_clip && !_url.empty()) {
    std::string bytes = co_await FetchFilm(_url, token);
    auto clip = co_await OnWorker([bytes = std::move(bytes), url = _url]() mutable {
      return VideoClip::FromFile(std::move(bytes), url);
    });
    token.ThrowIfCanceled();
    TakeClip(std::move(clip));
  }
  if (!_clip) throw AssetError("there is no film to play");
  const auto frames = CountLoaded(
      std::make_shared<VideoFrames>(_clip->File(), App::Current().Time().IsManual()),
      PixelsOf(*_clip) * BytesOfPixel);
  frames->Fetch(_clip->FrameAt(_time));
  co_await WaitUntil([frames] { return frames->IsThere(); }, token);
  if (frames->IsBroken()) throw AssetError("the film " + _clip->Name() + " is damaged");
  _frames = frames;
  _picture->SetSource(frames);
  _isPrepared = true;
}

void VideoPlayer::Play() {
  if (_isPlaying || !IsActiveAndEnabled()) return;
  _isPlaying = true;
  if (_isPrepared) {
    Begin();
  } else {
    PlayWhenPreparedAsync().Forget();
  }
}

Task<> VideoPlayer::PlayWhenPreparedAsync() {
  const CancelToken run = _run.Token();
  try {
    co_await PrepareAsync(run);
  } catch (const Canceled&) {
    throw;
  } catch (...) {
    _isPlaying = false;
    throw;
  }
  run.ThrowIfCanceled();
  Begin();
}

void VideoPlayer::Begin() {
  if (_time >= _clip->Seconds() && !_sought) GoTo(0);
  PutOnScreen();
  PlaySound();
}

void VideoPlayer::Stop() {
  std::exchange(_run, {}).Cancel();
  _preparation = {};
  _isPlaying = _isPrepared = false;
  _time = 0;
  _sought.reset();
  _frames = nullptr;
  if (_picture) _picture->SetSource(nullptr);
  TakeOffScreen();
  PlaySound();
}

void VideoPlayer::SetTime(double seconds) {
  if (!std::isfinite(seconds)) return;
  _sought = std::max(seconds, 0.0);
  if (!_isPrepared) {
    _time = *std::exchange(_sought, {});
    return;
  }
  _sought = std::min(*_sought, _clip->Seconds());
  _frames->Fetch(_clip->FrameAt(*_sought));
}

std::int64_t VideoPlayer::Frame() const {
  return _clip ? _clip->FrameAt(_time) : 0;
}

void VideoPlayer::SetFrame(std::int64_t frame) {
  if (_clip) SetTime(_clip->TimeOf(frame));
}

void VideoPlayer::OnEnabled() {
  if (PlayOnStart && (_clip || !_url.empty())) Play();
}

void VideoPlayer::OnDisabled() {
  Stop();
}

void VideoPlayer::OnDestroyed() {
  Stop();
}

void VideoPlayer::OnEachFrame() {
  const double passed = App::Current().Time().UnscaledDelta() * std::max(Speed, 0.0f);
  if (!_isPrepared) {
    if (_isPlaying && !WaitForFirstFrame) _time += passed;
    return;
  }
  if (_sought) {
    if (!_frames->IsThere()) return;
    GoTo(*std::exchange(_sought, {}));
    PlaySound();
    return;
  }
  if (_isPlaying) GoOn(passed);
}

void VideoPlayer::GoTo(double seconds) {
  _time = seconds;
  _frames->Want(_clip->FrameAt(seconds));
}

void VideoPlayer::GoOn(double seconds) {
  const double passed = !SkipLateFrames && _frames->IsLate() ? 0 : seconds;
  _time += passed;
  KeepWithSound(passed);
  if (_time < _clip->Seconds()) return GoTo(_time);

  if (!IsLooping) {
    _isPlaying = false;
    GoTo(_clip->Seconds());
    // The last chord may outlast the last picture.
    const auto& sound = _clip->Sound();
    if (sound && sound->Seconds() < _clip->Seconds() + LongestEcho) _isHeard = false;
    EndSound();
  }
  _onEnd.Publish();
  // Whoever listens may have stopped it or begun something else.
  if (!_isPlaying || !_isPrepared || _time < _clip->Seconds()) return;
  GoTo(std::fmod(_time, _clip->Seconds()));
  PlaySound();
}

// A frame that took long counts less than it lasted, while the sound ran on. The pictures go slower
// or faster then, but not back: the one before would have to be decoded from its key on.
void VideoPlayer::KeepWithSound(double passed) {
  AudioSource* source = Source();
  if (!source) return;
  if (_soundSpeed != Speed) return PlaySound();
  const std::optional<double> heard = source->TrackTime();
  const double ahead = heard.value_or(_time) - _time;
  if (std::abs(ahead) < UnnoticedDrift) return;
  if (std::abs(ahead) < MostDrift) {
    _time += std::clamp(ahead / 20, -passed / 2, passed / 2);
  } else if (SkipLateFrames) {
    _time = *heard;
  } else {
    PlaySound();
  }
}

void VideoPlayer::PlaySound() {
  if (!_isPlaying || !_isPrepared || _sought) return EndSound();
  _soundSpeed = Speed;
  _isHeard = true;
  if (AudioSource* source = Source()) source->PlayTrack(_clip->Sound(), _time, Speed);
}

// Asks for no source that it hasn't used: an emitter makes its own at the first use, and while a
// scene is read it may not have its values yet.
void VideoPlayer::EndSound() {
  AudioSource* source = std::exchange(_isHeard, false) ? Source() : nullptr;
  if (source) source->PlayTrack(nullptr);
}

void VideoPlayer::ShowOn(Renderer* screen) {
  if (_screen == screen) return;
  TakeOffScreen();
  _screen = screen;
  if (_isPlaying && _isPrepared) PutOnScreen();
}

void VideoPlayer::PutOnScreen() {
  if (!_screen) return;
  _screen->Properties().SetTexture("_MainTex", _picture);
  // Its left edge would shine through at the right.
  _screen->Properties().SetFloat("_Clamp", 1);
}

void VideoPlayer::TakeOffScreen() {
  if (!_screen || _screen->Properties().GetTexture("_MainTex") != _picture) return;
  _screen->Properties().Remove("_MainTex");
  _screen->Properties().Remove("_Clamp");
}

void VideoPlayer::SendSoundTo(AudioSource& source) {
  EndSound();
  _emitter = nullptr;
  _source = source.weak_from_this();
  PlaySound();
}

void VideoPlayer::SendSoundTo(AudioEmitter* emitter) {
  EndSound();
  _source.reset();
  _emitter = emitter;
  PlaySound();
}

AudioSource* VideoPlayer::Source() const {
  return _emitter ? &_emitter->Source() : _source.lock().get();
}

}  // namespace Zorvan
