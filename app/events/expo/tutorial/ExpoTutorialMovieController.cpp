/*
 * Loads a film, lays it over the whole screen and plays it once. The order is Create,
 * InitializeAsync, PlayAsync; KeepQuiet may come earlier, to stop the music before the film
 * starts. The object is inactive until its clip has loaded, and PlayAsync makes it inactive again
 * at the end.
 */
#include "app/events/expo/tutorial/ExpoTutorialMovieController.h"

#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/audio/SoundManager.h"
#include "app/core/MainSystem.h"
#include "app/ui/layout/UiLayers.h"
#include "engine/assets/Template.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"
#include "engine/platform/Platform.h"
#include "engine/ui/AspectRatioFitter.h"
#include "engine/ui/Canvas.h"

namespace Zorvan {

ExpoTutorialMovieController* ExpoTutorialMovieController::Create(SceneObject* parent) {
  const Canvas* canvas = Canvas::Create("ExpoTutorialMovie", UiLayers::GlobalUi + 2, parent);
  auto* movie =
      Template::Instantiate<ExpoTutorialMovieController>("ExpoTutorialMovie", canvas->Owner());
  movie->SetActive(false);
  return movie;
}

void ExpoTutorialMovieController::OnCreate() {
  _audioSource = Platform::Current().Audio().CreateSource();
  _videoPlayer = Owner()->Add<VideoPlayer>();
  _videoPlayer->SkipLateFrames = false;
  _videoPlayer->SendSoundTo(*_audioSource);
  SoundManager::Current().RegisterMediaAudioSource(_audioSource);
}

void ExpoTutorialMovieController::KeepQuiet() {
  // A second call keeps the pause that is already there, so PlayAsync can call this again.
  if (!_quiet) _quiet = std::make_unique<MusicPause>(MusicPause::Options{.FadeIn = 1});
}

Task<> ExpoTutorialMovieController::InitializeAsync(std::string clipId, CancelToken token) {
  RemoteAssetManager& assets = *MainSystem::Instance()->RemoteAssets;
  const auto film = co_await assets.LoadAssetAsync<VideoClip>(clipId, token);
  RemoteAssetAutoRelease::Create(assets, Owner(), clipId);
  // Shown only after the load, so a load that fails leaves the screen uncovered.
  SetActive(true);
  _videoPlayer->SetClip(film);
  co_await _videoPlayer->PrepareAsync(token);
  _picture->SetTexture(_videoPlayer->Picture());
  auto* fitter = _picture->Owner()->GetOrAdd<AspectRatioFitter>();
  fitter->Mode = AspectMode::FitInParent;
  // The casts keep the fraction: 1920 by 1080 gives about 1.78, where whole numbers would give 1.
  fitter->Ratio = static_cast<float>(film->Width()) / static_cast<float>(film->Height());
}

Task<> ExpoTutorialMovieController::PlayAsync(CancelToken token) {
  // Set up before the early return, so the music comes back and the picture goes away when there
  // is no film, when it ends and when the wait is cancelled. The film object may be gone by then,
  // hence the Ref and its check.
  const AtEnd over([movie = Ref(this)] {
    if (!movie) return;
    movie->_quiet.reset();
    if (movie->_videoPlayer) movie->_videoPlayer->Stop();
    movie->SetActive(false);
  });
  if (!_videoPlayer || !_videoPlayer->IsPrepared()) co_return;
  KeepQuiet();
  _videoPlayer->Play();
  co_await WaitUntil([this] { return !_videoPlayer->IsPlaying(); }, token);
}

}  // namespace Zorvan
