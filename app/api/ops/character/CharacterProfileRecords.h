/*
 * Describes what is sent and received when profiles and their external links are read, checked or
 * changed. A profile comes in two sizes: getProfile takes a list of ids and returns short
 * profiles, while getProfileDetail takes one id and returns the long form. Each response has a
 * required code, and the payload beside it is not marked Required, so read the code first and
 * allow for a missing payload.
 */
#pragma once

#include "app/api/ops/badge/BadgeRecords.h"
#include "app/api/ops/character/Character.h"
#include "app/api/ops/contact/EnumContactStatus.h"

namespace Zorvan {

struct CharacterGetProfileRequest {
  RECORD(CharacterGetProfileRequest, (List<String>, CharacterIds, Required));
};

struct CharacterGetProfileList {
  // The profile member has the same name as its type, so the type is written with Zorvan:: to keep
  // the two apart. WireKey spells the key out, capital letter included, so the quoted text has to
  // stay the same even if the member is renamed.
  RECORD(CharacterGetProfileList,
         (String, CharacterId, Required),
         (int64_t, CharacterCode, Required),
         (Box<Zorvan::CharacterPublicProfile>, CharacterPublicProfile, Required,
          WireKey("CharacterPublicProfile")));
};

RESPONSE_CODE(CharacterGetProfileResponseCode, 0x66315CFF, (_0, 0), (_2032, 2032), (_2033, 2033),
              (_2034, 2034));
struct CharacterGetProfileResponse {
  RECORD(CharacterGetProfileResponse,
         (CharacterGetProfileResponseCode, ResponseCode, Required),
         (List<CharacterGetProfileList>, CharactersPublicProfiles,
          WireKey("CharactersPublicProfiles")));
};

struct CharacterGetProfileDetailRequest {
  RECORD(CharacterGetProfileDetailRequest, (String, CharacterId, Required));
};

// Carries no id, unlike the entries of the list call, so a link read from a detail profile cannot
// be unset until the links have been listed.
struct CharacterPublicProfileDetailExternalLinks {
  RECORD(CharacterPublicProfileDetailExternalLinks,
         (String, Name),
         (String, Url),
         (DateTime, RegisteredAt));
};

// The whole profile of a character as the asking player sees it.
struct CharacterPublicProfileDetail {
  // The three numeric Top fields are std::optional, which keeps a missing value apart from a real
  // 0. The flags are plain bools and have no such third state. CharacterStatus is a bare number
  // here, while the getStatus call uses EnumCharacterStatus.
  RECORD(CharacterPublicProfileDetail,
         (String, UserId, Required),
         (String, CharacterId, Required),
         (int64_t, CharacterCode, Required),
         (String, CharacterName, Required),
         (String, Profile, Required),
         (String, IconPath, Required),
         (String, HeaderImagePath, Required),
         (int32_t, CharacterStatus, Required),
         (String, LastLogin),
         (EnumContactStatus, ContactStatus, Required),
         (std::optional<int32_t>, TopLevel),
         (std::optional<int64_t>, TopLevelPlaceId),
         (std::optional<int32_t>, TopRank),
         (String, TopRankCharacterId),
         (Box<Zorvan::Avatar>, Avatar),
         (bool, IsOfficial),
         (bool, IsStreaming),
         (bool, IsGameMaster),
         (List<CharacterPublicProfileDetailExternalLinks>, ExternalLinks),
         (Box<Zorvan::BadgeDetail>, BadgeDetail),
         (String, CreatedAt, Required));
};

RESPONSE_CODE(CharacterGetProfileDetailResponseCode, 0xF97DB50A, (_0, 0), (_2035, 2035));
// The member is named CharacterPublicProfile but holds the detail type, not the short profile that
// getProfile and setProfile return.
struct CharacterGetProfileDetailResponse {
  RECORD(CharacterGetProfileDetailResponse,
         (CharacterGetProfileDetailResponseCode, ResponseCode, Required),
         (Box<CharacterPublicProfileDetail>, CharacterPublicProfile));
};

// Neither text is marked Required, so a request may hold just one of them, for example a new
// profile text without a name.
struct CharacterSetProfileRequest {
  RECORD(CharacterSetProfileRequest, (String, CharacterName), (String, Profile));
};

RESPONSE_CODE(CharacterSetProfileResponseCode, 0x936785BE, (SUCCESS, 0),
              (CHARACTER_NOT_FOUND, 2027), (NAME_NG_WORD, 2028), (NAME_LIMIT_EXCEEDED, 2029),
              (PROFILE_NG_WORD, 2030), (PROFILE_LIMIT_EXCEEDED, 2031));
struct CharacterSetProfileResponse {
  RECORD(CharacterSetProfileResponse,
         (CharacterSetProfileResponseCode, ResponseCode, Required),
         (Box<Zorvan::CharacterPublicProfile>, CharacterPublicProfile));
};

struct CharacterValidateProfileRequest {
  RECORD(CharacterValidateProfileRequest,
         (String, CharacterName),
         (String, Profile));
};

// The four text failures of setProfile appear here under other numbers: NAME_NG_WORD is 2028 there
// and 2121 here. Compare against the enum of the call that was made, not a shared number.
RESPONSE_CODE(CharacterValidateProfileResponseCode, 0x8D3BCFAA, (SUCCESS, 0), (NAME_NG_WORD, 2121),
              (PROFILE_NG_WORD, 2122), (NAME_LIMIT_EXCEEDED, 2123), (PROFILE_LIMIT_EXCEEDED, 2124));
struct CharacterValidateProfileResponse {
  RECORD(CharacterValidateProfileResponse,
         (CharacterValidateProfileResponseCode, ResponseCode, Required));
};

// Id is the value that CharacterExternalLinkUnsetRequest takes as ExternalLinkId.
struct CharacterExternalLinkListResponseExternalLinks {
  RECORD(CharacterExternalLinkListResponseExternalLinks,
         (int64_t, Id),
         (String, Name),
         (String, Url),
         (DateTime, RegisteredAt));
};

RESPONSE_CODE(CharacterExternalLinkListResponseCode, 0x4F7AE233, (SUCCESS, 0));
struct CharacterExternalLinkListResponse {
  RECORD(CharacterExternalLinkListResponse,
         (CharacterExternalLinkListResponseCode, ResponseCode, Required),
         (List<CharacterExternalLinkListResponseExternalLinks>, ExternalLinks));
};

struct CharacterExternalLinkSetRequest {
  RECORD(CharacterExternalLinkSetRequest,
         (String, Name, Required),
         (String, Url, Required));
};

RESPONSE_CODE(CharacterExternalLinkSetResponseCode, 0x7B8FCAC5, (SUCCESS, 0),
              (NOT_FOUND_CHARACTER, 2601), (EXTERNAL_LINK_MAX_EXCEED, 2602), (INVALID_NAME, 2603),
              (INVALID_URL, 2604));
// Returns a code but no id for the new link, so the links must be listed again before that link
// can be unset.
struct CharacterExternalLinkSetResponse {
  RECORD(CharacterExternalLinkSetResponse,
         (CharacterExternalLinkSetResponseCode, ResponseCode, Required));
};

struct CharacterExternalLinkUnsetRequest {
  RECORD(CharacterExternalLinkUnsetRequest, (int64_t, ExternalLinkId, Required));
};

// Set and unset share one run of numbers: 2601 means NOT_FOUND_CHARACTER in both, while 2605
// exists for unset alone.
RESPONSE_CODE(CharacterExternalLinkUnsetResponseCode, 0x23C6227D, (SUCCESS, 0),
              (NOT_FOUND_CHARACTER, 2601), (NOT_FOUND_EXTERNAL_LINK, 2605));
struct CharacterExternalLinkUnsetResponse {
  RECORD(CharacterExternalLinkUnsetResponse,
         (CharacterExternalLinkUnsetResponseCode, ResponseCode, Required));
};

}  // namespace Zorvan
