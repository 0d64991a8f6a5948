/*
 * Turns a title's row into its display text, with an empty string for null.
 */
#include "app/events/halloween/screens/HalloweenTitles.h"

#include "app/text/RowText.h"

namespace Zorvan {

std::string HalloweenTitles::NameOf(const MasterHalloween2023Title* title) {
  return title ? RowText("Halloween2023Title", title->Id, title->TitleName.Str()) : "";
}

}  // namespace Zorvan
