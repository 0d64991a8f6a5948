/*
 * Holds the requests and responses for a performer's portal text, poster and signboard. The portal
 * is read and replaced as a String. The two pictures share one shape: get reads the state, set
 * uploads a file and switch sends nothing but IsEnable. All three answer with IsEnable and
 * ImagePath, so a caller can redraw from whichever answer came last.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// INVALID_LIVER is 15001 in every code set of this header, though each set is a type of its own.
RESPONSE_CODE(LiverPortalGetResponseCode, 0x57B4CA1C, (SUCCESS, 0), (INVALID_LIVER, 15001));

// Text is not Required, so test ResponseCode before showing it.
struct LiverPortalGetResponse {
  RECORD(LiverPortalGetResponse,
         (LiverPortalGetResponseCode, ResponseCode, Required),
         (String, Text));
};

struct LiverPortalSetRequest {
  RECORD(LiverPortalSetRequest, (String, Text, Required));
};

// INVALID_TEXT_LENGTH and NG_WORD are separate codes, so the performer can be told whether to
// change the length or the wording.
RESPONSE_CODE(LiverPortalSetResponseCode, 0x99AA3030, (SUCCESS, 0), (INVALID_LIVER, 15001),
              (NO_REGISTERED_LIVE_ROOM, 15002), (INVALID_TEXT_LENGTH, 15501), (NG_WORD, 15502));

struct LiverPortalSetResponse {
  RECORD(LiverPortalSetResponse, (LiverPortalSetResponseCode, ResponseCode, Required));
};

// A picture that hangs in the building, with the address from which it is downloaded.
RESPONSE_CODE(LiverPosterGetResponseCode, 0x35FBA5BE, (SUCCESS, 0), (INVALID_LIVER, 15001));

struct LiverPosterGetResponse {
  RECORD(LiverPosterGetResponse,
         (LiverPosterGetResponseCode, ResponseCode, Required),
         (bool, IsEnable),
         (String, ImagePath));
};

// No flag is sent along with the picture; whether the poster is on afterwards is read from
// IsEnable in the answer.
struct LiverPosterSetRequest {
  RECORD(LiverPosterSetRequest, (FileData, Image, Required));
};

RESPONSE_CODE(LiverPosterSetResponseCode, 0xFBE55F92, (SUCCESS, 0), (INVALID_LIVER, 15001),
              (INVALID_IMAGE, 15601));

struct LiverPosterSetResponse {
  RECORD(LiverPosterSetResponse,
         (LiverPosterSetResponseCode, ResponseCode, Required),
         (bool, IsEnable),
         (String, ImagePath));
};

// IsEnable is the wanted state, not a toggle: sending true twice asks for the same state twice.
struct LiverPosterSwitchRequest {
  RECORD(LiverPosterSwitchRequest, (bool, IsEnable, Required));
};

RESPONSE_CODE(LiverPosterSwitchResponseCode, 0xB09BECF4, (SUCCESS, 0), (INVALID_LIVER, 15001));

struct LiverPosterSwitchResponse {
  RECORD(LiverPosterSwitchResponse,
         (LiverPosterSwitchResponseCode, ResponseCode, Required),
         (bool, IsEnable),
         (String, ImagePath));
};

// The picture on the board in front of the streaming room.
RESPONSE_CODE(LiverSignboardGetResponseCode, 0x3F9647E7, (SUCCESS, 0), (INVALID_LIVER, 15001));

struct LiverSignboardGetResponse {
  RECORD(LiverSignboardGetResponse,
         (LiverSignboardGetResponseCode, ResponseCode, Required),
         (bool, IsEnable),
         (String, ImagePath));
};

struct LiverSignboardSetRequest {
  RECORD(LiverSignboardSetRequest, (FileData, Image, Required));
};

// Unlike the poster's set, this one can answer NO_REGISTERED_LIVE_ROOM: the signboard belongs to
// the streaming room, so a room has to be registered first.
RESPONSE_CODE(LiverSignboardSetResponseCode, 0xF188BDCB, (SUCCESS, 0), (INVALID_LIVER, 15001),
              (NO_REGISTERED_LIVE_ROOM, 15002), (INVALID_IMAGE, 15601));

struct LiverSignboardSetResponse {
  RECORD(LiverSignboardSetResponse,
         (LiverSignboardSetResponseCode, ResponseCode, Required),
         (bool, IsEnable),
         (String, ImagePath));
};

struct LiverSignboardSwitchRequest {
  RECORD(LiverSignboardSwitchRequest, (bool, IsEnable, Required));
};

// Lacks the NO_REGISTERED_LIVE_ROOM that set has, so a caller cannot learn from a switch that no
// room is registered.
RESPONSE_CODE(LiverSignboardSwitchResponseCode, 0x8CBD754A, (SUCCESS, 0), (INVALID_LIVER, 15001));

struct LiverSignboardSwitchResponse {
  RECORD(LiverSignboardSwitchResponse,
         (LiverSignboardSwitchResponseCode, ResponseCode, Required),
         (bool, IsEnable),
         (String, ImagePath));
};

}  // namespace Zorvan
