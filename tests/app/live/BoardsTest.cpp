/*
 * Sends a performer through the dialog for a poster: a picture of the wrong size is turned down,
 * one of the right size goes up only after it is confirmed, and the town's database must then hold
 * it.
 */
#include "app/live/boards/LiverAdImageUploadDialog.h"
#include "app/ui/pictures/PictureSlot.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceSharing.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Platform.h"
#include "engine/store/Database.h"
#include "tests/support/PlaceTest.h"
#include "tests/support/TemporaryFolder.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

class BoardsTest : public PlaceTest {
 protected:
  // Paints a picture of the given size and makes it the gallery's next pick. The file is
  // overwritten each time.
  void PutIntoGallery(Visitor& visitor, int width, int height) {
    const std::string path = _folder.Path() + "/picture.png";
    visitor.In([&] {
      Painter(width, height).SavePng(path);
      Platform::Current().Device().Gallery->PickedPath = path;
    });
  }

 private:
  const TemporaryFolder _folder;
};

TEST_F(BoardsTest, OnlyAPictureOfTheRightSizeGoesUp) {
  Visitor& riku = Arrive({.Name = "リク", .IsPerformer = true});
  riku.In([] { LiverAdImageUploadDialog::Open(); });
  riku.WaitForText("登録されてません");
  AwaitRest(riku);
  // The right sides in the wrong order, so a check of the area alone would let it pass.
  PutIntoGallery(riku, 512, 393);
  riku.Tap("LiverAdImageUploadDialog(Clone)/selectButton");
  riku.WaitForText("画像サイズは393x512です");
  riku.Tap("okButton");
  PutIntoGallery(riku, 393, 512);
  riku.Tap("LiverAdImageUploadDialog(Clone)/selectButton");
  riku.Tap("LiverAdImageConfirmationDialog(Clone)/cancelButton");
  riku.Step(1);
  // Cancelling must not reach the city.
  EXPECT_EQ(Asked("/liver/poster/set"), 0u);
  riku.Tap("LiverAdImageUploadDialog(Clone)/selectButton");
  riku.Tap("LiverAdImageConfirmationDialog(Clone)/okButton");
  riku.Until(
      [&] {
        return PictureSlot::Of(riku.Find<Image>("posterImage")).State() == PictureState::Shown;
      },
      "the picture as the city has it");
  Town().Edit([&](Database& db) {
    // The join counts the poster only if its picture was stored too.
    EXPECT_EQ(db.Number("SELECT count(*) FROM boards JOIN pictures ON name = picture "
                        "WHERE kind = 'poster' AND performer_id = ?",
                        riku.CharacterId),
              1);
  });
  riku.Tap("LiverAdImageUploadDialog(Clone)/closeButton");
  AwaitRest(riku);
}

}  // namespace

}  // namespace Zorvan
