/*
 * Checks things that come and go with time: notice banners, and the thumbnail of a list row whose
 * download may be overtaken by the next one. The tests move time on with Step and look objects up
 * by name, so their seconds are chosen against the lifetime given to CreateNotify or the delay of
 * an HTTP answer. The journey test adds the loading panel, behind which a banner's time stands
 * still. The archive test writes real bundles to a temporary folder and answers requests from
 * there.
 */
#include <filesystem>
#include <fstream>

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/core/Startup.h"
#include "app/ui/notice/AppPushNotifyManager.h"
#include "app/ui/unused/ArchiveScrollItem.h"
#include "engine/assets/AssetLoader.h"
#include "engine/assets/BundleWriter.h"
#include "engine/core/SceneManager.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"
#include "tests/app/core/CoreTestBase.h"
#include "tests/support/AppTest.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {
namespace {

class NoticeTest : public AppTest {
 protected:
  // The class has to be qualified here, as inside the fixture the plain name means this method.
  SceneObject* Canvas() { return Zorvan::Canvas::Create("notices")->Owner(); }
};

TEST_F(NoticeTest, ABannerLeavesByItselfOrWithItsTap) {
  auto* manager = Canvas()->Add<AppPushNotifyManager>();
  int taps = 0;
  manager->CreateNotify("お部屋にお客さまが来ています", nullptr, 3, [&] { ++taps; });
  // The banner is given 3 seconds, so it is still there after 2 and gone after 4.
  Step(2);
  EXPECT_EQ(TextOf("messageText"), "お部屋にお客さまが来ています");
  Step(2);
  EXPECT_EQ(Find("notifyButton"), nullptr);
  EXPECT_EQ(taps, 0);

  manager->CreateNotify("again", nullptr, 3, [&] { ++taps; });
  Step(0.2);
  const Vector2 middle = RectTransform::Of(Find("notifyButton"))->WorldRect().Center();
  EXPECT_FALSE(EventSystem::Current().ObjectAt(middle)) << "it only just slides in";
  Tap("notifyButton");
  EXPECT_EQ(Find("notifyButton"), nullptr);
  // Longer than the banner's 3 seconds, so a timer left running after the tap would show up as a
  // second count.
  Step(5);
  EXPECT_EQ(taps, 1);
}

TEST_F(NoticeTest, InABusyMinuteNoPileOfBannersIsLeft) {
  auto* manager = Canvas()->Add<AppPushNotifyManager>();
  std::string tapped;
  for (const std::string name : {"first", "second", "third"}) {
    // With 8 seconds each and 1 second between them, all three would overlap if a new banner did
    // not replace the last. The name is captured by value because the loop variable ends with its
    // round.
    manager->CreateNotify(name, nullptr, 8, [&tapped, name] { tapped += name; });
    Step(1);
    EXPECT_EQ(GetApp().Scenes().FindAll<AppPushNotify>().size(), 1u);
  }
  Tap("notifyButton");
  EXPECT_EQ(Find("notifyButton"), nullptr);
  EXPECT_EQ(tapped, "third");
}

class NoticeOnAJourneyTest : public CoreTestBase {};

TEST_F(NoticeOnAJourneyTest, TheTimeBehindTheCoverDoesNotCount) {
  StartMainSystem();
  _panel.Show(false);
  // Of the 5 seconds, only those with the panel hidden count: 1 + 2 = 3 at the first check, though
  // 15 have passed, and 3 + 3 = 6 at the second.
  Canvas::Create("notices")->Owner()->Add<AppPushNotifyManager>()->CreateNotify("won", nullptr, 5);
  Step(6);
  _panel.Hide();
  Step(1);
  _panel.Show(false);
  Step(6);
  _panel.Hide();
  Step(2);
  EXPECT_TRUE(Find("notifyButton"));
  Step(3);
  EXPECT_FALSE(Find("notifyButton"));
}

// Two thumbnails, each in a bundle of its own; that of the first takes its time.
class ArchiveRowTest : public AppTest {
 protected:
  ArchiveRowTest()
      : AppTest({.HttpHandler = [this](const HttpRequest& request) { return Answer(request); },
                 .HttpDelay =
                     [](const HttpRequest& request) {
                       return request.Url.find("First") == std::string::npos ? 0.0 : 5.0;
                     }}) {
    const std::filesystem::path source = _folder.Path() + "/source";
    for (const char* name : {"First", "Second"}) {
      std::filesystem::create_directories(source / name);
      std::ofstream(source / name / (std::string(name) + ".png"), std::ios::binary)
          << Texture(2, 2).EncodePng();
    }
    WriteBundles({source.string()}, _folder.Path() + "/host", "1.0.0");
    Startup::StartUp(
        [](MainSystem& main) { main.RemoteAssets = std::make_unique<RemoteAssetManager>(); });
    auto catalog = AssetLoader::Current().LoadCatalogAsync("http://host/catalog_1.0.0.json");
    Until([&] { return !catalog.IsPending(); }, "the catalogue");
  }
  HttpResponse Answer(const HttpRequest& request) const {
    const std::string name = request.Url.substr(request.Url.rfind('/') + 1);
    std::ifstream file(_folder.Path() + "/host/" + name, std::ios::binary);
    return HttpResponse::Answer(200, std::string(std::istreambuf_iterator<char>(file), {}));
  }

  TemporaryFolder _folder;
};

TEST_F(ArchiveRowTest, ALateThumbnailDoesNotLandOnTheNextRow) {
  auto* row = Template::Instantiate<ArchiveScrollItem>(Canvas::Create("list")->Owner());
  auto* thumbnail = Find<Image>("thumbnail");
  const auto shown = [&] { return thumbnail->GetSprite() ? thumbnail->GetSprite()->Name : ""; };
  row->UpdateItemData({"First.png", "2026/04/01"});
  Step(1);
  row->UpdateItemData({"Second.png", "2026/04/02"});
  Until([&] { return shown() == "Second.png"; }, "the second thumbnail");
  EXPECT_EQ(TextOf("createData"), "2026/04/02");
  // The first thumbnail was asked for 1 second before the second and takes 5, so its answer falls
  // due within this time.
  Step(10);
  EXPECT_EQ(shown(), "Second.png");
  // An empty name takes the old picture away at once, without a step in between.
  row->UpdateItemData({"", "2026/04/03"});
  EXPECT_EQ(shown(), "");
  EXPECT_EQ(TextOf("createData"), "2026/04/03");
}

}  // namespace
}  // namespace Zorvan
