#include "app/karaoke/engine/JSLReflection.h"

#include "engine/core/Wait.h"
#include "engine/graphics/Texture.h"
#include "engine/karaoke/JSKaraokePlayer.h"
#include "engine/karaoke/JSRexText.h"
#include "engine/karaoke/KaraokeLibrary.h"
#include "engine/render/Material.h"

namespace Zorvan {

namespace {

const KaraokeLibrary& Engine() {
  return KaraokeLibrary::Load("jsl-managed-plugin");
}

template <class T, class TClass>
void SetIfThere(const NamedMembers<TClass>& members, TClass& object, std::string_view name,
                T value) {
  if (const auto member = members.template Find<T>(name)) object.*member = std::move(value);
}

}  // namespace

void JSLReflection::Init() {
  Engine();
}

Task<bool> JSLReflection::StartPlayerWithoutAudioAsync(
    JSKaraokePlayer* karaokePlayer, std::optional<JSContentInfo> contentInfo, bool enableScore,
    int initialKey, int initialTempo, float initialGuideVolumeRate,
    JSKaraokePlayerListener& listener, CancelToken token) {
  if (!contentInfo) co_return false;
  const Ref<JSKaraokePlayer> player = karaokePlayer;
  const auto& members = Engine().Player;
  SetIfThere(members, *player, "contentInfo", std::move(*contentInfo));
  const auto started = members.Get<bool>("ObjectStarted");
  co_await WaitUntil([player, started] { return !player || (*player).*started; }, token);
  if (!player) throw Canceled();
  SetIfThere(members, *player, "enableScore", enableScore);
  player->SetKey(initialKey);
  player->SetTempo(initialTempo);
  player->SetMute(false);
  player->SetGuideVolumeRate(initialGuideVolumeRate);
  player->SetBansoVolumeRate(1);

  const auto initTelop = members.Get<Task<std::string>(CancelToken)>("InitTelop");
  std::string telop = co_await ((*player).*initTelop)(token);
  token.ThrowIfCanceled();
  if (enableScore) {
    const auto initGrader = members.Get<Task<>(std::string, CancelToken)>("InitGrader");
    co_await ((*player).*initGrader)(std::move(telop), token);
    token.ThrowIfCanceled();
  }
  // The words no longer follow the player's own clock.
  if (JSRexText* text = GetRexTextInstance(player.Get()))
    SetIfThere(Engine().RexText, *text, "karaokePlayer", Ref<JSKaraokePlayer>());
  listener.OnStartKaraokePlayer(0);
  co_return true;
}

JSRexText* JSLReflection::GetRexTextInstance(JSKaraokePlayer* karaokePlayer) {
  if (!karaokePlayer) return nullptr;
  const auto text = Engine().Player.Find<Ref<JSRexText>>("RexText");
  return text ? (karaokePlayer->*text).Get() : nullptr;
}

void JSLReflection::SetRextTextInstancePlayTime(JSRexText* rexTextInstance, float playTime) {
  if (rexTextInstance) rexTextInstance->*Engine().RexText.Get<float>("playTime") = playTime;
}

void JSLReflection::SetRexTextSingletonToNull() {
  Engine();
  JSRexText::Instance() = nullptr;
}

void JSLReflection::CleanUpRexTextTextures(JSKaraokePlayer* karaokePlayer) {
  JSRexText* text = GetRexTextInstance(karaokePlayer);
  if (!text) return;
  using Materials = std::vector<std::shared_ptr<Material>>;
  for (const char* name : {"titleMaterials", "lyricsMaterials"}) {
    const auto materials = Engine().RexText.Find<Materials>(name);
    if (!materials) continue;
    for (const auto& material : text->*materials) {
      if (const auto texture = material ? material->MainTexture() : nullptr) texture->Destroy();
    }
  }
}

Task<> JSLReflection::CleanUpAsync(JSKaraokePlayer* karaokePlayer, CancelToken token) {
  const Ref<JSKaraokePlayer> player = karaokePlayer;
  co_await NextFrame(token);
  if (!player) co_return;
  for (const char* name : {"shareDownloadData", "shareDecodeData", "sharePlayData"})
    SetIfThere(Engine().Player, *player, name, std::shared_ptr<void>());
}

}  // namespace Zorvan
