#include "app/core/MainSystem.h"
#include "app/media/gallery/GalleryArtWork.h"
#include "app/media/gallery/GalleryMainView.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "engine/graphics/Texture.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "tests/support/InWorld.h"
#include "tests/support/TestCityOptions.h"
#include "tour/Outing.h"

namespace Zorvan {

namespace {

constexpr std::int32_t Entrance = 10501;

// In the city's own gallery.
class ArtGalleryTest : public testing::Test {
 protected:
  void TearDown() override { EXPECT_EQ(Out.End(), std::vector<std::string>()); }

  GalleryArtWork& Work(const std::string& name) {
    return *InWorld(Mio, name)->Get<GalleryArtWork>();
  }
  std::string Shown(const std::string& name) {
    return InWorld(Mio, name + "/displayitems_mesh")
        ->Get<MeshRenderer>()
        ->SharedMaterial()
        ->MainTexture()
        ->Name;
  }
  Vector3 Eye() { return Camera::Main()->Owner()->Position(); }

  Outing Out{DemoContent()};
  Visitor& Mio = Out.Arrive(Entrance);
};

TEST_F(ArtGalleryTest, WhoeverStopsBeforeAPictureLooksAtIt) {
  GalleryArtWork& carp = Work("golden_carp");
  EXPECT_NEAR(carp.Width(), 5, 0.01f);
  Mio.WalkTo({0, 0, 0});  // between the stands
  Mio.WalkTo({6.4f, 0, 4});
  Mio.WaitFor("exitPOVButton");
  Mio.Until([&] { return Shown("golden_carp") == "art/golden_carp_hd"; }, "the fine picture");
  EXPECT_FALSE(Mio.CanPress("GlobalSideMenuControls/button"));

  // Two fingers come closer, but not through the wall.
  Mio.Step(1);
  const float before = Eye().X;
  for (int i = 0; i < 12; ++i) Mio.Pinch(3);
  EXPECT_GT(Eye().X, before + 1);
  EXPECT_LT(Eye().X, carp.Owner()->Position().X);

  Mio.PressBack();
  Mio.Until([&] { return Shown("golden_carp") == "art/golden_carp"; }, "the usual picture");
  Mio.Step(2);
  EXPECT_FALSE(Mio.Find("exitPOVButton")) << "it holds nobody back twice";
  EXPECT_TRUE(Mio.CanPress("GlobalSideMenuControls/button"));
}

TEST_F(ArtGalleryTest, WhatLiesUnderGlassWantsATap) {
  Mio.WalkTo({-2.8f, 0, -6.4f});
  Mio.Step(1);
  EXPECT_FALSE(Mio.Find("exitPOVButton"));
  Mio.LookTowards(Work("star_chart").Owner()->Position());
  Mio.TapInWorld(InWorld(Mio, "star_chart/displayitems_mesh"));
  Mio.WaitForText("斜台ディスプレイをみますか？");
  Mio.Tap("okButton");
  Mio.WaitFor("exitPOVButton");
  Mio.Tap("exitPOVButton");
  Mio.WaitUntilGone("exitPOVButton");
}

TEST_F(ArtGalleryTest, OffersItsPostcardToWhoeverHasTheMoney) {
  auto& view = *MainSystem::Instance()->ViewManager->GetMainView<GalleryMainView>();
  int closed = 0;
  view.SetCloseEvent([&] { ++closed; });
  const int wealth = SignedIn::Character().Coin.Value();

  view.CreateGalleryItemBuyPopup(1, wealth + 1);
  Mio.WaitForText("「金地鯉図屏風」の絵はがき");
  Mio.Tap("detailButton");
  Mio.Tap("closeButton");
  Mio.Tap("enterButton");
  Mio.WaitForText("必要eLが不足しています");
  Mio.PressBack();
  Mio.Step(1);
  view.HideShopItemAcquisition();
  Mio.Until([&] { return closed == 1; }, "the offer's end");

  view.CreateGalleryItemBuyPopup(1, wealth);
  Mio.Tap("enterButton");
  Mio.WaitForText("購入が完了しました。");
  Mio.Tap("okButton");
  Mio.Until([&] { return closed == 2; }, "the offer's end");
  Mio.Step(1);
  EXPECT_FALSE(view.IsItemAcquisitionActiveState());
}

}  // namespace

}  // namespace Zorvan
