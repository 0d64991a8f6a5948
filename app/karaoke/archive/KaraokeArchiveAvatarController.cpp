/*
 * Puts the singer of a recorded performance on the stage. SetupAvatarAsync makes the character
 * once, hidden, and later swaps only its avatar; Show reveals it and starts the next emote, and
 * Hide conceals it and cancels a setup still under way. The lip sync is attached when a model has
 * been set up, so MoveLips does nothing before that.
 */
#include "app/karaoke/archive/KaraokeArchiveAvatarController.h"

#include "app/audio/lipsync/FabricatedLipSync.h"
#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/character/Characters.h"
#include "app/avatar/emote/PlaybackEmote.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Restart.h"

namespace Zorvan {

Task<> KaraokeArchiveAvatarController::SetupAvatarAsync(List<AvatarPart> avatarParts, Vector3 pos,
                                                        Quaternion rotate) {
  const CancelToken token = Restart(_cts, {LifeToken()});
  const Box<Avatar> avatar = Avatar{.AvatarId = "", .Details = "", .AvatarParts = avatarParts};
  if (_singerCharacter) {
    co_await _singerCharacter->ReplaceAvatarAsync(avatar, token);
  } else {
    co_await GenerateAvatarAsync(avatar, token);
  }
  token.ThrowIfCanceled();
  _singerCharacter->Owner()->SetPosition(pos);
  _singerCharacter->Owner()->SetRotation(rotate);
}

Task<> KaraokeArchiveAvatarController::GenerateAvatarAsync(Box<Avatar> avatar, CancelToken token) {
  const Ref<KaraokeArchiveSingerCharacter> singer =
      Characters::Create<KaraokeArchiveSingerCharacter>(Owner(), "ArchiveSinger");
  // Runs on each way out, exceptions included: a singer that was not adopted by the last line
  // below is destroyed, so a failed setup leaves no half-made character.
  const AtEnd dropUnlessWhole([this, singer] {
    if (singer && singer != _singerCharacter) Destroy(singer->Owner());
  });
  singer->AvatarSetUpObservable().Subscribe(this, [this](const Ref<CharacterAvatar>& model) {
    _lips = FabricatedLipSync::AddTo(*model->Owner());
  });
  co_await singer->InitializeAsync(avatar, token);
  token.ThrowIfCanceled();
  singer->SetHiddenCharacter(true);
  _singerCharacter = singer;
}

const std::vector<std::int32_t>& KaraokeArchiveAvatarController::EmoteIds() {
  // The flag, not the list, tells that the ids were read, so a list that ends up empty is not
  // built again. Ids without an emote record are dropped.
  if (std::exchange(_hasEmoteIdList, true)) return _emoteIdList;
  const MasterBasicController& basic = *MasterDataManager::Current().Basic;
  _emoteIdList = {basic.ArchiveAvatarEmoteId1(), basic.ArchiveAvatarEmoteId2()};
  std::erase_if(_emoteIdList, [](std::int32_t id) { return !PlaybackEmote::GetEmoteRecord(id); });
  return _emoteIdList;
}

void KaraokeArchiveAvatarController::Show() {
  if (!_singerCharacter) return;
  _singerCharacter->SetHiddenCharacter(false);
  _emoteCts.Cancel();
  if (EmoteIds().empty() || !_singerCharacter->EmoteController()) return;
  _emoteCts = CancelSource::Linked({LifeToken()});
  _singerCharacter->EmoteController()
      ->PlayEmoteAsync(_emoteIdList[_currentEmoteIndex], _emoteCts.Token(), true, true, false)
      .Forget();
  // With two ids the index goes 0, 1, 0; with one it stays 0. The empty list has returned above,
  // so the remainder never divides by zero.
  _currentEmoteIndex = (_currentEmoteIndex + 1) % _emoteIdList.size();
}

void KaraokeArchiveAvatarController::Hide() {
  _cts.Cancel();
  _emoteCts.Cancel();
  if (_singerCharacter) _singerCharacter->SetHiddenCharacter(true);
}

void KaraokeArchiveAvatarController::MoveLips(bool isSinging) {
  if (_lips) _lips->SetSpeaking(isSinging);
}

void KaraokeArchiveAvatarController::OnDestroyed() {
  _cts.Cancel();
  _emoteCts.Cancel();
}

}  // namespace Zorvan
