/*
 * Loads an avatar that is a mere list of item ids and turns it into the forms that the rest of the
 * app and the server requests need. The conversions keep the order of ItemIds and any duplicates.
 * Parts made here carry a master id but no owned item, which shows again in the update request.
 */
#include "app/user/AvatarData.h"

#include "app/api/ops/character/CharacterRecords.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"

namespace Zorvan {

// The few lines stay loaded: every stranger whose avatar can't be had asks for them.
Task<AvatarData> AvatarData::LoadAsync(std::string key, CancelToken token) {
  co_return *co_await MainSystem::Instance()->RemoteAssets->LoadOrEmptyAsync<AvatarData>(key,
                                                                                         token);
}

Task<AvatarData> AvatarData::LoadDefaultAsync(CancelToken token) {
  // The key is taken by value, so the string made here lives on in the task of LoadAsync.
  return LoadAsync("MasterData/GuestAvatarData", token);
}

std::vector<AvatarPart> AvatarData::AvatarParts() const {
  std::vector<AvatarPart> parts;
  for (const std::int32_t item : ItemIds) parts.push_back({.MasterItemId = item});
  return parts;
}

Avatar AvatarData::ToAvatar() const {
  return {.AvatarId = "", .Details = "", .AvatarParts = AvatarParts()};
}

std::vector<CharacterCreateRequestAvatarParts> AvatarData::CharacterCreateAvatarParts() const {
  std::vector<CharacterCreateRequestAvatarParts> parts;
  for (const std::int32_t item : ItemIds) parts.push_back({.MasterItemId = item});
  return parts;
}

std::vector<AvatarData::UpdatePart> AvatarData::CreateDefaultUpdateRequestParts() const {
  // Goes through ToAvatar to share the conversion of real avatars. As no part has ItemDetails,
  // each request part gets an empty ItemId beside its master id.
  return CreateUpdateRequestPartsFromAvatar(ToAvatar());
}

AvatarData::UpdatePart AvatarData::CreateAvatarFromParts(String itemDetailId,
                                                         std::int32_t masterItemId) {
  return {.ItemId = itemDetailId.View(), .MasterItemId = masterItemId};
}

// The master id is the part's: after a migration the owned item still names the retired one.
std::vector<AvatarData::UpdatePart> AvatarData::CreateUpdateRequestPartsFromAvatar(
    const Avatar& avatar) {
  std::vector<UpdatePart> parts;
  for (const AvatarPart& part : avatar.AvatarParts) {
    // A part with no owned item behind it is still sent, with an empty id.
    const String owned = part.ItemDetails ? part.ItemDetails->ItemId : String();
    parts.push_back(CreateAvatarFromParts(owned, part.MasterItemId));
  }
  return parts;
}

}  // namespace Zorvan
