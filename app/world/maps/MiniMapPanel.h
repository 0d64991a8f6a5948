#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/world/maps/markers/MapNavigationTargetIcon.h"
#include "engine/core/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class MiniMapSpotIcon;
class SideMenuAnimation;
struct MapSettings;
struct MasterMiniMap;
struct MasterWorld;

// The streets around the player, turned as the camera looks, with the button that opens them.
class MiniMapPanel : public Component {
 public:
  // A target that is farther away than this shows at this distance, in its direction.
  static constexpr float MapAreaRadius = 38.5f;

  // When it begins to open, and when it has closed.
  UiEvent<> OnOpened;
  UiEvent<> OnClosed;
  UiEvent<> OnOpenFullMap;

  Task<> InitializeAsync(const MasterWorld* masterWorld, const MasterMiniMap* masterMiniMap);

  SceneObject* OpenButton() const { return _openButton->Owner(); }
  const Button& FoldButton() const { return *_foldButton; }
  bool IsOpen() const { return _isOpen; }
  Task<> OpenAsync();
  Task<> CloseAsync();
  Task<> OpenWithDelay(double delaySec);
  void OpenIfInNaviAndNotYetOpenMiniMap(double delaySec);

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  void SetUpButtons();
  void SetUpSwipe();
  void SetUpSpots();
  void EndSwipe();
  Vector2 Project(Vector3 position) const;
  void FollowPlayer(float share);
  void TurnWithCamera();
  void FollowTarget();
  void UpdateNavigationParts();
  static Task<> LookForLostTargetAsync();
  Task<> TellOfArrivalAsync();
  Task<> TellOfEndAsync(std::string message);
  Task<> AskToStopAsync();

  ELEMENT(Button, _openButton);
  ELEMENT(Text, _openCaption);
  ELEMENT(RectTransform, _slider);
  ELEMENT(RectTransform, _scrollObject);
  // The first of each holds the picture and the spots, the second the target's marker, which may
  // stand out over the rim.
  ELEMENT_LIST(RectTransform, _mapRotateHandles, 2);
  ELEMENT_LIST(RectTransform, _mapPositionHandles, 2);
  ELEMENT(Image, _mapImage);
  ELEMENT(SceneObject, _playerArrow);
  ELEMENT(MapNavigationTargetIcon, _naviTargetIcon);
  ELEMENT(SceneObject, _mapLineNaviObj);
  // The map itself, and the sign in its corner.
  ELEMENT(Button, _fullMapButton);
  ELEMENT(Button, _enlargeButton);
  ELEMENT(Button, _finishNaviButton);
  ELEMENT(Button, _foldButton);
  TUNED(float, _lerpParam, 8);
  TUNED(bool, _isDefaultOpen, false);

  Ref<SideMenuAnimation> _animation;
  // The latest way, in or out.
  CancelSource _moving;
  const MasterWorld* _currentWorld = nullptr;
  std::shared_ptr<const MapSettings> _mapSettings;
  std::vector<Ref<MiniMapSpotIcon>> _spotIcons;
  bool _isOpen = false;
  bool _isOnDragging = false;
  bool _inChase = false;
};

}  // namespace Zorvan
