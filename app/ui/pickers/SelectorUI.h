/*
 * Pairs a list of values with a wheel of their titles, so that the wheel's index is also the index
 * of a value. The values and the function that names them are both kept, because a change of
 * language builds the titles again. Moving the wheel and pressing the button end in the same
 * helper, which looks up the value at the present index and hands it to the listener.
 */
#pragma once

#include <algorithm>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/pickers/ScrollSnap.h"
#include "app/ui/sound/Se.h"
#include "engine/assets/Element.h"
#include "engine/core/Component.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A wheel over values of any kind, with a button that takes the one it stands on.
//   ELEMENT(SelectorUI<Order>, _orderSelector);
//   _orderSelector->SetDataList(orders, [](Order order) { return ToLabel(order); });
template <class T>
class SelectorUI : public Component {
 public:
  std::function<void(const T&)> OnDecide;
  std::function<void(const T&)> OnSelectionChanged;

  // The title function runs again at each change of language, so whatever it captures has to stay
  // valid as long as the selector.
  void SetDataList(std::vector<T> values, std::function<std::string(const T&)> toTitle) {
    _values = std::move(values);
    _toTitle = std::move(toTitle);
    UpdateDisplay();
  }
  // An unknown value selects the first one.
  void SetSelected(const T& value) {
    // The search covers the values of the last SetDataList, so that call comes first. In {5, 7, 9}
    // the value 7 gives position 1.
    const auto found = std::ranges::find(_values, value);
    SetTargetPosition(found == _values.end() ? 0 : static_cast<int>(found - _values.begin()));
  }
  void SetTargetPosition(int index) { _scrollSnap->SetTargetPosition(index); }
  // Hides without a choice.
  void Dismiss() {
    PlaySe(Se::Close);
    SetActive(false);
  }
  std::optional<T> CurrentSelectedData() const {
    if (_values.empty()) return std::nullopt;
    return _values[_scrollSnap->CurrentIndex()];
  }

 protected:
  void OnCreate() override {
    _scrollSnap->OnLerpComplete = [this] { Tell(OnSelectionChanged); };
    _decideButton->AddClickSeEvent(Se::Ok);
    _decideButton->OnClick.AddListener([this] { Tell(OnDecide); });
    LocalizedText::Show(_decideButton->Label(), Texts::DecisionText);
    // The titles follow the language as well.
    UserLanguage().Subscribe(this, [this] { UpdateDisplay(); });
  }

 private:
  // Before SetDataList there are no values, so the loop doesn't call the title function, which is
  // still empty then.
  void UpdateDisplay() {
    std::vector<std::string> titles;
    for (const T& value : _values) titles.push_back(_toTitle(value));
    _scrollSnap->SetItems(titles);
  }
  void Tell(const std::function<void(const T&)>& listener) const {
    // This is a copy, so a listener may replace the list while it runs. An empty list gives no
    // value, and then the listener isn't called.
    const std::optional<T> value = CurrentSelectedData();
    if (listener && value) listener(*value);
  }

  std::vector<T> _values;
  std::function<std::string(const T&)> _toTitle;

  ELEMENT(ScrollSnap, _scrollSnap);
  ELEMENT(Button, _decideButton);
};

}  // namespace Zorvan
