#pragma once

#include <cstdint>

#include "engine/record/Record.h"

namespace Zorvan {

// One file of the album: a picture's pixels as they are, without any header.
struct PictureData {
  RECORD(PictureData,
         (String, FileName, WireKey("FileName")), (int32_t, Width, WireKey("Width")),
         (int32_t, Height, WireKey("Height")), (int32_t, Format, WireKey("Format")));
};

// What the album notes about a photo.
struct AlbumMetaData {
  RECORD(AlbumMetaData,
         (String, FileName, WireKey("FileName")), (PictureData, Picture, WireKey("Picture")),
         (PictureData, Thumbnail, WireKey("Thumbnail")));
};

}  // namespace Zorvan
