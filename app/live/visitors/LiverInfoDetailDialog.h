/*
 * Declares a dialog that is opened with a row of the visitor list and loads the rest by that row's
 * character id.
 */
#pragma once

#include "app/live/visitors/LiverInfoDetailLogScrollItem.h"
#include "app/live/visitors/LiverInfoUserScrollItem.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/LoopList.h"

namespace Zorvan {

// What the city tells a performer about one of her visitors.
class LiverInfoDetailDialog : public BaseDialog<LiverInfoDetailDialog> {
 public:
  struct Argument {
    // Held by value, so the argument does not depend on the list keeping its row.
    LiverInfoUserScrollData ScrollData;
  };

 protected:
  void Initialize(const Argument& argument);

 private:
  // The id is taken by value because the coroutine goes on after Initialize has returned.
  Task<> LoadLogAsync(std::string characterId);
  Task<> LoadProfileAsync(std::string characterId);

  ELEMENT(Button, _buttonClose);
  ELEMENT(SceneObject, _gameObjectOffline);
  ELEMENT(SceneObject, _gameObjectOnline);
  ELEMENT(Image, _imageHeader);
  ELEMENT(Image, _imageIcon);
  ELEMENT(Text, _textName);
  ELEMENT(Text, _textID);
  ELEMENT(Text, _textDescription);
  ELEMENT(Text, _textInfo);
  ELEMENT(LoopList<LiverInfoDetailLogScrollItem>, _scroll);
};

}  // namespace Zorvan
