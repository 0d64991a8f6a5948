#include "app/world/effects/StreetFilm.h"

#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/audio/SoundManager.h"
#include "app/core/MainSystem.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/audio/AudioListener.h"
#include "engine/video/VideoPlayer.h"

namespace Zorvan {

void StreetFilm::OnFirstFrame() {
  SoundManager::Current().RegisterMediaAudioSource(
      Get<AudioEmitter>()->Source().shared_from_this());
  PlayAsync().Forget();
}

Task<> StreetFilm::PlayAsync() {
  const auto& assets = MainSystem::Instance()->RemoteAssets;
  const auto film = co_await assets->LoadAssetAsync<VideoClip>(_film, LifeToken());
  if (!film) co_return;
  RemoteAssetAutoRelease::Create(*assets, Owner(), _film);
  auto* player = Get<VideoPlayer>();
  player->IsLooping = true;
  // Hiding it stops the film, which begins anew when it is shown again.
  player->PlayOnStart = true;
  player->SetClip(film);
  player->Play();
}

void StreetFilm::OnEachFrame() {
  _screen->SetActive(Get<VideoPlayer>()->IsPrepared());
  // While nobody has ears, as behind the loading screen, it would be heard in full from anywhere.
  const bool isHeard = AudioListener::Current() != nullptr;
  if (std::exchange(_isHeard, isHeard) == isHeard) return;
  Get<VideoPlayer>()->SendSoundTo(isHeard ? Get<AudioEmitter>() : nullptr);
}

}  // namespace Zorvan
