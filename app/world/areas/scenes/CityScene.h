/*
 * Declares the city scene, which keeps its arrival parameters for others to read and watches the
 * connection during the visit.
 */
#pragma once

#include "app/world/areas/AreaArrivalParams.h"
#include "app/world/areas/PublicAreaSceneBase.h"
#include "app/world/maps/FullMapViewParam.h"

namespace Zorvan {

class RoundTripTimeWatcher;

// The streets of the city.
class CityScene : public PublicAreaSceneBase {
 public:
  struct SceneParams : AreaArrivalParams {
    using AreaArrivalParams::AreaArrivalParams;

    FullMapViewParam ToFullMapViewParam() const { return FullMapViewParam::OfCity(AreaId()); }
  };

  // Empty until InitializeAsync has begun.
  const std::shared_ptr<const SceneParams>& GetSceneParams() const { return _sceneParams; }

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;
  void OnInitialized() override;

 protected:
  void OnEachFrame() override;
  GlobalUISetting CreateGlobalUISetting() override {
    // The shared controls without the chat button.
    return WithControls(Remove(SharedControls, ControlType::Chat));
  }
  // Holds a rejoin back while a ReconnectHold is taken.
  Task<> PrepareReconnectAndRejoinAsync(CancelToken token) override;

 private:
  Task<> OnAlertLowRTT();

  std::shared_ptr<const SceneParams> _sceneParams;
  // Made in OnInitialized; a running notice may share it beyond the scene's life.
  std::shared_ptr<RoundTripTimeWatcher> _roundTripTimeWatcher;
};

}  // namespace Zorvan
