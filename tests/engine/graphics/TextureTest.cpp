/*
 * Builds small pictures in memory, as PNG, JPEG and WebP files or as bare pixels, and checks what
 * the texture makes of them. Picture files store their upper row first while textures count rows
 * from the bottom, so many expectations are about which end a colour lands on. Broken files must
 * give an empty result, but blocks outside the texture throw.
 */
#include <gtest/gtest.h>
#include <jpeglib.h>
#include <webp/encode.h>

#include <array>
#include <cstdio>
#include <stdexcept>

#include "engine/graphics/Texture.h"

namespace Zorvan {
namespace {

constexpr Color32 RedPixel{255, 0, 0, 255}, BluePixel{0, 0, 255, 255};

/// A JPEG of 16 × 8 pixels, red on the left and blue on the right.
std::string Jpeg(int orientation) {
  jpeg_compress_struct jpeg{};
  jpeg_error_mgr errors{};
  // The error manager must be in place before jpeg_create_compress, which already reports through
  // it.
  jpeg.err = jpeg_std_error(&errors);
  jpeg_create_compress(&jpeg);
  unsigned char* bytes = nullptr;
  unsigned long size = 0;
  // The library allocates the buffer itself; bytes and size are final once jpeg_finish_compress
  // has run.
  jpeg_mem_dest(&jpeg, &bytes, &size);
  jpeg.image_width = 16;
  jpeg.image_height = 8;
  jpeg.input_components = 3;
  jpeg.in_color_space = JCS_RGB;
  jpeg_set_defaults(&jpeg);
  jpeg_start_compress(&jpeg, TRUE);
  // The explicit length of 32 keeps the zero bytes, the first of which would otherwise end the
  // string. The orientation is then written into byte 25. libjpeg takes such a marker between
  // jpeg_start_compress and the first row.
  std::string exif("Exif\0\0MM\0\x2A\0\0\0\x08\0\x01\x01\x12\0\x03\0\0\0\x01\0\0\0\0\0\0\0\0", 32);
  exif[25] = char(orientation);
  jpeg_write_marker(&jpeg, JPEG_APP0 + 1, reinterpret_cast<const JOCTET*>(exif.data()),
                    unsigned(exif.size()));
  JSAMPLE row[48] = {};
  // Three bytes a pixel: x = 2 sets byte 6, its red, and x = 13 sets byte 41, its blue.
  for (int x = 0; x < 16; ++x) row[x * 3 + (x < 8 ? 0 : 2)] = 255;
  for (int y = 0; y < 8; ++y) {
    JSAMPLE* rows[] = {row};
    jpeg_write_scanlines(&jpeg, rows, 1);
  }
  jpeg_finish_compress(&jpeg);
  jpeg_destroy_compress(&jpeg);
  // The file is copied before the buffer goes; jpeg_mem_dest leaves freeing it to the caller.
  std::string file(reinterpret_cast<char*>(bytes), size);
  std::free(bytes);
  return file;
}

TEST(TextureTest, SurvivesPng) {
  Texture texture(3, 2);
  texture.SetPixel(0, 0, RedPixel);
  // Low colours with a low alpha show whether they are stored as they are. Multiplied by alpha and
  // divided again, 10 would become 2 and then 13.
  texture.SetPixel(2, 1, {10, 20, 30, 40});
  const auto read = Texture::Decode(texture.EncodePng());
  ASSERT_TRUE(read);
  EXPECT_EQ(read->Width(), 3);
  EXPECT_EQ(read->GetPixel(0, 0), RedPixel) << "the lower left corner stays where it is";
  EXPECT_EQ(read->GetPixel(2, 1), (Color32{10, 20, 30, 40}));
}

TEST(TextureTest, TurnsPhotosUpright) {
  const auto plain = Texture::Decode(Jpeg(1));
  ASSERT_TRUE(plain);
  // JPEG is lossy, so the colours are compared with a margin and away from the border between the
  // halves.
  EXPECT_GT(plain->GetPixel(2, 4).R, 200);
  EXPECT_GT(plain->GetPixel(13, 4).B, 200);
  // 6: the camera was turned so that the picture's left side is up.
  const auto turned = Texture::Decode(Jpeg(6));
  ASSERT_TRUE(turned);
  // Upright, the 16 × 8 picture is 8 × 16 and its red left half is on top, at the high rows.
  // Orientation 8 turns it the other way, with red at the bottom.
  EXPECT_EQ(turned->Width(), 8);
  EXPECT_EQ(turned->Height(), 16);
  EXPECT_GT(turned->GetPixel(4, 13).R, 200);
  EXPECT_GT(turned->GetPixel(4, 2).B, 200);
  const auto mirrored = Texture::Decode(Jpeg(8));
  EXPECT_GT(mirrored->GetPixel(4, 2).R, 200);
}

TEST(TextureTest, ReadsPicturesFromTheWeb) {
  const std::array<Color32, 2> pixels{RedPixel, {10, 20, 30, 40}};  // the upper one first
  std::uint8_t* bytes = nullptr;
  // The picture is 1 pixel wide and 2 high, with 4 bytes to a row. Lossless encoding allows exact
  // comparison below.
  const std::size_t size =
      WebPEncodeLosslessRGBA(reinterpret_cast<const std::uint8_t*>(pixels.data()), 1, 2, 4, &bytes);
  const std::string file(reinterpret_cast<const char*>(bytes), size);
  WebPFree(bytes);
  const auto read = Texture::Decode(file);
  ASSERT_TRUE(read);
  EXPECT_EQ(read->GetPixel(0, 1), RedPixel);
  EXPECT_EQ(read->GetPixel(0, 0), pixels[1]);
  // A file cut short must give nothing rather than a partly filled picture.
  EXPECT_FALSE(Texture::Decode(file.substr(0, size - 8)));
}

TEST(TextureTest, GivesNoneForWhatIsNoPicture) {
  EXPECT_FALSE(Texture::Decode(""));
  EXPECT_FALSE(Texture::Decode("<html>"));
  EXPECT_FALSE(Texture::Decode(Jpeg(1).substr(0, 20)));
  // The PNG signature and header chunk take 33 bytes, so 30 end within the header.
  EXPECT_FALSE(Texture::Decode(Texture(4, 4).EncodePng().substr(0, 30)));
}

TEST(TextureTest, CopiesBlocksAndRefusesThoseOutside) {
  Texture texture(4, 4);
  const std::vector<Color32> block = {RedPixel, BluePixel};
  // The block is one wide and two high, with its lower row first: its second pixel lands at (1,
  // 3).
  texture.SetPixels(1, 2, 1, 2, block);
  EXPECT_EQ(texture.GetPixel(1, 3), BluePixel);
  EXPECT_EQ(texture.GetPixels(1, 2, 1, 2), block);
  EXPECT_THROW(texture.GetPixels(3, 0, 2, 1), std::out_of_range);
  EXPECT_THROW(texture.SetPixels(0, 3, 1, 2, block), std::out_of_range);
  EXPECT_THROW(texture.SetPixels(0, 0, 3, 1, block), std::out_of_range) << "too few pixels";
}

TEST(TextureTest, ScalesWithoutTintFromInvisiblePixels) {
  // The unseen pixels are green on purpose. Averaging colours without weighing them by alpha would
  // carry that green into the red ones.
  Texture texture(4, 4, {0, 255, 0, 0});
  for (int y = 0; y < 4; ++y) {
    texture.SetPixel(0, y, RedPixel);
    texture.SetPixel(1, y, RedPixel);
  }
  const auto small = texture.Scaled(2, 2);
  EXPECT_EQ(small->GetPixel(0, 0).G, 0);
  EXPECT_GT(small->GetPixel(0, 0).A, small->GetPixel(1, 0).A);
  // Sizes that are no multiple of the old ones show whether the weights of each new pixel add up
  // to one; otherwise the plain red would change.
  const auto large = Texture(2, 2, RedPixel).Scaled(5, 7);
  for (const auto pixel : large->Pixels()) EXPECT_EQ(pixel, RedPixel);
}

TEST(TextureTest, WhiteOutlivesItsDestruction) {
  const auto texture = std::make_shared<Texture>(2, 2, RedPixel);
  texture->Destroy();
  EXPECT_FALSE(IsUsable(texture));
  // The white texture is shared, so one user destroying it must not take it from the others.
  Texture::White()->Destroy();
  EXPECT_TRUE(IsUsable(Texture::White()));
}

}  // namespace
}  // namespace Zorvan
