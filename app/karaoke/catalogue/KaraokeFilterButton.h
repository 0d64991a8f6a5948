#pragma once

#include <vector>

#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

// Shows whether a list of songs is filtered, and lets the user choose the filters.
class KaraokeFilterButton : public Component {
 public:
  // The user has applied others.
  UiEvent<> OnChanged;

  void Init(std::vector<std::int32_t> filterIds);
  // None of them: everything passes.
  const std::vector<std::int32_t>& FilterIds() const { return _filterIds; }

 protected:
  void OnCreate() override;

 private:
  Task<> ChooseAsync();

  std::vector<std::int32_t> _filterIds;

  ELEMENT(Button, _filterButton);
  ELEMENT(SceneObject, _onObject);
  ELEMENT(SceneObject, _offObject);
};

}  // namespace Zorvan
