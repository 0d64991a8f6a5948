/*
 * Keeps the target and shows its picture, with the base sprite switched on when the url is empty;
 * a null target is stored but leaves the look as it was.
 */
#include "app/world/maps/markers/MapNavigationTargetIcon.h"

#include "app/ui/pictures/PictureSlot.h"
#include "app/world/areas/NavigationTarget.h"

namespace Zorvan {

void MapNavigationTargetIcon::SetData(std::shared_ptr<NavigationTarget> target) {
  navigationTarget = std::move(target);
  if (!navigationTarget) return;
  const std::string url = navigationTarget->iconUrl();
  _baseSprite->SetActive(url.empty());
  PictureSlot::Show(_iconImage, PictureSource::Url(url));
}

}  // namespace Zorvan
