/*
 * Gives a portal the authored look for its state, and keeps it out of the camera's way. AddKind
 * registers the fields that fill the appearance list; SetState picks the first entry for a state,
 * and SetAppearance spreads it over whirl, sparks and labels. The chosen entry is remembered, so
 * that other texts can take the same colours later. Apart from that, each late frame fades the
 * whirl or hides the renderers, depending on where the main camera stands.
 */
#include "app/world/portals/presenters/AreaPortalPresenter.h"

#include <algorithm>
#include <map>

#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void AreaPortalPresenter::AddKind() {
  using Info = AppearanceInfo;
  const auto setState = [](Info& info, const std::string& name) {
    static const std::map<std::string, PortalState> states = {
        {"open", PortalState::Open},
        {"close", PortalState::Close},
        {"full", PortalState::FullParticipant}};
    // The lookup throws for a name that is not in the map, so a misspelt state fails instead of
    // passing as Open.
    info.State = states.at(name);
  };
  ComponentKinds::Add<AreaPortalPresenter>("AreaPortalPresenter")
      .Group("appearance", &AreaPortalPresenter::_appearanceInfoList,
             Fields<Info>()
                 .With<std::string>("state", setState)
                 .Field("colorInner", &Info::ColorInner)
                 .Field("colorOuter", &Info::ColorOuter)
                 .Field("colorInfo", &Info::ColorInfo)
                 .Field("colorGlow", &Info::ColorGlow)
                 .Field("colorParticle", &Info::ColorParticle)
                 .Field("stateLabel", &Info::StateLabel)
                 .Field("portalLabelColor", &Info::PortalLabelColor)
                 .Field("enableStateLabel", &Info::EnableStateLabel)
                 .Field("enableArrow", &Info::EnableArrow));
}

void AreaPortalPresenter::SetState(PortalState state) {
  const auto info = std::ranges::find(_appearanceInfoList, state, &AppearanceInfo::State);
  if (info != _appearanceInfoList.end()) SetAppearance(*info);
}

void AreaPortalPresenter::SetPortalLabel(const std::string& portalLabel) {
  constexpr Vector2 Margin{0.34f, 0.1f};
  _portalLabel->SetText(portalLabel);
  SceneObject* plate = _portalLabel->Owner()->FindChild("plate");
  if (!plate) return;
  // A text of 2 by 0.3 gives a scale of 2.34 by 0.4, which fits a plate authored at size 1. For an
  // empty text the margin alone would remain, hence the switch below.
  const Vector2 size = _portalLabel->Size() + Margin;
  plate->SetLocalScale({size.X, size.Y, 1});
  plate->SetActive(!portalLabel.empty());
}

// The camera of somebody who backs up to the gate, or has just come out of it, passes through it,
// and would see only the whirl, or the rim right before it.
void AreaPortalPresenter::OnLateFrame() {
  constexpr float Margin = 0.3f, HiddenWithin = 1.6f, ClearWithin = 4, WholeFrom = 6;
  const Camera* camera = Camera::Main();
  if (!camera) return;
  const Vector3 toCamera = camera->Owner()->Position() - Owner()->Position();
  // The product is the camera's distance in front of the gate, along its forward axis. A camera
  // 0.2 in front still counts as behind, as it is about to pass through.
  const bool isBehind = Vector3::Dot(toCamera, Owner()->Forward()) < Margin;
  // Behind the gate the whirl is clear up to a distance of 4, half there at 5 and whole from 6 on.
  // In front it is whole at any distance.
  const float alpha = isBehind ? Math::SmoothStep(ClearWithin, WholeFrom, toCamera.Length()) : 1;
  // The exchange compares with the last frame's value, so the material is touched only when the
  // alpha changes.
  if (std::exchange(_whirlAlpha, alpha) != alpha)
    _renderer->OwnMaterial()->SetFloat("_Alpha", alpha);
  // Height is left out: a camera 3 above the gate and 1 behind it is at 1, within 1.6, and hides
  // the portal.
  const bool isHidden = isBehind && toCamera.WithY(0).Length() < HiddenWithin;
  if (std::exchange(_isHidden, isHidden) == isHidden) return;
  for (Renderer* each : Owner()->AllInChildren<Renderer>(true)) each->SetEnabled(!isHidden);
}

void AreaPortalPresenter::SetAppearance(const AppearanceInfo& info) {
  // Points into _appearanceInfoList, so the list must not grow or be replaced while this is in
  // use.
  _currentAppearance = &info;
  _stateLabel->SetActive(info.EnableStateLabel);
  _openArrowImageObj->SetActive(info.EnableArrow);
  _portalLabel->SetActive(true);
  _renderer->OwnMaterial()->SetColor("_ColorInner", info.ColorInner);
  _renderer->OwnMaterial()->SetColor("_ColorOuter", info.ColorOuter);
  _particle->ColorOverLifetime = info.ColorParticle;
  _stateLabel->SetText(info.StateLabel);
  ApplyCurrentAppearance(*_portalLabel);
  ApplyCurrentAppearance(*_stateLabel);
}

void AreaPortalPresenter::ApplyCurrentAppearance(WorldText& text) {
  // Before the first state is applied there are no colours to lend, and the text keeps its own.
  if (!_currentAppearance) return;
  text.OwnMaterial()->SetColor("_FaceColor", _currentAppearance->ColorInfo);
  text.OwnMaterial()->SetColor("_GlowColor", _currentAppearance->ColorGlow);
}

}  // namespace Zorvan
