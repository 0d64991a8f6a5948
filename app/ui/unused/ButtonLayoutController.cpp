/*
 * Switches a menu between two levels by showing one set of objects and hiding the other, with the
 * title to match.
 */
#include "app/ui/unused/ButtonLayoutController.h"

#include "app/ui/sound/Se.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

void ButtonLayoutController::OnFirstFrame() {
  // Both titles are read before the click handlers exist, since the first switch overwrites the
  // shown one.
  _rootTitle = TitleText->GetText();
  auto* button = Get<Button>();
  _ownTitle = button->Label()->GetText();
  button->AddClickWithAnimation([this] { Move2NextLayout(true); }, Se::Ok);
  ReturnButton->AddClickWithAnimation([this] { Move2NextLayout(false); });
}

// True opens the lower level, false goes back; the return and close buttons trade places.
void ButtonLayoutController::Move2NextLayout(bool next) {
  for (const auto& button : RootButtons) button->SetActive(!next);
  for (const auto& button : ChildrenButtons) button->SetActive(next);
  ReturnButton->SetActive(next);
  CloseButton->SetActive(!next);
  TitleText->SetText(next ? _ownTitle : _rootTitle);
}

}  // namespace Zorvan
