#include <limits>
#include <set>

#include "app/user/SignedIn.h"
#include "city/handlers/IdServiceVisitor.h"
#include "engine/http/Url.h"
#include "engine/ui/InputField.h"
#include "tests/app/ui/global/GlobalUiTest.h"
#include "tour/MenuSteps.h"

namespace Zorvan {
namespace {

enum class Trouble { ClosedApp, LostAnswer };

// Whoever loses the answer to a call on the way in or out of an account, or closes the app while
// they wait for it, gets in again as who they are.
class ComingBackTest : public testing::TestWithParam<Trouble> {
 protected:
  void Open() {
    _phone.reset();
    PlatformOptions options{.Folder = _folder.Path()};
    _town.Connect(options);
    options.HttpHandler = [this, answer = options.HttpHandler](const HttpRequest& request) {
      if (_isBadWay && request.Method == "POST") Spoil(Url::Parse(request.Url).Path);
      return answer(request);
    };
    _phone = std::make_unique<Phone>(options);
    _phone->Device().Browser->Visit = IdServiceVisitor(_town, Name, "flower");
    ZorvanApp::Start({.APIUrl = "http://city.test", .S3Url = "http://city.test"});
    _phone->GetApp().Scenes().Register("MyRoom",
                                       [] { SceneObject::Create("Main")->Add<BareScene>(); });
    _phone->Frames(2);
    // The logo.
    Wait(4);
  }

  // A second is one picture and not sixty: nobody looks.
  void Wait(double seconds) {
    _phone->GetApp().Time().Advance(seconds);
    _phone->Frames(2);
  }

  // Each call once; those that are asked together also come to grief together.
  void Spoil(const std::string& call) {
    if (!_spoilt.insert(call).second) return;
    _isInTrouble = true;
    _town.Script().Always(call, GetParam() == Trouble::LostAnswer
                                    ? CityScript::Lost()
                                    : CityScript::Late(std::numeric_limits<double>::infinity()));
  }

  bool IsIn() { return _phone->SceneName() == "MyRoom" && _phone->CanPress(MenuButton); }
  const char* WayIn() {
    const char* first = _hasId ? "loginButton" : "guestLoginButton";
    for (const char* button : {first, "loginToContinueButton"}) {
      if (_phone->CanPress(button)) return button;
    }
    return nullptr;
  }

  // Whatever the screen asks of somebody who wants to get in.
  void GoOn() {
    Phone& app = *_phone;
    if (app.CanPress("tosAgreement/linkTrigger")) {
      app.Agree();
    } else if (app.CanPress("userName")) {
      // What they have entered before is there again.
      app.Find("userName")->GetInChildren<InputField>()->SetText("");
      app.EnterProfile(Name);
    } else if (app.CanPress("inputButton")) {
      app.EnterBirthDate();
    } else if (const char* button = WayIn()) {
      app.Press(button);
    } else {
      for (const char* button : {"okButton", "nextTapButton", "saveButton"}) {
        if (app.CanPress(button)) return app.Press(button);
      }
    }
    // What has been answered needs a moment to go.
    Wait(0.3);
  }
  void GoOnUntil(const std::function<bool()>& isThere) {
    for (int steps = 0; !isThere(); ++steps) {
      if (steps > 2000) throw DriveError("stuck; to be read is: " + _phone->ReadScreen());
      GoOn();
    }
  }

  // The app tells of a lost answer, unless it does without.
  void MeetTrouble() {
    if (GetParam() == Trouble::ClosedApp) return;
    GoOnUntil([&] { return _phone->IsTextShown("リトライ") || IsIn(); });
    if (IsIn()) return;
    // At once: a journey to the title that is under way takes the dialog along.
    _phone->Until([&] { return _phone->CanPress("cancelButton"); }, "the dialog");
    _phone->Press("cancelButton");
  }
  void EndTrouble() {
    _town.Script().Clear();
    _isInTrouble = false;
  }

  void GetIn(const char* way) {
    SCOPED_TRACE(way);
    Open();
    _isBadWay = true;
    _spoilt.clear();
    while (true) {
      GoOnUntil([&] { return _isInTrouble || IsIn(); });
      if (!_isInTrouble) break;
      MeetTrouble();
      if (GetParam() == Trouble::ClosedApp || IsIn()) Open();
      EndTrouble();
    }
    _isBadWay = false;
    EXPECT_TRUE(_spoilt.contains("/character/select"));
    ExpectToBeOneself();
  }

  void Leave(const char* button, const std::string& call) {
    SCOPED_TRACE(call);
    for (const char* control : {MenuButton, "SideMenuSettingButton/button", button}) {
      _phone->Tap(control);
      Wait(1.2);
    }
    Spoil(call);
    _phone->Tap("okButton");
    _phone->Until([&] { return !_town.Script().Requests(call).empty(); }, call);
    MeetTrouble();
    Open();
    EndTrouble();
    GoOnUntil([&] { return IsIn(); });
    ExpectToBeOneself();
  }

  void ExpectToBeOneself() {
    const UserData& user = SignedIn::User();
    EXPECT_EQ(user.CharacterData->Name.Value(), Name);
    EXPECT_EQ(user.IsIDaaSRegistered(), _hasId);
    if (!_userId.empty()) EXPECT_EQ(user.ID(), _userId);
    _userId = user.ID();
    _town.Edit([&](Database& db) {
      EXPECT_EQ(db.Number("SELECT count(*) FROM characters WHERE name = ?", Name), 1);
    });
  }

  // Everything that one does with an account, up to its end and the beginning of another.
  void Live() {
    GetIn("first login");
    GetIn("later login");
    Leave("logoutButton", "/user/logout");
    _userId.clear();
    Leave("accountDeleteButton", "/user/delete");
  }

  const std::string Name = "hana";

  City _town{TestCityOptions()};
  const TemporaryFolder _folder;
  std::unique_ptr<Phone> _phone;
  bool _hasId = false, _isBadWay = false, _isInTrouble = false;
  std::string _userId;
  std::set<std::string> _spoilt;
};

TEST_P(ComingBackTest, AsAGuestWhoLinksAnIdInTheEnd) {
  Live();
  _hasId = true;
  GetIn("link");
}

TEST_P(ComingBackTest, WithAnId) {
  _hasId = true;
  Live();
}

INSTANTIATE_TEST_SUITE_P(After, ComingBackTest,
                         testing::Values(Trouble::ClosedApp, Trouble::LostAnswer),
                         [](const auto& info) {
                           return info.param == Trouble::ClosedApp ? "AClosedApp" : "ALostAnswer";
                         });

}  // namespace
}  // namespace Zorvan
