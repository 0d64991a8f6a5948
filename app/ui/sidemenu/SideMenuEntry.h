#pragma once

#include "app/text/LocalizedText.h"

namespace Zorvan {

// How an entry of the side menu looks, and where it stands.
struct SideMenuEntry {
  const char* Icon;
  LocalizedText::CatalogueText Caption;
  // The lowest comes first.
  int Place = 0;
  // For one that lies across the whole menu; the others are tiles.
  const char* WideTemplate = nullptr;
};

}  // namespace Zorvan
