/*
 * Plays a film with its sound through an audio source of its own and keeps a MusicPause for as
 * long as it runs. PlayAsync returns once playback has begun or failed to begin, and leaves
 * WatchEndAsync behind to end the pause and the busy state. WaitForFinishAsync is the separate
 * step that waits for the end and clears the screen, so other actions can run during the film.
 */
#include "app/events/expo/presentation/VirtualCpsVideoController.h"

#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/audio/SoundLevels.h"
#include "app/core/MainSystem.h"
#include "app/ui/sound/Se.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Platform.h"
#include "engine/video/VideoPlayer.h"
#include "engine/window/Screen.h"

namespace Zorvan {

void VirtualCpsVideoController::OnCreate() {
  _audioSource = Platform::Current().Audio().CreateSource();
  _videoPlayer = Owner()->Add<VideoPlayer>();
  _videoPlayer->SkipLateFrames = false;
  _videoPlayer->SendSoundTo(*_audioSource);
  _audioSource->SetGroup(SoundLevels::Current()[SoundKind::Shows]);
  _maximizeFilmButton->AddClickWithAnimation(
      [this] {
        // Only a running film can be enlarged. The large view gets the player's own picture, so
        // both show the same frames.
        if (_maximizeController && _videoPlayer->IsPlaying())
          _maximizeController->Show(_videoPlayer->Picture());
      },
      Se::Ok);
  RectTransform::Of(Owner())->OnSizeChanged().Subscribe(this, [this] { FitRenderer(); });
  _screen->SetActive(false);
}

Task<> VirtualCpsVideoController::PlayAsync(std::string videoAssetPath, CancelToken token) {
  // Set before loading, so observers see it as busy while the film is still being fetched.
  _isBusy.Set(true);
  // If the film does not start, the watcher finds nothing playing and clears the busy state again.
  co_await OrNone(BeginAsync(std::move(videoAssetPath), token), token);
  WatchEndAsync(token).Forget();
}

Task<> VirtualCpsVideoController::BeginAsync(std::string videoAssetPath, CancelToken token) {
  const auto film = co_await assets().LoadAssetAsync<VideoClip>(videoAssetPath, token);
  RemoteAssetAutoRelease::Create(assets(), Owner(), videoAssetPath);
  _videoPlayer->SetClip(film);
  _renderer->SetTexture(_videoPlayer->Picture());
  FitRenderer();
  co_await _videoPlayer->PrepareAsync(token);
  // Made only after the film is prepared, so the pause does not cover the loading time. It is held
  // in _quiet until WatchEndAsync resets it.
  _quiet = std::make_unique<MusicPause>(MusicPause::Options{.FadeIn = 1});
  _videoPlayer->Play();
  _screen->SetActive(true);
}

// An upright screen gives it all of its width, one that lies the height that is left.
void VirtualCpsVideoController::FitRenderer() {
  const auto& film = _videoPlayer->Picture();
  // The owner can change its size before there is a film.
  if (!film) return;
  // With an aspect of 1.5, a lying screen with a room of 1000 by 600 gives 900 by 600, and an
  // upright one with 600 by 1000 gives 600 by 400.
  const float aspect = static_cast<float>(film->Width()) / static_cast<float>(film->Height());
  const Vector2 room = RectTransform::Of(Owner())->Size();
  RectTransform::Of(_screen)->SetSize(Screen::Current().IsLandscape()
                                          ? Vector2{room.Y * aspect, room.Y}
                                          : Vector2{room.X, room.X / aspect});
}

Task<> VirtualCpsVideoController::WatchEndAsync(CancelToken token) {
  co_await WaitUntil([this] { return !_videoPlayer->IsPlaying(); }, token);
  _quiet.reset();
  _isBusy.Set(false);
  // Otherwise the enlarged view would stay open after the film has ended.
  if (_maximizeController) _maximizeController->Minimize();
}

Task<> VirtualCpsVideoController::WaitForFinishAsync(CancelToken token) {
  // Waits for the same condition as WatchEndAsync, and goes on without a film too. The screen is
  // hidden before its texture is taken away, so it is not seen empty.
  co_await WaitUntil([this] { return !_videoPlayer->IsPlaying(); }, token);
  _videoPlayer->Stop();
  _screen->SetActive(false);
  _renderer->SetTexture(nullptr);
  _videoPlayer->SetClip(nullptr);
}

}  // namespace Zorvan
