/*
 * Makes a tab from the "IconTab" template and colours its parts by the toggle's value. OnCreate
 * calls ShowValue itself, so that a new tab has the right look before its value first changes.
 */
#include "app/ui/tabs/TabToggle.h"

#include "engine/assets/Template.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

TabToggle* TabToggle::Create(std::string name, std::string icon,
                             LocalizedText::CatalogueText caption, SceneObject* parent) {
  auto* tab = Template::Instantiate<TabToggle>("IconTab", parent);
  tab->Owner()->SetName(std::move(name));
  tab->SetLook(std::move(icon), caption);
  return tab;
}

void TabToggle::BuildParts() {
  Owner()->GetOrAdd<Graphic>();
}

void TabToggle::OnCreate() {
  Toggle::OnCreate();
  ShowValue();
}

void TabToggle::SetLook(std::string icon, LocalizedText::CatalogueText caption) {
  // Needs an "icon" child with an Image, whereas ShowValue also copes with a template that has
  // none.
  Owner()->FindChild("icon")->Get<Image>()->SetIcon(std::move(icon));
  SetCaption(caption);
}

void TabToggle::SetCaption(LocalizedText::CatalogueText caption) {
  LocalizedText::Show(GetInChildren<Text>(true), caption);
}

void TabToggle::SetUsable(bool isUsable) {
  SetInteractable(isUsable);
  // The group fades the whole tab at once and is added on first use.
  Owner()->GetOrAdd<CanvasGroup>()->Alpha = isUsable ? 1 : 0.35f;
}

SceneObject* TabToggle::GetNotification() const {
  return Owner()->FindChild("notification");
}

void TabToggle::SetNotificationShowState(bool isShown) {
  GetNotification()->SetActive(isShown);
}

void TabToggle::ShowValue() {
  const Theme& theme = Theme::Current();
  SceneObject* mark = Owner()->FindChild("mark");
  if (mark) mark->SetActive(IsOn());
  // White is legible only on the full colour.
  const bool isPale = mark && mark->Get<Graphic>()->GetColor() == theme.AccentPale;
  // Off gives InkSoft. On gives Accent over a mark in the pale accent colour, and OnAccent over a
  // mark of another colour or without a mark.
  const Color ink = !IsOn() ? theme.InkSoft : isPale ? theme.Accent : theme.OnAccent;
  if (Text* caption = GetInChildren<Text>(true)) caption->SetColor(ink);
  if (SceneObject* icon = Owner()->FindChild("icon")) icon->Get<Image>()->SetColor(ink);
}

}  // namespace Zorvan
