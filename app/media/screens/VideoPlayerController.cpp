#include "app/media/screens/VideoPlayerController.h"

#include "app/assets/LoadPatiently.h"
#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/audio/SoundManager.h"
#include "app/core/Constants.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterDisplayVideoController.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/tips/TutorialTipsManager.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Wait.h"
#include "engine/render/Renderer.h"
#include "engine/video/VideoPlayer.h"

namespace Zorvan {

void VideoPlayerController::OnCreate() {
  _videoPlayer->ShowOn(_renderer->Get<Renderer>());
  _videoPlayer->SendSoundTo(_audioSource.Get());
  SoundManager::Current().RegisterMediaAudioSource(_audioSource->Source().shared_from_this());
}

void VideoPlayerController::OnFirstFrame() {
  if (App::Current().Scenes().IsLoaded("MyRoom")) StartPlayVideoClip(LifeToken()).Forget();
}

Task<> VideoPlayerController::StartPlayVideoClip(CancelToken cancellation) {
  const int tips = static_cast<int>(Constants::TutorialType::Myroom);
  if (!TutorialTipsManager::Current().LoadTutorialTipsShowState(tips)) {
    const auto isReading = [] { return dialogManager().IsOpenDialog(); };
    co_await WaitUntil(isReading, cancellation);
    co_await WaitUntil([=] { return !isReading(); }, cancellation);
  }
  const auto* video = MasterDataManager::Current().DisplayVideo->GetRecordById(_clipId);
  if (!video) co_return;
  const std::string address = video->FileName;
  const auto film = co_await LoadPatiently(
      [&] { return assets().LoadAssetAsync<VideoClip>(address, cancellation); }, cancellation);
  if (!film) co_return;
  RemoteAssetAutoRelease::Create(assets(), Owner(), address);
  _videoPlayer->SetClip(film);
  co_await _videoPlayer->PrepareAsync(cancellation);
  _renderer->SetActive(true);
  _videoPlayer->Play();
}

void VideoPlayerController::OnDestroyed() {
  if (_videoPlayer.Get()) _videoPlayer->SetClip(nullptr);
}

}  // namespace Zorvan
