// What the authors of the presentation have written leads nowhere into the void.
#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>

#include "app/core/MainSystem.h"
#include "app/events/expo/presentation/CpsNodeExecutors.h"
#include "app/events/expo/presentation/MasterCps.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "engine/platform/InProject.h"
#include "tests/support/AppTest.h"
#include "tests/support/TestCityOptions.h"

namespace Zorvan {
namespace {

const std::filesystem::path Folder = InProject("/assets/remote/Expo/VirtualCPS");

// Copies the whole buffer as it is, line breaks included, because the parsers work by lines. A
// path that can't be opened gives an empty string and no error of its own.
std::string ReadFile(const std::filesystem::path& path) {
  std::stringstream text;
  text << std::ifstream(path).rdbuf();
  return text.str();
}

// The constructor collects the text names and voice keys of the demo content, so that the checks
// are plain set lookups. Check sorts the parameters of one action and hands them to ExpectText and
// ExpectScript, while people and choices are looked up in Master.
class PresentationContentTest : public testing::Test {
 protected:
  PresentationContentTest() {
    for (const MasterBasicText& row : DemoContent()->Master().MasterBasicText)
      Texts.insert(row.Name.Str());
    for (const MasterVoice& row : DemoContent()->Master().MasterVoice) Voices.insert(row.Key.Str());
  }

  void ExpectText(const std::string& key) { EXPECT_TRUE(Texts.contains(key)) << key; }
  void ExpectScript(const std::string& key) {
    EXPECT_TRUE(key.starts_with("VirtualCPS/") && key.ends_with(".asset")) << key;
    // Cuts off the 11 characters of the prefix and the 6 of the suffix, 17 in all.
    // VirtualCPS/One.asset has 20, so the 3 of One remain and One.data must exist in the folder.
    const std::string name = key.substr(11, key.size() - 17);
    EXPECT_TRUE(std::filesystem::exists(Folder / (name + ".data"))) << key;
  }
  // Follows the parameters that name something elsewhere. Kinds of action without a case here pass
  // unchecked, so a new kind that refers to content needs its own case.
  void Check(const CpsNodeAction& action) {
    using enum CpsNodeActionType;
    switch (action.Type) {
      case Message:
        EXPECT_TRUE(Master->TryGetNpc(action.Param(0))) << action.Param(0);
        ExpectText(action.Param(1));
        EXPECT_TRUE(Voices.contains(action.Param(2))) << action.Param(2);
        break;
      case Feed:
        ExpectScript(action.Param(0));
        break;
      case SelectionList:
        // A parameter that is no number is looked up as id 0, and so fails as long as no item has
        // that id.
        for (std::size_t i = 0; i < action.Params.size(); ++i)
          EXPECT_TRUE(Master->TryGetSelectionListItem(action.Number(i).value_or(0)));
        break;
      case SelectionCarousel:
        // The first two parameters are title and text, as in "SelectionCarousel Title;Text;1;2",
        // so the ids begin at index 2.
        for (std::size_t i = 2; i < action.Params.size(); ++i)
          EXPECT_TRUE(Master->TryGetCarouselListItem(action.Number(i).value_or(0)));
        break;
      default:
        break;
    }
  }

  std::shared_ptr<MasterCps> Master =
      MasterCps::FromFile(ReadFile(Folder / "MasterCps.data"), "MasterCps");
  std::set<std::string> Texts, Voices;
};

TEST_F(PresentationContentTest, AllThatTheScriptsNameIsThere) {
  int actions = 0;
  for (const auto& file : std::filesystem::directory_iterator(Folder)) {
    // MasterCps.data lies in the same folder and is no script, so the files are chosen by name.
    if (!file.path().filename().string().starts_with("CpsScript")) continue;
    // The messages of the checks show just the key; this adds the file in which it was found.
    SCOPED_TRACE(file.path().filename());
    const auto script = CpsScript::FromFile(ReadFile(file), file.path().filename());
    for (const CpsNode& node : script->Nodes) {
      for (const CpsNodeAction& action : node.NodeActions) Check(action);
      actions += static_cast<int>(node.NodeActions.size());
    }
  }
  // Without this the test would pass if no script were found or none of their actions were read.
  EXPECT_GT(actions, 20);
  // Goes through the master data itself, so that entries no script mentions are checked as well.
  for (const CpsSelectionListItem& item : Master->SelectionListItems) {
    ExpectText(item.Label);
    ExpectScript(item.JumpScriptId);
  }
  for (const CpsSelectionCarouselItem& item : Master->SelectionCarouselItems) {
    ExpectText(item.Label);
    ExpectScript(item.JumpScriptId);
  }
  for (const CpsResult& result : Master->Results) ExpectScript(result.JumpScriptId);
  for (const CpsFuture& future : Master->Futures) ExpectText(future.Title);
}

class CpsScriptTest : public AppTest {};

TEST_F(CpsScriptTest, ParametersAreReadAsTheyAreWritten) {
  const auto script = CpsScript::FromFile(
      "node id=1\n  Message \"a;b;c; FALSE \"\n  Message a;b;c;no\n  Message a\n"
      "  ShowAggregateResult Virtual\n  ShowAggregateResult virtual\n  ShowAggregateResult 7\n"
      "  SelectionList \"3;x; +5 ;99999999999\"\nnode id=1\n  Finish\n",
      "test");
  // Both nodes have id 1 and both are kept. The indices below need the first one, hence ASSERT.
  ASSERT_EQ(script->Nodes.size(), 2u);
  const std::vector<CpsNodeAction>& actions = script->Nodes[0].NodeActions;
  // Blanks and capitals don't matter to a flag. A word like "no" and a missing parameter both give
  // nothing, which is not the same as false.
  EXPECT_EQ(actions[0].Flag(3), false);
  EXPECT_EQ(actions[1].Flag(3), std::nullopt);
  EXPECT_EQ(actions[2].Flag(3), std::nullopt);
  // Names of enum members do depend on capitals, while a bare number is taken as the value itself.
  EXPECT_EQ(actions[3].Member<CpsShowAggregateResultMode>(0), CpsShowAggregateResultMode::Virtual);
  EXPECT_EQ(actions[4].Member<CpsShowAggregateResultMode>(0), std::nullopt);
  EXPECT_EQ(static_cast<int>(*actions[5].Member<CpsShowAggregateResultMode>(0)), 7);
  // Blanks and a plus sign are allowed around a number. The last one is larger than 32 bits can
  // hold and gives nothing instead of a wrong id.
  EXPECT_EQ(actions[6].Number(0), 3);
  EXPECT_EQ(actions[6].Number(1), std::nullopt);
  EXPECT_EQ(actions[6].Number(2), 5);
  EXPECT_EQ(actions[6].Number(3), std::nullopt);
  // A misspelt action is left out, but its node stays.
  EXPECT_TRUE(CpsScript::FromFile("node\n  Mesage a\n", "test")->Nodes[0].NodeActions.empty());
  ExpectFailures(1);
}

}  // namespace
}  // namespace Zorvan
