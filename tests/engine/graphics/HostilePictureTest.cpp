/*
 * Checks that decoding refuses pictures that would cost far more than their file size suggests:
 * huge claimed dimensions, a side that is too long, or too many scans. The JPEG files are made
 * here with libjpeg, the PNG files with the texture's own encoder.
 */
#include <gtest/gtest.h>

#include <cstdio>

// It needs the types of <cstdio>.
#include <jpeglib.h>

#include "engine/graphics/Texture.h"

namespace Zorvan {
namespace {

// A grey picture in so many scans.
std::string ProgressiveJpeg(int scans) {
  jpeg_compress_struct jpeg{};
  jpeg_error_mgr errors{};
  jpeg.err = jpeg_std_error(&errors);
  jpeg_create_compress(&jpeg);
  unsigned char* bytes = nullptr;
  unsigned long size = 0;
  jpeg_mem_dest(&jpeg, &bytes, &size);
  jpeg.image_width = jpeg.image_height = 8;
  jpeg.input_components = 1;
  jpeg.in_color_space = JCS_GRAYSCALE;
  jpeg_set_defaults(&jpeg);
  std::vector<jpeg_scan_info> script;
  // Each scan carries a single coefficient, number i. A block has 64 of them, so scans may be at
  // most 64.
  for (int i = 0; i < scans; ++i) script.push_back({1, {0}, i, i, 0, 0});
  if (scans > 1) {
    jpeg.scan_info = script.data();
    jpeg.num_scans = scans;
  }
  jpeg_start_compress(&jpeg, TRUE);
  JSAMPLE line[8] = {};
  for (JSAMPROW row = line; jpeg.next_scanline < 8;) jpeg_write_scanlines(&jpeg, &row, 1);
  jpeg_finish_compress(&jpeg);
  jpeg_destroy_compress(&jpeg);
  std::string file(reinterpret_cast<char*>(bytes), size);
  // The buffer from jpeg_mem_dest belongs to the caller, and destroying the compressor doesn't
  // free it.
  std::free(bytes);
  return file;
}

TEST(HostilePictureTest, ASmallFileCantClaimAHugePicture) {
  std::string file = ProgressiveJpeg(1);
  ASSERT_TRUE(Texture::Decode(file));
  // After the two marker bytes come two of length and one of precision, so height and width start
  // at 5. Both become 0x2000, that is 8192 instead of 8. The length of 4 is needed because the
  // string contains zero bytes.
  file.replace(file.find("\xFF\xC0") + 5, 4, std::string("\x20\0\x20\0", 4));
  EXPECT_FALSE(Texture::Decode(file));
}

TEST(HostilePictureTest, NoSideIsLongerThanThePainterCanDraw) {
  // Both pictures are one pixel high, so it is the side that decides here, not the area.
  EXPECT_TRUE(Texture::Decode(Texture(32'000, 1).EncodePng()));
  EXPECT_FALSE(Texture::Decode(Texture(33'000, 1).EncodePng()));
}

TEST(HostilePictureTest, ScansAreCounted) {
  EXPECT_TRUE(Texture::Decode(ProgressiveJpeg(12)));
  EXPECT_FALSE(Texture::Decode(ProgressiveJpeg(60)));
}

}  // namespace
}  // namespace Zorvan
