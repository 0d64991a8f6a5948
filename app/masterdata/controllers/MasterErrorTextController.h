/*
 * Holds the error texts in Japanese and English and finds one by its id.
 */
#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/TextTables.h"

namespace Zorvan {

class MasterErrorTextController : public MasterController<MasterErrorText> {
 public:
  using MasterController::MasterController;

  // Gives a string instead of a pointer, so callers need no null check for an unknown id.
  String GetTextById(int32_t id) const;
};

struct MasterErrorTextExtensions {
  static const String& LocalizedText(const MasterErrorText& text) {
    return Localized(text.Japanese, text.English);
  }
};

}  // namespace Zorvan
