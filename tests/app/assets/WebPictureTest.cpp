/*
 * Checks two ways of getting pictures from the web. NetworkUtils fetches anew at each call and
 * reports a failure as a cancelled task. CachedImageLoader keeps what it has fetched, gives a
 * placeholder on failure and limits how many downloads run together. Most checks compare widths or
 * count the requests that reached the host.
 */
#include <limits>

#include "app/assets/CachedImageLoader.h"
#include "app/assets/NetworkUtils.h"
#include "engine/assets/LoadedBytes.h"
#include "tests/app/assets/AssetTownTest.h"
#include "tests/support/ExpectedLog.h"

namespace Zorvan {
namespace {

constexpr const char* Missing = "http://city.test/shown/missing.png";

class WebPictureTest : public AssetTownTest {
 protected:
  // A picture that the host delivers, by a number that is also its width.
  std::string Picture(int number) {
    const std::string path = "/shown/" + std::to_string(number) + ".png";
    Town.Host().Put(path, Texture(number, 1).EncodePng());
    return "http://city.test" + path;
  }
};

TEST_F(WebPictureTest, PlainDownloadsEndAsCancelledWhenTheyFail) {
  const ExpectedLog log("Download Failed: ");
  EXPECT_EQ(Finish(NetworkUtils::DownloadTexture2DAsync(Picture(7)))->Width(), 7);
  // The three bytes in front are the UTF-8 byte order mark, which must not end up in the text.
  Town.Host().Put("/text", "\xEF\xBB\xBFtext");
  EXPECT_EQ(Finish(NetworkUtils::DownloadTextAsync("http://city.test/text")), "text");
  // The host delivers this address, but its contents are no picture. That ends in the same way as
  // a failed download.
  EXPECT_THROW(Finish(NetworkUtils::DownloadTexture2DAsync("http://city.test/text")), Canceled);
  EXPECT_THROW(Finish(NetworkUtils::DownloadTextAsync(Missing)), Canceled);
  Town.Script().ForgetRequests();
  EXPECT_THROW(Finish(NetworkUtils::DownloadTextAsync("")), Canceled);
  EXPECT_TRUE(Town.Script().Requests().empty());
}

TEST_F(WebPictureTest, APlaceThatIsFullHangsOutNoMore) {
  const ExpectedLog log("unfold to too much");
  const std::string url = Picture(7);
  Share files(*LoadedBytes);
  // Claims the whole budget for unpacked data, so even a picture of 7 by 1 pixels finds no room.
  // Taking 0 replaces the claim, and the same address works again.
  files.Take(std::numeric_limits<std::size_t>::max());
  EXPECT_THROW(Finish(NetworkUtils::DownloadTexture2DAsync(url)), Canceled);
  files.Take(0);
  EXPECT_EQ(Finish(NetworkUtils::DownloadTexture2DAsync(url))->Width(), 7);
}

TEST_F(WebPictureTest, PicturesAreKeptUntilTheyAreCleared) {
  const std::string url = Picture(5);
  const auto picture = Finish(CachedImageLoader::LoadImageAsync(url));
  EXPECT_EQ(Finish(CachedImageLoader::LoadImageAsync(url)), picture);
  EXPECT_EQ(Asked("/shown/5.png"), 1);
  CachedImageLoader::ClearCache();
  // Clearing destroys the texture even while someone still holds it, so no cleared picture may be
  // shown any longer.
  EXPECT_TRUE(picture->IsDestroyed());
  EXPECT_EQ(Finish(CachedImageLoader::LoadImageAsync(url))->Width(), 5);
}

TEST_F(WebPictureTest, LargePicturesFromStrangersDontFillTheMemory) {
  constexpr int Side = CachedImageLoader::LongestSide;
  const auto load = [&](const std::string& name, int width) {
    Town.Host().Put("/shown/" + name, Texture(width, Side).EncodePng());
    return Finish(CachedImageLoader::LoadImageAsync("http://city.test/shown/" + name));
  };
  // The host's picture is twice as wide as allowed. Both sides are halved to keep its shape, so 2
  // * Side by Side becomes Side by Side / 2.
  const std::shared_ptr<Texture> wide = load("wide", 2 * Side);
  EXPECT_EQ(wide->Width(), Side);
  EXPECT_EQ(wide->Height(), Side / 2);
  const auto plain = Finish(NetworkUtils::DownloadTexture2DAsync("http://city.test/shown/wide"));
  EXPECT_EQ(plain->Width(), Side);
  // Fifteen pictures of full size push the first one out of the cache. Unlike clearing, this
  // leaves the texture usable for whoever still shows it.
  for (int number = 0; number < 15; ++number) load(std::to_string(number), Side);
  EXPECT_EQ(wide.use_count(), 1) << "only its viewer holds it still";
  EXPECT_FALSE(wide->IsDestroyed());
}

TEST_F(WebPictureTest, AMissingPictureHasAPlaceholderAndIsAskedForAgain) {
  const auto placeholder = CachedImageLoader::DefaultTexture();
  EXPECT_EQ(Finish(CachedImageLoader::LoadImageAsync("")), placeholder);
  // Both rounds give the placeholder, yet both ask the host. A failure is not kept, so the picture
  // can appear later.
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(Finish(CachedImageLoader::LoadImageAsync(Missing)), placeholder);
  }
  EXPECT_EQ(Asked("missing.png"), 2);
  CachedImageLoader::ClearCache();
  // The placeholder is shared and has to survive the clearing that destroys fetched pictures.
  EXPECT_FALSE(placeholder->IsDestroyed());

  const auto icon = Finish(CachedImageLoader::LoadUserIconAsync(Missing));
  EXPECT_NE(icon, placeholder);
  EXPECT_EQ(icon->Name, "imgProfileDefault@2x");
}

TEST_F(WebPictureTest, TenDownloadsRunAtATime) {
  Town.Script().Always("*", CityScript::Late(5));
  std::vector<Task<std::shared_ptr<Texture>>> loads;
  for (int number = 1; number <= 12; ++number) {
    loads.push_back(CachedImageLoader::LoadImageAsync(Picture(number)));
  }
  CancelSource leaving;
  const auto left = CachedImageLoader::LoadImageAsync(Picture(13), leaving.Token());
  // Shorter than the delay of 5, so no download has ended and no place has become free. Ten
  // requests are out and three loads are waiting.
  Step(1);
  EXPECT_EQ(Asked("/shown/"), 10);
  // The thirteenth load gives up while it waits for its turn. It never reaches the host, which
  // leaves 12 requests at the end.
  leaving.Cancel();
  EXPECT_THROW(Finish(left), Canceled);
  for (int number = 1; number <= 12; ++number)
    EXPECT_EQ(Finish(loads[number - 1])->Width(), number);
  EXPECT_EQ(Asked("/shown/"), 12);
}

}  // namespace
}  // namespace Zorvan
