#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// Where the city exchanges authentication values for a ticket to its relay.
constexpr const char* RelayTicketPath = "/relay/ticket";

struct RelayTicketValue {
  RECORD(RelayTicketValue, (String, Key, Required), (String, Value));
};

struct RelayTicketRequest {
  RECORD(RelayTicketRequest, (int32_t, Protocol), (String, AppId), (String, Region),
         (String, AppVersion), (String, UserId), (List<RelayTicketValue>, PostData));
};

struct RelayTicketResponse {
  RECORD(RelayTicketResponse, (String, Ticket, Required), (int32_t, Port));
};

// To an app of another version, with the status 409. Cities of version 4 and before don't say theirs.
struct RelayTicketRefusal {
  RECORD(RelayTicketRefusal, (int32_t, Protocol));
};

}  // namespace Zorvan
