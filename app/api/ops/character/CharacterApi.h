/*
 * Binds each character endpoint to its request and response records. Every operation in the group
 * is a Secured Post, the plain lookups included, so the path is what tells them apart. Results of
 * one call feed the next: create returns a character id that select takes, and an avatar id that
 * updateAvatar takes. The records live in the three character headers included here, so a change
 * of fields is made there, while a change of path or flags is made in this group.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/api/ops/character/CharacterRecords.h"
#include "app/api/ops/character/CharacterSearchRecords.h"

namespace Zorvan {

struct CharacterApi {
  API_GROUP(CharacterApi);
  OPERATION(CharacterCreatePost, Post, "/character/create", Secured, CharacterCreateRequest,
            CharacterCreateResponse);
  OPERATION(CharacterSelectPost, Post, "/character/select", Secured, CharacterSelectRequest,
            CharacterSelectResponse);
  // NoRequest fills the place of the request record, as this call has no fields to send.
  OPERATION(CharacterGetListPost, Post, "/character/getList", Secured, NoRequest,
            CharacterGetListResponse);
  OPERATION(CharacterUpdateAvatarPost, Post, "/character/updateAvatar", Secured,
            CharacterUpdateAvatarRequest, CharacterUpdateAvatarResponse);
  OPERATION(CharacterAddSlotPost, Post, "/character/addSlot", Secured, CharacterAddSlotRequest,
            CharacterAddSlotResponse);
  OPERATION(CharacterAvatarListPost, Post, "/character/avaterList", Secured,
            CharacterAvatarListRequest, CharacterAvatarListResponse);
  OPERATION(CharacterGetStatusPost, Post, "/character/getStatus", Secured,
            CharacterGetStatusRequest, CharacterGetStatusResponse);
  OPERATION(CharacterSetStatusPost, Post, "/character/setStatus", Secured,
            CharacterSetStatusRequest, CharacterSetStatusResponse);
  OPERATION(CharacterGetProfilePost, Post, "/character/getProfile", Secured,
            CharacterGetProfileRequest, CharacterGetProfileResponse);
  OPERATION(CharacterGetProfileDetailPost, Post, "/character/getProfileDetail", Secured,
            CharacterGetProfileDetailRequest, CharacterGetProfileDetailResponse);
  OPERATION(CharacterSetProfilePost, Post, "/character/setProfile", Secured,
            CharacterSetProfileRequest, CharacterSetProfileResponse);
  // Takes the same two texts as setProfile, but the response holds a code and no profile.
  OPERATION(CharacterValidateProfilePost, Post, "/character/validateProfile", Secured,
            CharacterValidateProfileRequest, CharacterValidateProfileResponse);
  OPERATION(CharacterExternalLinkListPost, Post, "/character/externalLink/list", Secured, NoRequest,
            CharacterExternalLinkListResponse);
  // Set and unset take different keys: set sends a name and a URL, while unset sends the numeric
  // id that the list call returns.
  OPERATION(CharacterExternalLinkSetPost, Post, "/character/externalLink/set", Secured,
            CharacterExternalLinkSetRequest, CharacterExternalLinkSetResponse);
  OPERATION(CharacterExternalLinkUnsetPost, Post, "/character/externalLink/unset", Secured,
            CharacterExternalLinkUnsetRequest, CharacterExternalLinkUnsetResponse);
  // Code refers to this operation as FindByName, while the path and the record types speak of
  // searching by name.
  OPERATION(FindByName, Post, "/character/searchByName", Secured, CharacterSearchByNameRequest,
            CharacterSearchByNameResponse);
  OPERATION(CharacterIdByNamesPost, Post, "/character/getCharacterIdByNames", Secured,
            CharacterGetCharacterIdByNamesRequest, CharacterGetCharacterIdByNamesResponse);
  OPERATION(CharacterIdGetByCodesPost, Post, "/character/getCharacterIdByCodes", Secured,
            CharacterGetCharacterIdByCodesRequest, CharacterGetCharacterIdByCodesResponse);
  OPERATION(CharacterCheckIsLiver, Post, "/character/checkIsLiver", Secured,
            CharacterCheckIsLiverRequest, CharacterCheckIsLiverResponse);
  OPERATION(CharacterCheckIsMutePost, Post, "/character/checkIsMute", Secured,
            CharacterCheckIsMuteRequest, CharacterCheckIsMuteResponse);
};

}  // namespace Zorvan
