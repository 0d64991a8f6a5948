#pragma once

#include "app/text/LocalizedText.h"
#include "app/user/EnumItemCategory.h"

namespace Zorvan {

// All in which the menus of the categories differ.
struct PartsMenuKind {
  enum class Start {
    Nothing,
    // The first entry is the menu's selected one, and is not worn.
    FirstSelected,
    // It is worn, with its tile still off; nobody can take this part off.
    FirstEquipped,
    FirstOn
  };
  enum Trait { None = 0, ResetsToFirst = 1, Palette = 2, Detail = 4, NotAtFirstVisit = 8 };

  EnumMenuCategory Category;
  LocalizedText::CatalogueText Label;
  Start AtStart;
  int Traits;

  bool Has(Trait trait) const { return Traits & trait; }
  // Throws std::out_of_range for Character and Preview.
  static const PartsMenuKind& Of(EnumMenuCategory category);
};

}  // namespace Zorvan
