/*
 * Finds an error text by id and gives it in the chosen language, or an empty string when it has no
 * row.
 */
#include "app/masterdata/controllers/MasterErrorTextController.h"

namespace Zorvan {

String MasterErrorTextController::GetTextById(int32_t id) const {
  const MasterErrorText* text = GetRecordById(id);
  return text ? MasterErrorTextExtensions::LocalizedText(*text) : String("");
}

}  // namespace Zorvan
