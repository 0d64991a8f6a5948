/*
 * Checks the folder that stores photos as compressed pictures with a thumbnail and a description,
 * and the BC1 compression beneath it. The folder tests work on real files in a temporary folder:
 * they export or write photos, damage or remove some of the files, and look at what the album
 * lists, reads and deletes. Compression loses a little, so pictures are compared by their mean
 * error and not pixel by pixel.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "app/media/album/AlbumFolder.h"
#include "engine/graphics/Bc1.h"
#include "engine/graphics/Texture.h"
#include "engine/json/Json.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {
namespace {

// A sky that fades over a ground with a sharp edge.
std::shared_ptr<Texture> Landscape(int width, int height) {
  // Rows up to a third of the height are one flat colour. Above them red grows with y: at height
  // 12, row 5 is the first of the sky, with 90 + 120 * 5 / 12 = 140.
  auto picture = std::make_shared<Texture>(width, height);
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      const auto fade = static_cast<std::uint8_t>(90 + 120 * y / height);
      picture->SetPixel(x, y, y > height / 3 ? Color32{fade, 180, 240} : Color32{40, 120, 50});
    }
  }
  return picture;
}

// The mean difference of a colour channel, in steps of 0 to 255, without alpha. Both pictures need
// the same size, since b is read by a's indices, and an empty one would divide by zero.
double MeanError(const Texture& a, const Texture& b) {
  double sum = 0;
  for (std::size_t i = 0; i < a.Pixels().size(); ++i) {
    const Color32 p = a.Pixels()[i], q = b.Pixels()[i];
    sum += std::abs(p.R - q.R) + std::abs(p.G - q.G) + std::abs(p.B - q.B);
  }
  return sum / static_cast<double>(a.Pixels().size()) / 3;
}

class AlbumFolderTest : public testing::Test {
 protected:
  void Add(const std::string& name) { Album.ExportImage(*Small, name); }
  bool Has(const std::string& file) const { return Files.Exists("Capture/" + file); }
  // One second for each number, so a higher number is a later photo, and names sort by time.
  static std::string NameOf(int number) {
    return AlbumFolder::NameAt(DateTime(2026, 4, 1, 12).AddSeconds(number));
  }

  // Members are built in the order of their declaration: Files needs the path of Folder, and Album
  // needs Files.
  const TemporaryFolder Folder;
  const FileStore Files{Folder.Path()};
  const AlbumFolder Album{Files};
  const std::shared_ptr<Texture> Small = Landscape(8, 12);
};

TEST_F(AlbumFolderTest, APhotoTakesHalfAByteAPixelAndComesBackAsItWas) {
  const auto photo = Landscape(1001, 751);
  Album.ExportImage(*photo, "20260401120000123");
  // The sides are cut down to multiples of four, 1001 by 751 to 1000 by 748. BC1 packs 4 by 4
  // pixels into 8 bytes, so 374,000 bytes remain.
  EXPECT_EQ(Files.Size("Capture/20260401120000123.qv"), 1000 * 748 / 2);
  EXPECT_EQ(
      *Files.Read("Capture/20260401120000123.meta"),
      R"({"FileName":"20260401120000123.meta",)"
      R"("Picture":{"FileName":"20260401120000123.qv","Width":1000,"Height":748,"Format":10},)"
      R"("Thumbnail":{"FileName":"20260401120000123.thumb","Width":320,"Height":320,"Format":10}})");
  const auto read = Album.Read("20260401120000123", false);
  ASSERT_TRUE(read);
  Texture wanted(1000, 748);
  // The photo is cut and not scaled, so it must match the original's corner at 0, 0.
  wanted.SetPixels(0, 0, 1000, 748, photo->GetPixels(0, 0, 1000, 748));
  EXPECT_LT(MeanError(*read, wanted), 1.2);
  EXPECT_EQ(Album.Read("20260401120000123", true)->Width(), 320);
  EXPECT_EQ(AlbumFolder::TimeOf("20260401120000123")->Format("yyyy/MM/dd HH:mm:ss.fff"),
            "2026/04/01 12:00:00.123");
  EXPECT_FALSE(AlbumFolder::TimeOf("holiday"));
}

TEST_F(AlbumFolderTest, TheOldestOfMoreThanAHundredGoUnlessTheyAreNowhereElse) {
  // Empty files will do, because the limit goes by names and not by contents.
  for (int i = 0; i < 103; ++i) {
    for (const char* extension : {".qv", ".thumb", ".meta"}) {
      Files.Write("Capture/" + NameOf(i) + extension, "");
    }
  }
  // Photo 1 is marked as not in the gallery. Of 103 photos the three oldest are over the limit,
  // but 1 is spared, so 0 and 2 go and 101 stay. Once it is noted as saved, it goes as well.
  Album.NoteIsInGallery(NameOf(1), false);
  Album.LimitExportFiles();
  const std::vector<std::string> names = Album.Photos();
  EXPECT_EQ(names.size(), 101u);
  EXPECT_EQ(names.front(), NameOf(102));
  EXPECT_EQ(names.back(), NameOf(1));
  for (const char* extension : {".qv", ".thumb", ".meta"}) {
    EXPECT_FALSE(Has(NameOf(0) + extension));
  }
  Album.NoteIsInGallery(NameOf(1), true);
  Album.LimitExportFiles();
  EXPECT_EQ(Album.Photos().size(), 100u);
}

TEST_F(AlbumFolderTest, WhatIsLostIsMendedOrLeftOutAndTheRestStays) {
  for (const char* name : {"whole", "noThumbnail", "noPicture", "damaged", "short"}) Add(name);
  Files.Delete("Capture/noThumbnail.thumb");
  Files.Delete("Capture/noPicture.qv");
  Files.Write("Capture/damaged.meta", "{");
  Files.Write("Capture/short.qv", "12345678");
  Files.Write("Capture/unfinished.qv", "12345678");
  Files.Write("Capture/shared.png", "png");
  Album.DeleteSharePicture();
  Album.CheckImageConsistency();
  // Newest name first, which here is the alphabet backwards. A lost thumbnail is made again, and a
  // photo without its picture is dropped with its other files. Those with an unreadable
  // description or picture stay listed but cannot be read.
  EXPECT_EQ(Album.Photos(), (std::vector<std::string>{"whole", "short", "noThumbnail", "damaged"}));
  EXPECT_TRUE(Album.Read("noThumbnail", true));
  EXPECT_FALSE(Album.Read("damaged", false));
  EXPECT_FALSE(Album.Read("short", false));
  EXPECT_FALSE(Has("noPicture.thumb"));
  EXPECT_FALSE(Has("shared.png"));
  EXPECT_TRUE(Album.DeleteFile("damaged"));
  EXPECT_FALSE(Has("damaged.qv"));
}

TEST(Bc1Test, CalmColoursKeepTheirShadesAndEdgesStaySharp) {
  Texture picture(512, 4);
  for (int x = 0; x < 512; ++x) {
    for (int y = 0; y < 4; ++y) {
      // Two neighbouring columns share a shade, so a block of four holds just two shades, one step
      // apart.
      const auto shade = static_cast<std::uint8_t>(x / 2);
      picture.SetPixel(x, y, {shade, shade, shade, 255});
    }
  }
  EXPECT_LT(MeanError(*Bc1::Expand(Bc1::Compress(picture), 512, 4), picture), 1);

  Texture edge(4, 4, {255, 255, 255, 255});
  // With two colours in a block, both can be its end colours, so nothing is lost.
  edge.SetPixels(0, 0, 2, 4, std::vector<Color32>(8, {0, 0, 0, 255}));
  EXPECT_EQ(MeanError(*Bc1::Expand(Bc1::Compress(edge), 4, 4), edge), 0);
  EXPECT_THROW(Bc1::Compress(Texture(6, 4)), std::invalid_argument);
  // One block takes 8 bytes and this text has 9. Data of the wrong length gives an empty result,
  // whereas a picture with a bad width throws.
  EXPECT_FALSE(Bc1::Expand("too short", 4, 4));
}

}  // namespace
}  // namespace Zorvan
