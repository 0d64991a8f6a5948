/*
 * Opens the gallery screen on a temporary folder and follows taps through its tiles to the path
 * that is handed back. Folders and pictures are read while the app runs on, so the tests wait for
 * the number of tiles, or for a tile's button to take taps, before they go on.
 */
#include <fstream>

#include "desktop/gallery/GalleryScreen.h"
#include "engine/assets/Template.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/Canvas.h"
#include "tests/support/AppTest.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {
namespace {

class GalleryScreenTest : public AppTest {
 protected:
  TemporaryFolder Folder;
  // Unset while the screen is open. An empty string means it was left without a picture, so the
  // two must not be mixed up.
  std::optional<std::string> Chosen;
  GalleryScreen* Gallery = Template::Instantiate<GalleryScreen>(Canvas::Create("gallery")->Owner());

  GalleryScreenTest() {
    Gallery->OnLeave = [this](std::string path) { Chosen = path; };
  }
  void Write(const std::string& name, const std::string& bytes) {
    std::ofstream(Folder / name, std::ios::binary) << bytes;
  }
  void Open() { Gallery->Open(PictureFolder(Folder.Path()), "Nothing here"); }
  LoopList<PictureItem>& Tiles() { return *Find<LoopList<PictureItem>>("pictureList"); }
  void WaitForTiles(std::size_t count) {
    Until([&] { return Tiles().Rows().size() == count; }, "the folder");
  }
  SceneObject* Tile(int index) { return Tiles().ItemOf(index)->Owner(); }
  bool CanTap(int index) { return Tile(index)->Get<Button>()->IsInteractable(); }
};

TEST_F(GalleryScreenTest, APictureInAFolderIsChosen) {
  // The tag in the name must reach the title as plain characters.
  std::filesystem::create_directory(Folder / "<b>trip");
  Write("<b>trip/sea.png", Texture(40, 20, {0, 0, 255}).EncodePng());
  // The signature and header chunk of a PNG take 8 + 25 bytes, so 40 bytes begin like a picture
  // but hold no pixels.
  Write("broken.png", Texture(40, 20).EncodePng().substr(0, 40));
  Open();
  WaitForTiles(2);
  EXPECT_EQ(TextOf("titleText"), Folder.Path().substr(Folder.Path().rfind('/') + 1));
  // A picture that can't be read takes no tap, neither before nor after that is known.
  Press(Tile(1));
  Step(1);
  Press(Tile(1));
  EXPECT_FALSE(Chosen);

  Press(Tile(0));
  WaitForTiles(1);
  EXPECT_EQ(TextOf("titleText"), "<b>trip");
  Until([this] { return CanTap(0); }, "the picture");
  EXPECT_EQ(Find<RawImage>("picture")->GetTexture()->GetPixel(9, 9), (Color32{0, 0, 255}));
  Press("backButton");
  WaitForTiles(2);
  EXPECT_FALSE(Find("backButton"));
  Press(Tile(0));
  WaitForTiles(1);
  Until([this] { return CanTap(0); }, "the picture");
  // A double click on the folder chooses nothing in it.
  Press(Tile(0));
  EXPECT_FALSE(Chosen);
  // After a second the same tap is no longer part of the double click, and now it chooses.
  Step(1);
  Press(Tile(0));
  EXPECT_EQ(Chosen, Folder / "<b>trip/sea.png");
}

TEST_F(GalleryScreenTest, AnEmptyFolderSaysSoAndIsLeftByTheBackKey) {
  Open();
  Until([this] { return Find<Text>("emptyText")->IsEnabled(); }, "the text");
  PressBack();
  EXPECT_EQ(Chosen, "");
}

}  // namespace
}  // namespace Zorvan
