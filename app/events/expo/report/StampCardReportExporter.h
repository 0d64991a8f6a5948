#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/events/expo/report/StampCardUserImageController.h"

namespace Zorvan {

class Texture;
struct MasterShareCard;

// Makes a finished report into one picture of 1200 by 628, whatever the screen shows.
struct StampCardReportExporter {
  struct Settings {
    const MasterShareCard& ShareCard;
    std::string Message;
    // In the order of the places; those that are left over are hidden.
    std::vector<StampCardUserImageController::Picture> UserImageSprites;
  };

  // Cancelled when the card's paper can't be had.
  static Task<std::shared_ptr<Texture>> ExportAsync(Settings settings);
};

}  // namespace Zorvan
