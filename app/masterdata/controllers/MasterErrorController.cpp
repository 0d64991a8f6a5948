/*
 * Turns an error id into its message by way of the error's TextId and the error text table.
 */
#include "app/masterdata/controllers/MasterErrorController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterErrorTextController.h"

namespace Zorvan {

String MasterErrorController::GetErrorTextById(int32_t id) const {
  const MasterError* error = GetRecordById(id);
  // An error without a TextId asks for text 0.
  return error ? Manager.ErrorText->GetTextById(error->TextId.value_or(0)) : String("");
}

}  // namespace Zorvan
