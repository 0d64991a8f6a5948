/*
 * Counts a thing as found once its view closes with State 0, and swaps its two scene objects and
 * its score board icon to match.
 */
#include "app/events/expo/pavilion/KeyItem.h"

#include "engine/core/SceneObject.h"

namespace Zorvan {

void KeyItem::OnCreate() {
  InteractableViewObject::OnCreate();
  // The listener below has to outlast a failed try, so that a later one still counts.
  rewriteActions = false;
  OnEndInteract.AddListener([this](CharacterBase*, InteractableView*, int state) {
    if (state == 0) Found();
  });
}

void KeyItem::Become(bool isFound) {
  _isFonunded = isFound;
  SetClickable(false);
  SaveBoolSetting(isFound);
}

void KeyItem::SaveBoolSetting(bool isFound) {
  _preSceneObject->SetActive(!isFound);
  _postSceneObject->SetActive(isFound);
  if (_scoreBoardIcon) _scoreBoardIcon->SetActive(isFound);
}

}  // namespace Zorvan
