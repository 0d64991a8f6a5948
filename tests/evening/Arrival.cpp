/*
 * Plays the title screen's scripts by the names of its controls, from the first tap to the place
 * where a visitor begins. Guests and owners of an ID share the small steps for name, birth date
 * and download, but in a different order, since the screens ask in a different order. A step waits
 * for a known control or text before it goes on, so a changed text stops the script there.
 */
#include "tests/evening/Arrival.h"

#include "city/handlers/IdServiceVisitor.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/platform/Platform.h"
#include "tour/AtHome.h"

namespace Zorvan {

namespace {

void TapAll(Visitor& visitor, std::initializer_list<const char*> controls) {
  for (const char* control : controls) visitor.Tap(control);
}

void EnterName(Visitor& visitor, const std::string& name) {
  visitor.WaitFor("userName");
  visitor.Type("userName", name);
  // The form drops what follows the choice of a field too closely.
  visitor.Step(0.5);
  TapAll(visitor, {"createUser/okButton", "confirmUser/okButton"});
}

void EnterBirthDate(Visitor& visitor) {
  TapAll(visitor, {"inputButton", "finishButton", "okButton"});
  visitor.WaitForText("変更はできません");
  visitor.Tap("okButton");
}

void AgreeToDownload(Visitor& visitor) {
  visitor.WaitForText("ダウンロード容量");
  visitor.Tap("okButton");
}

// Visit is set before the tap, so that the login finds it in place. It is set inside In, because
// Platform::Current() has to be this visitor's platform and not that of another app in the
// process.
void TapLogin(City& city, Visitor& visitor, const std::string& idName) {
  visitor.In([&] {
    Platform::Current().Device().Browser->Visit = IdServiceVisitor(city, idName, "flower");
  });
  visitor.Tap("loginButton");
}

void SignUpAsGuest(Visitor& visitor, const std::string& name) {
  TapAll(visitor, {"guestLoginButton", "tosAgreement/linkTrigger", "privacyAgreement/linkTrigger",
                   "elAgreement/linkTrigger", "okButton"});
  EnterName(visitor, name);
  EnterBirthDate(visitor);
  AgreeToDownload(visitor);
}

}  // namespace

void RegisterAsGuest(Visitor& visitor, const std::string& name) {
  SignUpAsGuest(visitor, name);
  SettleAtHome(visitor);
}

// Ends at the arrival and not at home, so the caller has to play the tour before any step that
// needs the own room.
void RegisterAtTheExpo(Visitor& visitor, const std::string& name) {
  SignUpAsGuest(visitor, name);
  visitor.WaitForText("みなも万博に入ります");
  visitor.Tap("okButton");
  visitor.WaitForArrival();
}

void RegisterWithId(City& city, Visitor& visitor, const std::string& name) {
  TapLogin(city, visitor, name);
  EnterBirthDate(visitor);
  EnterName(visitor, name);
  AgreeToDownload(visitor);
  TapAll(visitor, {"nextTapButton", "nextTapButton", "okButton", "saveButton"});
  visitor.WaitForText("作成確認");
  visitor.Tap("okButton");
  SettleAtHome(visitor);
}

void SignInWithId(City& city, Visitor& visitor, const std::string& name) {
  TapLogin(city, visitor, name);
  AgreeToDownload(visitor);
  SettleAtHome(visitor);
}

void ComeBack(Visitor& visitor) {
  visitor.Until(
      [&] {
        // The title may have found the city closed.
        if (visitor.CanPress("OkCancelDialog(Clone)/okButton"))
          visitor.Press("OkCancelDialog(Clone)/okButton");
        return visitor.CanPress("loginToContinueButton") || visitor.CanPress("guestLoginButton");
      },
      "the title");
  // Asked again after the wait, which ends for either button and does not tell which one it was.
  const bool hasId = visitor.CanPress("loginToContinueButton");
  visitor.Tap(hasId ? "loginToContinueButton" : "guestLoginButton");
  SettleAtHome(visitor);
}

}  // namespace Zorvan
