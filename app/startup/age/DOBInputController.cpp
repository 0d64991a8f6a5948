/*
 * Fills three wheels with years, months and days and hands the chosen date to OnFinished. OnCreate
 * wires the buttons; OnFirstFrame fills the wheels and then listens to year and month, whose
 * changes set the active days through CheckLastDay. Finish passes the date on before it destroys
 * the panel, while the delete button passes nothing.
 */
#include "app/startup/age/DOBInputController.h"

#include "app/masterdata/Localized.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/gestures/YesKey.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Tween.h"
#include "engine/ui/WayOn.h"

namespace Zorvan {

namespace {

using DateType = DOBInputScrollData::DateType;

constexpr int YearCount = 100;
// Where the wheel of the years stands at first: thirty years ago.
constexpr int FirstYearIndex = 69;
constexpr double SlideSeconds = 0.3;

// Inactive entries stay in the list, so a day keeps its index whatever the month.
std::vector<DOBInputScrollData> Numbers(DateType type, int first, int count, int active = 1000) {
  std::vector<DOBInputScrollData> entries;
  for (int i = 0; i < count; ++i) {
    entries.push_back({.Type = type, .DateOfBirth = first + i, .IsActive = i < active});
  }
  return entries;
}

void Place(const DOBInputScrollRect& wheel, float x, float width) {
  auto* rect = RectTransform::Of(wheel.Owner());
  rect->SetAnchoredPosition({x, rect->AnchoredPosition().Y});
  rect->SetSize(Axis::Horizontal, width);
}

}  // namespace

void DOBInputController::OnCreate() {
  _openButton->AddClickWithAnimation([this] { Slide(true); }, Se::Ok);
  _closeButton->AddClickWithAnimation([this] { Slide(false); }, Se::Cancel);
  _deleteButton->AddClickWithAnimation([this] { Destroy(Owner()); }, Se::Cancel);
  _finishButton->AddClickWithAnimation([this] { Finish(); }, Se::Select);
  _openButton->SetInteractable(false);
  LocalizedText::Show(_deleteButton->Label(), Texts::ErasureText);
  LocalizedText::Show(_finishButton->Label(), Texts::CompletionText);
  UserLanguage().Subscribe(this, [this] { PlaceWheels(); });
  _finishButton->Owner()->Add<WayOn>();
  Owner()->Add<YesKey>();
}

void DOBInputController::OnFirstFrame() {
  // The device's own clock may stand years ago, and whoever is younger would find no year.
  const int year = ServerDateTime::Now().Year();
  // In 2024 the list runs from 1925 to 2024, and index 69 is 1994. It has to be filled before
  // MovePositionAt, which throws beyond the list's end.
  _yearPanel->SetItemData(Numbers(DateType::Year, year - YearCount + 1, YearCount));
  _monthPanel->SetItemData(Numbers(DateType::Month, 1, 12));
  _dayPanel->SetItemData(Numbers(DateType::Day, 1, 31));
  _yearPanel->MovePositionAt(FirstYearIndex);
  // The first move comes before the listeners and checks nothing. The month wheel starts on
  // January, so all 31 days are right.
  _yearPanel->OnSelected.AddListener([this] { CheckLastDay(); });
  _monthPanel->OnSelected.AddListener([this] { CheckLastDay(); });
}

void DOBInputController::CheckLastDay() {
  const int days =
      DateTime::DaysInMonth(_yearPanel->SelectedNumber(), _monthPanel->SelectedNumber());
  // For February 2023 indexes 0 to 27 stay active. A day wheel left on 31, index 30, then turns
  // back to 28 by itself.
  _dayPanel->SetItemData(Numbers(DateType::Day, 1, 31, days));
}

void DOBInputController::Finish() {
  OnFinished(_yearPanel->SelectedNumber(), _monthPanel->SelectedNumber(),
             _dayPanel->SelectedNumber());
  Destroy(Owner());
}

// Let down, only the bar with the buttons is left.
void DOBInputController::Slide(bool isOpen) {
  _openButton->SetInteractable(!isOpen);
  _closeButton->SetInteractable(isOpen);
  const float from = _inputPanel->AnchoredPosition().Y;
  const float to = isOpen ? 0 : _operatePanel->Height() - _inputPanel->Height();
  // The Ref is tested at each step because the panel may be destroyed while it still slides.
  Animate(this, from, to, SlideSeconds, [panel = Ref<RectTransform>(_inputPanel)](float y) {
    if (panel) panel->SetAnchoredPosition({0, y});
  });
}

// Year, month, day in Japanese; month, day, year elsewhere.
void DOBInputController::PlaceWheels() {
  // The first value of a pair is the Japanese one. The second values put month at -275, day at 0
  // and year at 275.
  Place(*_yearPanel, Localized(-198, 275), 300);
  Place(*_monthPanel, Localized(54, -275), Localized(200, 300));
  Place(*_dayPanel, Localized(307, 0), Localized(300, 250));
}

}  // namespace Zorvan
