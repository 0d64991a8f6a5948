/*
 * Steps in the friend list that end by waiting until the screen can be used again, so that a
 * caller may tap at once. SearchFor works in the search dialog, which the caller has opened.
 */
#include "tour/FriendSteps.h"

#include "engine/input/Input.h"
#include "engine/ui/InputField.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

void OpenFriendList(Visitor& visitor) {
  if (!visitor.Find("SideMenuFriendButton")) visitor.Tap(MenuButton);
  visitor.Tap("SideMenuFriendButton/button");
  visitor.WaitUntilReady("newFriendButton");
}

void LeaveFriendList(Visitor& visitor) {
  visitor.Tap("FriendView(Clone)/backButton");
  visitor.WaitUntilReady("SideMenuFriendButton/button");
}

void SearchFor(Visitor& visitor, const std::string& name) {
  visitor.Tap("searchInputField");
  // Two searches may follow each other in one dialog, as FindRiku does, so the last name is
  // cleared before the new one is typed.
  visitor.In([&] { visitor.Find<InputField>("searchInputField")->SetText(""); });
  visitor.Type("searchInputField", name);
  // The key goes down and up in separate steps, so that the app sees both; the search result then
  // has time to settle.
  for (const bool isDown : {true, false}) {
    visitor.In([&] { Input::Current().FeedKey(Key::Enter, isDown); });
    visitor.Step();
  }
  AwaitRest(visitor);
}

}  // namespace Zorvan
