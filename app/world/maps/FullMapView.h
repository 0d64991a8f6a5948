#pragma once

#include <optional>
#include <vector>

#include "app/ui/views/UIViewBase.h"
#include "app/world/maps/FullMapViewParam.h"
#include "app/world/maps/MapZoom.h"
#include "app/world/maps/markers/MapNavigationTargetIcon.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class Canvas;
class DialogBase;
class MiniMapSpotIcon;
struct MapSettings;
struct MasterArea;

// The map of a whole world, to zoom and to shift, with its spots, the player and the target.
//   FullMapView::OpenFullMapView(FullMapViewParam::OfTarget(performer));
class FullMapView : public UIViewBase, public LandscapeSupportedView {
 public:
  using Params = FullMapViewParam;
  using ViewParam = FullMapViewParam;
  using Mode = FullMapViewParam::Mode;

  static constexpr float TABLET_NAVI_BUTTON_POS_Y = -400;

  static void OpenFullMapView(ViewParam viewParam);

  void StartNavigation(bool openMiniMapImmediately);
  void StartNavigationAndCloseView();
  // Offers the way to the target's world, where the navigation goes on.
  Task<> ShowConfirmWorldMoveDialog();

  Task<> BackButtonActionAsync() override;

 protected:
  void OnCreate() override;
  Task<> InitAsync(const Params& params, CancelToken token);
  void OnEachFrame() override;

 private:
  Task<> BuildMapAsync(CancelToken token);
  bool IsPlayerInThisWorld() const;
  void PlacePlayerAtEntrance();
  void SetUpNavigationParts();
  void PlaceAt(SceneObject* marker, Vector3 position) const;
  void FollowPlayer();
  void FollowTarget();
  void ShowZoom();
  void FitFrame();
  void PlaceButtonsBesideMap();
  bool IsAboveDialogs() const;
  void OnBackKey() { BackButtonActionAsync().Forget(); }

  ELEMENT(Text, _headerTitle);
  ELEMENT(SceneObject, _titleObject);
  ELEMENT(Text, _title);
  ELEMENT(RectTransform, _mapContent);
  ELEMENT(MapNavigationTargetIcon, _naviTargetIcon);
  ELEMENT(SceneObject, _characterIcon);
  ELEMENT(Button, _zoomInButton);
  ELEMENT(Button, _zoomOutButton);
  ELEMENT(SceneObject, _liverNavigationModeContent);
  ELEMENT(Button, _guideButton);
  // Moves the player at once.
  ELEMENT(Button, _startNaviButton);
  TUNED(float, MAX_MAP_MOVE_POS, 750);

  ViewParam _viewParam;
  const MasterArea* _area = nullptr;
  std::shared_ptr<const MapSettings> _mapSettings;
  std::vector<Ref<MiniMapSpotIcon>> _spotIcons;
  std::optional<MapZoom> _zoom;
  // The dialog that has asked for the way stays open, below the map.
  Ref<DialogBase> _opener;
  Ref<Canvas> _canvas;
};

}  // namespace Zorvan
