/*
 * Plays a film with spatial sound once its screen is visible and the camera is in front of it.
 * InitData hangs the poster and subscribes to visibility; OnEachFrame then waits for the front
 * check and starts BecameVisibleAsync, which loads, prepares and plays. When the screen leaves the
 * view, the sound fades and the film stops at a remembered time. Both runs take their token from
 * NewTurn, which ends the run before, so that two fades don't pull at one volume.
 */
#include "app/media/screens/OOHVideoPlayer.h"

#include <algorithm>

#include "app/assets/LoadPatiently.h"
#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/audio/SoundLevels.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaPromoVideoController.h"
#include "app/media/screens/OOHBillboardPlayer.h"
#include "app/media/screens/OOHPlayer.h"
#include "app/media/screens/ScreenMaterial.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/audio/AudioListener.h"
#include "engine/core/Needed.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/video/VideoPlayer.h"

namespace Zorvan {

namespace {

constexpr const char* WhiteScreen = "Materials/Mat_White";
constexpr float FadeInSeconds = 1;

}  // namespace

void OOHVideoPlayer::InitData(const MasterAreaPromoVideo& data,
                              std::shared_ptr<ScreenMaterial> screenMaterial,
                              SceneObject* customNormals) {
  // Copied, because later frames and coroutines read the row long after this call.
  _data = data;
  _screenMaterial = std::move(screenMaterial);
  _customNormals = customNormals;
  _meshRenderer = GetInChildren<MeshRenderer>(true);
  _videoPlayer = GetInChildren<VideoPlayer>(true);
  _audioSource = GetInChildren<AudioEmitter>(true);
  InitMeshRenderAsync().Forget();
  SubscribeChanges();
}

Task<> OOHVideoPlayer::InitMeshRenderAsync() {
  const auto* poster =
      MasterDataManager::Current().AreaPromoBillboard->GetRecordById(_data.BillboardId.value_or(0));
  // Without a poster the screen keeps its present material until the film is set up.
  if (poster) co_await OOHBillboardPlayer::ShowAsync(this, *poster);
}

void OOHVideoPlayer::SubscribeChanges() {
  // The stream tells of changes, so a screen already in view needs this starting value.
  _startCheckVisible = _meshRenderer->IsVisible();
  _meshRenderer->OnVisibleChanged().Subscribe(this, [this](bool isVisible) {
    // Coming into view only arms the check in OnEachFrame, as the camera may still be behind the
    // screen.
    _startCheckVisible = isVisible;
    if (!isVisible) BecameInVisibleAsync(NewTurn()).Forget();
  });
}

CancelToken OOHVideoPlayer::NewTurn() {
  return Restart(fadeCancellationTokenSource, {LifeToken()});
}

void OOHVideoPlayer::OnEachFrame() {
  if (!_startCheckVisible || !IsFrontInCameraView()) return;
  // Disarmed first, so that one appearance starts one run. Walking behind a screen that stays
  // visible doesn't stop the film, and a failed load is tried again only after the next change of
  // visibility.
  _startCheckVisible = false;
  BecameVisibleAsync(NewTurn()).Forget();
}

bool OOHVideoPlayer::IsFrontInCameraView() const {
  const Ref<Camera> camera = MainSystem::Instance()->CharacterCameraManager->MainCamera();
  // Without ears, as behind the loading screen, the sound would be heard in full from anywhere.
  if (!camera || !AudioListener::Current() || !_meshRenderer->Owner()->IsActiveSelf()) return false;
  // The screen lies in its own x and z, so its front is its up axis.
  const Vector3 front = _customNormals ? _customNormals->Forward() : _meshRenderer->Owner()->Up();
  // Negative means in front: with a front of (0,0,1), the place at z 0 and the camera at z 5, the
  // product is -5.
  return Vector3::Dot(front, Owner()->Position() - camera->Owner()->Position()) < 0;
}

Task<> OOHVideoPlayer::BecameVisibleAsync(CancelToken token) {
  co_await LoadAndPrepareVideoAsync(token);
  if (!_videoPlayer->Clip()) co_return OnClose(false);
  // Read before the setup changes the flag. The first time the volume is set to 1 and needs no
  // fade; later it rises from where the last fade left it.
  const bool isFirst = !_isInitVideoPlayer;
  if (isFirst) co_await InitVideoPlayerAsync(token);
  // If the view comes back during a fade-out, the film is still running and goes on without a
  // jump.
  if (!_videoPlayer->IsPlaying()) PlayVideoPlayer();
  if (!isFirst) co_await FadeInAsync(FadeInSeconds, token);
}

Task<> OOHVideoPlayer::LoadAndPrepareVideoAsync(CancelToken token) {
  // The clip stays set after the first load, so a later appearance only prepares it again.
  if (!_videoPlayer->Clip()) {
    const auto film = co_await LoadPatiently(
        [&] { return assets().LoadAssetAsync<VideoClip>(_data.AssetAddress, token); }, token);
    if (!film) co_return;
    RemoteAssetAutoRelease::Create(assets(), Owner(), _data.AssetAddress);
    _videoPlayer->SetClip(film);
  }
  co_await _videoPlayer->PrepareAsync(token);
}

Task<> OOHVideoPlayer::InitVideoPlayerAsync(CancelToken token) {
  co_await PlayBackgroundAsync(token);
  TurnOnVideoPlayer();
  // Set last, so that a run ended during the wait above leaves the setup to the next one.
  _isInitVideoPlayer = true;
}

void OOHVideoPlayer::TurnOnVideoPlayer() {
  _videoPlayer->Settings() = {.IsLooping = true};
  _videoPlayer->ShowOn(_meshRenderer);
  _videoPlayer->SendSoundTo(_audioSource.Get());
  AudioSource& source = _audioSource->Source();
  source.SetSpatialBlend(1);
  source.SetMaxDistance(static_cast<float>(_data.SoundMaxDistance));
  source.SetRolloffCurve({{{0, 1}, {1, 0}}});
  source.SetGroup(SoundLevels::Current()[SoundKind::Ambience]);
  // The film before may have faded away.
  source.SetVolume(1);
  // The poster may have had other sides, so the screen is fitted anew for the film.
  Needed(*this, Get<OOHPlayer>())
      .FitScreen(MasterAreaPromoVideoExtensions::AspectRatio(_data),
                 MasterAreaPromoVideoExtensions::ResolutionAspectRatio(_data));
}

Task<> OOHVideoPlayer::PlayBackgroundAsync(CancelToken token) {
  std::shared_ptr<ScreenMaterial> surface = _screenMaterial;
  // White is loaded only if the scene gives no surface; if that fails too, the present material
  // stays.
  if (!surface) {
    surface = co_await LoadPatiently(
        [&] { return assets().LoadAssetAsync<ScreenMaterial>(WhiteScreen, token); }, token);
    if (!surface) co_return;
    RemoteAssetAutoRelease::Create(assets(), Owner(), WhiteScreen);
  }
  _meshRenderer->SetMaterial(surface->Material);
}

void OOHVideoPlayer::PlayVideoPlayer() {
  _videoPlayer->SetTime(_lastVideoTime);
  _videoPlayer->Play();
}

Task<> OOHVideoPlayer::FadeInAsync(float duration, CancelToken token) {
  AudioSource& source = _audioSource->Source();
  // Starts at the present volume: from 0.4, with a duration of 1, it takes 0.6 seconds.
  while (source.Volume() < 1) {
    const float step = static_cast<float>(App::Current().Time().UnscaledDelta()) / duration;
    source.SetVolume(std::min(1.0f, source.Volume() + step));
    co_await NextFrame(token);
  }
}

Task<> OOHVideoPlayer::BecameInVisibleAsync(CancelToken token) {
  // Nothing to fade, but the new turn has already ended a load that was under way.
  if (!_videoPlayer->IsPlaying()) co_return;
  AudioSource& source = _audioSource->Source();
  const float loudest = source.Volume(), duration = _data.SoundFadeoutTime;
  // Steps are shares of the starting volume, so the fade takes its full time from any level: from
  // 0.5 over 2 seconds, half a second takes away 0.125. A duration of 0 skips the loop and its
  // division.
  while (duration > 0 && source.Level() > 0) {
    const float step = static_cast<float>(App::Current().Time().UnscaledDelta()) / duration;
    source.SetVolume(std::max(0.0f, source.Volume() - step * loudest));
    co_await NextFrame(token);
  }
  StopVideoPlayer();
}

void OOHVideoPlayer::StopVideoPlayer() {
  // Read before the stop, as a stopped player may not keep its time.
  _lastVideoTime = _videoPlayer->Time();
  _videoPlayer->Stop();
}

void OOHVideoPlayer::OnDestroyed() {
  // The video player belongs to the scene and can outlive this component. A clip left on it would
  // make the next promotion's player skip its own load.
  if (_videoPlayer) _videoPlayer->SetClip(nullptr);
}

}  // namespace Zorvan
