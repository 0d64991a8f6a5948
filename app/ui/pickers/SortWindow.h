#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/ui/pickers/ScrollSnap.h"
#include "engine/assets/Element.h"
#include "engine/core/Component.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A wheel of sort orders over a screen. It hides until it is opened, and again when the user
// applies an order.
class SortWindow : public Component {
 public:
  void SetOrders(const std::vector<std::string>& names) { _scrollSnap->SetItems(names); }
  void SetSortAction(std::function<void(int index)> action) { _sortAction = std::move(action); }
  // On the present order.
  void Open(int index);

 protected:
  void OnCreate() override;

 private:
  void Dismiss();

  std::function<void(int)> _sortAction;

  ELEMENT(ScrollSnap, _scrollSnap);
  ELEMENT(Button, _sortButton);
  OPTIONAL_ELEMENT(Text, _sortTitleText);
  // Closes it without a change.
  OPTIONAL_ELEMENT(Button, _dismissButton);
};

}  // namespace Zorvan
