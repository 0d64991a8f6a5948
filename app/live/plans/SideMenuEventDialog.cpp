/*
 * Fills one dialog with one of three editors, for the floor, for a start or end date, or for the
 * moderators, as the menu type of the argument says. Initialize first stores the opening values as
 * the result, then shows the matching editor and subscribes to its decision. A decision closes the
 * dialog with a new result; the close button leaves the stored one in place.
 */
#include "app/live/plans/SideMenuEventDialog.h"

#include "app/live/LiveTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void SideMenuEventDialog::Initialize(const Argument& argument) {
  using MenuType = SideMenuEventController::MenuType;
  const MenuType type = argument.MenuType;
  const bool isEnd = type == MenuType::EndDate;
  const bool isDate = isEnd || type == MenuType::StartDate;
  const DateTime date = isEnd ? argument.DefaultEndAt : argument.DefaultStartAt;
  // There is a single date in the result, so it holds the end for EndDate and the start for every
  // other type. This has to be set before the close button can be pressed, as Close() passes no
  // values.
  SetResult({date, argument.ModeratorList, argument.DefaultMasterArea});
  _eventManageFloorEdit->SetActive(type == MenuType::Floor);
  _eventManageDateEdit->SetActive(isDate);
  _eventManageModeratorEdit->SetActive(type == MenuType::Moderator);
  LocalizedText::Show(_titleText, type == MenuType::Floor ? Texts::EventChooseFloorText
                                  : isEnd                 ? Texts::EventChooseEndText
                                  : isDate                ? Texts::EventChooseStartText
                                                          : Texts::EventChooseModeratorText);
  if (type == MenuType::Floor) EditFloor(argument);
  if (isDate) EditDate(date);
  if (type == MenuType::Moderator) EditModerators(argument);
  LocalizedText::Show(_closeButton->Label(), Texts::CloseText);
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
}

void SideMenuEventDialog::EditFloor(const Argument& argument) {
  _eventManageFloorEdit->Initialize(argument.ForumEventMasterArea);
  // Each editor's answer fills only its own field and leaves the others at their defaults, so the
  // caller must read just the field that belongs to the menu type it asked for.
  _eventManageFloorEdit->SelectFloorSubject.Subscribe(
      this, [this](const MasterArea* area) { CloseWith({.FloorMaster = area}); });
}

void SideMenuEventDialog::EditDate(DateTime date) {
  _eventManageDateEdit->Initialize(date);
  _eventManageDateEdit->SelectDateTimeSubject.Subscribe(
      this, [this](DateTime chosen) { CloseWith({.SelectDate = chosen}); });
}

void SideMenuEventDialog::EditModerators(const Argument& argument) {
  const MasterArea* area = argument.DefaultMasterArea;
  // The limit is 0 both without an area and for an area that has no limit set.
  _eventManageModeratorEdit->Initialize(argument.ModeratorList,
                                        area ? area->ForumAreaModeratorLimit.value_or(0) : 0);
  _eventManageModeratorEdit->DecideSubject.Subscribe(
      this, [this](const auto& moderators) { CloseWith({.ModeratorList = moderators}); });
}

}  // namespace Zorvan
