/*
 * Pins down which source a text comes from when several have it. For a named text the basic texts
 * in the master data go first, then the string table, then a language's own list or the built-in
 * wording; a record's paired columns go by the current language. The tests change UserLanguage
 * between reads, so each read must look at the language afresh.
 */
#include "app/text/LocalizedTextList.h"

#include <gtest/gtest.h>

#include "app/masterdata/AllMasterdata.h"
#include "app/masterdata/controllers/MasterStringTableController.h"
#include "app/text/LocalizeUtil.h"
#include "app/text/UserLanguage.h"
#include "engine/assets/AssetLoader.h"
#include "tests/app/text/TextTest.h"

namespace Zorvan {
namespace {

class LocalizedTextListTest : public TextTest {};

TEST_F(LocalizedTextListTest, TheMasterDataAnswersBeforeTheBuiltInText) {
  UserLanguage().Set(SystemLanguage::English);
  EXPECT_EQ(Texts::CloseText(), "Close");

  // The lower-case "close" is a decoy: names are matched by case, so its "no" must not turn up.
  AllMasterdata data;
  data.MasterBasicText = {{.Id = 1, .Name = "close", .Value = "no"},
                          {.Id = 2, .Name = "Close", .Value = "とじる"},
                          {.Id = 3, .Name = "Cancel", .Value = "", .ValueEn = "Cancel!"},
                          {.Id = 4, .Name = "Both", .Value = "基本", .ValueEn = "Basic"}};
  data.MasterStringTables = {
      {.Id = 7, .CodeName = "Both", .Japanese = "文字列", .English = "String"},
      {.Id = 8, .CodeName = "Return", .Japanese = "もどる", .English = "Go back"}};
  Install(std::move(data));

  struct {
    SystemLanguage Language;
    std::string Close, Cancel, Return, Both;
  } cases[] = {{SystemLanguage::English, "とじる", "Cancel!", "Go back", "Basic"},
               {SystemLanguage::Japanese, "とじる", "", "もどる", "基本"}};
  for (const auto& expected : cases) {
    UserLanguage().Set(expected.Language);
    EXPECT_EQ(Texts::CloseText(), expected.Close);
    EXPECT_EQ(Texts::CancelText(), expected.Cancel);
    EXPECT_EQ(Texts::ReturnText(), expected.Return);
    EXPECT_EQ(LocalizeUtil::GetTextByMasterData("Both", ""), expected.Both);
    EXPECT_EQ(Master.StringTable->GetTextByCodeName("Both"), expected.Both);
    // Basic texts override the string table only for code names the table has, as with "Both";
    // "Close" isn't in it.
    EXPECT_EQ(Master.StringTable->GetTextByCodeName("Close"), "");
    EXPECT_EQ(Master.StringTable->GetTextById(8), "もどる");
  }
}

TEST_F(LocalizedTextListTest, ValuesTakeTheirPlaces) {
  EXPECT_EQ(Texts::DayText({5}), "5日目");
  EXPECT_EQ(Texts::RoomLayoutTitleCharCountLimitText({3, "20"}), "3/20文字まで");
}

TEST_F(LocalizedTextListTest, ARecordsColumnsFollowTheLanguage) {
  EXPECT_EQ(LocalizeUtil::GetLocalizeText("街", "City"), "街");
  UserLanguage().Set(SystemLanguage::English);
  EXPECT_EQ(LocalizeUtil::GetLocalizeText("街", "City"), "City");
  EXPECT_EQ(LocalizeUtil::GetLocalizeText("街", ""), "街");
}

TEST_F(LocalizedTextListTest, ALanguagesOwnListTranslatesTheEnglishTexts) {
  AssetLoader::Current().AddFile("texts/en.json", R"({"Close": "Shut", "City": "Town"})");
  EXPECT_EQ(Texts::CloseText(), "閉じる");
  UserLanguage().Set(SystemLanguage::English);
  EXPECT_EQ(Texts::CloseText(), "Shut");
  EXPECT_EQ(Texts::CancelText(), "Cancel");
  // The list is keyed by the English text, so it reaches record columns too.
  EXPECT_EQ(LocalizeUtil::GetLocalizeText("街", "City"), "Town");
}

}  // namespace
}  // namespace Zorvan
