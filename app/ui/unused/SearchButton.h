#pragma once

#include "engine/ui/Button.h"

namespace Zorvan {

// Beside a button that starts a search, which is at once and without a sound.
class SearchButton : public Component {
 public:
  UiEvent<> OnSearch;

 protected:
  void OnCreate() override {
    Get<Button>()->OnClick.AddListener([this] { OnSearch.Invoke(); });
  }
};

}  // namespace Zorvan
