#pragma once

#include <memory>
#include <optional>
#include <stdexcept>

#include "app/core/SceneMainBase.h"
#include "app/core/areas/IAreaSessions.h"
#include "app/core/scene/AreaSceneParams.h"
#include "app/core/scene/GlobalUISetting.h"
#include "app/ui/MainServices.h"

namespace Zorvan {

// Base of the scenes in which the player is in one area of the city.
//   Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override {
//     const auto params = Enter<SceneParams>(param);
//     …
//     co_await JoinAsync(AreaSession::OfArea(AreaRecord().Id), token);
//   }
class MasterAreaControlSceneBase : public SceneMainBase, protected MainServices {
 public:
  const MasterArea& AreaRecord() const { return *_areaRecord; }

  void OnInitialized() override;
  void OnFormatted() override;
  Task<> LeaveLiveServiceAsync(CancelToken token) override;
  // What the scene wants, as far as the area allows it.
  std::optional<GlobalUISetting> GetGlobalUISetting() override;

 protected:
  // Everything but the turn to landscape, and what of it makes sense without other players.
  static constexpr ControlType SharedControls =
      ControlType::Menu | ControlType::Motion | ControlType::Microphone | ControlType::Camera |
      ControlType::Chat | ControlType::HUD | ControlType::NameSwitcher | ControlType::LiverGift |
      ControlType::Live | ControlType::FPPCamera | ControlType::TextEmote;
  static constexpr ControlType LonelyControls = ControlType::Menu | ControlType::Motion |
                                                ControlType::Camera | ControlType::HUD |
                                                ControlType::FPPCamera | ControlType::TextEmote;

  void OnCreate() override;
  virtual GlobalUISetting CreateGlobalUISetting() {
    return {.EnableOnScreenControl = true, .EnableElPanel = true, .Control = SharedControls};
  }

  // Makes the parameters' area the player's own. Parameters of another scene make the change fail.
  template <class TParams>
  std::shared_ptr<const TParams> Enter(const SceneParamPtr& param) {
    auto params = std::dynamic_pointer_cast<const TParams>(param);
    if (!params) throw std::invalid_argument("these are no parameters of " + Name());
    EnterArea(params->MasterArea);
    return params;
  }
  // Ends as cancelled when the session can't be joined.
  Task<> JoinAsync(AreaSession session, CancelToken token);

 private:
  void EnterArea(Box<MasterArea> area);

  Box<MasterArea> _areaRecord;
  int _sleepTimeout = 0;
  bool _isInSession = false;
};

}  // namespace Zorvan
