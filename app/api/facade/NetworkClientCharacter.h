#pragma once

#include "app/api/facade/NetworkClientCore.h"

namespace Zorvan {

struct Avatar;
struct Character;
struct CharacterCheckIsLiverResponseCharacters;
struct CharacterCheckIsMuteRequest;
struct CharacterCheckIsMuteResponseCharacters;
struct CharacterCreateRequestAvatarParts;
struct CharacterExternalLinkListResponseExternalLinks;
struct CharacterExternalLinkSetResponse;
struct CharacterExternalLinkUnsetResponse;
struct CharacterGetProfileList;
struct CharacterPublicProfile;
struct CharacterPublicProfileDetail;
struct CharacterSearchByNameResponseResult;
struct CharacterUpdateAvatarRequestAvatarParts;

// Characters, profiles, external links.
class NetworkClientCharacter : protected NetworkClientCore {
 public:
  static NetworkClientCharacter& Current();

  Task<> RequestValidateProfile(String characterName, String profileText, CancelToken token = {});
  // The new character's id.
  Task<String> RequestCharacterCreate(String characterName,
                                      std::vector<CharacterCreateRequestAvatarParts> avatarParts,
                                      CancelToken token = {});
  Task<Box<Avatar>> RequestCharacterUpdateAvatar(
      String avatarId, std::vector<CharacterUpdateAvatarRequestAvatarParts> avatarParts,
      CancelToken token = {}, CallOptions options = {});
  Task<Box<Character>> RequestCharacterSelect(String characterId, CancelToken token = {});
  Task<List<Character>> RequestCharacterGetList(CancelToken token = {});

  Task<Box<CharacterPublicProfile>> RequestCharacterSetProfile(String characterName,
                                                               String characterProfile,
                                                               CancelToken token = {},
                                                               CallOptions options = {});
  Task<List<CharacterGetProfileList>> RequestCharacterGetProfile(
      std::vector<String> characterIds, RequestLevel level = RequestLevel::Block,
      CancelToken token = {});
  // With the avatar brought up to date.
  Task<Box<CharacterPublicProfileDetail>> RequestCharacterGetProfileDetailAsync(
      String characterId, RequestLevel level = RequestLevel::Block, CancelToken token = {});
  Task<List<CharacterSearchByNameResponseResult>> RequestCharacterSearchByName(
      String keyword, std::int32_t offset = 0, std::int32_t limit = 100, CancelToken token = {});

  // Whether characters are performers, and how the player stands to them.
  Task<List<CharacterCheckIsLiverResponseCharacters>> RequestCheckIsLiver(
      std::vector<String> characterIds, CancelToken token = {});
  Task<CharacterCheckIsLiverResponseCharacters> RequestCheckIsLiver(String characterId,
                                                                    CancelToken token = {});

  Task<List<CharacterExternalLinkListResponseExternalLinks>> RequestCharacterExternalLinkListAsync(
      CancelToken token = {});
  Task<CharacterExternalLinkSetResponse> RequestCharacterExternalLinkSetAsync(
      String snsName, String url, CancelToken token = {});
  // The caller looks at the response code.
  Task<CharacterExternalLinkUnsetResponse> RequestCharacterExternalLinkUnsetAsync(
      std::int64_t externalLinkId, CancelToken token = {});

  // Whether characters are muted in an area of the city (32-bit id) or of a building (64-bit id).
  Task<List<CharacterCheckIsMuteResponseCharacters>> RequestCharactersCheckIsMute(
      std::int32_t masterAreaId, std::vector<String> characterIds, CancelToken token);
  Task<List<CharacterCheckIsMuteResponseCharacters>> RequestCharactersCheckIsMute(
      std::int64_t buildingAreaId, std::vector<String> characterIds, CancelToken token);
  Task<CharacterCheckIsMuteResponseCharacters> RequestCharacterCheckIsMute(
      std::int32_t masterAreaId, String characterId, CancelToken token);
  Task<CharacterCheckIsMuteResponseCharacters> RequestCharacterCheckIsMute(
      std::int64_t buildingAreaId, String characterId, CancelToken token);

 private:
  static Task<List<CharacterCheckIsMuteResponseCharacters>> RequestCharacterCheckIsMute(
      const CharacterCheckIsMuteRequest& request, CancelToken token);
};

}  // namespace Zorvan
