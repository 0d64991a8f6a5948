/*
 * Presses its way from the title to home and prints how that went, without expecting anything. Act
 * does the next sensible thing on the screen, and Drive repeats it until home is reached or the
 * time is up. Look spoils the first answer of one path, chosen by OP and KIND, while Monkey first
 * plays at random and then lets Drive find the way.
 */
#include <cstdio>
#include <cstdlib>
#include <random>
#include <set>

#include "app/core/SceneTransitionManager.h"
#include "city/handlers/IdServiceVisitor.h"
#include "engine/http/Url.h"
#include "tests/support/CityAppTest.h"

namespace Zorvan {
namespace {

class TmpTroubleTest : public CityAppTest {
 protected:
  // Both buttons must be free to press, so a dialog that covers them means not home yet.
  bool IsHome() {
    return App().CanPress("lightButton/button") && App().CanPress("GlobalSideMenuControls/button");
  }
  // The order is the priority: the first thing that can be pressed is dealt with and the rest
  // waits for the next call. The guest login comes last, when nothing else is open.
  void Act() {
    const auto press = [&](const char* name) {
      if (!App().CanPress(name)) return false;
      App().Press(name);
      return true;
    };
    for (const char* one : GreetingButtons)
      if (press(one)) return;
    if (press("finishButton")) return;
    // Once the dialog's own button can be pressed, this is passed over and the okButton below
    // confirms.
    if (App().CanPress("tosAgreement/linkTrigger") && !App().CanPress("PrivacyPolicyConfirmDialog(Clone)/okButton")) {
      for (const char* d : {"tosAgreement", "privacyAgreement", "elAgreement"}) App().Press(std::string(d) + "/linkTrigger");
      return;
    }
    // While the profile form is there this waits, because a name has to be typed before it is
    // confirmed.
    if (App().CanPress("okButton") && !App().Find("createUser")) { App().Press("okButton"); return; }
    if (press("inputButton")) return;
    if (press("confirmUser/okButton")) return;
    if (App().CanPress("createUser/okButton")) {
      App().Type("userName", "ハナ");
      App().Step(0.6);
      press("createUser/okButton");
      return;
    }
    if (press("okButton")) return;
    if (App().CanPress("nextTapButton")) return App().Press("nextTapButton");
    if (App().CanPress("saveButton")) return App().Press("saveButton");
    if (IsAccount && (press("loginButton") || press("loginToContinueButton"))) return;
    press("guestLoginButton");
  }
  bool IsAccount = false;
  // Home has to be seen three times in a row, half a second apart, since a greeting may still
  // cover it. If it is there from the first look, the result is 1.0. Out of time gives -1.
  double Drive(double seconds) {
    int quiet = 0;
    for (double t = 0; t < seconds; t += 0.5) {
      App().Step(0.5);
      quiet = IsHome() ? quiet + 1 : 0;
      if (quiet > 2) return t;
      Act();
    }
    return -1;
  }
};

TEST_F(TmpTroubleTest, Look) {
  const char* op = std::getenv("OP");
  const std::string kind = std::getenv("KIND") ? std::getenv("KIND") : "";
  if (op) {
    // Only the first call is spoiled, so a repeated one gets through. Any other KIND gives a
    // refusal inside a proper answer.
    Town.Script().Once(op, kind == "lost"  ? CityScript::Lost()
                           : kind == "none" ? CityScript::NoConnection()
                           : kind == "500"  ? CityScript::Status(500)
                                            : CityScript::Status(200, R"({"responseCode":"300199"})"));
  }
  const double t = Drive(150);
  std::printf("RESULT %s %s %.1f s\n", op ? op : "-", kind.c_str(), t);
  if (t < 0) std::printf("STUCK scene %s\n", App().SceneName().c_str());
  if (!op) {
    std::set<std::string> paths;
    for (const auto& r : Town.Script().Requests()) {
      const std::string path = Url::Parse(r.Url).Path;
      if (path.find("/assets/") == std::string::npos && paths.insert(path).second) std::printf("PATH %s\n", path.c_str());
    }
  }
  for (const auto& f : App().Failures) std::printf("FAILURE %s\n", f.c_str());
  if (t < 0) App().SavePicture(std::string("/tmp/startup-stuck") + std::to_string(std::rand()) + ".png");
  App().Failures.clear();
}

TEST_F(TmpTroubleTest, Monkey) {
  const char* seed = std::getenv("SEED");
  // The same seed gives the same choices, so a run can be repeated.
  std::mt19937 random(seed ? std::atoi(seed) : 1);
  IsAccount = random() % 2;
  App().Device().Browser->Visit = IdServiceVisitor(Town, "hana", "flower");
  const auto chance = [&](int percent) { return static_cast<int>(random() % 100) < percent; };
  std::string log;
  double reached = 0;
  for (int i = 0; i < 150; ++i) {
    App().Step(0.05 + 0.01 * (random() % 60));
    // Each chance is drawn only if those before it failed: the title's 2 percent apply to the
    // remaining 92, which makes 1.84.
    if (chance(8)) {
      log += "B";
      App().PressBack();
    } else if (chance(2)) {
      log += "T";
      MainSystem::Instance()->SceneTransition->GoTo(SceneTransitionManager::TITLE_SCENE);
    } else if (chance(6) && App().CanPress("menuButton")) {
      log += "M";
      App().Press("menuButton");
    } else if (chance(80)) {
      log += ".";
      Act();
    }
    if (IsHome()) ++reached;
  }
  const double t = Drive(150);
  std::printf("RESULT seed %s account %d home %.0f then %.1f s %s\n", seed, IsAccount, reached, t, log.c_str());
  for (const auto& f : App().Failures) std::printf("FAILURE %s\n", f.c_str());
  if (t < 0) {
    std::printf("STUCK scene %s\n", App().SceneName().c_str());
    App().SavePicture("/tmp/startup-monkey" + std::string(seed) + ".png");
  }
  App().Failures.clear();
}

}  // namespace
}  // namespace Zorvan
