/*
 * Starts at 0 of 0, passes new counts on to the download display, and leaves either at once or
 * after a slide, both through CloseDialog. Moving the menu is a separate step for the caller, as
 * closing doesn't do it.
 */
#include "app/ui/progress/MiniProgressDialog.h"

#include "app/ui/sound/Se.h"
#include "engine/core/Tween.h"

namespace Zorvan {

namespace {
constexpr float DIALOG_HEIGHT = 200;
constexpr double CLOSE_ANIMATION_DURATION = 0.6;
}  // namespace

void MiniProgressDialog::Initialize() {
  PlaySe(Se::Popup);
  _download->Show(0, 0);
}

void MiniProgressDialog::CloseDialog() {
  Close();
  Destroy(Owner());
}

Task<> MiniProgressDialog::CloseDialogAsync() {
  auto* rect = RectTransform::Of(Owner());
  co_await Animate(this, rect->AnchoredPosition(), Vector2{0, -DIALOG_HEIGHT},
                   CLOSE_ANIMATION_DURATION,
                   [rect](Vector2 place) { rect->SetAnchoredPosition(place); })
      .Wait();
  CloseDialog();
}

void MiniProgressDialog::MoveCreateMenuUi(RectTransform* createMenu, bool isUp) {
  const Vector2 raised{0, 0.08888889f};
  if (isUp) return createMenu->SetAnchorMin(raised);
  // Raising happens at once, but the way back takes as long as the dialog's slide, so the two can
  // move together.
  Animate(createMenu, createMenu->AnchorMin(), Vector2(), CLOSE_ANIMATION_DURATION,
          [createMenu](Vector2 anchor) { createMenu->SetAnchorMin(anchor); });
}

}  // namespace Zorvan
