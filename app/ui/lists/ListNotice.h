#pragma once

#include <functional>
#include <string>

#include "app/text/LocalizedText.h"
#include "app/ui/loading/Spinner.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

enum class ListState {
  Idle,     // not opened yet
  Loading,  // the first rows
  Filled,
  Empty,
  Failed,  // no rows, and the user has been told why
};

// What a list says when it is empty; without a text nothing.
struct EmptyNotice {
  LocalizedText::CatalogueText Text = nullptr;
  std::string Icon;
};

// What a list says in the place of its rows.
class ListNotice : public Component {
 public:
  // Over the list, where the first call that says something makes it. With a way to try again, a
  // list that could not be had offers that.
  static void Show(SceneObject* list, ListState state, const EmptyNotice& nothingHere,
                   std::function<void()> tryAgain = {});

 protected:
  void OnCreate() override;

 private:
  ELEMENT(SceneObject, _empty);
  ELEMENT(Image, _noticeIcon);
  ELEMENT(Text, _noticeText);
  ELEMENT(Button, _retryButton);
  ELEMENT(Spinner, _spinner);
  std::function<void()> _tryAgain;
};

}  // namespace Zorvan
