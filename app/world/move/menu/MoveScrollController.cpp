/*
 * Gives each of the three lists its row template and the function that builds its rows, then
 * passes reloads and button switching on to them. SetUp only stores these, so OnCreate has to come
 * before ReloadAll, which calls the stored functions.
 */
#include "app/world/move/menu/MoveScrollController.h"

#include "app/text/LocalizedText.h"
#include "app/world/WorldTexts.h"
#include "app/world/move/menu/MoveDestinations.h"

namespace Zorvan {

void MoveScrollController::OnCreate() {
  _cityScrollView->SetUp("Move/City", MoveDestinations::Cities);
  _recommendScrollView->SetUp("Move/PickUp", MoveDestinations::PickUps);
  _liveScrollView->SetUp("Move/Live", MoveDestinations::Lives);
  LocalizedText::Show(_pickUpText, Texts::PickUpText);
}

void MoveScrollController::ReloadAll() {
  _cityScrollView->Refresh();
  _recommendScrollView->Refresh();
}

void MoveScrollController::SetScrollItemButtonEnable(bool isEnable) {
  _recommendScrollView->SetButtonsEnable(isEnable);
  _cityScrollView->SetButtonsEnable(isEnable);
}

}  // namespace Zorvan
