/*
 * Plays one film of the master data on a room's screen and holds back the music while the user is
 * near it. OnCreate ties picture and sound together, and OnFirstFrame starts the film in the two
 * room scenes, after the tips, the load and a seek by server time. Apart from that, OnEachFrame
 * creates or drops _quiet by distance, playback and media volume, so the pause lasts as long as
 * that object exists.
 */
#include "app/media/screens/VideoPlayerController.h"

#include <cmath>

#include "app/assets/LoadPatiently.h"
#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/audio/SoundLevels.h"
#include "app/audio/SoundManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/Constants.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterDisplayVideoController.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/tips/TutorialTipsManager.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Wait.h"
#include "engine/render/Renderer.h"
#include "engine/video/VideoPlayer.h"

namespace Zorvan {

namespace {

// Metres from which one listens to the film, and at which the room's music is back.
constexpr float NearFilm = 2.5f, FarFromFilm = 3;

}  // namespace

void VideoPlayerController::OnCreate() {
  _videoPlayer->ShowOn(_renderer->Get<Renderer>());
  _videoPlayer->SendSoundTo(_audioSource.Get());
  SoundManager::Current().RegisterMediaAudioSource(_audioSource->Source().shared_from_this());
}

void VideoPlayerController::OnFirstFrame() {
  const SceneManager& scenes = App::Current().Scenes();
  if (scenes.IsLoaded("MyRoom") || scenes.IsLoaded("UserRoom"))
    StartPlayVideoClip(LifeToken()).Forget();
}

// A film has music of its own, and two pieces at once are none.
void VideoPlayerController::OnEachFrame() {
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  // The two distances keep the music from switching to and fro at the edge: at 2.7 metres a pause
  // that is on stays on, but a new one doesn't begin.
  const bool isHeard = player && _videoPlayer->IsPlaying() &&
                       SoundLevels::Current()[SoundKind::Media].Volume() > 0 &&
                       Vector3::Distance(player->Owner()->Position(), Owner()->Position()) <
                           (_quiet ? FarFromFilm : NearFilm);
  if (isHeard && !_quiet) _quiet = std::make_unique<MusicPause>(MusicPause::Options{.FadeIn = 1});
  if (!isHeard) _quiet.reset();
}

Task<> VideoPlayerController::StartPlayVideoClip(CancelToken cancellation) {
  const int tips = static_cast<int>(Constants::TutorialType::Myroom);
  if (!TutorialTipsManager::Current().LoadTutorialTipsShowState(tips)) {
    const auto isReading = [] { return dialogManager().IsOpenDialog(); };
    // Waits for a dialog to open and then for it to close. Waiting only for none to be open could
    // pass before the tips have come up.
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
  // By the clock, so that host and guests see the same.
  const double secondOfDay = ServerDateTime::Now().ToUtc().TimeOfDay().TotalSeconds();
  // A film of 90 seconds started at second 600 of the day begins at 60, since 600 is six rounds
  // and 60 seconds more.
  _videoPlayer->SetTime(std::fmod(secondOfDay, film->Seconds()));
  co_await _videoPlayer->PrepareAsync(cancellation);
  // The screen may begin inactive and carry the video player itself, so it is switched on before
  // Play, and only once the film is prepared.
  _renderer->SetActive(true);
  _videoPlayer->Play();
}

void VideoPlayerController::OnDisabled() {
  // OnEachFrame can't end the pause while this component is disabled, so the music is given back
  // here.
  _quiet.reset();
}

void VideoPlayerController::OnDestroyed() {
  // The video player may go before this component when the scene is torn down.
  if (_videoPlayer.Get()) _videoPlayer->SetClip(nullptr);
}

}  // namespace Zorvan
