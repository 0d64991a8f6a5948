/*
 * Checks where downloaded songs are kept: on the disk, within a limit of size, or in memory when
 * the disk fails or is nearly full. The handler notes each address in Asked, so a test can tell a
 * kept song, which is there at once without another request, from one that is downloaded again.
 */
#include <sys/resource.h>

#include <csignal>

#include "engine/assets/AssetError.h"
#include "engine/karaoke/SongFiles.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"
#include "engine/store/Hash.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

// Addresses end with the size of their files in megabytes. Answers take a second.
class SongFilesTest : public AppTest {
 protected:
  SongFilesTest()
      : AppTest({.HttpHandler =
                     [this](const HttpRequest& request) {
                       Asked.push_back(request.Url);
                       const std::size_t size =
                           std::stoul(request.Url.substr(request.Url.rfind('/') + 1));
                       return HttpResponse::Answer(200, std::string(size << 20, 'a'));
                     },
                 .HttpDelay = [](const HttpRequest&) { return 1; }}) {}

  Task<std::string> Load(const std::string& url) {
    return SongFiles::Current().LoadAsync({.Url = url}, {});
  }

  std::vector<std::string> Asked;
};

TEST_F(SongFilesTest, KeepsTheLatestAndNoneThatIsTooLarge) {
  const std::vector<std::string> songs{"http://song/a/25", "http://song/b/25", "http://song/c/25"};
  for (const std::string& song : songs) {
    const auto loaded = Load(song);
    Until([&] { return !loaded.IsPending(); }, "a song", 5);
    EXPECT_EQ(loaded.Result().size(), 25u << 20);
    // The disk tells ages by the clock of the machine.
    usleep(20'000);
  }
  EXPECT_EQ(Load(songs[2]).Status(), TaskStatus::Succeeded);
  EXPECT_EQ(Asked, songs);
  // Three songs of 25 megabytes are 75 together, more than the 64 allowed, so one of them has to
  // go.
  std::int64_t kept = 0;
  FileStore& files = Platform::Current().Cache();
  for (const std::string& file : files.List("songs")) kept += files.Size(file);
  EXPECT_LE(kept, 64 << 20);

  const auto endless = Load("http://song/d/40");
  Until([&] { return !endless.IsPending(); }, "the refusal", 5);
  EXPECT_THROW(endless.Result(), DownloadError);
}

TEST_F(SongFilesTest, WhatTheDiskDoesNotTakeIsPlayedFromMemory) {
  const FileStore& disk = Platform::Current().Cache();
  const auto expectKept = [&](const Task<std::string>& loading, const std::string& song) {
    Until([&] { return !loading.IsPending(); }, "a song", 5);
    EXPECT_EQ(loading.Result(), std::string(1 << 20, 'a')) << song;
    const std::size_t asked = Asked.size();
    EXPECT_EQ(Load(song).Status(), TaskStatus::Succeeded) << song;
    EXPECT_EQ(Asked.size(), asked) << song;
  };
  {
    // Writing past the limit would otherwise end the whole process by this signal; ignored, it
    // lets the write fail with an error.
    signal(SIGXFSZ, SIG_IGN);
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // Only the soft limit is lowered. An ordinary process can't raise its hard limit again, and
    // the old one is put back right after the call.
    const rlimit small{.rlim_cur = 100'000, .rlim_max = before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &small);
    const auto loading = Load("http://song/half/1");
    setrlimit(RLIMIT_FSIZE, &before);
    expectKept(loading, "http://song/half/1");
  }
  {
    const auto loading = Load("http://song/unnamed/1");
    // A folder now has the name that the song's file should get, which is the hash of its address.
    disk.CreateFolder("songs/" + Sha256Hex("http://song/unnamed/1"));
    expectKept(loading, "http://song/unnamed/1");
  }
  disk.Delete("songs");
  // With a plain file in place of the folder, nothing can be written below it.
  disk.Write("songs", "no folder");
  expectKept(Load("http://song/unwritten/1"), "http://song/unwritten/1");
  EXPECT_EQ(Asked.size(), 6u) << "each came twice";
}

TEST_F(SongFilesTest, ANearlyFullDiskIsSparedAndMemoryHasABound) {
  Platform::Current().Cache().SetFreeMegabytes(5);
  for (const char* song : {"http://song/a/25", "http://song/b/25", "http://song/c/25"}) {
    const auto ahead = SongFiles::Current().FetchAheadAsync({.Url = song}, {});
    Until([&] { return !ahead.IsPending(); }, "a song", 5);
  }
  EXPECT_EQ(Load("http://song/c/25").Status(), TaskStatus::Succeeded);
  EXPECT_EQ(Asked.size(), 3u);
  EXPECT_TRUE(Platform::Current().Cache().List("songs").empty());
  EXPECT_TRUE(Load("http://song/a/25").IsPending()) << "it has made room";
}

TEST_F(SongFilesTest, WhatIsNeededNowGoesBeforeWhatIsFetchedAhead) {
  const auto ahead = SongFiles::Current().FetchAheadAsync({.Url = "http://song/later/1"}, {});
  Step(0.5);
  const auto now = Load("http://song/now/1");
  // Waiting for the first song to end would take 1.5 seconds from here, more than the 1.2 allowed.
  // Side by side, the first would be done by now, so its being still pending shows that it gave
  // way.
  Until([&] { return !now.IsPending(); }, "the song", 1.2);
  EXPECT_TRUE(ahead.IsPending());
  Until([&] { return !ahead.IsPending(); }, "the next one", 2);
  EXPECT_EQ(Load("http://song/later/1").Status(), TaskStatus::Succeeded);
}

}  // namespace
}  // namespace Zorvan
