/*
 * Follows bundles from a host into the cache and assets out of them, with damaged, oversized and
 * dropped bundles among the cases. Host packs a small source folder with WriteBundles and answers
 * the app's requests from the result; the fixture loads its catalogue first, since keys, sizes and
 * downloads go by it. Downloads land in the platform's cache, where a second AssetLoader finds
 * them as a later run of the app would.
 */
#include "engine/assets/AssetLoader.h"

#include <filesystem>
#include <fstream>
#include <random>

#include "engine/assets/BundleWriter.h"
#include "engine/graphics/Texture.h"
#include "engine/store/FileStore.h"
#include "engine/store/ReadFile.h"
#include "tests/support/AppTest.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {
namespace {

// A static host over a folder of packed bundles.
struct Host {
  TemporaryFolder Folder;
  std::vector<std::string> Asked;
  // Comes after each bundle.
  std::string Surplus;

  Host() { Pack("hello"); }
  // labels.txt steers the packing: Basics comes under the label initial, Rooms brings Basics
  // along, and Songs stays out of the bundles. A key is the path below the top folder, so
  // Basics/Text/greeting.txt becomes Text/greeting.txt. Calling this again with another greeting
  // makes another bundle.
  void Pack(const std::string& greeting) {
    const std::string source = Folder.Path() + "/source";
    std::filesystem::create_directories(source + "/Basics/Text");
    std::filesystem::create_directories(source + "/Rooms");
    std::filesystem::create_directories(source + "/Songs");
    std::ofstream(source + "/Songs/song.txt") << "la";
    std::ofstream(source + "/Basics/Text/greeting.txt") << greeting;
    std::ofstream(source + "/Rooms/room.txt") << "a room";
    std::ofstream(source + "/labels.txt") << "initial: Basics\nRooms < Basics\napart: Songs\n";
    WriteBundles({source}, Folder.Path() + "/host", "1.0.0");
  }
  HttpResponse Answer(const HttpRequest& request) {
    const std::string name = request.Url.substr(request.Url.rfind('/') + 1);
    Asked.push_back(name);
    const auto body = ReadFile(Folder / "host/" + name);
    if (!body) return HttpResponse::Answer(404);
    // Only bundles get the surplus; the catalogue must stay readable JSON.
    return HttpResponse::Answer(200, name.ends_with(".json") ? *body : *body + Surplus);
  }
};

class AssetLoaderTest : public AppTest {
 protected:
  // The base is built before _host, so the handler must not be called until this body runs.
  AssetLoaderTest()
      : AppTest({.HttpHandler = [this](const HttpRequest& r) { return _host.Answer(r); },
                 .IsWatched = true}) {
    _catalog = LoadCatalog();
  }

  std::string LoadCatalog() {
    auto task = _loader.LoadCatalogAsync("http://host/assets/catalog_1.0.0.json");
    Until([&] { return !task.IsPending(); }, "the catalogue");
    return task.Result();
  }
  TaskStatus Download(const std::vector<std::string>& keys) {
    auto task = _loader.DownloadAsync(keys, nullptr);
    Until([&] { return !task.IsPending(); }, "the download");
    // Callers get the status instead of an exception, so a failure is marked as seen here.
    task.State()->MarkObserved();
    return task.Status();
  }
  // Gives the first cached bundle, so it suits a cache that holds one; at() throws when there is
  // none.
  std::string BundleFile() {
    return Platform::Current().Cache().List("bundles").at(0);
  }

  Host _host;
  AssetLoader& _loader = AssetLoader::Current();
  std::string _catalog;
};

TEST_F(AssetLoaderTest, KeysBringTheirBundlesAndWhatThoseDependOn) {
  EXPECT_EQ(_loader.KeysOf(_catalog), (std::set<std::string>{"Text/greeting.txt", "initial", "room.txt"}));
  EXPECT_EQ(_loader.DownloadSize({"nothing"}), 0);
  // A room's size includes Basics, which it depends on.
  EXPECT_GT(_loader.DownloadSize({"room.txt"}), _loader.DownloadSize({"initial"}));
  EXPECT_THROW(_loader.Load<std::string>("room.txt"), AssetError);
  EXPECT_EQ(Download({"room.txt", "initial"}), TaskStatus::Succeeded);
  EXPECT_EQ(_loader.DownloadSize({"room.txt", "initial"}), 0);
  EXPECT_EQ(*_loader.Load<std::string>("room"), "a room");
  EXPECT_EQ(*_loader.Load<std::string>("Text/greeting.txt"), "hello");
}

TEST_F(AssetLoaderTest, WhatLiesApartIsInNoBundleButServedByItself) {
  EXPECT_EQ(ReadFile(_host.Folder / "host/Songs/song.txt"), "la");
  EXPECT_FALSE(_loader.KeysOf(_catalog).contains("song.txt"));
}

TEST_F(AssetLoaderTest, AKeyBelongsToOneBundle) {
  const std::string source = _host.Folder / "source";
  std::filesystem::create_directories(source + "/Rooms/Text");
  // Below Rooms this file gets the key Text/greeting.txt, which Basics has already.
  std::ofstream(source + "/Rooms/Text/greeting.txt") << "an old one";
  EXPECT_THROW(WriteBundles({source}, _host.Folder / "host", "1.0.0"), std::runtime_error);
}

// Or it would be fetched on the way, after the download with its size and "Cancel".
TEST_F(AssetLoaderTest, WhatASceneUsesHasToComeWithIt) {
  const std::filesystem::path source = _host.Folder / "source";
  const auto write = [&](const std::string& path, const std::string& text) {
    std::filesystem::create_directories((source / path).parent_path());
    std::ofstream(source / path) << text;
  };
  // The film is needed in three ways: by a thing that names it without its ending, by a data file,
  // and by a scene that only names the thing. The last two are in Rooms, the thing in Basics.
  write("Films/films/sea.webm", "a film");
  write("Basics/things/screen.thing", "root\nVideoPlayer clip=@films/sea\n");
  write("Rooms/show.data", "Video films/sea.webm\n");
  write("Rooms/area/hall.scene", "object screen thing=things/screen.thing\n");
  // Films under initial serve Rooms too, which then needs no line of its own. A chain Rooms <
  // Basics < Films is followed to its end, and a label that lists all three folders does as well.
  // Films beside Rooms alone are not enough, since the thing in Basics needs them too.
  const struct {
    const char* Labels;
    const char* Missing;
  } cases[] = {
      {"initial: Basics\nrooms: Rooms\n", "needs \"rooms: Films\""},
      {"initial: Basics\nRooms < Basics\n", "needs \"Rooms < Films\""},
      {"initial: Basics\nRooms < Films\n", "needs \"initial: Films\""},
      {"initial: Basics Films\n", ""},
      {"Basics < Films\nRooms < Basics\n", ""},
      {"Rooms < Basics\nhall: Rooms Basics Films\n", ""},
      {"Rooms < Nowhere\n", "Nowhere"},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Labels);
    write("labels.txt", std::string(each.Labels) + "apart: Songs\n");
    std::string fault;
    try {
      WriteBundles({source}, _host.Folder / "host", "1.0.0");
    } catch (const std::runtime_error& error) {
      fault = error.what();
    }
    EXPECT_EQ(fault.empty(), std::string(each.Missing).empty()) << fault;
    EXPECT_NE(fault.find(each.Missing), std::string::npos) << fault;
  }
}

TEST_F(AssetLoaderTest, DamagedBundlesAreFetchedAgainAndNeverUsed) {
  ASSERT_EQ(Download({"initial"}), TaskStatus::Succeeded);
  std::string bytes = *Platform::Current().Cache().Read(BundleFile());
  // One flipped bit leaves the length as it was, so the contents have to be checked, not the size
  // alone.
  bytes.back() ^= 1;
  Platform::Current().Cache().Write(BundleFile(), bytes);
  // A loader of its own starts without what _loader knows of the cache.
  AssetLoader fresh;
  auto catalog = fresh.LoadCatalogAsync("http://host/assets/catalog_1.0.0.json");
  Until([&] { return !catalog.IsPending(); }, "the catalogue");
  EXPECT_GT(fresh.DownloadSize({"initial"}), 0);
  auto load = fresh.LoadAsync<std::string>("Text/greeting.txt");
  Until([&] { return !load.IsPending(); }, "the asset");
  EXPECT_EQ(*load.Result(), "hello");
}

TEST_F(AssetLoaderTest, WhatEarlierRunsDownloadedIsReadOnceAndNotWithinTheFrame) {
  ASSERT_EQ(Download({"initial"}), TaskStatus::Succeeded);
  AssetLoader fresh;
  auto catalog = fresh.LoadCatalogAsync("http://host/assets/catalog_1.0.0.json");
  Until([&] { return !catalog.IsPending(); }, "the catalogue");
  auto check = fresh.CheckAsync({"initial"});
  EXPECT_TRUE(check.IsPending());
  Until([&] { return !check.IsPending(); }, "the check");
  // Whoever read it again would find this.
  std::string bytes = *Platform::Current().Cache().Read(BundleFile());
  bytes.back() ^= 1;
  Platform::Current().Cache().Write(BundleFile(), bytes);
  // The first check's verdict holds, so the damage goes unnoticed and the second check is done at
  // once.
  EXPECT_EQ(fresh.DownloadSize({"initial"}), 0);
  EXPECT_FALSE(fresh.CheckAsync({"initial"}).IsPending());
}

TEST_F(AssetLoaderTest, NothingLargerThanAnnouncedFillsTheDisk) {
  // These four bytes make each bundle longer than its size in the catalogue.
  _host.Surplus = "more";
  auto task = _loader.DownloadAsync({"initial"}, nullptr);
  Until([&] { return !task.IsPending(); }, "the download");
  try {
    task.Result();
    FAIL();
  } catch (const DownloadError& error) {
    EXPECT_TRUE(std::string(error.what()).ends_with("is larger than announced")) << error.what();
  }
  EXPECT_TRUE(Platform::Current().Cache().List("bundles").empty());
  _host.Surplus.clear();
  EXPECT_EQ(Download({"initial"}), TaskStatus::Succeeded);
}

TEST_F(AssetLoaderTest, AnErrorOfTheHostForgetsOnlyWhatNobodyCanUse) {
  ASSERT_EQ(Download({"initial"}), TaskStatus::Succeeded);
  FileStore& cache = Platform::Current().Cache();
  const std::string file = BundleFile(), bytes = *cache.Read(file);
  cache.Delete(file);
  std::filesystem::remove_all(_host.Folder / "host");
  // With the host's folder gone every request gets a 404. Ten bytes of the bundle are a beginning
  // that a later download can use, so they stay; a part longer than the bundle can never become it
  // and is deleted.
  for (const auto& [left, isKept] : {std::pair{bytes.substr(0, 10), true}, {bytes + "more", false}}) {
    cache.Write(file + ".part", left);
    EXPECT_EQ(Download({"initial"}), TaskStatus::Failed);
    EXPECT_EQ(cache.Exists(file + ".part"), isKept) << left;
  }
}

TEST_F(AssetLoaderTest, NoCatalogueMayFillTheDisk) {
  const std::string file = _host.Folder / "host/catalog_1.0.0.json";
  const auto announced = FromJson<Catalog>(*ReadFile(file));
  for (const std::int64_t size : {std::int64_t{1} << 40, std::int64_t{-1}}) {
    Catalog catalog = announced;
    catalog.Bundles.Edit().front().Size = size;
    std::ofstream(file) << ToJson(catalog);
    EXPECT_THROW(LoadCatalog(), AssetError) << size;
  }
}

TEST_F(AssetLoaderTest, ACatalogueMayNotHaveManyFilesOfOneName) {
  const std::string file = _host.Folder / "host/catalog_1.0.0.json";
  Catalog catalog = FromJson<Catalog>(*ReadFile(file));
  CatalogAsset asset = catalog.Assets[0];
  // The catalogue grows from round to round: 60 names that differ only in their ending pass, and
  // with 70 more, 130 in all, it is refused. A key without its ending could mean any of them.
  for (const auto& [count, isRead] : {std::pair{60, true}, {70, false}}) {
    for (int i = 0; i < count; ++i) {
      asset.Key = "room." + std::to_string(i);
      catalog.Assets.Add(asset);
    }
    std::ofstream(file) << ToJson(catalog);
    if (isRead) EXPECT_NO_THROW(LoadCatalog());
    if (!isRead) EXPECT_THROW(LoadCatalog(), AssetError);
  }
}

// Each other name would have all of the folder's files kept once more.
TEST_F(AssetLoaderTest, AFolderOfTheAppHasOneName) {
  EXPECT_TRUE(_loader.Has("templates/AgreementRow"));
  // These spellings lead to the same file on disk, but are no keys.
  for (const char* key : {"templates//AgreementRow", "templates/./AgreementRow", "./templates/AgreementRow",
                          "templates/../templates/AgreementRow"}) {
    EXPECT_FALSE(_loader.Has(key)) << key;
  }
}

TEST_F(AssetLoaderTest, BundlesThatTheCatalogueDropsAreRemoved) {
  ASSERT_EQ(Download({"initial"}), TaskStatus::Succeeded);
  const std::string old = BundleFile();
  _host.Pack("good day");
  // The other greeting gives the bundle another file, which leaves the old one over. The new
  // catalogue has the same address as the old, so the old one has to be forgotten before loading.
  _loader.ForgetCatalogs();
  _loader.RemoveUnreferencedBundles(LoadCatalog());
  EXPECT_FALSE(Platform::Current().Cache().Exists(old));
  ASSERT_EQ(Download({"initial"}), TaskStatus::Succeeded);
  EXPECT_EQ(*_loader.Load<std::string>("Text/greeting"), "good day");
}

TEST_F(AssetLoaderTest, NeitherALargePictureNorManySmallOnesHoldUpTheFrame) {
  struct Case {
    int Side, Count;
    bool WaitsForLast;
  };
  std::minstd_rand random;
  // Decoding is shared out by size. Twenty pictures of 8 * 8 are done within the calls, 1280
  // pixels in all; a single one of 300 * 300 has to wait; of twenty with 6400 pixels each the
  // first is done at once and the last is not.
  for (const auto& [side, count, waitsForLast] :
       {Case{8, 20, false}, Case{300, 1, true}, Case{80, 20, true}}) {
    SCOPED_TRACE(side);
    Texture noise(side, side);
    noise.ChangePixels([&](Color32) {
      const auto channel = [&] { return static_cast<std::uint8_t>(random() >> 8); };
      return Color32{channel(), channel(), channel(), 255};
    });
    std::vector<Task<std::shared_ptr<Texture>>> pictures;
    for (int i = 0; i < count; ++i) {
      const std::string key = std::to_string(side) + "/" + std::to_string(i) + ".png";
      _loader.AddFile(key, noise.EncodePng());
      pictures.push_back(_loader.LoadAsync<Texture>(key));
    }
    EXPECT_EQ(pictures.front().IsPending(), count == 1);
    EXPECT_EQ(pictures.back().IsPending(), waitsForLast);
    for (const auto& picture : pictures) {
      Until([&] { return !picture.IsPending(); }, "the picture");
      EXPECT_EQ(picture.Result()->Width(), side);
    }
  }
}

}  // namespace
}  // namespace Zorvan
