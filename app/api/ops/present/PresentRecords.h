/*
 * Holds the records behind the present calls. Presents come in pages as PresentBox entries, and a
 * PresentId from there names the one to read. Reading yields item details, a single one for one
 * present and a list for all of them. Each response requires its code and nothing else, so look at
 * the code before using the other fields.
 */
#pragma once

#include "app/api/ops/present/PresentBox.h"
#include "app/api/ops/system/SystemFlagDetail.h"
#include "engine/record/Record.h"

namespace Zorvan {

struct PresentGetListRequest {
  RECORD(PresentGetListRequest, (int64_t, Offset, Required), (int64_t, Limit, Required));
};

// The names are the numbers with an underscore in front, since a C++ name can't begin with a
// digit.
RESPONSE_CODE(PresentGetListResponseCode, 0xDCA50097, (_0, 0), (_1, 1));

struct PresentGetListResponse {
  RECORD(PresentGetListResponse,
         (PresentGetListResponseCode, ResponseCode, Required),
         (List<PresentBox>, Presents));
};

struct PresentNotificationReceivedRequest {
  // The flags are plain texts here, whereas the notification request returns them as
  // SystemFlagDetail with label, value and dates.
  RECORD(PresentNotificationReceivedRequest, (List<String>, Flags, Required));
};

RESPONSE_CODE(PresentNotificationReceivedResponseCode, 0x936EB056, (_0, 0), (_1, 1));

struct PresentNotificationReceivedResponse {
  RECORD(PresentNotificationReceivedResponse,
         (PresentNotificationReceivedResponseCode, ResponseCode, Required));
};

RESPONSE_CODE(PresentNotificationRequestResponseCode, 0x7F29C942, (_0, 0), (_1, 1));

struct PresentNotificationRequestResponse {
  RECORD(PresentNotificationRequestResponse,
         (PresentNotificationRequestResponseCode, ResponseCode, Required),
         (List<SystemFlagDetail>, Notifications));
};

// Read all has a failure number of its own, 7151. The numbers for reading a single present, 7101
// and 7102, never appear in this enum.
RESPONSE_CODE(PresentReadAllResponseCode, 0xEFD028D0, (_0, 0), (_7151, 7151));

struct PresentReadAllResponse {
  RECORD(PresentReadAllResponse,
         (PresentReadAllResponseCode, ResponseCode, Required),
         (List<ItemDetails>, ResultItems));
};

struct PresentReadRequest {
  RECORD(PresentReadRequest, (int64_t, PresentId, Required));
};

RESPONSE_CODE(PresentReadResponseCode, 0x84D0DDF8, (_0, 0), (_7101, 7101), (_7102, 7102));

struct PresentReadResponse {
  RECORD(PresentReadResponse,
         (PresentReadResponseCode, ResponseCode, Required),
         (int64_t, PresentId),
         (Box<ItemDetails>, ResultItem));
};

RESPONSE_CODE(PresentRefreshResponseCode, 0x88D2BA10, (_0, 0));

struct PresentRefreshResponse {
  RECORD(PresentRefreshResponse,
         (PresentRefreshResponseCode, ResponseCode, Required),
         (int64_t, PresentCount));
};

struct PresentSendRequest {
  // The item is named by a text, unlike the 32-bit item ids in the shop records, so one can't be
  // passed for the other without converting.
  RECORD(PresentSendRequest, (String, CharacterId, Required), (String, ItemId, Required));
};

RESPONSE_CODE(PresentSendResponseCode, 0x7C2CF89F, (_0, 0), (_7401, 7401), (_7402, 7402),
              (_7403, 7403));

struct PresentSendResponse {
  RECORD(PresentSendResponse, (PresentSendResponseCode, ResponseCode, Required));
};

}  // namespace Zorvan
