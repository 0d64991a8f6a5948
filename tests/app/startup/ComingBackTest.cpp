#include <limits>

#include "city/handlers/IdServiceVisitor.h"
#include "engine/http/Url.h"
#include "engine/ui/InputField.h"
#include "tests/app/ui/global/GlobalUiTest.h"

namespace Zorvan {
namespace {

enum class Way { FirstLogin, LaterLogin, Link, Logout, Deletion };

struct Journey {
  const char* Name;
  Way Goes;
  // Else a guest, who gets one by linking.
  bool HasId;
};

// Whoever loses the answer to a call on the way in or out of an account, or closes the app while they
// wait for it, gets in again as who they are.
class ComingBackTest : public testing::TestWithParam<Journey> {
 protected:
  // Somebody new in the same city, with a phone of their own.
  struct Person {
    explicit Person(std::string name) : Name(std::move(name)) {}

    const std::string Name;
    const TemporaryFolder Folder;
    std::unique_ptr<Phone> App;
    bool HasId = false;
  };

  void Open(Person& person) {
    person.App.reset();
    person.App = std::make_unique<Phone>(_town, person.Folder.Path());
    person.App->Device().Browser->Visit = IdServiceVisitor(_town, person.Name, "flower");
    ZorvanApp::Start({.APIUrl = "http://city.test", .S3Url = "http://city.test"});
    person.App->GetApp().Scenes().Register(
        "MyRoom", [] { SceneObject::Create("Main")->Add<BareScene>(); });
  }

  static bool IsIn(Person& person) {
    return person.App->SceneName() == "MyRoom" && person.App->CanPress(MenuButton);
  }
  static bool IsAtTitle(Person& person) {
    for (const char* button : {"guestLoginButton", "loginToContinueButton"}) {
      if (person.App->CanPress(button)) return true;
    }
    return false;
  }

  // Whatever the screen asks of somebody who wants to get in.
  static void GoOn(Person& person) {
    Phone& app = *person.App;
    if (app.CanPress("tosAgreement/linkTrigger")) return app.Agree();
    if (app.CanPress("userName")) {
      // What they have entered before is there again.
      app.Find("userName")->GetInChildren<InputField>()->SetText("");
      return app.EnterProfile(person.Name);
    }
    if (app.CanPress("inputButton")) return app.EnterBirthDate();
    for (const char* button : {"okButton", "nextTapButton", "saveButton"}) {
      if (app.CanPress(button)) return app.Press(button);
    }
    if (IsAtTitle(person)) PressLogin(person);
    app.Step(0.1);
  }
  static void GoOnUntil(Person& person, const std::function<bool()>& isThere) {
    for (int steps = 0; !isThere(); ++steps) {
      if (steps > 2000) throw DriveError("stuck; to be read is: " + person.App->ReadScreen());
      GoOn(person);
    }
  }

  static void PressLogin(Person& person) {
    Phone& app = *person.App;
    app.Until([&] { return IsAtTitle(person); }, "the title");
    if (!person.HasId) return app.Tap("guestLoginButton");
    app.Tap(app.CanPress("loginButton") ? "loginButton" : "loginToContinueButton");
  }
  static std::string UserId() { return MainSystem::Instance()->PlayerData->User->ID(); }

  static bool IsLeaving() {
    return GetParam().Goes == Way::Logout || GetParam().Goes == Way::Deletion;
  }
  // Up to where the journey begins.
  void Prepare(Person& person) {
    Open(person);
    person.HasId = GetParam().HasId;
    if (GetParam().Goes == Way::FirstLogin) return;
    GoOnUntil(person, [&] { return IsIn(person); });
    if (!IsLeaving()) Open(person);
  }
  void SetOut(Person& person) {
    Phone& app = *person.App;
    const Way way = GetParam().Goes;
    if (way == Way::Link) person.HasId = true;
    if (!IsLeaving()) return PressLogin(person);
    for (const char* button : {MenuButton, "SideMenuSettingButton/button",
                               way == Way::Logout ? "logoutButton" : "accountDeleteButton"}) {
      app.Tap(button);
      app.Step(1.2);
    }
    app.Tap("okButton");
  }
  static bool HasArrived(Person& person) {
    return IsLeaving() ? IsAtTitle(person) : IsIn(person);
  }

  // In the order in which they are asked.
  std::vector<std::string> CallsOnTheWay() {
    Person person("hana0");
    Prepare(person);
    _town.Script().ForgetRequests();
    SetOut(person);
    GoOnUntil(person, [&] { return HasArrived(person); });
    std::vector<std::string> calls;
    for (const HttpRequest& request : _town.Script().Requests()) {
      const std::string path = Url::Parse(request.Url).Path;
      if (request.Method == "POST" && std::ranges::count(calls, path) == 0) calls.push_back(path);
    }
    // After the way out come those of any title.
    if (IsLeaving()) calls.resize(1);
    return calls;
  }

  // The same trouble at one call after the other: each time the user begins again.
  void TravelWith(const CityScript::Answer& trouble,
                  const std::function<void(Person&)>& beginAgain) {
    const std::vector<std::string> calls = CallsOnTheWay();
    Person person("hana1");
    Prepare(person);
    const std::string former = UserId();
    SetOut(person);
    for (const std::string& call : calls) {
      SCOPED_TRACE(call);
      _town.Script().ForgetRequests();
      _town.Script().Always(call, trouble);
      GoOnUntil(person, [&] { return !_town.Script().Requests(call).empty() || IsIn(person); });
      beginAgain(person);
      _town.Script().Clear();
    }
    GoOnUntil(person, [&] { return IsIn(person); });

    const UserData& user = *MainSystem::Instance()->PlayerData->User;
    EXPECT_EQ(user.CharacterData->Name.Value(), person.Name);
    EXPECT_EQ(user.IsIDaaSRegistered(), person.HasId);
    if (GetParam().Goes != Way::Deletion && !former.empty()) EXPECT_EQ(UserId(), former);
    _town.Edit([&](Database& db) {
      EXPECT_EQ(db.Number("SELECT count(*) FROM characters WHERE name = ?", person.Name), 1);
    });
  }

  City _town{TestCityOptions()};
  static constexpr const char* MenuButton = "GlobalSideMenuControls/button";
};

TEST_P(ComingBackTest, AfterTheAppWasClosedAtEachCall) {
  TravelWith(CityScript::Late(std::numeric_limits<double>::infinity()),
             [&](Person& person) { Open(person); });
}

TEST_P(ComingBackTest, AfterTheAnswerToEachCallWasLost) {
  TravelWith(CityScript::Lost(), [&](Person& person) {
    GoOnUntil(person, [&] { return person.App->IsTextShown("リトライ") || IsIn(person); });
    if (IsIn(person)) return Open(person);
    person.App->Tap("cancelButton");
  });
}

INSTANTIATE_TEST_SUITE_P(Ways, ComingBackTest,
                         testing::Values(Journey{"FirstLoginOfAGuest", Way::FirstLogin, false},
                                         Journey{"FirstLoginWithAnId", Way::FirstLogin, true},
                                         Journey{"LaterLoginOfAGuest", Way::LaterLogin, false},
                                         Journey{"LaterLoginWithAnId", Way::LaterLogin, true},
                                         Journey{"LinkOfAGuest", Way::Link, false},
                                         Journey{"LogoutOfAGuest", Way::Logout, false},
                                         Journey{"LogoutWithAnId", Way::Logout, true},
                                         Journey{"DeletionOfAGuest", Way::Deletion, false},
                                         Journey{"DeletionWithAnId", Way::Deletion, true}),
                         [](const auto& info) { return std::string(info.param.Name); });

}  // namespace
}  // namespace Zorvan
