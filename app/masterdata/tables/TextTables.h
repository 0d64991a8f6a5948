/*
 * Declares the rows of the tables that hold named values, display texts, error codes, API names
 * and redirect addresses. Each struct is plain data whose RECORD line lists the columns with their
 * types and marks those that are Required. Texts come as a required or plain main column with an
 * English one beside it that is not Required.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

struct MasterBasic {
  RECORD(MasterBasic,
         (int32_t, Id), (String, Name, Required), (double, Value, Required), (String, Description));
};

struct MasterBasicText {
  RECORD(MasterBasicText,
         (int32_t, Id, Required), (String, Name, Required), (String, Value, Required),
         (String, ValueEn), (String, Description));
};

struct MasterStringTable {
  RECORD(MasterStringTable,
         (int32_t, Id, Required), (String, CodeName, Required), (String, Japanese),
         (String, English), (String, Memo));
};

struct MasterTipsText {
  RECORD(MasterTipsText, (int32_t, Id, Required), (String, Japanese, Required), (String, English));
};

// The id is the number of a response code.
struct MasterError {
  // TextId is optional, so a row can name an error code without pointing to any text.
  RECORD(MasterError, (int32_t, Id), (String, ErrorCode), (std::optional<int32_t>, TextId));
};

struct MasterErrorText {
  RECORD(MasterErrorText,
         (int32_t, Id, Required), (String, Japanese, Required), (String, English));
};

struct MasterUncheckApi {
  RECORD(MasterUncheckApi, (int32_t, Id), (String, ApiName));
};

struct MasterLinkRedirectUrl {
  RECORD(MasterLinkRedirectUrl,
         (int32_t, Id, Required), (String, Key, Required), (String, RedirectUrl, Required));
};

}  // namespace Zorvan
