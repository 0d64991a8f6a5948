/*
 * Checks how photos are fetched by address, kept, and combined with a gift's texts into a framed
 * picture or a poster. The fixture serves a photo of one flat colour, so a single pixel tells
 * where it came from. The number of requests shows whether a picture was fetched or taken from
 * what is kept. Tests call Load for the plain photo and Combined for the finished picture.
 */
#include "app/assets/textures/TextureProcessingManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"
#include "tests/app/assets/AssetTownTest.h"
#include "tests/support/ExpectedLog.h"

namespace Zorvan {
namespace {

// The fixture adds rows for the last two; the first must be in the master data already.
constexpr int InstantPhoto = 7012, TShirt = 7090, Poster = 7091;

class TextureProcessingTest : public AssetTownTest {
 protected:
  TextureProcessingTest() {
    Master.MasterPhotoItemGifts.Add({.Id = TShirt, .Type = EnumPhotoItemType::T_SHIRT});
    Master.MasterPhotoItemGifts.Add(
        {.Id = Poster, .Type = EnumPhotoItemType::POSTER, .Param1 = "F0527D"});
    // The rows were added behind the manager's back. It has to drop what it has read and read
    // again before the new ids can be found.
    MasterDataManager::Current().Invalidate();
    MasterDataManager::Current().InitAsync().Result();
    Manager = MainSystem::Instance()->Owner()->Add<TextureProcessingManager>();
    Put("/a/photo.png", Color::Rgb(0x3F9FD0));
  }

  void Put(const std::string& path, const Color& color) {
    Town.Host().Put(path, Texture(64, 90, color.To32()).EncodePng());
  }
  std::shared_ptr<Texture> Load(const std::string& path) {
    return Finish(Manager->DownloadOrLoadTextureAsync("http://city.test" + path));
  }
  static GiftedItemInfo Gift() {
    return {.LiverName = "ほしの うた",
            .FromUserName = "みなと",
            .PhotoUrl = "http://city.test/a/photo.png",
            .PhotoUploadedAt = DateTime(2026, 5, 1)};
  }
  // The gift is the same at each call, so a second call for the same item can find the picture
  // made by the first.
  std::shared_ptr<Texture> Combined(int masterItemId = InstantPhoto) {
    return Finish(Manager->GetOrCreateCombinedTextureAsync(Gift(), masterItemId));
  }

  TextureProcessingManager* Manager;
};

TEST_F(TextureProcessingTest, PicturesOfOneNameFromTwoPlacesStayApart) {
  Put("/b/photo.png", Color::Rgb(0xF0527D));
  // The second round must be answered without the network, so two requests suffice for four loads.
  // Keeping pictures by file name alone would mix up the two places.
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(Load("/a/photo.png")->GetPixel(0, 0), (Color32{0x3F, 0x9F, 0xD0}));
    EXPECT_EQ(Load("/b/photo.png")->GetPixel(0, 0), (Color32{0xF0, 0x52, 0x7D}));
  }
  EXPECT_EQ(Asked("photo.png"), 2);
  const auto known = Manager->DownloadOrLoadTextureAsync("http://city.test/a/photo.png");
  EXPECT_TRUE(known.IsPending()) << "a crowd's photos are decoded beside the frames";
  Finish(known);
  // Once the kept pictures are removed, the next load has to ask again, which makes the third
  // request.
  Manager->RemoveCacheTexture();
  Load("/a/photo.png");
  EXPECT_EQ(Asked("photo.png"), 3);
}

TEST_F(TextureProcessingTest, APhotoIsFramedOnce) {
  // A T-shirt wears the plain one.
  EXPECT_EQ(Combined(TShirt), nullptr);
  const auto picture = Combined();
  ASSERT_NE(picture, nullptr);
  // The photo itself is 64 wide, so this width shows that the frame was put around it. The centre
  // still has the photo's colour.
  EXPECT_GT(picture->Width(), 700);
  EXPECT_EQ(picture->GetPixel(picture->Width() / 2, picture->Height() / 2),
            (Color32{0x3F, 0x9F, 0xD0}));
  EXPECT_NE(Combined(), nullptr);
  EXPECT_EQ(Asked("photo.png"), 1);
  // The plain photo is there beside it.
  EXPECT_EQ(Load("/a/photo.png")->Width(), 64);
}

TEST_F(TextureProcessingTest, APosterIsThePhotoWithItsCaptionOnIt) {
  const auto picture = Combined(Poster);
  ASSERT_NE(picture, nullptr);
  const Color32 photo{0x3F, 0x9F, 0xD0};
  // The corners have the photo's own colour, so a poster has no frame. The caption's colour comes
  // from the item's Param1: "F0527D" gives red 0xF0, green 0x52 and blue 0x7D.
  for (const int x : {0, picture->Width() - 1}) {
    for (const int y : {0, picture->Height() - 1}) EXPECT_EQ(picture->GetPixel(x, y), photo);
  }
  // The performer's name has its colour.
  EXPECT_TRUE(std::ranges::count(picture->Pixels(), Color32{0xF0, 0x52, 0x7D}));
}

TEST_F(TextureProcessingTest, AMissingPhotoIsNeverKept) {
  const ExpectedLog log("Download Failed: ");
  // Each of the two calls below uses up one failure. A combined picture is then null, a plain load
  // gives the shared white texture, and neither may be stored, or the last call would fail as
  // well.
  Town.Script().Once("/a/photo.png", CityScript::NoConnection());
  Town.Script().Once("/a/photo.png", CityScript::Status(404));
  EXPECT_EQ(Combined(), nullptr);
  EXPECT_EQ(Load("/a/photo.png"), Texture::White());
  EXPECT_FALSE(Texture::White()->IsDestroyed());
  EXPECT_NE(Combined(), nullptr);
}

TEST_F(TextureProcessingTest, AFullDiskShowsThePhotoAllTheSame) {
  // A file in the folder's place lets nothing be written either.
  Platform::Current().Cache().Write("Texture", "");
  EXPECT_NE(Combined(), nullptr);
  // Saving fails once and is reported, but the picture is returned. The expected failure is taken
  // out of the list here.
  EXPECT_EQ(std::exchange(Failures, {}).size(), 1u);
}

}  // namespace
}  // namespace Zorvan
