/*
 * Plays a draw's film in a dialog that closes itself. Opening prepares the picture, player and
 * sound, then starts a coroutine that loads the film, plays it to its end and closes. A dialog
 * opened on top delays that closing, and a return to the app replaces this dialog with a fresh
 * one.
 */
#include "app/economy/rewards/RandomLotteryAnimationDialog.h"

#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/audio/SoundManager.h"
#include "app/core/MainSystem.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/platform/Platform.h"
#include "engine/video/VideoPlayer.h"

namespace Zorvan {

void RandomLotteryAnimationDialog::Initialize(const Argument& argument) {
  _argument = argument;
  _mask->SetActive(argument.IsMaskOn);
  // Stays off until PlayAnimationAsync has a texture for it, so no blank picture shows while the
  // film loads.
  _picture->SetEnabled(false);
  _audioSource = Platform::Current().Audio().CreateSource();
  _videoPlayer = _picture->Owner()->Add<VideoPlayer>();
  _videoPlayer->SendSoundTo(*_audioSource);
  _audioSource->SetGroup(SoundLevels::Current()[SoundKind::Shows]);
  if (SoundManager* sounds = MainSystem::Instance()->Sound.Get()) {
    sounds->AmbientSettings.IsOn.Subscribe(this,
                                           [this](bool isOn) { _audioSource->SetMute(!isOn); });
  }
  ShowAsync().Forget();
}

Task<> RandomLotteryAnimationDialog::ShowAsync() {
  const CancelToken token = LifeToken();
  // Whatever happens to the film, the draw goes on.
  co_await OrNone(PlayAnimationAsync(token), token);
  // The film may end under a child dialog; closing then waits until that child is gone.
  co_await WaitUntil([this] { return !_isCovered; }, token);
  Close();
}

Task<> RandomLotteryAnimationDialog::PlayAnimationAsync(CancelToken token) {
  const auto film = co_await assets().LoadAssetAsync<VideoClip>(_argument.AssetId, token);
  // Without a film there is nothing to wait for, and ShowAsync goes straight on to closing.
  if (!film) co_return;
  RemoteAssetAutoRelease::Create(assets(), Owner(), _argument.AssetId);
  _videoPlayer->SetClip(film);
  // The player's picture is taken only after preparing, and shown before the film starts.
  co_await _videoPlayer->PrepareAsync(token);
  _picture->SetTexture(_videoPlayer->Picture());
  _picture->SetEnabled(true);
  _videoPlayer->Play();
  co_await WaitUntil([this] { return !_videoPlayer->IsPlaying(); }, token);
}

void RandomLotteryAnimationDialog::OnAppPaused(bool paused) {
  // Only the top dialog can close.
  if (paused || _isCovered) return;
  // Copied before closing, because the new dialog needs the argument after this one has begun to
  // go away.
  const Argument argument = _argument;
  Close();
  OpenAsync(argument).Forget();
}

}  // namespace Zorvan
