/*
 * Holds the records of the system calls except the masterdata itself. Flags are written as label
 * and value and read back with their dates. Notices come as a list of short entries, and the Id of
 * an entry fetches the one with its text. Each response requires its code; apart from the short
 * link, the rest may be missing.
 */
#pragma once

#include "app/api/ops/EnumSupportLanguage.h"
#include "app/api/ops/system/SystemFlagDetail.h"
#include "app/api/ops/system/SystemInformation.h"
#include "engine/record/Record.h"

namespace Zorvan {

RESPONSE_CODE(SystemEndpointRegisterResponseCode, 0xD37B673A, (_0, 0));

struct SystemEndpointRegisterResponse {
  RECORD(SystemEndpointRegisterResponse,
         (SystemEndpointRegisterResponseCode, ResponseCode, Required));
};

struct SystemFlagData {
  // What a caller sends to set a flag. SystemFlagDetail has the same label and value but also
  // requires two dates, which a caller doesn't supply here.
  RECORD(SystemFlagData, (String, Label, Required), (String, Value, Required));
};

RESPONSE_CODE(SystemFlagGetResponseCode, 0xA7BE800F, (_0, 0), (_1, 1));

struct SystemFlagGetRequest {
  RECORD(SystemFlagGetRequest, (List<String>, Flags, Required));
};

struct SystemFlagGetResponse {
  // Flags means texts in the request but full SystemFlagDetail entries here.
  RECORD(SystemFlagGetResponse,
         (SystemFlagGetResponseCode, ResponseCode, Required),
         (List<SystemFlagDetail>, Flags));
};

RESPONSE_CODE(SystemFlagListResponseCode, 0x06018ACE, (_0, 0), (_1, 1));

struct SystemFlagListRequest {
  // Both numbers are required, and the response gives no total, so a caller can't read from it how
  // many flags are left.
  RECORD(SystemFlagListRequest, (int32_t, Limit, Required), (int32_t, Offset, Required));
};

struct SystemFlagListResponse {
  RECORD(SystemFlagListResponse,
         (SystemFlagListResponseCode, ResponseCode, Required),
         (List<SystemFlagDetail>, Flags));
};

RESPONSE_CODE(SystemFlagSetResponseCode, 0x69A07A23, (_0, 0), (_1, 1));

struct SystemFlagSetRequest {
  RECORD(SystemFlagSetRequest, (List<SystemFlagData>, Flags, Required));
};

struct SystemFlagSetResponse {
  // One code answers for the whole list of flags sent. Nothing here tells which flag was at fault
  // if the call fails.
  RECORD(SystemFlagSetResponse, (SystemFlagSetResponseCode, ResponseCode, Required));
};

RESPONSE_CODE(SystemInformationGetResponseCode, 0x968F833A, (_0, 0), (_1, 1));

struct SystemInformationGetRequest {
  // The language is required along with the id, as it is for the list.
  RECORD(SystemInformationGetRequest,
         (int64_t, Id, Required),
         (EnumSupportLanguage, Language, Required));
};

struct SystemInformationGetResponse {
  RECORD(SystemInformationGetResponse,
         (SystemInformationGetResponseCode, ResponseCode, Required),
         (Box<SystemInformationDetail>, Information));
};

RESPONSE_CODE(SystemInformationListResponseCode, 0x50837FEE, (_0, 0), (_1, 1));

struct SystemInformationListRequest {
  RECORD(SystemInformationListRequest,
         (EnumSupportLanguage, Language, Required),
         (int32_t, Limit, Required),
         (int32_t, Offset, Required));
};

struct SystemInformationListResponse {
  // These entries lack the body and the spawn point. To show a notice in full, pass its Id to the
  // get call.
  RECORD(SystemInformationListResponse,
         (SystemInformationListResponseCode, ResponseCode, Required),
         (List<SystemInformations>, Informations));
};

RESPONSE_CODE(SystemLinkShortPublishResponseCode, 0x8711D55E, (SUCCESS, 0), (INVALID_URL, 11601),
              (FAILD_GENERATE_SHORT_CODE, 11602));

struct SystemLinkShortPublishRequest {
  RECORD(SystemLinkShortPublishRequest, (String, Url, Required));
};

struct SystemLinkShortPublishResponse {
  // ShortCode is required even when the code is INVALID_URL, so its presence doesn't prove
  // success. Check ResponseCode first.
  RECORD(SystemLinkShortPublishResponse,
         (SystemLinkShortPublishResponseCode, ResponseCode, Required),
         (String, ShortCode, Required));
};

RESPONSE_CODE(SystemMasterdataGetVersionUpdateTextResponseCode, 0xE31C65E9, (SUCCESS, 0));

// What the dialog says that asks the user to update the app.
struct SystemMasterdataGetVersionUpdateTextResponse {
  // The store addresses for both platforms come together, so the app has to pick its own. None of
  // the texts is required.
  RECORD(SystemMasterdataGetVersionUpdateTextResponse,
         (SystemMasterdataGetVersionUpdateTextResponseCode, ResponseCode, Required),
         (String, VersionErrorMsg),
         (String, OpenStore),
         (String, DialogClose),
         (String, StoreUrliOS),
         (String, StoreUrlAndroid));
};

RESPONSE_CODE(SystemTimeGetResponseCode, 0x360A9121, (_0, 0), (_1, 1));

struct SystemTimeGetResponse {
  // RealTime isn't required, so a response may carry only a code. Check that before setting a
  // clock by it.
  RECORD(SystemTimeGetResponse,
         (SystemTimeGetResponseCode, ResponseCode, Required),
         (DateTime, RealTime));
};

}  // namespace Zorvan
