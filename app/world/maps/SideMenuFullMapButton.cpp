/*
 * Shows the button only where the scene is a CityScene, which OpenAsync relies on when it takes
 * the map's parameters from that scene without checking again.
 */
#include "app/world/maps/SideMenuFullMapButton.h"

#include "app/world/areas/scenes/CityScene.h"
#include "app/world/maps/FullMapView.h"

namespace Zorvan {

void SideMenuFullMapButton::OnInitialize() {
  SetActive(SceneBase && SceneBase->Get<CityScene>());
}

Task<> SideMenuFullMapButton::OpenAsync() {
  FullMapViewParam param = SceneBase->Get<CityScene>()->GetSceneParams()->ToFullMapViewParam();
  param.IsOpenedBySidemenu = true;
  return OpenViewAsync<FullMapView>(param);
}

}  // namespace Zorvan
