/*
 * Compresses a texture into a JPEG in memory with libjpeg and returns its bytes as a string.
 */
#include "studio/gallery/WriteJpeg.h"

#include <jpeglib.h>

#include <cstdio>
#include <cstdlib>
#include <vector>

#include "engine/graphics/Texture.h"

namespace Zorvan::Studio {

std::string WriteJpeg(const Texture& picture, int quality) {
  jpeg_error_mgr errors;
  jpeg_compress_struct jpeg{};
  jpeg.err = jpeg_std_error(&errors);
  jpeg_create_compress(&jpeg);
  unsigned char* bytes = nullptr;
  unsigned long size = 0;
  jpeg_mem_dest(&jpeg, &bytes, &size);
  jpeg.image_width = picture.Width();
  jpeg.image_height = picture.Height();
  jpeg.input_components = 3;
  jpeg.in_color_space = JCS_RGB;
  // The defaults depend on the colour space set above and would overwrite a quality set earlier.
  jpeg_set_defaults(&jpeg);
  jpeg_set_quality(&jpeg, quality, TRUE);
  jpeg_start_compress(&jpeg, TRUE);
  std::vector<JSAMPLE> row(picture.Width() * 3);
  // The texture's last row is the top of the picture, where a JPEG begins.
  for (int y = picture.Height() - 1; y >= 0; --y) {
    const Color32* pixels = picture.Pixels().data() + static_cast<std::size_t>(y) * picture.Width();
    for (int x = 0; x < picture.Width(); ++x) {
      row[x * 3] = pixels[x].R;
      row[x * 3 + 1] = pixels[x].G;
      row[x * 3 + 2] = pixels[x].B;
    }
    JSAMPROW line = row.data();
    jpeg_write_scanlines(&jpeg, &line, 1);
  }
  jpeg_finish_compress(&jpeg);
  jpeg_destroy_compress(&jpeg);
  // The library allocated this buffer and destroying the compressor does not release it, so it is
  // copied and then freed here.
  std::string file(reinterpret_cast<char*>(bytes), size);
  std::free(bytes);
  return file;
}

}  // namespace Zorvan::Studio
