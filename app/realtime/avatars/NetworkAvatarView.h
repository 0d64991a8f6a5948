#pragma once

#include <memory>

#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/avatars/NetworkViewBase.h"
#include "engine/record/Box.h"

namespace Zorvan {

class NetworkAvatarNameplateSource;
class ViewExecutor;
struct Avatar;

// Gives a member its body and its nameplate, and joins the character with the model.
class NetworkAvatarView : public NetworkViewBase<NetworkAvatarModel> {
 public:
  // One in stealth is heard but not seen by the others.
  explicit NetworkAvatarView(bool isStealth = false);
  ~NetworkAvatarView() override;

  // From the end of the first set-up on.
  bool InitializedAvatar() const { return _initializedAvatar; }
  bool IsStealth() const { return _isStealth; }
  // None before the spawn.
  NetworkAvatarNameplateSource* NameplateSource() const { return _nameplateSource.get(); }
  // The member wears something else than before.
  void FollowClothes();

 protected:
  void OnSpawned(SessionRunner& runner) override;
  void OnDespawned(SessionRunner& runner) override;

 private:
  void OnAvatarSetUp();
  void OnCharacterId(const std::string& characterId);
  Task<> SetUpAvatarAsync(CancelToken token);
  Task<> LookAgainAsync(CancelToken token);
  Task<> PutOnAsync(Box<Avatar> avatar, CancelToken token);
  void ApplyMuteState();

  Ref<LiveCharacter> _character;
  std::unique_ptr<ViewExecutor> _viewExecutor;
  std::unique_ptr<NetworkAvatarNameplateSource> _nameplateSource;
  // Of all that puts a body on, so that the latest outfit comes last.
  CancelSource _avatarLoadCts;
  // None while it is being put on.
  Box<Avatar> _putOn;
  std::string _shownCharacterId;
  const bool _isStealth;
  bool _initializedAvatar = false;
  // Since the first ones were asked for.
  bool _hasNewClothes = false;
};

}  // namespace Zorvan
