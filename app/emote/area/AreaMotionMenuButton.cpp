/*
 * Runs the action it was given on a tap and stays disabled if that answers false, until Show is
 * called again.
 */
#include "app/emote/area/AreaMotionMenuButton.h"

#include "app/emote/EmoteTexts.h"
#include "app/ui/pictures/PictureSlot.h"
#include "engine/core/AtEnd.h"

namespace Zorvan {

void AreaMotionMenuButton::OnCreate() {
  RoundControl::OnCreate();
  SetLook("star", Texts::AreaMotionText);
}

void AreaMotionMenuButton::Show(const std::string& iconAssetPath, Action onClick) {
  _onClick = std::move(onClick);
  // Has to come before SetInteractable, which keeps a spent button disabled.
  _isSpent = false;
  SetInteractable(true);
  SetActive(true);
  PictureSlot::Show(_picture, PictureSource::Asset(iconAssetPath));
}

Task<> AreaMotionMenuButton::OnClickInternal() {
  SetInteractable(false);
  // Runs after _isSpent is assigned below, because locals are destroyed when the body ends. An
  // action that throws leaves _isSpent false, so the button comes back.
  const AtEnd again([this] {
    if (!IsDestroyed()) SetInteractable(true);
  });
  _isSpent = !co_await _onClick();
}

}  // namespace Zorvan
