/*
 * Manages the login of this device's user and clears what belongs to a person when that user
 * leaves or changes. KeepLogin takes over a login and SaveGuestAuthData a guest account, while
 * Clear signs out altogether. Clear and a change of user both end in ForgetPerson, which resets
 * the character, flags and local files and then tells subscribers. CheckNewEmoteNewState compares
 * the emotes the character can use with the list of seen ones.
 */
#include "app/user/UserData.h"

#include <set>

#include "app/api/client/ApiManager.h"
#include "app/api/ops/character/Avatar.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterEmoteController.h"
#include "app/masterdata/controllers/MasterEmotesGroupController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/user/AttributionTracker.h"
#include "app/user/AvatarDataLoader.h"
#include "app/user/CharacterData.h"
#include "app/user/EmoteDataLoader.h"
#include "app/user/NewsDataLoader.h"
#include "app/user/Secret.h"
#include "app/user/SignedIn.h"
#include "app/user/SystemFlags.h"
#include "app/user/TextEmoteUtil.h"
#include "app/user/UserPrefs.h"
#include "app/user/UserSettings.h"

namespace Zorvan {

// Each value is bound to its store here: the guest's id and password to the secure store, the
// others to preferences.
UserData::UserData()
    : CharacterData(std::make_unique<Zorvan::CharacterData>()),
      _userId(Prefs::IdForTitle),
      _uuid(Secret{SecretKeys::GuestUuid}),
      _password(Secret{SecretKeys::GuestPassword}),
      _idaasRegistered(Prefs::IsIDaaSRegistered) {}
UserData::~UserData() = default;

std::pair<std::string, std::string> UserData::GetGuestAuthData() const {
  return {_uuid.Value(), _password.Value()};
}

void UserData::SaveGuestAuthData(const std::string& uuid, const std::string& password) {
  // The id alone makes an account, so it never stands without its password, whatever fails here.
  _uuid.Set("");
  _password.Set(password);
  // Set last, when the password is already in place.
  _uuid.Set(uuid);
  _idaasRegistered.Set(false);
  SetQvIdRewardDialogShown(false);
  SetIdaasQvIdLinked(false);
}

void UserData::KeepLogin(const std::string& userId, const std::string& session) {
  // This has to be worked out before SetLogInState overwrites the old id. A first login, with no
  // id before it, is not somebody else, so nothing is forgotten then.
  const bool isSomebodyElse = !ID().empty() && ID() != userId;
  // An empty session leaves the stored token as it is, but marks the user as not registered below.
  if (!session.empty()) UserSettings::Current().LoginAccessToken.Set(session);
  SetLogInState(userId, !session.empty());
  // The new id is already set at this point, so subscribers to the forgetting see the new user.
  if (isSomebodyElse) ForgetPerson();
}

void UserData::SetLogInState(const std::string& userId, bool isIDaaSRegistered) {
  _userId.Set(userId);
  _idaasRegistered.Set(isIDaaSRegistered);
  AttributionTracker::SetUserId(userId);
}

bool UserData::IsIdaasQvIdLinked() const {
  return Prefs::IsIdaasQvIdLinked.Get();
}
void UserData::SetIdaasQvIdLinked(bool isLinked) {
  Prefs::IsIdaasQvIdLinked.Set(isLinked);
}
bool UserData::IsQvIdRewardDialogShown() const {
  return Prefs::IsQvIdRewardDialogShown.Get();
}
void UserData::SetQvIdRewardDialogShown(bool isShown) {
  Prefs::IsQvIdRewardDialogShown.Set(isShown);
}

bool UserData::CheckNewEmoteNewState() const {
  const std::vector<std::int64_t> list = EmoteDataLoader::LoadLocalData();
  const std::set<std::int64_t> seen(list.begin(), list.end());
  const MasterDataManager& master = MasterDataManager::Current();
  for (const auto& item :
       CharacterData->ItemInventory.GetItemsByType({Constants::ItemType::ItemUsableEmote})) {
    // One that was withdrawn is listed nowhere, and would stay new for good.
    if (!seen.contains(item.Master->Id) && master.Emote->TryGetRecordByItemId(item.Master->Id))
      return true;
  }

  // Some parts of an avatar bring emotes with them.
  if (!CharacterData->Avatar) return false;
  for (const AvatarPart& part : CharacterData->Avatar->AvatarParts) {
    // The part's item id leads to its emote groups, and each of those to an emote. A group whose
    // emote is not in the master data is passed over.
    for (const MasterEmotesGroup* group :
         master.EmotesGroup->Data().Where(&MasterEmotesGroup::UsableItemsId, part.MasterItemId)) {
      const MasterEmote* emote = master.Emote->GetRecordById(group->EmotesId);
      if (emote && !(emote->ItemId && seen.contains(*emote->ItemId))) return true;
    }
  }
  return false;
}

void UserData::Clear() {
  _userId.Set("");
  // Empty texts remove the guest account and also reset the flags that SaveGuestAuthData resets
  // for a new one.
  SaveGuestAuthData("", "");
  UserSettings::Current().LoginAccessToken.Set("");
  ApiManager::SetAccessToken("");
  // Comes after the login data, so whoever is told of it finds no user id or token any more.
  ForgetPerson();
}

void UserData::ForgetPerson() {
  SetQvIdRewardDialogShown(false);
  SetIdaasQvIdLinked(false);
  SetPromotionDialogShown(false);
  CharacterData->Reset();
  // The old object is destroyed here. A reference from SignedIn::Character must not be kept across
  // this call; fetch it again.
  CharacterData = std::make_unique<Zorvan::CharacterData>();
  SystemFlags::Clear();
  NewsDataLoader::ClearLocalData();
  AvatarDataLoader::ClearLocalData();
  // Deleted rather than reset, because writing the starting emotes needs the master data, which
  // may not be loaded yet.
  EmoteDataLoader::ForgetLocalData();
  TextEmoteUtil::Forget();
  UserSettings::Current().ForgetUser();
  // Published last, so that subscribers find everything above already reset.
  _forgotten.Publish();
}

namespace UserUtility {

namespace {
// Compares for equality, so a user has exactly one role here; these are not bits as in
// SystemAuthority.
bool Has(UserRoleType role) {
  return SignedIn::User().RoleType == role;
}
}  // namespace

bool IsNormalUser() {
  return Has(UserRoleType::User);
}
bool IsGM() {
  return Has(UserRoleType::GM);
}
bool IsRec() {
  return Has(UserRoleType::Rec);
}
bool IsVR() {
  return Has(UserRoleType::VR);
}

}  // namespace UserUtility

}  // namespace Zorvan
