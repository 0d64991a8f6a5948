/*
 * Shows only the sprite whose index equals the icon type's number, so Pin, with value 3, shows the
 * fourth.
 */
#include "app/world/maps/markers/MapAreaIcon.h"

namespace Zorvan {

void MapAreaIcon::SetData(const MapIconInfo& info) {
  iconInfo = info;
  for (std::size_t i = 0; i < _sprites.size(); ++i)
    _sprites[i]->SetActive(i == static_cast<std::size_t>(info.iconType));
}

}  // namespace Zorvan
