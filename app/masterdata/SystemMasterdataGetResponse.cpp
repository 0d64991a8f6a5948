/*
 * Lists the fields of the response in one static table, which Info hands out and the header's
 * comparison goes by; of these only ResponseCode is marked Required.
 */
#include "app/masterdata/SystemMasterdataGetResponse.h"

#include "app/masterdata/AllMasterdata.h"

namespace Zorvan {

const RecordInfo& SystemMasterdataGetResponse::Info() {
  using Self = SystemMasterdataGetResponse;
  static constexpr FieldInfo fields[] = {
      ZORVAN_EACH(ZORVAN_FIELD, , (SystemMasterdataGetResponseCode, ResponseCode, Required),
                  (int32_t, MasterdataVersion), (int64_t, TermsVersion),
                  (Box<AllMasterdata>, Data))};
  // Built at the first call and kept, as callers hold a reference to it.
  static const RecordInfo info("SystemMasterdataGetResponse", fields);
  return info;
}

}  // namespace Zorvan
