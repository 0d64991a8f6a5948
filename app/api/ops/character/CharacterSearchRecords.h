/*
 * Describes the records for finding characters by name or code and for asking about a group of
 * known characters. The name search returns entries to show, while the two id lookups return bare
 * character ids. The liver and mute checks take a list of ids and answer with entries that have a
 * character id field, so match results by that id and not by position.
 */
#pragma once

#include "app/api/ops/BuiltWith.h"
#include "engine/record/Record.h"

namespace Zorvan {

struct CharacterSearchByNameRequest {
  // Offset and Limit have 0 and 100 fixed in their types, and neither is marked Required, unlike
  // the paging fields of the lookup by names.
  RECORD(CharacterSearchByNameRequest,
         (String, Keyword, Required),
         (OptionalBuiltWith<0>, Offset),
         (OptionalBuiltWith<100>, Limit));
};

struct CharacterSearchByNameResponseResult {
  RECORD(CharacterSearchByNameResponseResult,
         (String, UserId),
         (String, CharacterId),
         (String, CharacterName),
         (String, IconPath),
         (bool, IsFriend));
};

RESPONSE_CODE(CharacterSearchByNameResponseCode, 0x30F98B55, (_0, 0));
struct CharacterSearchByNameResponse {
  RECORD(CharacterSearchByNameResponse,
         (CharacterSearchByNameResponseCode, ResponseCode, Required),
         (List<CharacterSearchByNameResponseResult>, Result));
};

struct CharacterGetCharacterIdByNamesRequest {
  // Offset is a plain int32_t with no number in its type, so the caller should set it, for example
  // to 0 for the start. Limit has 100 in its type.
  RECORD(CharacterGetCharacterIdByNamesRequest,
         (String, Names, Required),  // one text, not a list
         (int32_t, Offset, Required),
         (BuiltWith<100>, Limit, Required));
};

RESPONSE_CODE(CharacterGetCharacterIdByNamesResponseCode, 0x58274FA0, (_0, 0), (_2401, 2401));
struct CharacterGetCharacterIdByNamesResponse {
  // Nothing here pairs an id with the name it came from, so do not rely on the order when several
  // names were sent.
  RECORD(CharacterGetCharacterIdByNamesResponse,
         (CharacterGetCharacterIdByNamesResponseCode, ResponseCode, Required),
         (List<String>, CharacterIds));
};

struct CharacterGetCharacterIdByCodesRequest {
  RECORD(CharacterGetCharacterIdByCodesRequest, (List<int64_t>, CharacterCodes, Required));
};

RESPONSE_CODE(CharacterGetCharacterIdByCodesResponseCode, 0x1C690D76, (_0, 0), (_2402, 2402));
struct CharacterGetCharacterIdByCodesResponse {
  RECORD(CharacterGetCharacterIdByCodesResponse,
         (CharacterGetCharacterIdByCodesResponseCode, ResponseCode, Required),
         (List<String>, CharacterIds));
};

struct CharacterCheckIsLiverRequest {
  RECORD(CharacterCheckIsLiverRequest, (List<String>, CharacterIds, Required));
};

struct CharacterCheckIsLiverResponseCharacters {
  RECORD(CharacterCheckIsLiverResponseCharacters,
         (String, CharacterId),
         (bool, IsLiver),
         (bool, IAmFan),
         (bool, IsEnableNotification));
};

RESPONSE_CODE(CharacterCheckIsLiverResponseCode, 0xAE4566AE, (_0, 0), (_2041, 2041));
struct CharacterCheckIsLiverResponse {
  RECORD(CharacterCheckIsLiverResponse,
         (CharacterCheckIsLiverResponseCode, ResponseCode, Required),
         (List<CharacterCheckIsLiverResponseCharacters>, Characters));
};

struct CharacterCheckIsMuteRequest {
  // Both area ids are optional and differ in width, int32_t for the master area and int64_t for
  // the building area. Leaving one unset is distinct from sending 0.
  RECORD(CharacterCheckIsMuteRequest,
         (std::optional<int32_t>, MasterAreaId),
         (std::optional<int64_t>, BuildingAreaId),
         (List<String>, CharacterIds, Required));
};

struct CharacterCheckIsMuteResponseCharacters {
  RECORD(CharacterCheckIsMuteResponseCharacters,
         (String, CharacterId),
         (bool, IsMute));
};

RESPONSE_CODE(CharacterCheckIsMuteResponseCode, 0xAC53425E, (SUCCESS, 0),
              (NOT_FOUND_CHARACTER, 2501), (NOT_FOUND_AREA, 2502));
struct CharacterCheckIsMuteResponse {
  RECORD(CharacterCheckIsMuteResponse,
         (CharacterCheckIsMuteResponseCode, ResponseCode, Required),
         (List<CharacterCheckIsMuteResponseCharacters>, Characters));
};

}  // namespace Zorvan
