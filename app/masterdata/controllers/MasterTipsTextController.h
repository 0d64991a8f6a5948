/*
 * Looks up a tip by id and returns its text in the user's language.
 */
#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/TextTables.h"

namespace Zorvan {

// Declared ahead of the controller, whose inline GetTextById calls it.
struct MasterTipsTextExtensions {
  static const String& LocalizedText(const MasterTipsText& text) {
    return Localized(text.Japanese, text.English);
  }
};

class MasterTipsTextController : public MasterController<MasterTipsText> {
 public:
  using MasterController::MasterController;

  // In the user's language; empty where there is none.
  std::string GetTextById(int32_t id) const {
    const MasterTipsText* text = GetRecordById(id);
    // The null check must come first, because LocalizedText takes a reference to the row.
    return text ? MasterTipsTextExtensions::LocalizedText(*text).Str() : "";
  }
};

}  // namespace Zorvan
