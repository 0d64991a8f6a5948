#pragma once

#include <vector>

#include "app/api/ops/character/Avatar.h"
#include "app/karaoke/archive/KaraokeArchiveSingerCharacter.h"
#include "engine/math/Quaternion.h"

namespace Zorvan {

class FabricatedLipSync;

// In the scene of a karaoke room: has the singer of a recorded performance on the stage, as they
// looked when they sang it.
class KaraokeArchiveAvatarController : public Component {
 public:
  // The singer stays hidden. Fails, with nobody new on the stage, when there is no such avatar.
  Task<> SetupAvatarAsync(List<AvatarPart> avatarParts, Vector3 pos, Quaternion rotate);
  // The performances show the stage's emotes in turn.
  void Show();
  void Hide();
  // Each frame: whether the voice sounds just then.
  void MoveLips(bool isSinging);

  // None until the first one has come.
  KaraokeArchiveSingerCharacter* Singer() const { return _singerCharacter.Get(); }

 protected:
  void OnDestroyed() override;

 private:
  Task<> GenerateAvatarAsync(Box<Avatar> avatar, CancelToken token);
  const std::vector<std::int32_t>& EmoteIds();

  Ref<KaraokeArchiveSingerCharacter> _singerCharacter;
  Ref<FabricatedLipSync> _lips;
  CancelSource _cts, _emoteCts;
  std::vector<std::int32_t> _emoteIdList;
  bool _hasEmoteIdList = false;
  std::size_t _currentEmoteIndex = 0;
};

}  // namespace Zorvan
