#pragma once

#include <functional>
#include <memory>

#include "engine/core/Component.h"
#include "engine/core/Stream.h"

namespace Zorvan {

class NavigationTarget;
struct BuildingArea;
struct MasterArea;

// Knows what the player is being guided to, across scenes, and ends the guiding on arrival.
class NavigationManager : public Component {
 public:
  static constexpr double TargetLoadInterval = 15;

  static NavigationManager& Current();

  // None while navigation is off.
  std::shared_ptr<NavigationTarget> navigationTarget;
  // The next city view opens its minimap again.
  bool isMinimapOpen = false;
  Subject<> OnNavigationStateChanged;

  bool isInNavigation() const { return navigationTarget != nullptr; }
  bool isInNavigationAndMiniMapOpen() const { return isInNavigation() && isMinimapOpen; }
  bool isInNaviAndNotYetOpenMiniMap() const {
    return isInNavigation() && isNotYetOpenMiniMapAfterNaviStart;
  }

  void StartNavigationMode(std::shared_ptr<NavigationTarget> target);
  void FinishNavigationMode() { StartNavigationMode(nullptr); }
  // Ends when the notice has been read.
  Task<> FinishAndShowPopupIfInNavigationModeAsync();

  void OnMiniMapOpen();
  void OnMiniMapClose() { isMinimapOpen = false; }
  // Whoever enters the target's room has arrived. In the streets the distance decides.
  void OnEnterArea(const MasterArea& area);
  void OnEnterBuildingArea(const BuildingArea& buildingArea);
  void OnTitle() { FinishNavigationMode(); }
  // Calls back once for each opening of the minimap, and once for each target.
  void CheckCatchTargetInCity(const std::function<void()>& onCatchTarget);

 protected:
  void OnEachFrame() override;

 private:
  bool isNotYetOpenMiniMapAfterNaviStart = false;
  double _lastTargetLoadAt = 0;
  bool _isCatched = false;
};

}  // namespace Zorvan
