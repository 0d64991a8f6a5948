#pragma once

#include <cstdint>

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// An entry on one of the three wheels of a birth date.
struct DOBInputScrollData {
  enum class DateType : std::int32_t { Year, Month, Day };

  DateType Type = DateType::Year;
  int DateOfBirth = 0;
  // Off for a day that the chosen month lacks.
  bool IsActive = true;
  bool IsSelected = false;

  bool operator==(const DOBInputScrollData&) const = default;
};

class DOBInputScrollItem : public ScrollItemBase<DOBInputScrollData> {
 public:
  // The selected entry is larger and darker.
  void UpdateDisplay(bool isSelected);

 protected:
  void OnCreate() override;
  void OnUpdateItemData(const DOBInputScrollData& data) override;

 private:
  ELEMENT(Text, _dateOfBirthText);
};

}  // namespace Zorvan
