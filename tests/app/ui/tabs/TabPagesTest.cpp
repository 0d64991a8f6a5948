/*
 * Checks a TabPages with three tabs over two pages, where the last two tabs share one page and the
 * third also runs an action. A selection by code and one by toggle both switch the pages and
 * report the index, but the sound is expected from the toggle.
 */
#include "app/ui/tabs/TabPages.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

TEST(TabPages, ShowWhatTheChosenTabHas) {
  AppDriver driver;
  std::vector<std::string> sounds;
  ControlSound::Current().Player = [&](const std::string& key, float) { sounds.push_back(key); };
  SceneObject* screen = Canvas::Create("Screen")->Owner();
  SceneObject* body = CreateUi("body", screen);
  SceneObject *shirts = CreateUi("shirts", body), *chairs = CreateUi("chairs", body);
  Toggle* tabs[3];
  for (Toggle*& tab : tabs) tab = CreateWidget<Toggle>("tab", screen);

  std::vector<int> chosen;
  int gifts = 0;
  TabPages* pages = TabPages::Create(body, {{tabs[0], nullptr, shirts},
                                            {tabs[1], nullptr, chairs},
                                            {tabs[2], nullptr, chairs, [&] { ++gifts; }}});
  pages->OnSelected.AddListener([&](int page) { chosen.push_back(page); });
  // Creation alone selects nothing, so both pages stay hidden until the first Select.
  EXPECT_FALSE(shirts->IsActive() || chairs->IsActive());

  pages->Select(0);
  EXPECT_TRUE(shirts->IsActive() && !chairs->IsActive());
  EXPECT_TRUE(sounds.empty());
  tabs[2]->SetIsOn(true);
  EXPECT_TRUE(!shirts->IsActive() && chairs->IsActive());
  EXPECT_FALSE(tabs[0]->IsOn());
  EXPECT_EQ(sounds, std::vector<std::string>{Se::Select});
  // Choosing the current tab again isn't skipped: the action runs a second time and index 2 is
  // reported twice.
  pages->Select(2);
  EXPECT_EQ(gifts, 2);
  EXPECT_EQ(chosen, (std::vector<int>{0, 2, 2}));
}

}  // namespace
}  // namespace Zorvan
