/*
 * Describes the records for making and selecting characters, dressing their avatars, adding slots
 * and handling the online status. Creation gives back the ids that the later requests need, the
 * character id for select and getStatus and the avatar id for updateAvatar and the avatar list.
 * The failure numbers of the calls do not overlap, so each code enum stands for one call.
 */
#pragma once

#include "app/api/ops/character/Character.h"

namespace Zorvan {

// A new character has parts named by master item id alone; updateAvatar also wants the ItemId of
// each part.
struct CharacterCreateRequestAvatarParts {
  RECORD(CharacterCreateRequestAvatarParts, (int32_t, MasterItemId, Required));
};

struct CharacterCreateRequest {
  RECORD(CharacterCreateRequest,
         (String, CharacterName, Required),
         (List<CharacterCreateRequestAvatarParts>, AvatarParts, Required));
};

RESPONSE_CODE(CharacterCreateResponseCode, 0x4C96EFC1, (_0, 0), (_2001, 2001), (_2002, 2002),
              (_2003, 2003), (_2004, 2004));
struct CharacterCreateResponse {
  // The ids are not marked Required, so check ResponseCode before passing them on to other calls.
  RECORD(CharacterCreateResponse,
         (CharacterCreateResponseCode, ResponseCode, Required),
         (String, CharacterId),
         (int64_t, CharacterCode),
         (String, AvatarId));
};

struct CharacterSelectRequest {
  RECORD(CharacterSelectRequest, (String, CharacterId, Required));
};

RESPONSE_CODE(CharacterSelectResponseCode, 0x681FD4A1, (_0, 0), (_2009, 2009), (_2010, 2010),
              (_2011, 2011), (_2012, 2012));
struct CharacterSelectResponse {
  // Zorvan:: is needed because the member is also called Character and would hide the type inside
  // this struct. The list response names its member Characters, so it can use the plain type name.
  // Character is marked Required here whatever the code is.
  RECORD(CharacterSelectResponse,
         (CharacterSelectResponseCode, ResponseCode, Required),
         (Box<Zorvan::Character>, Character, Required));
};

RESPONSE_CODE(CharacterGetListResponseCode, 0x8EAECF92, (_0, 0), (_2020, 2020));
struct CharacterGetListResponse {
  RECORD(CharacterGetListResponse,
         (CharacterGetListResponseCode, ResponseCode, Required),
         (int64_t, CharacterSlot, Required),
         (List<Character>, Characters, Required));
};

struct CharacterUpdateAvatarRequestAvatarParts {
  RECORD(CharacterUpdateAvatarRequestAvatarParts,
         (String, ItemId, Required),
         (int32_t, MasterItemId, Required));
};

struct CharacterUpdateAvatarRequest {
  RECORD(CharacterUpdateAvatarRequest,
         (String, AvatarId, Required),
         (List<CharacterUpdateAvatarRequestAvatarParts>, AvatarParts, Required));
};

RESPONSE_CODE(CharacterUpdateAvatarResponseCode, 0x76F60CD3, (_0, 0), (_2005, 2005), (_2006, 2006),
              (_2007, 2007), (_2008, 2008));
struct CharacterUpdateAvatarResponse {
  RECORD(CharacterUpdateAvatarResponse,
         (CharacterUpdateAvatarResponseCode, ResponseCode, Required),
         (Box<Zorvan::Avatar>, Avatar));
};

struct CharacterAddSlotRequest {
  RECORD(CharacterAddSlotRequest, (int64_t, AddSlot, Required));
};

RESPONSE_CODE(CharacterAddSlotResponseCode, 0xFC7CA173, (_0, 0), (_2013, 2013), (_2014, 2014),
              (_2015, 2015), (_2016, 2016), (_2017, 2017));
struct CharacterAddSlotResponse {
  RECORD(CharacterAddSlotResponse,
         (CharacterAddSlotResponseCode, ResponseCode, Required),
         (int64_t, CurrentSlot),
         (String, LeftoverValue),
         (String, ChangedValue));
};

struct CharacterAvatarListRequest {
  RECORD(CharacterAvatarListRequest, (List<String>, AvatarIds, Required));
};

RESPONSE_CODE(CharacterAvatarListResponseCode, 0x5B6B1B3D, (_0, 0), (_2101, 2101), (_2102, 2102));
// Avatars is a list of texts, not of Avatar records as in the update response.
struct CharacterAvatarListResponse {
  RECORD(CharacterAvatarListResponse,
         (CharacterAvatarListResponseCode, ResponseCode, Required),
         (List<String>, Avatars));
};

struct CharacterGetStatusRequest {
  RECORD(CharacterGetStatusRequest, (List<String>, CharacterIds, Required));
};

// These values belong to the getStatus answer. The setStatus request takes a plain int32_t, so the
// compiler does not check a status sent there against this list.
TEXT_ENUM(EnumCharacterStatus, (LOGOUT, 1), (LOGIN, 2), (BUSY, 3), (DEFAULT, 4));

// Updated is an int64_t here but a String in the setStatus response, so the two cannot be compared
// without a conversion.
struct CharacterGetStatusList {
  RECORD(CharacterGetStatusList,
         (String, CharacterId, Required),
         (EnumCharacterStatus, Status, Required),
         (int64_t, Updated, Required));
};

RESPONSE_CODE(CharacterGetStatusResponseCode, 0x67CD9839, (_0, 0), (_2025, 2025), (_2026, 2026));
struct CharacterGetStatusResponse {
  RECORD(CharacterGetStatusResponse,
         (CharacterGetStatusResponseCode, ResponseCode, Required),
         (List<CharacterGetStatusList>, CharacterStatusList));
};

struct CharacterSetStatusRequest {
  RECORD(CharacterSetStatusRequest, (int32_t, CharacterStatus, Required));
};

RESPONSE_CODE(CharacterSetStatusResponseCode, 0x3ED08E6E, (_0, 0), (_2021, 2021), (_2022, 2022));
struct CharacterSetStatusResponse {
  RECORD(CharacterSetStatusResponse,
         (CharacterSetStatusResponseCode, ResponseCode, Required),
         (String, Updated, Required));
};

}  // namespace Zorvan
