#include "city/handlers/IdServiceVisitor.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/platform/Platform.h"
#include "tour/AtHome.h"
#include "tour/Chapters.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

void Agree(Tour& tour) {
  tour.WaitFor("tosAgreement");
  tour.Show("terms");
  for (const char* document : {"tosAgreement", "privacyAgreement", "elAgreement"}) {
    tour.Press(std::string(document) + "/linkTrigger");
  }
  tour.Show("terms-accepted");
  tour.Press("okButton");
}

void EnterProfile(Tour& tour, const std::string& name, const std::string& greeting) {
  tour.Type("userName", name);
  tour.Type("bodyInput", greeting);
  tour.Show("profile");
  tour.Press("createUser/okButton");
  tour.Show("profile-confirmation");
  tour.Press("confirmUser/okButton");
}

void EnterBirthDate(Tour& tour) {
  tour.Press("inputButton");
  tour.Show("birth-date");
  tour.Press("finishButton");
  tour.Press("okButton");
  tour.Show("birth-date-confirmation");
  tour.Press("okButton");
}

void FirstStart(Tour& tour) {
  tour.OpenApp();
  tour.WaitFor("guestLoginButton");
  tour.Show("title");
  tour.Press("guestLoginButton");
  Agree(tour);
  EnterProfile(tour, "ハナ", "はじめまして！");
  EnterBirthDate(tour);
  tour.WaitForText("ダウンロード容量");
  tour.Show("download-question");
  tour.Press("okButton");
  tour.WaitFor("TutorialTips(Clone)/rightButton");
  tour.Show("first-tips");
  SettleAtHome(tour.App());
  tour.Show("first-scene");
}

void ReturningGuest(Tour& tour) {
  tour.OpenApp();
  tour.Press("guestLoginButton");
  SettleAtHome(tour.App());
  tour.Show("first-scene-again");
}

void Maintenance(Tour& tour) {
  tour.OpenApp();
  tour.WaitFor("guestLoginButton");
  tour.Servers().BeginMaintenance("本日15時まで、街の工事をしています。",
                                  "We are rebuilding the city until 3 pm.");
  tour.Press("guestLoginButton");
  tour.WaitForText("15時");
  tour.Show("maintenance");
  tour.Servers().EndMaintenance();
  tour.Press("okButton");
}

void ForcedUpdate(Tour& tour) {
  tour.Servers().RequireAppVersion("9.0.0");
  tour.OpenApp();
  tour.Press("guestLoginButton");
  tour.WaitForText("アップデート");
  tour.Show("update");
  tour.Servers().RequireAppVersion("1.0.0");
}

}  // namespace

void ArriveAsGuest(Tour& tour) {
  tour.ForgetApp();
  tour.OpenApp();
  tour.Press("guestLoginButton");
  for (const char* document : {"tosAgreement", "privacyAgreement", "elAgreement"}) {
    tour.Press(std::string(document) + "/linkTrigger");
  }
  tour.Press("okButton");
  tour.Type("userName", "ミオ");
  tour.App().Step(0.5);
  for (const char* button :
       {"createUser/okButton", "confirmUser/okButton", "inputButton", "finishButton", "okButton"}) {
    tour.Press(button);
  }
  tour.WaitForText("変更はできません");
  tour.Press("okButton");
  tour.WaitForText("ダウンロード容量");
  tour.Press("okButton");
  SettleAtHome(tour.App());
}

void ArriveWithId(Tour& tour, const std::string& account) {
  tour.ForgetApp();
  tour.OpenApp();
  Platform::Current().Device().Browser->Visit = IdServiceVisitor(tour.Servers(), account, "flower");
  for (const char* button : {"loginButton", "inputButton", "finishButton", "okButton"})
    tour.Press(button);
  tour.WaitForText("変更はできません");
  tour.Press("okButton");
  tour.Type("userName", "ハナ");
  tour.App().Step(0.5);
  tour.Press("createUser/okButton");
  tour.Press("confirmUser/okButton");
  tour.WaitForText("ダウンロード容量");
  for (const char* button :
       {"okButton", "nextTapButton", "nextTapButton", "okButton", "saveButton"}) {
    tour.Press(button);
  }
  tour.WaitForText("作成確認");
  tour.Press("okButton");
  SettleAtHome(tour.App());
}

void NewGuest(Tour& tour) {
  FirstStart(tour);
  ReturningGuest(tour);
  Maintenance(tour);
  ForcedUpdate(tour);
}

void IdServiceUser(Tour& tour) {
  tour.ForgetApp();
  tour.OpenApp();
  Platform::Current().Device().Browser->Visit = IdServiceVisitor(tour.Servers(), "sora", "flower");
  tour.Press("loginButton");
  EnterBirthDate(tour);
  EnterProfile(tour, "ソラ", "歌うのが好きです");
  tour.WaitForText("ダウンロード容量");
  tour.Press("okButton");
  for (const char* button : {"nextTapButton", "nextTapButton", "okButton", "saveButton"}) {
    tour.Press(button);
  }
  tour.WaitForText("作成確認");
  tour.Press("okButton");
  SettleAtHome(tour.App());
  tour.Show("first-scene-with-id");
}

void RefusedDownload(Tour& tour) {
  tour.ForgetApp();
  tour.OpenApp();
  tour.Press("guestLoginButton");
  Agree(tour);
  EnterProfile(tour, "リク", "よろしく");
  EnterBirthDate(tour);
  tour.WaitForText("ダウンロード容量");
  tour.Press("cancelButton");
  tour.Press("guestLoginButton");
  tour.WaitForText("ダウンロード容量");
  tour.Show("download-question-again");
}

}  // namespace Zorvan
