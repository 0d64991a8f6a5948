/*
 * Fills one entry of a birth date wheel with its number and unit, aligned so that the three wheels
 * read as one date. A change of the user's language fills the entry again, as unit and alignment
 * both depend on it. Selection and activity change only size and opacity.
 */
#include "app/ui/pickers/DOBInputScrollItem.h"

#include "app/masterdata/Localized.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"

namespace Zorvan {

namespace {

// The three wheels stand close together around the middle one.
HorizontalAlignment AlignmentOf(DOBInputScrollData::DateType type) {
  using enum DOBInputScrollData::DateType;
  switch (type) {
    // The first of each pair suits wheels that stand year, month, day; the second suits month,
    // day, year.
    case Year: return Localized(HorizontalAlignment::Right, HorizontalAlignment::Left);
    case Month: return Localized(HorizontalAlignment::Center, HorizontalAlignment::Right);
    case Day: return Localized(HorizontalAlignment::Left, HorizontalAlignment::Center);
  }
  return HorizontalAlignment::Center;
}

// Where a larger text stays: it is still in line with those above and below.
Vector2 EdgeOf(HorizontalAlignment alignment) {
  // A pivot on the aligned edge keeps that edge still: left-aligned and 100 wide, a text at scale
  // 1.2 grows by 20, to the right only.
  switch (alignment) {
    case HorizontalAlignment::Left: return {0, 0.5f};
    case HorizontalAlignment::Right: return {1, 0.5f};
    default: return {0.5f, 0.5f};
  }
}

std::string UnitOf(DOBInputScrollData::DateType type) {
  switch (type) {
    case DOBInputScrollData::DateType::Year: return Texts::YearText();
    case DOBInputScrollData::DateType::Month: return Texts::MonthText();
    case DOBInputScrollData::DateType::Day: return Texts::DayText2();
  }
  return "";
}

}  // namespace

void DOBInputScrollItem::OnCreate() {
  UserLanguage().Subscribe(this, [this] {
    if (Row()) OnUpdateItemData(*Row());
  });
}

void DOBInputScrollItem::OnUpdateItemData(const DOBInputScrollData& data) {
  _dateOfBirthText->SetText(std::to_string(data.DateOfBirth) + UnitOf(data.Type));
  const HorizontalAlignment alignment = AlignmentOf(data.Type);
  _dateOfBirthText->SetAlignment(alignment);
  RectTransform::Of(_dateOfBirthText->Owner())->SetPivot(EdgeOf(alignment));
  UpdateDisplay(data.IsSelected);
}

void DOBInputScrollItem::UpdateDisplay(bool isSelected) {
  // Without a row the entry looks inactive: opacity 0.5 and scale 1.
  const bool isActive = Row() && Row()->IsActive;
  // An inactive entry stays small even when selected.
  const bool isLarge = isActive && (isSelected || Row()->IsSelected);
  _dateOfBirthText->SetColor(Color(0.2f, 0.2f, 0.2f, isLarge ? 1 : isActive ? 0.8f : 0.5f));
  _dateOfBirthText->Owner()->SetLocalScale(Vector3::One() * (isLarge ? 1.2f : 1));
}

}  // namespace Zorvan
