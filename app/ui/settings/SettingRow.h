#pragma once

#include <functional>
#include <string>

#include "app/text/LocalizedText.h"

namespace Zorvan {

// Where a row of the settings stands. The general settings and the moderators' tools lie one step
// behind the root page.
enum class SettingSection { Top, Account, General, Tools };

// A row that a feature adds to the settings. It stands below those that each user has.
struct SettingRow {
  SettingSection Section;
  // In its section; the lowest comes first.
  int Place;
  // Of the control.
  std::string Name;
  std::string Icon;
  LocalizedText::CatalogueText Caption;
  // Asked when the settings open. Without it everybody has the row.
  std::function<bool()> IsShown = nullptr;
};

}  // namespace Zorvan
