#include <chrono>

#include "engine/core/SceneManager.h"
#include "engine/ui/Text.h"
#include "tests/evening/Evening.h"

namespace Zorvan {
namespace {

class EveningTest : public Evening {};

struct Watch {
  std::chrono::steady_clock::time_point start = std::chrono::steady_clock::now();
  void Say(const char* what) {
    const auto now = std::chrono::steady_clock::now();
    std::fprintf(stderr, "%7.2f s  %s\n", std::chrono::duration<double>(now - start).count(), what);
    start = now;
  }
};

TEST_F(EveningTest, Probe) {
  Watch watch;
  Visitor& mio = Come("ミオ");
  watch.Say("first login");
  Come("リク");
  watch.Say("second login");
  mio.Step(10);
  watch.Say("10 s at home, two");
  Pass(60);
  watch.Say("60 s passed");
  mio.GoTo(10101);
  watch.Say("the plaza");
  mio.Step(5);
  watch.Say("5 s");
  Pass(60);
  watch.Say("60 s passed");
  const auto tell = [&](const char* what) {
    std::string texts;
    mio.In([&] {
      for (const Text* text : App::Current().Scenes().FindAll<Text>())
        if (text->IsActiveAndEnabled() && text->GetText().size() > 30) texts += " | " + text->GetText();
    });
    std::fprintf(stderr, "%s %s: %s\n", what, mio.SceneName().c_str(), texts.c_str());
  };
  Town.Kill();
  for (int i = 0; i < 12; ++i) { mio.Step(2); tell("down"); }
  Town.Start();
  for (int i = 0; i < 12; ++i) { mio.Step(2); tell("up"); 
  for (const auto& r : Town->Script().Requests()) std::fprintf(stderr, "   %s\n", r.Url.c_str());}
}

}  // namespace
}  // namespace Zorvan
