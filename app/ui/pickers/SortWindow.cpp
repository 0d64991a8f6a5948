/*
 * Hides its own object from the start, shows it on Open, and hides it again when an order is
 * applied or the window is dismissed. The choice leaves as the wheel's index, so the receiver has
 * to read it against the same names that SetOrders was given.
 */
#include "app/ui/pickers/SortWindow.h"

#include "app/core/MainSystem.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UiTexts.h"
#include "app/ui/sound/Se.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

void SortWindow::OnCreate() {
  Owner()->SetActive(false);
  LocalizedText::Show(_sortButton->Label(), Texts::AdoptionText);
  _sortButton->AddClickSeEvent(Se::Ok);
  _sortButton->OnClick.AddListener([this] {
    // Hiding comes before the action, so an action that opens the window again isn't undone.
    Owner()->SetActive(false);
    if (_sortAction) _sortAction(_scrollSnap->CurrentIndex());
  });
  if (_sortTitleText) LocalizedText::Show(_sortTitleText, Texts::SortOrderText);
  if (_dismissButton) {
    _dismissButton->GivesWay = false;
    _dismissButton->OnClick.AddListener([this] { Dismiss(); });
  }
  // The back key takes the same way out as the dismiss button and doesn't run the sort action.
  if (const auto& main = MainSystem::Instance()) main->AddBackKeyCover(this, &SortWindow::Dismiss);
}

void SortWindow::Dismiss() {
  PlaySe(Se::Close);
  Owner()->SetActive(false);
}

void SortWindow::Open(int index) {
  Owner()->SetActive(true);
  _scrollSnap->SetTargetPosition(index);
}

}  // namespace Zorvan
