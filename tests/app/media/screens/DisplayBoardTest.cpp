/*
 * Sets visitors before a display board and checks that a moderator's picture or film reaches
 * everybody there, latecomers included, and that nobody else can change it. ArriveBeforeABoard
 * gives each visitor the files and a board, Choose works through the moderator's menus, and
 * WaitToSee polls Shown until the board has what is expected. The last test cuts one visitor's
 * line to see what the board shows after the return.
 */
#include "app/masterdata/controllers/MasterEventRoomDisplaySettingController.h"
#include "app/ui/widgets/DisplayScrollItem.h"
#include "app/world/moderation/display/NetworkDisplayModel.h"
#include "engine/assets/AssetLoader.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/core/SceneManager.h"
#include "engine/graphics/Texture.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Thing.h"
#include "engine/video/VideoPlayer.h"
#include "tests/app/realtime/MeetingTest.h"
#include "tests/engine/video/TestFilm.h"
#include "tests/support/InWorld.h"
#include "tests/support/Soon.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

// The first line refers to the objects below by name. Shown looks for the same names, so a new
// name has to be changed in all these places.
constexpr char Board[] =
    R"(DisplayController imageRenderer=boardPicture videoPlayer=boardFilm audioSource=boardFilm
object boardPicture
  MeshRenderer shape=quad shader=Unlit
object boardFilm
  MeshRenderer shape=quad shader=Unlit
  AudioEmitter
  VideoPlayer
)";

class DisplayBoardTest : public MeetingTest {
 protected:
  DisplayBoardTest()
      : MeetingTest([](AllMasterdata& master) {
          const DateTime future(2099, 1, 1);
          // Choose counts rows from 0, while DisplayItemId takes these ids from 1: the film is row
          // 1 but id 2.
          master.MasterEventRoomDisplaySettings = {{1, TestPlace, "夜景", 0, "show/night", future},
                                                   {2, TestPlace, "映画", 1, "show/film", future}};
        }) {}

  Visitor& ArriveBeforeABoard(const VisitorProfile& profile) {
    Visitor& who = Arrive(profile);
    // The files are added before the board is made, so that they are there whenever it asks for
    // them.
    who.In([] {
      AssetLoader& files = AssetLoader::Current();
      files.AddFile("show/night.png", Texture(4, 4, {9, 9, 90, 255}).EncodePng());
      files.AddFile("show/film.webm", TestFilm::Make(20, true));
      Thing::FromFile(Board, "Board.thing")->Instantiate({}, {});
    });
    return who;
  }
  // A film counts before a picture, and a picture without a texture counts as nothing.
  static std::string Shown(Visitor& who) {
    if (InWorld(who, "boardFilm")) return "film";
    const auto picture =
        InWorld(who, "boardPicture")->Get<MeshRenderer>()->SharedMaterial()->MainTexture();
    return picture ? "picture" : "nothing";
  }
  static void WaitToSee(Visitor& who, const std::string& what) {
    who.Until([&] { return Shown(who) == what; }, what, 10);
  }
  static void Choose(Visitor& master, int row) {
    for (const char* control :
         {MenuButton, "SideMenuSettingButton/button", "environmentButton", "displayButton"}) {
      master.Tap(control);
      AwaitRest(master);
    }
    // The row is a place among the items found in the scene; at() throws if there are fewer.
    master.Press(master.GetApp().Scenes().FindAll<DisplayScrollItem>().at(row)->Owner());
    master.Tap("okButton");
    AwaitRest(master);
  }
};

TEST_F(DisplayBoardTest, AModeratorsChoiceIsSeenByAllAlsoByWhoComesLater) {
  Visitor& master = ArriveBeforeABoard({.Name = "運営", .IsGameMaster = true});
  Visitor& riku = ArriveBeforeABoard({.Name = "リク"});
  EXPECT_EQ(Shown(riku), "nothing");
  Choose(master, 0);
  WaitToSee(master, "picture");
  WaitToSee(riku, "picture");
  Visitor& hana = ArriveBeforeABoard({.Name = "ハナ"});
  WaitToSee(hana, "picture");

  // Nobody else's choice counts.
  hana.In([&] {
    auto* model = hana.GetApp().Scenes().FindFirst<NetworkDisplayModel>();
    model->NetworkObject()->RequestStateAuthority();
    // Gives the request for authority a second to be granted before the film's id is written.
    hana.Step(1);
    model->DisplayItemId = 2;
  });
  hana.Step(1);
  EXPECT_EQ(Shown(riku), "picture");
  EXPECT_EQ(Shown(hana), "picture");

  // It stays when the moderator leaves, also for whoever comes then.
  master.GoTo(OtherPlace);
  // Once riku no longer knows the moderator, the picture can't depend on the moderator's presence.
  riku.Until([&] { return !Known(riku, master); }, "the moderator to be gone", 20);
  riku.Step(1);
  EXPECT_EQ(Shown(riku), "picture");
  Visitor& ai = ArriveBeforeABoard({.Name = "アイ"});
  WaitToSee(ai, "picture");
}

TEST_F(DisplayBoardTest, AFilmIsShownOnceAndThenTheBoardIsDark) {
  Visitor& master = ArriveBeforeABoard({.Name = "運営", .IsGameMaster = true});
  Choose(master, 1);
  WaitToSee(master, "film");
  EXPECT_SOON(master, Shown(master) == "nothing");
}

TEST_F(DisplayBoardTest, ALostLineBringsNoFilmBackAndMissesNoChoice) {
  Visitor& master = ArriveBeforeABoard({.Name = "運営", .IsGameMaster = true});
  Visitor& riku = ArriveBeforeABoard({.Name = "リク"});
  Choose(master, 1);
  WaitToSee(riku, "film");
  // The film has to be over before the line is cut, so that a film after the return would be a
  // repetition.
  WaitToSee(riku, "nothing");
  const auto loseLine = [&](const std::function<void()>& meanwhile) {
    Weather(riku).IsCut = true;
    master.Until([&] { return !Known(master, riku); }, "the loss", 60);
    // Runs while riku is cut off, so riku can learn of it only after coming back.
    meanwhile();
    Weather(riku).IsCut = false;
    riku.Until([&] { return Known(riku, master) && Known(master, riku); }, "the way back", 60);
    riku.Step(0.5);
  };
  loseLine([] {});
  EXPECT_EQ(Shown(riku), "nothing");
  // The settings are still open after the first choice. They are closed one by one, as Choose
  // starts from the menu button.
  while (!master.CanPress(MenuButton)) {
    master.PressBack();
    AwaitRest(master);
  }
  loseLine([&] { Choose(master, 0); });
  WaitToSee(riku, "picture");
}

}  // namespace

}  // namespace Zorvan
