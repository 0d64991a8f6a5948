/*
 * Steps the nameplates once a frame, in the Effects phase. A source that registers gets one
 * element made from the template. Step passes a single View through the elements, which carries
 * the frame's limit of repaints from plate to plate, and hides those that the name switcher
 * excludes. After that it sorts the entries, has each plate keep faces clear and at last lets the
 * plates make room for each other in the sorted order. Sources are held as plain pointers and
 * asked in each step, so a source must be unregistered before it dies.
 */
#include "app/ui/global/nameplates/NameplatePanel.h"

#include <algorithm>

#include "app/core/util/ZorvanLayers.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/nameplates/LabelRow.h"
#include "app/ui/global/nameplates/NameplateElement.h"
#include "app/ui/global/nameplates/PlayerNameSwitcher.h"
#include "app/ui/global/nameplates/ScreenUnit.h"
#include "app/user/SignedIn.h"
#include "engine/core/App.h"
#include "engine/render/Camera.h"

namespace Zorvan {

namespace {

constexpr int RepaintsPerFrame = 2;
// Two people side by side don't change places with each breath.
constexpr float ClearlyNearer = 0.4f;

}  // namespace

void NameplatePanel::OnCreate() {
  // After the cameras have moved.
  App::Current().OnPhase(FramePhase::Effects, [panel = Ref(this)] {
    // This stands before the check, so it also happens in frames in which the panel is gone or
    // switched off.
    LabelRow::ClearAll();
    if (panel && panel->IsActiveAndEnabled()) panel->Step();
  });
}

void NameplatePanel::Register(INameplateSource* source) {
  // A source that is refused because the panel is full is not remembered: it gets a plate only if
  // it registers again once there is room.
  if (std::ssize(_elements) >= MaxCount || ElementOf(source)) return;
  auto* element = Template::Instantiate<NameplateElement>("GlobalUI/Nameplate", Owner());
  element->Initialize(source, ShowsSummaries());
  _elements.push_back({source, element});
}

void NameplatePanel::Unregister(INameplateSource* source) {
  // The element is found through its entry, so it must be destroyed before the entry is erased.
  // For an unknown source both steps do nothing.
  if (NameplateElement* element = ElementOf(source)) Destroy(element->Owner());
  std::erase_if(_elements, [source](const Entry& entry) { return entry.Source == source; });
}

NameplateElement* NameplatePanel::ElementOf(const INameplateSource* source) const {
  const auto found = std::ranges::find(_elements, source, &Entry::Source);
  return found == _elements.end() ? nullptr : found->Element.Get();
}

void NameplatePanel::SetCamera(Camera* camera) {
  _camera = camera;
}

bool NameplatePanel::ShowsSummaries() const {
  return _isDisplayUserSummaryUI && SignedIn::Character().IsLiver();
}

void NameplatePanel::DisplayLiverListenerSummaryUI(bool display) {
  // Kept as well as passed on, because Register reads it for the plates that come later. The wish
  // alone is not enough: ShowsSummaries also asks that the signed-in character is a liver.
  _isDisplayUserSummaryUI = display;
  for (const Entry& entry : _elements) {
    if (entry.Source->IsRemote()) entry.Element->DisplayUserSummaryUI(ShowsSummaries());
  }
}

void NameplatePanel::Step() {
  if (_elements.empty()) return;
  const Camera* camera = _camera ? _camera.Get() : Camera::Main();
  // Without the people their names would float alone.
  if (!camera || (camera->CullingMask & ZorvanLayers::PlayerMask) == 0) {
    for (const Entry& entry : _elements) entry.Element->Hide();
    return;
  }

  NameplateElement::View view{.Position = camera->Owner()->Position(),
                              .Forward = camera->Owner()->Forward(),
                              .Rotation = camera->Owner()->Rotation(),
                              .MaxDistanceSqr = MaxDistance * MaxDistance,
                              .UnitAtOneMetre = ScreenUnitAtOneMetre(*camera),
                              .Repaints = RepaintsPerFrame};
  const PlayerNameSwitcher* switcher = GlobalUIManager::Current().PlayerNameSwitcher();
  // A copy, since the loop moves _first while it runs. The remainder below also keeps the index
  // valid when entries have gone since the last frame.
  const std::size_t first = _first;
  for (std::size_t i = 0; i < _elements.size(); ++i) {
    const std::size_t at = (first + i) % _elements.size();
    const Entry& entry = _elements[at];
    // Moves on as long as paints are left, so the next frame begins behind the plate that took the
    // last one. If the plates at 1 and 3 use up both paints, _first ends at 4.
    if (view.Repaints > 0) _first = at + 1;
    if (!switcher || switcher->ShowsNameOf(entry.Source->IsRemote(), entry.Element->IsOfficial())) {
      entry.Element->DoStep(view);
    } else {
      entry.Element->Hide();
    }
  }
  Order(*camera);
  LabelRow::LookForScreens(*camera);
  for (const Entry& entry : _elements) entry.Element->KeepFaceClear(*camera);
  // A loop of its own, because the order decides who stays: those in front are asked first and
  // later ones have to give way.
  for (const Entry& entry : _elements) entry.Element->MakeRoom(*camera);
}

void NameplatePanel::Order(const Camera& camera) {
  const Vector3 eye = camera.Owner()->Position();
  for (Entry& entry : _elements) {
    entry.Distance = Vector3::Distance(eye, entry.Source->Position());
    // Puts those who are looked for ahead of the others within the range: with 30 metres, a friend
    // at 25 counts as -5 and comes before a stranger at 2.
    if (entry.Element->IsLookedFor()) entry.Distance -= MaxDistance;
  }
  // An insertion sort that starts from the last frame's order. An entry moves forward only past
  // one that is more than ClearlyNearer farther away: behind one at 5.0, an entry at 4.8 stays,
  // while one at 4.5 goes in front.
  for (auto next = _elements.begin(); next != _elements.end(); ++next) {
    const auto farther = std::find_if(_elements.begin(), next, [&](const Entry& other) {
      return next->Distance + ClearlyNearer < other.Distance;
    });
    std::rotate(farther, next, next + 1);
  }
}

}  // namespace Zorvan
