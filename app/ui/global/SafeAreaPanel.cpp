/*
 * Sets the owner's anchors to the safe area as fractions of the screen size, and does so again in
 * any frame where the screen state differs from the last one used.
 */
#include "app/ui/global/SafeAreaPanel.h"

#include <algorithm>
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/device/Device.h"
#include "engine/platform/Platform.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Screen.h"

namespace Zorvan {

SafeAreaPanel::ScreenState SafeAreaPanel::Look() {
  const Screen& screen = Screen::Current();
  return {screen.SafeArea(), Vector2(screen.Width(), screen.Height()), screen.Orientation()};
}

void SafeAreaPanel::OnEnabled() {
  RectTransform::Of(Owner())->Stretch();
  Refresh();
}

void SafeAreaPanel::OnEachFrame() {
  if (NeedRefresh()) Refresh();
}

void SafeAreaPanel::OnDisabled() {
  _last = {};
  if (!IsDestroyed()) RectTransform::Of(Owner())->Stretch();
}

void SafeAreaPanel::Refresh() {
  // Stored before the early returns, so a state without a usable rectangle is not tried again
  // until it changes.
  _last = Look();
  const Rect& safe = _last.SafeArea;
  const Vector2 size = _last.Size;
  if (size.X < 1 || size.Y < 1) return;

  const DeviceScreen& device = *Platform::Current().Device().Screen;
  const float statusBar =
      device.IsStatusBarShown() ? static_cast<float>(device.StatusBarHeight) : 0;
  // Only what the safe area does not already leave free: with a bar of 50 and a height of 2000, a
  // safe height of 1970 gives 20, and 1900 gives 0.
  const float extraTop = std::max(0.f, statusBar - std::trunc(size.Y - safe.Height));
  const Vector2 min{safe.X / size.X, safe.Y / size.Y};
  const Vector2 max{safe.MaxX() / size.X, (safe.MaxY() - extraTop) / size.Y};
  // The negated form also catches NaN; the anchors then stay as they were.
  if (!(min.X >= 0 && min.Y >= 0 && max.X >= 0 && max.Y >= 0)) return;

  auto* rect = RectTransform::Of(Owner());
  rect->SetAnchors(min, max);
  rect->SetOffsetMin({});
  rect->SetOffsetMax({});
}

}  // namespace Zorvan
