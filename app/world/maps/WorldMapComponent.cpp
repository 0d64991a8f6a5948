/*
 * Draws a world's map with its sights and the marked places given by the caller. SetData empties
 * the map at once and starts a rebuild, which first builds the map layers, then puts the sights on
 * them and the marked places in a container of their own. Both are projected with the same
 * settings and size, so they agree on where a position lies.
 */
#include "app/world/maps/WorldMapComponent.h"

#include <algorithm>

#include "app/masterdata/Localized.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/RowText.h"
#include "app/world/WorldTexts.h"
#include "app/world/maps/MapLayers.h"
#include "app/world/maps/spots/MiniMapSpotIcon.h"
#include "engine/assets/Template.h"
#include "engine/core/Restart.h"

namespace Zorvan {

namespace {

// The whole city takes less room here than on the map to walk by.
constexpr float SightScale = 0.55f;

}  // namespace

void WorldMapComponent::SetData(Param param) {
  // Must come before the new token is taken below, so that a rebuild begun for earlier data can't
  // add its icons to this map.
  Restart(_rebuilding, {LifeToken()});
  _iconContainer->DestroyChildren();
  _mapContent->Owner()->DestroyChildren();
  _headerText->SetText(
      param.world
          ? Texts::WorldMapTitleText({RowText("World", param.world->Id, param.world->TransportName),
                                      Texts::MapText()})
          : "");
  if (param.world) RebuildAsync(std::move(param), _rebuilding.Token()).Forget();
}

Task<> WorldMapComponent::RebuildAsync(Param param, CancelToken token) {
  const MapLayers layers =
      co_await MapLayers::BuildAsync(param.world->Id, _mapContent.Get(), token);
  if (!layers.Settings) co_return;
  const Vector2 size = _mapContent->Size();
  // No guide callback is passed, so the dialog of a sight tapped here doesn't offer to show the
  // way.
  for (const auto& sight : MiniMapSpotIcon::PlaceAll(param.world->Id, layers.BaseObject.Get(),
                                                     *layers.Settings, size, false))
    sight->Owner()->SetLocalScale(Vector3::One() * SightScale);
  // Icons are created in this order and later ones lie on top: Pin, Disable, Enable becomes
  // Disable, Enable, Pin. Icons of one type keep the caller's order.
  std::ranges::stable_sort(param.icons, {}, &IconInfo::iconType);
  for (const IconInfo& info : param.icons) {
    auto* icon = Template::Instantiate<MapAreaIcon>("Maps/AreaIcon", _iconContainer);
    icon->SetData(info);
    RectTransform::Of(icon->Owner())
        ->SetAnchoredPosition(layers.Settings->Project(info.position, size));
  }
}

}  // namespace Zorvan
