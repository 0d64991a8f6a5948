/*
 * Keeps the selected character in step with the server's answers. UpdateCharacterData takes over
 * the profile, the official flag and the avatar, and writes the avatar to the editor's local file;
 * UpdateLiverStatus brings the performer's flag and rank separately. Authorities are one set of
 * flags, replaced as a whole through an observable value.
 */
#include "app/user/CharacterData.h"

#include "app/api/ops/character/Character.h"
#include "app/api/ops/user/UserRecords.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLiverRankController.h"
#include "app/user/AvatarDataExtension.h"
#include "app/user/AvatarDataLoader.h"
#include "engine/assets/AssetLoader.h"

namespace Zorvan {

// Defined here because the header only declares Avatar, which the Box member holds.
CharacterData::CharacterData() = default;
CharacterData::~CharacterData() = default;

const MasterLiverRank* CharacterData::LiverRank() const {
  return MasterDataManager::Current().LiverRank->GetRecordById(_liverRankId);
}

void CharacterData::AssignAuthority(SystemAuthority authority) {
  _authorities.Set(SystemAuthorityExtensions::Add(Authorities(), authority));
}

void CharacterData::RemoveAuthority(SystemAuthority authority) {
  _authorities.Set(SystemAuthorityExtensions::Remove(Authorities(), authority));
}

void CharacterData::SetAuthority(SystemAuthority authority, bool isAssigned) {
  isAssigned ? AssignAuthority(authority) : RemoveAuthority(authority);
}

void CharacterData::UpdateCharacterData(const Box<Character>& data) {
  if (!data) return;
  // Missing data is turned away above, but data that is there must bring its profile and its
  // avatar.
  const CharacterPublicProfile& profile = *data->CharacterPublicProfile;
  // Somebody else has signed in without a logout between.
  if (!ID.empty() && ID != data->CharacterId) Reset();
  ID = data->CharacterId;
  Code = data->CharacterCode;
  Name.Set(profile.CharacterName);
  Profile.Set(profile.Profile);
  // Sets or removes this one flag; the others stay as they are.
  SetAuthority(SystemAuthority::Official, profile.IsOfficial);
  AvatarDataLoader::SaveLocal(AvatarDataExtension::ToAvatarEquipItems(*data->Avatar));
  Avatar = data->Avatar;
}

void CharacterData::UpdateLiverStatus(const UserIsLiverResponse& response) {
  SetAuthority(SystemAuthority::Liver, response.IsLiver);
  _liverRankId = response.MasterLiverRankId;
}

void CharacterData::UpdateAvatarData(const Box<Zorvan::Avatar>& avatar) {
  if (avatar) Avatar = avatar;
}

void CharacterData::Reset() {
  if (Header.Value()) Header.Value()->Release();
  if (Icon.Value()) Icon.Value()->Release();
  const auto usual = AssetLoader::Current().Load<Texture>("imgProfileDefault@2x");
  Icon.Set(std::make_shared<ProfileImage>("", usual));
}

}  // namespace Zorvan
