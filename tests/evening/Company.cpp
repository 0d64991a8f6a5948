/*
 * Scripts what visitors do once they have arrived: leaving and returning home, making friends,
 * chatting, giving presents and furnishing a room. The functions build on one another, with TapAll
 * as the common pace and CloseMenu as the way out of the side menu. Most leave a visitor where the
 * next script can begin, so their order in a test matters. Where two people take part, one side
 * finishes its step and sees it confirmed before the other begins.
 */
#include "tests/evening/Company.h"

#include "app/avatar/character/CharacterBase.h"
#include "tour/AtHome.h"
#include "tour/EditorSteps.h"
#include "tour/FriendSteps.h"
#include "tour/HomeSteps.h"
#include "tour/ItemBoxSteps.h"
#include "tour/MenuSteps.h"

namespace Zorvan {

void CloseMenu(Visitor& visitor) {
  visitor.Tap("header/closeButton");
  // The player stays paused while the menu is up, so a walk that began earlier would go nowhere.
  visitor.Until([&] { return !visitor.Player()->IsPaused(); }, "the end of the menu");
}

void TapAll(Visitor& visitor, std::initializer_list<const char*> controls) {
  for (const char* control : controls) {
    visitor.Tap(control);
    // Nobody taps faster.
    visitor.Step(0.5);
  }
}

void LeaveHome(Visitor& visitor) {
  WalkToTheDoor(visitor);
  visitor.Until(
      [&] {
        // Asked only while something has to be downloaded.
        if (visitor.CanPress("okButton")) visitor.Press("okButton");
        // The condition both answers the question and looks for the new scene, because the
        // question may come late or not at all.
        return visitor.SceneName() == "City";
      },
      "the street");
  Settle(visitor, {"openChatButton", MenuButton}, "the plaza");
}

void GoHomeByMenu(Visitor& visitor) {
  OpenMenu(visitor, "SideMenuMyRoomButton");
  SettleAtHome(visitor);
}

void BecomeFriends(Visitor& one, Visitor& other, const std::string& nameOfOther) {
  OpenFriendList(one);
  one.Tap("newFriendButton");
  SearchFor(one, nameOfOther);
  TapAll(one, {"buttonProfile", "registFriendButton"});
  // The confirmation comes before the other opens the list, so that the request is there to be
  // approved.
  one.WaitForText("フレンド申請を送りました");
  TapAll(one, {"okButton", "NewFriendDialog(Clone)/closeButton"});
  LeaveFriendList(one);
  OpenFriendList(other);
  TapAll(other, {"approvalToggle", "approvalBtn", "okButton", "okButton"});
  LeaveFriendList(other);
  CloseMenu(one);
  CloseMenu(other);
}

void IntroduceOneself(Visitor& visitor, const std::string& text) {
  OpenMenu(visitor, "SideMenuProfileButton");
  TapAll(visitor, {"bodyInput"});
  visitor.Type("bodyInput", text);
  TapAll(visitor, {"okButton"});
  visitor.WaitUntilGone("bodyInput");
}

void SayInChat(Visitor& visitor, const std::string& text) {
  // The chat stays open after a message. A second one finds the input ready and must not look for
  // the button that opens it.
  if (!visitor.CanPress("chatInput")) visitor.Tap("openChatButton");
  visitor.Tap("chatInput");
  visitor.Type("chatInput", text);
  visitor.Tap("sendButton");
}

void HaveAsGuest(Visitor& host, Visitor& guest) {
  host.Tap("inviteButton");
  Settle(host, {"inviteFriendButton"}, "who shall come");
  TapAll(host, {"inviteFriendButton", "MyRoomPublicInviteFriendScrollItem(Clone)",
                "selectedButton", "okButton"});
  host.WaitForArrival();
  host.WaitForText("招待完了");
  host.Tap("okButton");
  // The guest sets out after the host has read that the invitation is complete; earlier there
  // might be no open room to visit.
  VisitAsFriend(guest);
}

void GivePresent(Visitor& visitor, const char* tab, std::int32_t masterItemId) {
  OpenItemBox(visitor);
  // Kept in a local, since TapAll gets a bare pointer into it. For item 6006 the control is
  // "item6006", and it has to lie on the given tab.
  const std::string item = "item" + std::to_string(masterItemId);
  TapAll(visitor, {tab, item.c_str(), "OriginalItemDetailDialog(Clone)/presentButton",
                   "PresentUserScrollItem(Clone)/presentButton",
                   "PresentConfirmationDialog(Clone)/presentButton"});
  visitor.WaitForText("ゆずりました");
  TapAll(visitor, {"okButton", "ItemBoxView(Clone)/backButton"});
  CloseMenu(visitor);
}

void ReceivePresents(Visitor& visitor) {
  OpenItemBox(visitor);
  TapAll(visitor, {"allReceiveButton", "ReceiveListDialog(Clone)/closeButton",
                   "ItemBoxView(Clone)/backButton"});
  CloseMenu(visitor);
}

void PutInRoom(Visitor& visitor, const std::string& picture) {
  // Keeps this visitor's app current for the editor steps. Declared before the editor, it also
  // outlasts it.
  const App::Scope scope(visitor.GetApp());
  EditorSteps editor(visitor);
  editor.Enter();
  editor.Add(picture);
  editor.Tap("decideButton");
  TapAll(visitor, {"saveBtn", "overwriteButton"});
  // Leaving waits for the saved message, so that the room is stored before the editor closes.
  visitor.WaitForText("保存しました");
  TapAll(visitor, {"okButton"});
  visitor.Tap("backBtn");
  visitor.WaitForArrival();
  SettleAtHome(visitor);
}

}  // namespace Zorvan
