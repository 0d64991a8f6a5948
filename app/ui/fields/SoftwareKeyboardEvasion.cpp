/*
 * Keeps a panel above the on-screen keyboard by following its height. KeyboardFollower pins the
 * panel to the bottom edge, locks it, and unlocks it just for its own moves. The two components
 * differ in who picks the panel: one takes its own object's, the other whichever it is asked for.
 */
#include "app/ui/fields/SoftwareKeyboardEvasion.h"

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "engine/core/SceneObject.h"
#include "engine/input/ScreenKeyboard.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

void KeyboardFollower::Follow(RectTransform* panel) {
  // Otherwise the panel followed before would stay locked.
  Release();
  _panel = panel;
  panel->SetAnchors({0, 0}, {1, 0});
  panel->SetPivot({0.5f, 0});
  panel->SetSizeDelta({0, panel->SizeDelta().Y});
  panel->SetAnchoredPosition({});
  panel->SetLocked(true);
  const auto* canvas = panel->Owner()->GetInParents<Canvas>();
  _keyboard = ScreenKeyboard::Current().Height().Subscribe(panel, [panel, canvas](float height) {
    panel->SetLocked(false);
    // A height of 600 at a scale factor of 2 lifts the panel by 300.
    panel->SetAnchoredPosition({panel->AnchoredPosition().X, height / canvas->ScaleFactor()});
    panel->SetLocked(true);
  });
}

void KeyboardFollower::Release() {
  _keyboard.Dispose();
  if (_panel) _panel->SetLocked(false);
  _panel = nullptr;
}

void SoftwareKeyboardEvasion::OnEnabled() { _follower.Follow(RectTransform::Of(Owner())); }

void SoftwareKeyboardMultiEvasionManager::OnCreate() {
  ChangeCurrentUi.AddListener([this](RectTransform* panel) { TargetRectSet(panel); });
  if (!MainSystem::Instance() || !MainSystem::Instance()->SceneTransition) return;
  MainSystem::Instance()->SceneTransition->OnSceneChangeStarted.Subscribe(
      this, [this] { RemoveKeybordEvasionRectTransform(); });
}

void SoftwareKeyboardMultiEvasionManager::TargetRectSet(RectTransform* panel) {
  // Null changes nothing; letting go takes RemoveKeybordEvasionRectTransform.
  if (panel) _follower.Follow(panel);
}

}  // namespace Zorvan
