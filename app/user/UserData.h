#pragma once

#include <string>
#include <utility>

#include "app/core/Owned.h"
#include "app/core/StoredValue.h"
#include "app/user/UserRoleType.h"

namespace Zorvan {

class CharacterData;

// Who is signed in on this device, and with which character.
class UserData {
 public:
  UserData();
  ~UserData();
  UserData(const UserData&) = delete;

  // Of the last login; the title still shows it.
  const std::string& ID() const { return _userId.Value(); }
  // False for guests.
  bool IsIDaaSRegistered() const { return _idaasRegistered.Value(); }
  Stream<bool>& IsIDaaSRegisteredObservable() { return _idaasRegistered; }
  const UserRoleType RoleType = UserRoleType::User;
  // The server has taken the word from the user.
  ObservableValue<bool> IsMute;
  // Never none.
  Owned<Zorvan::CharacterData> CharacterData;

  // The account with which a guest comes back.
  bool HasGuestAuthData() const { return !_uuid.Value().empty(); }
  std::pair<std::string, std::string> GetGuestAuthData() const;
  void SaveGuestAuthData(const std::string& uuid, const std::string& password);
  // Notes who has signed in, together with the session that the next start goes on with: whoever
  // closes the app at any moment comes back as the same. Guests have none, but their credentials.
  void KeepLogin(const std::string& userId, const std::string& session);
  void SetLogInState(const std::string& userId, bool isIDaaSRegistered);

  bool IsIdaasQvIdLinked() const;
  void SetIdaasQvIdLinked(bool isLinked);
  bool IsQvIdRewardDialogShown() const;
  void SetQvIdRewardDialogShown(bool isShown);
  bool IsPromotionDialogShown() const { return _isPromotionDialogShown; }
  void SetPromotionDialogShown(bool isShown) { _isPromotionDialogShown = isShown; }

  // Whether the character can do an emote that the player has not seen in the list yet.
  bool CheckNewEmoteNewState() const;

  // Signs the user out and forgets all that is theirs.
  void Clear();
  // Meanwhile, and when somebody else signs in without a logout: for what a feature holds of the
  // account.
  Stream<Unit>& ForgottenObservable() { return _forgotten; }

 private:
  void ForgetPerson();

  StoredValue<std::string> _userId;
  StoredValue<std::string> _uuid;
  StoredValue<std::string> _password;
  StoredValue<bool> _idaasRegistered;
  bool _isPromotionDialogShown = false;
  Subject<> _forgotten;
};

}  // namespace Zorvan
