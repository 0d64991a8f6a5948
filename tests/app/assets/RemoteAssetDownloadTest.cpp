/*
 * Checks downloading, resuming, clearing and area entry of remote assets against a host whose
 * answers are scripted. The fixture publishes two folders under labels before a test body runs. A
 * test then acts through Assets(), looks at the cached files through Files(), and lets
 * Town.Script() slow or break the line. The area tests start with Enter, read the dialog that it
 * opened and press a button, because the task waits for that answer before it downloads.
 */
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/progress/ProgressDialog.h"
#include "engine/input/Input.h"
#include "engine/store/FileStore.h"
#include "tests/app/assets/AssetTownTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

constexpr int Plaza = 101;

class RemoteAssetDownloadTest : public AssetTownTest {
 protected:
  RemoteAssetDownloadTest() {
    Write("Basics/ui/star.txt", "a star");
    // The dialogs count 1,048,576 bytes to the megabyte, so these 3,000,000 bytes are the 2.86MB
    // they show. Changing this length changes the texts and the free-space numbers expected below.
    Write("Minamo/map/atlas.txt", std::string(3'000'000, 'm'));
    // A line gives a label and the folder whose files it stands for. Downloads are asked for by
    // label, single loads by the path inside the folder.
    Write("labels.txt", "initial: Basics\nminamo: Minamo\n");
    PublishAndSetUp();
  }

  FileStore& Files() { return Platform::Current().Cache(); }
  // The record is dereferenced unchecked, so the id must exist in the master data.
  const MasterArea& AreaOf(int id) { return *MasterDataManager::Current().Area->GetRecordById(id); }
  // Starts the entry and runs the app for a moment, so that on return the task has either ended or
  // a dialog is open. Some callers look at the status alone and never take the result, hence the
  // task is marked as observed. With a name the question mentions the place, without one it gives
  // the bare size.
  Task<> Enter(int areaId, const std::string& name = "") {
    const Task<> entering = Assets().DownloadAreaAssetsAsync(AreaOf(areaId), name, true);
    entering.State()->MarkObserved();
    Step(1);
    return entering;
  }
  std::int64_t SizeOf(const RemoteAssetManager::Keys& keys) {
    return Finish(Assets().CalcNeedDownloadSizeAsync(keys));
  }
  bool IsAtTitle() { return GetApp().Scenes().IsLoaded("Title"); }
};

TEST_F(RemoteAssetDownloadTest, OnlyWhatIsMissingAndKnownIsDownloaded) {
  const RemoteAssetManager::Keys keys = Assets().GetAssetKeysOnInitialize();
  EXPECT_TRUE(std::ranges::count(keys, "initial"));
  // Asked before the download, as this is the total that each progress call must repeat and the
  // last one must reach. Afterwards the same question yields 0.
  const std::int64_t size = SizeOf(keys);
  EXPECT_GT(size, 0);
  // An unknown key counts as nothing to fetch and is no error.
  EXPECT_EQ(SizeOf({"unknown"}), 0);

  std::vector<std::int64_t> received;
  EXPECT_TRUE(Finish(Assets().DownloadAsync(
      [&](std::int64_t downloaded, std::int64_t total) {
        received.push_back(downloaded);
        EXPECT_EQ(total, size);
      },
      keys)));
  EXPECT_EQ(received.back(), size);
  EXPECT_EQ(SizeOf(keys), 0);
  // The other label is untouched by the download and still lacks its whole bundle.
  EXPECT_GT(SizeOf({"minamo"}), 3'000'000);
}

TEST_F(RemoteAssetDownloadTest, ABrokenDownloadGoesOnWhereItEnded) {
  ASSERT_TRUE(Finish(Assets().DownloadAsync(nullptr, {"minamo"})));
  // The name of a bundle is learnt from a first complete download. Just one label was fetched, so
  // the folder holds the one file wanted.
  const std::string file = Files().List("bundles").at(0);
  const std::string bytes = *Files().Read(file);
  struct {
    std::string Left;
    std::size_t Requests;
  } const cases[] = {
      {bytes.substr(0, 2'000'000), 1},
      {bytes, 1},
      // What is damaged starts anew.
      {std::string(2'000'000, '?'), 2},
      {bytes + "?", 2},
  };
  for (const auto& [left, requests] : cases) {
    // With the finished bundle gone and the part file written afterwards, the leftover is all that
    // the next download finds.
    Finish(Assets().ClearAllCache());
    Files().Write(file + ".part", left);
    Town.Script().ForgetRequests();
    ASSERT_TRUE(Finish(Assets().DownloadAsync(nullptr, {"minamo"})));
    ASSERT_EQ(Town.Script().Requests().size(), requests);
    // Even a damaged leftover is first continued from its length, for example with
    // "bytes=2000000-".
    EXPECT_EQ(Town.Script().Requests()[0].Headers.Get("Range"),
              "bytes=" + std::to_string(left.size()) + "-");
    EXPECT_EQ(Files().Read(file), bytes);
  }
}

TEST_F(RemoteAssetDownloadTest, AShortBreakInTheMiddleEndsNoDownload) {
  ASSERT_TRUE(Finish(Assets().DownloadAsync(nullptr, {"minamo"})));
  const std::string file = Files().List("bundles").at(0);
  const std::string half = Files().Read(file)->substr(0, 1'500'000);
  // Three lost connections in a row are survived if the fourth attempt gets through; a line that
  // stays dead ends in false. The dead line comes second because Always would remain in force for
  // a later round.
  for (const bool isBackSoon : {true, false}) {
    Finish(Assets().ClearAllCache());
    Files().Write(file + ".part", half);
    for (int i = 0; i < 3; ++i) Town.Script().Once("*", CityScript::NoConnection());
    if (!isBackSoon) Town.Script().Always("*", CityScript::NoConnection());
    EXPECT_EQ(Finish(Assets().DownloadAsync(nullptr, {"minamo"})), isBackSoon);
  }
}

TEST_F(RemoteAssetDownloadTest, AnAssetThatIsUsedDuringItsDownloadComesWithIt) {
  // The delay keeps the download under way while the load below begins. One request in the end
  // proves that the load joined it.
  Town.Script().Always("*", CityScript::Late(5));
  const Task<bool> download = Assets().DownloadAsync(nullptr, {"initial"});
  EXPECT_EQ(*Finish(Assets().LoadAssetAsync<std::string>("ui/star.txt")), "a star");
  EXPECT_TRUE(Finish(download));
  EXPECT_EQ(Asked(".bundle"), 1);
}

// The device or the user may empty the cache behind the app's back.
TEST_F(RemoteAssetDownloadTest, FilesThatVanishDuringTheRunAreFetchedAgain) {
  ASSERT_TRUE(Finish(Assets().DownloadAsync(nullptr, {"initial"})));
  // Takes the files away while the manager is running. The missing size must come from what is
  // really on the disk, and a load must fetch again where it would otherwise read a file that is
  // gone.
  Files().Delete("bundles");
  EXPECT_GT(SizeOf({"initial"}), 0);
  EXPECT_EQ(*Finish(Assets().LoadAssetAsync<std::string>("ui/star.txt")), "a star");
}

TEST_F(RemoteAssetDownloadTest, WhatTheCatalogueDropsIsRemoved) {
  ASSERT_TRUE(Finish(Assets().DownloadAsync(nullptr, {"initial", "minamo"})));
  const auto before = Files().List("bundles");
  // Without a catalogue nothing is known to be obsolete.
  Assets().Invalidate();
  Finish(Assets().RemoveObsoleteAssetsIfNeededAsync());
  EXPECT_EQ(Files().List("bundles"), before);

  // New contents make a new bundle, which leaves the old one of "initial" obsolete. Of the two
  // files only that of "minamo" remains, and "initial" has to be downloaded again.
  Write("Basics/ui/star.txt", "a brighter star");
  PublishAndSetUp();
  Finish(Assets().RemoveObsoleteAssetsIfNeededAsync());
  EXPECT_EQ(Files().List("bundles").size(), 1u);
  EXPECT_EQ(SizeOf({"minamo"}), 0);
  EXPECT_GT(SizeOf({"initial"}), 0);
}

TEST_F(RemoteAssetDownloadTest, ClearingSparesWhatOthersUse) {
  Write("Basics/ui/moon.txt", "a moon");
  PublishAndSetUp();
  ASSERT_TRUE(Finish(Assets().DownloadAsync(nullptr, {"initial", "minamo"})));
  // The star shares its bundle with the moon and is not named here, so that bundle stays. The
  // atlas is alone in its bundle, which goes.
  Finish(Assets().ClearCacheWithoutDependencyAsync({"ui/moon.txt", "map/atlas.txt"}));
  EXPECT_EQ(SizeOf({"initial"}), 0);
  EXPECT_GT(SizeOf({"minamo"}), 0);
}

TEST_F(RemoteAssetDownloadTest, AnAreaIsEnteredAfterItsDownload) {
  const Task<> entering = Enter(Plaza, "みなも広場");
  EXPECT_TRUE(IsTextShown("みなも広場に入ります。 2.86MBのリソースダウンロードが行われます。"));
  // Slowed down only once the question is open, so that the progress dialog stays long enough to
  // be seen.
  Town.Script().Always("*", CityScript::Late(3));
  Press("okButton");
  EXPECT_SOON(*this, MainSystem::Instance()->Dialog->Contains<ProgressDialog>());
  Finish(entering);
  EXPECT_SOON(*this, !MainSystem::Instance()->Dialog->IsOpenDialog());

  // Now all is there, and nobody is asked again.
  EXPECT_FALSE(Enter(Plaza).IsPending());
  EXPECT_FALSE(MainSystem::Instance()->Dialog->IsOpenDialog());
}

TEST_F(RemoteAssetDownloadTest, ADeclinedDownloadLeavesTheUserWhereTheyAre) {
  const Task<> entering = Enter(Plaza);
  EXPECT_TRUE(IsTextShown("ダウンロード容量: 2.86MB"));
  Press("cancelButton");
  Step(1);
  EXPECT_EQ(entering.Status(), TaskStatus::Canceled);
  EXPECT_EQ(Asked(".bundle"), 0);
  EXPECT_FALSE(IsAtTitle());
}

TEST_F(RemoteAssetDownloadTest, WhoWalksWithTheKeysAnswersWithThem) {
  const auto press = [this](Key key) {
    // The key stays down over some frames before it is let go, so that the app sees both the press
    // and the release.
    Input::Current().FeedKey(key, true);
    Step(0.1);
    Input::Current().FeedKey(key, false);
    Step(1);
  };
  const Task<> declined = Enter(Plaza);
  // The frame starts on the button that agrees. Tab moves it to the one that declines, and Enter
  // presses whichever has it.
  press(Key::Tab);
  press(Key::Enter);
  EXPECT_EQ(declined.Status(), TaskStatus::Canceled) << "the frame was on the other button";
  const Task<> entering = Enter(Plaza);
  press(Key::Enter);
  EXPECT_SOON(*this, entering.Status() == TaskStatus::Succeeded);
}

TEST_F(RemoteAssetDownloadTest, TooLittleSpaceLeadsBackToTheTitle) {
  // 2.86MB are needed and 1MB is free, so the dialog names 1.86MB as lacking. The entry is
  // cancelled at once, but the way back to the title waits for the button.
  Files().SetFreeMegabytes(1);
  const Task<> entering = Enter(Plaza);
  EXPECT_EQ(entering.Status(), TaskStatus::Canceled);
  EXPECT_TRUE(IsTextShown("2.86MB"));
  EXPECT_TRUE(IsTextShown("1.86MB"));
  Press("okButton");
  EXPECT_SOON(*this, IsAtTitle());

  // Whole megabytes count.
  Files().SetFreeMegabytes(2);
  EXPECT_TRUE(Enter(Plaza).IsPending());
}

TEST_F(RemoteAssetDownloadTest, AFailedDownloadLeadsBackToTheTitle) {
  Town.Script().Always("*", CityScript::NoConnection());
  const Task<> entering = Enter(Plaza);
  Press("okButton");
  EXPECT_SOON(*this, entering.Status() == TaskStatus::Canceled);
  EXPECT_TRUE(IsTextShown("リソースダウンロードに失敗しました。"));
  Press("okButton");
  EXPECT_SOON(*this, IsAtTitle());
}

TEST_F(RemoteAssetDownloadTest, NobodyIsLedBackFromWhereTheyWereCalledMeanwhile) {
  GetApp().Scenes().Register("Home", [] {});
  // The failure arrives after 10 seconds, when the user has long gone to another scene. The entry
  // still ends as cancelled, but neither a dialog nor a return to the title may follow.
  Town.Script().Always("*", {HttpResponse::NoConnection("No connection"), 10});
  const Task<> entering = Enter(Plaza);
  Press("okButton");
  Step(1);
  MainSystem::Instance()->SceneTransition->GoTo("Home");
  Step(12);
  EXPECT_EQ(entering.Status(), TaskStatus::Canceled);
  EXPECT_FALSE(MainSystem::Instance()->Dialog->IsOpenDialog());
}

}  // namespace
}  // namespace Zorvan
