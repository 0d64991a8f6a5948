/*
 * Turns pointer events into looks and clicks. Touch handlers go through React, which respects
 * _hasFeedback, while disabling calls Show directly, so that icons without touch feedback still
 * look disabled. A press sets _downNow, which stays set after the release until a deselect or a
 * cancel clears it.
 */
#include "app/ui/unused/UIIcon.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

UIIcon::UIIcon() {
  const StateColors colors;
  Feedback.Type = Transition::ColorTint | Transition::SpriteSwap;
  // The order must follow IconLook, since Transition::Show picks the colour by the look's number.
  Feedback.Colors = {colors.Normal, colors.Highlighted, colors.Pressed, colors.Selected, colors.Disabled};
}

void UIIcon::BuildParts() {
  const Theme& theme = Theme::Current();
  auto* rect = RectTransform::Of(Owner());
  if (!rect->HasGivenSize()) rect->SetSize({theme.IconSize, theme.IconSize});
  if (!Get<Graphic>()) Owner()->Add<Image>()->SetColor(theme.Accent);
}

void UIIcon::OnInteractable(bool interactable) {
  // The next touch brings another look back.
  if (!interactable) Show(IconLook::Disabled);
}

void UIIcon::OnPointerClick(PointerEvent& event) {
  if (!IsInteractable()) return;
  React(IconLook::Selected);
  // Selecting comes before the listeners run, so a listener that selects something else has the
  // last word.
  EventSystem::Current().SetSelected(Owner());
  OnClick.Invoke();
}

std::vector<Rect> UIIcon::KeyboardStops() {
  if (!IsInteractable()) return {};
  return {RectTransform::Of(Owner())->WorldRect()};
}

void UIIcon::OnPointerDown(PointerEvent& event) {
  if (!IsInteractable()) return;
  _downNow = true;
  React(IconLook::Pressed);
}

void UIIcon::OnPointerUp(PointerEvent& event) {
  // A release counts only after a press on this icon, not when the pointer went down elsewhere.
  if (!IsInteractable() || !_downNow) return;
  React(IconLook::Pressed);
  if (_hasFeedback) Feedback.Burst();
}

void UIIcon::OnPointerEnter(PointerEvent& event) { React(IconLook::Highlighted); }

void UIIcon::OnPointerExit(PointerEvent& event) {
  // Once pressed, the icon keeps its look when the pointer leaves.
  if (!_downNow) React(IconLook::Normal);
}

void UIIcon::OnDeselect() {
  _downNow = false;
  React(IconLook::Normal);
}

void UIIcon::React(IconLook look) {
  if (_hasFeedback) Show(look);
}

void UIIcon::Show(IconLook look) {
  // Looked up at the first show because BuildParts may add the graphic after construction; a
  // target set by the owner is kept.
  if (!Feedback.TargetGraphicIcon) Feedback.TargetGraphicIcon = Get<Graphic>();
  Feedback.Show(look);
}

}  // namespace Zorvan
