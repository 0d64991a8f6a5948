#pragma once

#include <vector>

#include "app/world/portals/presenters/PortalPresenter.h"
#include "engine/assets/Element.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/WorldText.h"

namespace Zorvan {

// A portal whose whirl, sparks and labels take an authored look for each state:
//   AreaPortalPresenter renderer=surface
//     appearance state=close colorInner=#888 stateLabel=CLOSED enableStateLabel=true
class AreaPortalPresenter : public PortalPresenter {
 public:
  struct AppearanceInfo {
    PortalState State = PortalState::Open;
    Color ColorInner, ColorOuter;
    // Of the labels.
    Color ColorInfo, ColorGlow;
    Gradient ColorParticle;
    std::string StateLabel;
    Color PortalLabelColor;
    bool EnableStateLabel = false;
    bool EnableArrow = false;
  };

  static void AddKind();

  // A state without an appearance changes nothing.
  void SetState(PortalState state) override;
  void SetLiveMarkEnabled(bool isEnabled) override { _liveMarkPortal->SetActive(isEnabled); }
  void ApplyCurrentAppearance(WorldText& text) override;
  // What is called "plate" below the label grows with the text.
  void SetPortalLabel(const std::string& portalLabel) override;
  void SetLabelActive(bool isActive) override { _stateLabel->SetActive(isActive); }

 protected:
  void OnLateFrame() override;

 private:
  void SetAppearance(const AppearanceInfo& info);

  ELEMENT(Renderer, _renderer);
  ELEMENT(ParticleSystem, _particle);
  ELEMENT(WorldText, _stateLabel);
  ELEMENT(WorldText, _portalLabel);
  ELEMENT(SceneObject, _openArrowImageObj);
  ELEMENT(SceneObject, _liveMarkPortal);
  std::vector<AppearanceInfo> _appearanceInfoList;
  const AppearanceInfo* _currentAppearance = nullptr;
  float _whirlAlpha = 1;
  bool _isHidden = false;
};

}  // namespace Zorvan
