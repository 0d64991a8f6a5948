#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Callback.h"

namespace Zorvan {

struct MasterArea;

// An area that a moderator may move users to.
class AreaInfoScrollItemDataBase {
 public:
  explicit AreaInfoScrollItemDataBase(const MasterArea& area);

  const MasterArea& Area() const { return *_area; }
  // In its id, or in the name that it had when the row was made; case counts.
  bool IsMatch(std::string_view keyword) const;

  // False for an area without a default spawn point.
  bool IsInteractable;
  bool IsPriority = false;
  Callback<void(const AreaInfoScrollItemDataBase&)> OnSelected;

 private:
  const MasterArea* _area;
  std::vector<std::string> _keyWords;
};

}  // namespace Zorvan
