/*
 * Checks the lookups that controllers and record extensions offer on top of the plain tables: what
 * is open now, which text fits the language, and which asset keys to load or drop. Tests install a
 * few rows, read a result at 12:00, then often move the clock or switch the language and read
 * again. Many results are evaluated only when they are walked, so one object can give different
 * rows before and after such a change. Whether a closing time still counts as open differs between
 * tables, which is why so many rows open or close exactly at the hour being tested.
 */
#include "app/core/util/TransformPoint.h"
#include "app/masterdata/controllers/MasterAbdlTipController.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/masterdata/controllers/MasterBasicTextController.h"
#include "app/masterdata/controllers/MasterBgmController.h"
#include "app/masterdata/controllers/MasterCallAndResponseController.h"
#include "app/masterdata/controllers/MasterErrorController.h"
#include "app/masterdata/controllers/MasterEventTipController.h"
#include "app/masterdata/controllers/MasterInteriorController.h"
#include "app/masterdata/controllers/MasterInteriorPartController.h"
#include "app/masterdata/controllers/MasterMeegreeController.h"
#include "app/masterdata/controllers/MasterPlaceController.h"
#include "app/masterdata/controllers/MasterRangeGroupController.h"
#include "app/masterdata/controllers/MasterRangeTipController.h"
#include "app/masterdata/controllers/MasterScenarioController.h"
#include "app/masterdata/controllers/MasterSeController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/masterdata/controllers/MasterTalkThemeController.h"
#include "app/masterdata/controllers/MasterTutorialTipController.h"
#include "app/masterdata/controllers/MasterWebviewDisplayController.h"
#include "app/masterdata/controllers/MasterWorldController.h"
#include "tests/app/masterdata/MasterDataTest.h"

namespace Zorvan {
namespace {

class MasterLookupsTest : public MasterDataTest {};

// An hour of the day on which the fixture sets its clock, so the current time is HourOf(12) until
// a test calls SetNow.
DateTime HourOf(int hour) {
  return DateTime(2026, 4, 1, hour);
}
// The smallest step of time, used to stand just before or just after a limit.
constexpr TimeSpan OneTick{1};
const DateTime Always = DateTime::MaxValue();

// World ids are compared by their decimal value: 3.0 belongs to world 3 and 3.5 does not.
TEST_F(MasterLookupsTest, WorldsListTheirAreasAndOpenMaps) {
  Install(
      {List<MasterWorld>{MasterWorld{.Id = 3, .Name = "City_A"}},
       List<MasterArea>{MasterArea{.Id = 1, .WorldId = 3},
                        MasterArea{.Id = 2, .WorldId = *Decimal::Parse("3.5")},
                        MasterArea{.Id = 3, .WorldId = *Decimal::Parse("3.0")}},
       List<MasterWorldMap>{
           MasterWorldMap{.Id = 1, .WorldId = 3, .Layer = 2, .OpenAt = HourOf(12), .ClosesAt = Always},
           MasterWorldMap{.Id = 2, .WorldId = 3, .Layer = 1, .ClosesAt = Always},
           MasterWorldMap{.Id = 3, .WorldId = 3, .Layer = 0, .ClosesAt = HourOf(12)},
           MasterWorldMap{.Id = 4, .WorldId = 3, .Layer = 1, .ClosesAt = Always}}});
  const MasterWorld& world = Response.Data->MasterWorlds[0];
  EXPECT_EQ(MasterWorldExtensions::GetLabel(&world), "city_a");
  EXPECT_EQ(MasterWorldExtensions::GetLabel(nullptr), "");
  EXPECT_EQ(IdsOf(MasterWorldExtensions::GetAreas(world)), (Ids{1, 3}));
  const auto maps = MasterWorldExtensions::GetWorldMaps(world);
  // At 12:00 map 1 has just opened and map 3 has just closed, so the start counts as open and the
  // end does not. Rows are sorted by layer, and maps 2 and 4, both on layer 1, keep their table
  // order.
  EXPECT_EQ(IdsOf(maps), (Ids{2, 4, 1}));
  SetNow(HourOf(11));
  // The rows taken earlier follow the clock: at 11:00 map 3 is still open and comes first with
  // layer 0, while map 1 has not opened yet.
  EXPECT_EQ(IdsOf(maps), (Ids{3, 2, 4}));
}

TEST_F(MasterLookupsTest, SpawnPointsPlaceAvatarsAndKnowWhetherTheirAreaIsOpen) {
  // Positions and ranges are in thousandths of a unit and angles in thousandths of a degree: X
  // -1500 is -1.5, and ViewY 90000 is a quarter turn.
  const MasterSpawnPoint turned{.X = -1500, .ViewY = 90000, .RangeX = 2000};
  const TransformPoint center = MasterSpawnPointExtensions::CenterTransformPoint(turned);
  EXPECT_EQ(center.Position, (Vector3{-1.5f, 0, 0}));
  // Repeated because the place may differ from call to call. RangeX 2000 is a width of 2, so a
  // place lies at most 1 from the centre; the small extra allows for float rounding.
  for (int i = 0; i < 20; ++i) {
    // The range's own x axis lies along the world's z.
    const Vector3 place = MasterSpawnPointExtensions::TransformPoint(turned).Position;
    EXPECT_NEAR(place.X, -1.5f, 0.0001f);
    EXPECT_LE(std::abs(place.Z), 1.0001f);
  }
  Install({List<MasterArea>{MasterArea{.Id = 1, .SpawnPointGroupId = 10, .CloseAt = HourOf(12)}}});
  // The area closes at 12:00 and counts as closed at that very moment; one tick earlier it is
  // open. A group that no area uses, such as 11, counts as open.
  EXPECT_FALSE(MasterSpawnPointExtensions::IsOpenArea({.GroupId = 10}));
  EXPECT_TRUE(MasterSpawnPointExtensions::IsOpenArea({.GroupId = 11}));
  SetNow(HourOf(12) - OneTick);
  EXPECT_TRUE(MasterSpawnPointExtensions::IsOpenArea({.GroupId = 10}));
}

TEST_F(MasterLookupsTest, PlacesWithoutAPriorityComeFirst) {
  const std::vector<MasterPlace> places = {
      {.Id = 1, .DatePriority = 5},
      {.Id = 2, .DatePriority = 5, .CloseDate = DateTime()},
      {.Id = 3},
      {.Id = 4, .DatePriority = 1, .CloseDate = HourOf(12)},
      {.Id = 5, .DatePriority = 1, .OpenDate = HourOf(12)},
      {.Id = 6, .DatePriority = 1, .CloseDate = HourOf(13)},
  };
  // The rows only refer to the vector, so it has to outlive them. The walk ends as soon as the
  // visitor returns false.
  const Rows<const MasterPlace*> rows([&](const auto& visitor) {
    for (const MasterPlace& place : places) {
      if (!visitor(&place)) return;
    }
  });
  // At 12:00 place 4 has just closed and place 5 is not listed yet, so neither limit itself counts
  // as inside. Place 3 has no priority and leads, 6 follows with 1, and 1 and 2 share 5 and keep
  // their order. A default CloseDate, as in place 2, means no end.
  EXPECT_EQ(IdsOf(MasterPlaceExtensions::Periods(rows, HourOf(12))), (Ids{3, 6, 1, 2}));
}

TEST_F(MasterLookupsTest, ALimitedTuneReplacesTheStandingOneForItsTerm) {
  const auto limited = EnumBgmType::LIMITED_TIME, standing = EnumBgmType::DEFAULT;
  Install({List<MasterBgm>{
      MasterBgm{.Id = 1, .GroupId = 1, .Key = "a", .Address = "shared", .CloseAt = HourOf(8)},
      MasterBgm{.Id = 2, .GroupId = 1, .Type = standing, .Key = "a", .Address = "old"},
      MasterBgm{.Id = 3, .GroupId = 1, .Type = standing, .Address = "", .CloseAt = Always},
      MasterBgm{.Id = 4,
                .GroupId = 1,
                .Type = limited,
                .Address = "shared",
                .OpenAt = HourOf(10),
                .CloseAt = HourOf(12)},
      MasterBgm{.Id = 5, .GroupId = 2, .Address = "old"},
      MasterBgm{.Id = 6, .Address = "none", .OpenAt = HourOf(13), .CloseAt = HourOf(14)}}});
  // The limited tune still plays at its closing time, 12:00, and goes before the standing ones.
  EXPECT_EQ(Master.Bgm->GetCurrentRecordByGroupId(1)->Id, 4);
  // Tunes 1, 2 and 5 are past their end, but the address of tune 1 is left out because tune 4,
  // still in its term, uses it too. Repeated addresses are not merged.
  EXPECT_EQ(TextsOf(Master.Bgm->GetExpiredAssetKeys()), (Texts{"old", "old"}));
  SetNow(HourOf(12) + OneTick);
  // The first standing tune takes over although its CloseAt is long past: the term does not matter
  // for a standing tune. Group 2 has only a closed tune without that type, so it yields nothing.
  EXPECT_EQ(Master.Bgm->GetCurrentRecordByGroupId(1)->Id, 2);
  EXPECT_EQ(TextsOf(Master.Bgm->GetExpiredAssetKeys()), (Texts{"shared", "old", "shared", "old"}));
  EXPECT_EQ(Master.Bgm->GetCurrentRecordByGroupId(2), nullptr);
  // Tunes 1 and 2 share the key; the first wins even though it has closed, and case matters.
  EXPECT_EQ(Master.Bgm->GetRecordByKey("a")->Id, 1);
  EXPECT_EQ(Master.Bgm->GetRecordByKey("A"), nullptr);
  // Neither the area nor tune 6 sets a group, so they match, and the tune is listed although it
  // opens only at 13:00.
  EXPECT_EQ(TextsOf(Master.Bgm->GetAssetKeysOnAreaTransition(MasterArea{})), (Texts{"none"}));
}

TEST_F(MasterLookupsTest, NamedNumbersAndTextsFallBackToTheirDefaults) {
  Install({List<MasterBasic>{
               MasterBasic{.Id = 1, .Name = "A", .Value = -2.9}, MasterBasic{.Id = 2, .Name = "A"},
               MasterBasic{.Id = 3, .Name = "HUGE", .Value = 1e12},
               MasterBasic{.Id = 4, .Name = "KARAOKE_VOICE_BASE_VOLUME_ANDROID", .Value = 1500}},
           List<MasterBasicText>{
               MasterBasicText{.Id = 5, .Name = "T_1", .Value = "ja", .ValueEn = "en"},
               MasterBasicText{.Id = 6, .Name = "T_2", .Value = "nur ja", .ValueEn = ""},
               MasterBasicText{.Id = 7, .Name = "OPEN", .Value = "2026/4/1 10:00"},
               MasterBasicText{.Id = 8, .Name = "CLOSE", .Value = "2026-04-01T12:00:00"},
               MasterBasicText{.Id = 9, .Name = "EMPTY", .Value = ""},
               MasterBasicText{
                   .Id = 10, .Name = "KARAOKE_RESULT_TEXT_UNABLE_SCORE", .Value = "{0} {5}"}}});
  const MasterBasicController& basic = *Master.Basic;
  // The fraction is cut off towards zero, so -2.9 becomes -2, and the first of two rows with one
  // name wins. Values beyond the int range stop at its limit, as 1e12 does.
  EXPECT_EQ(basic.GetValueInt("A", 1), -2);
  EXPECT_EQ(basic.GetValueInt("a", 1), 1);
  EXPECT_EQ(basic.GetValueInt("HUGE", 1), INT32_MAX);
  // The row holds thousandths, so 1500 gives 1.5. Without a row for the other platform the number
  // passed in comes back unchanged.
  EXPECT_EQ(basic.GetKaraokeVoiceBaseVolume(4, true), 1.5f);
  EXPECT_EQ(basic.GetKaraokeVoiceBaseVolume(4, false), 4);
  EXPECT_EQ(basic.GetKaraokeResultShareText("歌", "人", 85.5f),
            "カラオケボックスOrlixで歌/人で85.5点取ったよ!\n#Orlixmetaverse #Orlix");
  // The stored text asks for argument {5}, which does not exist, so the built-in text is used
  // instead of failing.
  EXPECT_EQ(basic.GetKaraokeResultUnableScoreShareText("歌", "人"),
            "カラオケボックスOrlixで歌/人を歌ったよ!\n#Orlixmetaverse #Orlix");

  const MasterBasicTextController& text = *Master.BasicText;
  const Rows<String> prefixed = text.GetRecordsByPrefix("T_");
  EXPECT_EQ(TextsOf(prefixed), (Texts{"ja", "nur ja"}));
  UseEnglish(true);
  // The language is looked up while walking, so rows taken earlier turn English. This list hands
  // out an empty English text as it is, whereas GetText falls back to the Japanese one.
  EXPECT_EQ(TextsOf(prefixed), (Texts{"en", ""}));
  // The three parts are "en", the Japanese "nur ja" in place of an empty English text, and the
  // default "x" for an unknown name.
  EXPECT_EQ(text.GetText("T_1", "x") + text.GetText("T_2", "x") + text.GetText("T_3", "x"),
            "ennur jax");
  // The row exists, so its empty text counts as an answer and the default is not used.
  EXPECT_EQ(text.GetText("EMPTY", "x"), "");
  EXPECT_EQ(text.TryGetValue("T_3"), std::nullopt);
  // Both spellings of a date are understood, and a term is still open at its closing time of
  // 12:00.
  EXPECT_TRUE(text.GetTerm("OPEN", "CLOSE").IsOpen());
  for (const Term& term : {text.GetTerm("OPEN", "none"), text.GetTerm("none", "CLOSE"),
                           text.GetTerm("EMPTY", "CLOSE")}) {
    // With either end absent or unreadable the term is neither open nor closed, so callers can't
    // take one as the opposite of the other.
    EXPECT_TRUE(!term.IsOpen() && !term.IsClose());
  }
  EXPECT_EQ(text.GetDateTime("OPEN", HourOf(1)), HourOf(10));
  // The default does not come back exactly: the extra tick is lost.
  EXPECT_EQ(text.GetDateTime("none", HourOf(1) + OneTick), HourOf(1));
}

TEST_F(MasterLookupsTest, ErrorsWithoutATextIdHaveTextZero) {
  Install({List<MasterError>{MasterError{.Id = 16001, .TextId = 7}, MasterError{.Id = 2}},
           List<MasterErrorText>{MasterErrorText{.Id = 0, .Japanese = "零", .English = "zero"},
                                 MasterErrorText{.Id = 7, .Japanese = "七"}}});
  UseEnglish(true);
  // Text 7 has no English, so the Japanese stands in. An error without a text id uses text 0, but
  // an unknown error gives an empty text, not text 0.
  EXPECT_EQ(Master.Error->GetErrorTextById(16001), "七");
  EXPECT_EQ(Master.Error->GetErrorTextById(2), "zero");
  EXPECT_EQ(Master.Error->GetErrorTextById(3), "");
}

TEST_F(MasterLookupsTest, InteriorsAreLimitedByTheirKind) {
  Install(
      {List<MasterInterior>{MasterInterior{.Id = 1, .ItemId = 10, .FileName = "a", .PartsType = 1},
                            MasterInterior{.Id = 2, .ItemId = 10, .PartsType = 2},
                            MasterInterior{.Id = 3, .ItemId = 11, .PartsType = 0},
                            MasterInterior{.Id = 4, .ItemId = 12},
                            MasterInterior{.Id = 5, .ItemId = 13, .PartsType = 9}},
       List<MasterInteriorPart>{MasterInteriorPart{.Id = 0}, MasterInteriorPart{.Id = 1}}});
  // Items 10 has two interiors and the first decides, with parts type 1.
  EXPECT_EQ(Master.InteriorPart->TryGetRecordByItemId(10)->Id, 1);
  // Item 11 has type 0, which counts as no type even though a part 0 exists; 12 has no type, 13
  // has one without a part, and 14 has no interior.
  for (const int item : {11, 12, 13, 14}) {
    EXPECT_EQ(Master.InteriorPart->TryGetRecordByItemId(item), nullptr) << item;
  }
  EXPECT_EQ(TextsOf(Master.Interior->GetAssetKeysOnInitialize()), (Texts{"a", "", "", "", ""}));
}

TEST_F(MasterLookupsTest, BoardsShowWhatIsOpenOfTheirGroup) {
  Install({List<MasterWebviewDisplayAsset>{
      MasterWebviewDisplayAsset{.Id = 1, .GroupId = 1, .OpenAt = HourOf(13), .CloseAt = Always},
      MasterWebviewDisplayAsset{.Id = 2, .GroupId = 1, .CloseAt = HourOf(12)},
      MasterWebviewDisplayAsset{.Id = 3, .GroupId = 1, .CloseAt = Always}}});
  const MasterWebviewDisplay board{.X = -1500, .Z = 2500, .DisplayAssetGroupId = 1};
  // Assets 2 and 3 are both open at 12:00, since the closing time still counts, and the first in
  // the table is shown. One tick later only 3 is left.
  EXPECT_EQ(MasterWebviewDisplayExtensions::GetAsset(board)->Id, 2);
  SetNow(HourOf(12) + OneTick);
  EXPECT_EQ(MasterWebviewDisplayExtensions::GetAsset(board)->Id, 3);
  EXPECT_EQ(MasterWebviewDisplayExtensions::Position(board), (Vector3{-1.5f, 0, 2.5f}));
}

TEST_F(MasterLookupsTest, TutorialPagesAreListedByTypeWhileTheyAreOpen) {
  Install({List<MasterTutorialTip>{
      MasterTutorialTip{.Id = 100000, .TutorialType = 1, .CloseAt = Always},
      MasterTutorialTip{.Id = 1,
                        .TutorialType = 1,
                        .ThumbnailAddress = "p",
                        .IconAddress = "i",
                        .ForcedDisplayItemType = 0,
                        .CloseAt = HourOf(11)},
      MasterTutorialTip{.Id = 2, .TutorialType = 2, .ThumbnailAddress = "p", .CloseAt = Always}}});
  // Page 1 closed at 11:00, and page 100000, though open, does not count for this check.
  EXPECT_FALSE(Master.TutorialTip->CheckOpeningRecordsExistByTutorialType(1));
  EXPECT_TRUE(Master.TutorialTip->CheckOpeningRecordsExistByTutorialType(2));
  // This list ignores the closing time, and a page without an item type is not taken for type 0.
  EXPECT_EQ(IdsOf(Master.TutorialTip->GetAllItemType(0)), (Ids{1}));
  // Each page gives three keys, icon and thumbnail first, and unset ones stay in the list as empty
  // texts.
  EXPECT_EQ(TextsOf(Master.TutorialTip->GetAssetKeysOnInitialize()),
            (Texts{"", "", "", "i", "p", "", "", "p", ""}));
  // Of the closed page's keys only the icon may go, because the open page 2 still uses the
  // thumbnail "p".
  EXPECT_EQ(TextsOf(Master.TutorialTip->GetExpiredAssetKeys()), (Texts{"i"}));
}

TEST_F(MasterLookupsTest, EventPagesListThePicturesOfTheLanguage) {
  Install({List<MasterEventTip>{MasterEventTip{.Id = 1,
                                               .ThumbnailAddress = "p",
                                               .IconAddress = "i",
                                               .ThumbnailAddressEn = "pe",
                                               .AreaId = 4}}});
  // The area is a temporary that is gone before the keys are walked, so the rows must keep what
  // they need from it.
  const Rows<String> keys = Master.EventTip->GetAssetKeysOnAreaTransition(MasterArea{.Id = 4});
  EXPECT_EQ(TextsOf(keys), (Texts{"i", "p"}));
  UseEnglish(true);
  EXPECT_EQ(TextsOf(keys), (Texts{"i", "pe"}));
  EXPECT_FALSE(Master.EventTip->GetAssetKeysOnAreaTransition(MasterArea{.Id = 5}).Any());
}

TEST_F(MasterLookupsTest, RangeTipsAreReadOnce) {
  const MasterRangeTip tip{.Id = 7, .RangeGroupId = 1};
  EXPECT_FALSE(MasterRangeTipExtensions::CheckRangeTipRead(tip));
  MasterRangeTipExtensions::SetRangeTipRead(tip);
  // The mark is kept by id alone, so another record with id 7 counts as read. In the size below,
  // 2500 thousandths become 2.5 and the unset depth comes out as 1.
  EXPECT_TRUE(MasterRangeTipExtensions::CheckRangeTipRead({.Id = 7}));
  EXPECT_FALSE(MasterRangeTipExtensions::CheckRangeTipRead({.Id = 8}));
  EXPECT_EQ(MasterRangeGroupExtensions::Size({.RangeX = 2500, .RangeY = 1000}),
            (Vector3{2.5f, 1, 1}));
}

TEST_F(MasterLookupsTest, OpenMeegreesAreThoseOfTheCall) {
  Install({List<MasterMeegree>{MasterMeegree{.Id = 1, .OpensAt = HourOf(13), .ClosesAt = HourOf(14)},
                               MasterMeegree{.Id = 2, .OpensAt = HourOf(11), .ClosesAt = HourOf(12)}}});
  const auto open = Master.Meegree->GetOpeningRecords();
  SetNow(HourOf(13));
  // Unlike rows that follow the clock, these are fixed when the call is made: 2 was open at 12:00
  // and stays in the list at 13:00. A new call finds 1, which opens at that moment.
  EXPECT_EQ(IdsOf(open), (Ids{2}));
  EXPECT_EQ(IdsOf(Master.Meegree->GetOpeningRecords()), (Ids{1}));
}

TEST_F(MasterLookupsTest, PromptsNeverExpireWithoutAnEnd) {
  Install({List<MasterCallAndResponse>{
      MasterCallAndResponse{.Id = 1,
                            .TimelineFilename = "t",
                            .BeforeTapBtnAddress = "bb",
                            .BeforeTapTxtAddress = "bt",
                            .AfterTapBtnAddress = "ab",
                            .AfterTapTxtAddress = "at",
                            .AfterTapTxtAddressEn = "ate",
                            .MotionGroupId = 3},
      MasterCallAndResponse{
          .Id = 2, .TimelineFilename = "u", .BeforeTapBtnAddress = "bb", .CloseAt = HourOf(11)}}});
  UseEnglish(true);
  // The button and text shown after the tap come before those shown before it. "ate" replaces "at"
  // in English, while "bt" stays because it has no English version.
  EXPECT_EQ(TextsOf(Master.CallAndResponse->GetAssetKeysOnAreaTransition({.AreaMotionGroupId = 3})),
            (Texts{"t", "ab", "ate", "bb", "bt"}));
  // Prompt 1 has no CloseAt and so is still in use, which keeps the shared "bb" out of the list.
  // The other four keys of prompt 2 remain, three of them empty.
  EXPECT_EQ(TextsOf(Master.CallAndResponse->GetExpiredAssetKeys()), (Texts{"u", "", "", ""}));
}

TEST_F(MasterLookupsTest, RoulettesTakeTheThemesOfTheMoment) {
  Install({List<MasterTalkThemeGroup>{
      MasterTalkThemeGroup{.Id = 1, .GroupId = 5, .TalkTheme = "a,, b", .CloseAt = HourOf(12)},
      MasterTalkThemeGroup{.Id = 2,
                           .GroupId = 5,
                           .TalkTheme = "c",
                           .TalkThemeEn = "d",
                           .OpenAt = HourOf(12),
                           .CloseAt = HourOf(13)}}});
  const MasterTalkTheme theme{.ThemeGroupId = 5};
  // The first group is still open at its closing time and goes before the second, which has just
  // opened. The text is split at each comma, without trimming spaces or dropping empty parts.
  EXPECT_EQ(MasterTalkThemeExtensions::TalkThemeTexts(theme), (Texts{"a", "", " b"}));
  SetNow(HourOf(13));
  UseEnglish(true);
  EXPECT_EQ(MasterTalkThemeExtensions::TalkThemeTexts(theme), (Texts{"d"}));
  SetNow(HourOf(14));
  EXPECT_EQ(MasterTalkThemeExtensions::TalkThemeTexts(theme), Texts());
}

TEST_F(MasterLookupsTest, DownloadTipsComeInTheOrderOfTheTable) {
  Install({List<MasterAbdlTip>{
      MasterAbdlTip{.Id = 1, .Priority = 9, .ImageAddress = "a", .CloseAt = HourOf(12)},
      MasterAbdlTip{.Id = 2, .SceneType = EnumAbdlTipsSceneType::ADD_DL, .CloseAt = Always},
      MasterAbdlTip{.Id = 3, .Priority = 1, .ImageAddress = "a", .CloseAt = Always}}});
  const auto tips = Master.AbdlTip->GetOpeningRecordsBySceneType(EnumAbdlTipsSceneType::FIRST_DL);
  // Priority is not used for sorting: 9 comes before 1. Rows that set no scene type match
  // FIRST_DL.
  EXPECT_EQ(IdsOf(tips), (Ids{1, 3}));
  SetNow(HourOf(12) + OneTick);
  EXPECT_EQ(IdsOf(tips), (Ids{3}));
  // Tip 1 has expired, but its picture "a" is still needed by tip 3.
  EXPECT_FALSE(Master.AbdlTip->GetExpiredAssetKeys().Any());
}

// Each argument keeps its own slot, so the 7 lands in the second of five texts. No store is needed
// for this.
TEST(MasterScenarioTest, AbsentArgumentsAreEmptyTexts) {
  EXPECT_EQ(MasterScenarioExtensions::ActionArgs({.ActionArg2 = 7}),
            (std::array<std::string, 5>{"", "7", "", "", ""}));
}

}  // namespace
}  // namespace Zorvan
