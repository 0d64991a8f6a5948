#include "app/api/facade/NetworkClientCharacter.h"

#include "app/api/client/ClientHost.h"
#include "app/api/client/IClientState.h"
#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/character/CharacterApi.h"
#include "app/core/Constants.h"
#include "app/core/analytics/AnalyticsEventSender.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterItemController.h"

namespace Zorvan {

namespace {

template <class TRow>
Task<TRow> OnlyRow(Task<List<TRow>> request) {
  const List<TRow> rows = co_await std::move(request);
  if (rows.size() != 1) throw Canceled();
  co_return rows[0];
}

// The master items of the clothes, joined by commas.
std::string ClothesIn(const std::vector<CharacterUpdateAvatarRequestAvatarParts>& parts) {
  std::string ids;
  for (const CharacterUpdateAvatarRequestAvatarParts& part : parts) {
    const MasterItem* item = MasterDataManager::Current().Item->GetRecordById(part.MasterItemId);
    if (!item || item->ItemType != static_cast<std::int32_t>(Constants::ItemType::Clothes))
      continue;
    if (!ids.empty()) ids += ',';
    ids += std::to_string(part.MasterItemId);
  }
  return ids;
}

}  // namespace

NetworkClientCharacter& NetworkClientCharacter::Current() { return Client(); }

Task<> NetworkClientCharacter::RequestValidateProfile(String characterName, String profileText,
                                                      CancelToken token) {
  return Run(CharacterApi::CharacterValidateProfilePost,
             {.CharacterName = characterName, .Profile = profileText}, token);
}

Task<String> NetworkClientCharacter::RequestCharacterCreate(
    String characterName, std::vector<CharacterCreateRequestAvatarParts> avatarParts,
    CancelToken token) {
  return Call<&CharacterCreateResponse::CharacterId>(
      CharacterApi::CharacterCreatePost,
      {.CharacterName = characterName, .AvatarParts = avatarParts}, token,
      {.OnError = CodePolicy::ShowToTitle});
}

Task<Box<Avatar>> NetworkClientCharacter::RequestCharacterUpdateAvatar(
    String avatarId, std::vector<CharacterUpdateAvatarRequestAvatarParts> avatarParts,
    CancelToken token, CallOptions options) {
  const CharacterUpdateAvatarResponse response =
      co_await Call(CharacterApi::CharacterUpdateAvatarPost,
                    {.AvatarId = avatarId, .AvatarParts = avatarParts}, token, options);
  const bool isSaved = response.ResponseCode == CharacterUpdateAvatarResponseCode::_0;
  const std::string clothes = ClothesIn(avatarParts);
  if (isSaved && !clothes.empty()) AnalyticsEventSender::SendAvatarChangeHistory(avatarId, clothes);
  co_return response.Avatar;
}

Task<Box<Character>> NetworkClientCharacter::RequestCharacterSelect(String characterId,
                                                                    CancelToken token) {
  return Call<&CharacterSelectResponse::Character>(CharacterApi::CharacterSelectPost,
                                                   {.CharacterId = characterId}, token);
}

Task<List<Character>> NetworkClientCharacter::RequestCharacterGetList(CancelToken token) {
  return Call<&CharacterGetListResponse::Characters>(CharacterApi::CharacterGetListPost, {}, token);
}

Task<Box<CharacterPublicProfile>> NetworkClientCharacter::RequestCharacterSetProfile(
    String characterName, String characterProfile, CancelToken token, CallOptions options) {
  return Call<&CharacterSetProfileResponse::CharacterPublicProfile>(
      CharacterApi::CharacterSetProfilePost,
      {.CharacterName = characterName, .Profile = characterProfile}, token, options);
}

Task<List<CharacterGetProfileList>> NetworkClientCharacter::RequestCharacterGetProfile(
    std::vector<String> characterIds, RequestLevel level, CancelToken token) {
  return Call<&CharacterGetProfileResponse::CharactersPublicProfiles>(
      CharacterApi::CharacterGetProfilePost, {.CharacterIds = characterIds}, token,
      {.Level = level});
}

Task<Box<CharacterPublicProfileDetail>>
NetworkClientCharacter::RequestCharacterGetProfileDetailAsync(String characterId,
                                                              RequestLevel level,
                                                              CancelToken token) {
  Box<CharacterPublicProfileDetail> profile =
      co_await Call<&CharacterGetProfileDetailResponse::CharacterPublicProfile>(
          CharacterApi::CharacterGetProfileDetailPost, {.CharacterId = characterId}, token,
          {.Level = level, .OnError = CodePolicy::ShowUnlessSilent});
  if (profile && profile->Avatar) {
    CharacterPublicProfileDetail detail = *profile;
    Avatar avatar = *detail.Avatar;
    if (ClientHost::Current().State->BringUpToDate(avatar)) {
      detail.Avatar = std::move(avatar);
      profile = std::move(detail);
    }
  }
  co_return profile;
}

Task<List<CharacterSearchByNameResponseResult>>
NetworkClientCharacter::RequestCharacterSearchByName(String keyword, std::int32_t offset,
                                                     std::int32_t limit, CancelToken token) {
  return Call<&CharacterSearchByNameResponse::Result>(
      CharacterApi::FindByName, {.Keyword = keyword, .Offset = offset, .Limit = limit}, token);
}

Task<List<CharacterCheckIsLiverResponseCharacters>> NetworkClientCharacter::RequestCheckIsLiver(
    std::vector<String> characterIds, CancelToken token) {
  return Call<&CharacterCheckIsLiverResponse::Characters>(CharacterApi::CharacterCheckIsLiver,
                                                          {.CharacterIds = characterIds}, token);
}

Task<CharacterCheckIsLiverResponseCharacters> NetworkClientCharacter::RequestCheckIsLiver(
    String characterId, CancelToken token) {
  const auto rows = co_await RequestCheckIsLiver(std::vector<String>{characterId}, token);
  if (rows.empty()) throw Canceled();
  co_return rows[0];
}

Task<List<CharacterExternalLinkListResponseExternalLinks>>
NetworkClientCharacter::RequestCharacterExternalLinkListAsync(CancelToken token) {
  return Call<&CharacterExternalLinkListResponse::ExternalLinks>(
      CharacterApi::CharacterExternalLinkListPost, {}, token);
}

Task<CharacterExternalLinkSetResponse> NetworkClientCharacter::RequestCharacterExternalLinkSetAsync(
    String snsName, String url, CancelToken token) {
  return Call(CharacterApi::CharacterExternalLinkSetPost, {.Name = snsName, .Url = url}, token);
}

Task<CharacterExternalLinkUnsetResponse>
NetworkClientCharacter::RequestCharacterExternalLinkUnsetAsync(std::int64_t externalLinkId,
                                                               CancelToken token) {
  return Call(CharacterApi::CharacterExternalLinkUnsetPost, {.ExternalLinkId = externalLinkId},
              token, {.OnError = CodePolicy::Return});
}

Task<List<CharacterCheckIsMuteResponseCharacters>>
NetworkClientCharacter::RequestCharactersCheckIsMute(std::int32_t masterAreaId,
                                                     std::vector<String> characterIds,
                                                     CancelToken token) {
  return RequestCharacterCheckIsMute({.MasterAreaId = masterAreaId, .CharacterIds = characterIds},
                                     token);
}

Task<List<CharacterCheckIsMuteResponseCharacters>>
NetworkClientCharacter::RequestCharactersCheckIsMute(std::int64_t buildingAreaId,
                                                     std::vector<String> characterIds,
                                                     CancelToken token) {
  return RequestCharacterCheckIsMute(
      {.BuildingAreaId = buildingAreaId, .CharacterIds = characterIds}, token);
}

Task<CharacterCheckIsMuteResponseCharacters> NetworkClientCharacter::RequestCharacterCheckIsMute(
    std::int32_t masterAreaId, String characterId, CancelToken token) {
  return OnlyRow(RequestCharactersCheckIsMute(masterAreaId, {characterId}, token));
}

Task<CharacterCheckIsMuteResponseCharacters> NetworkClientCharacter::RequestCharacterCheckIsMute(
    std::int64_t buildingAreaId, String characterId, CancelToken token) {
  return OnlyRow(RequestCharactersCheckIsMute(buildingAreaId, {characterId}, token));
}

Task<List<CharacterCheckIsMuteResponseCharacters>>
NetworkClientCharacter::RequestCharacterCheckIsMute(const CharacterCheckIsMuteRequest& request,
                                                    CancelToken token) {
  return Call<&CharacterCheckIsMuteResponse::Characters>(
      CharacterApi::CharacterCheckIsMutePost, request, token,
      {.Level = RequestLevel::Silent, .OnError = CodePolicy::Cancel});
}

}  // namespace Zorvan
