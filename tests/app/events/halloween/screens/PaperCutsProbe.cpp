/*
 * Makes the pictures of the work orders under papercuts/ and writes them below /tmp/hs-art to be
 * looked at. The sources are included whole, so their code is built into this test.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "studio/frame/Work.h"
#include "studio/papercuts/Figures.cpp"
#include "studio/papercuts/Hud.cpp"
#include "studio/papercuts/Paper.cpp"
#include "studio/papercuts/Ranks.cpp"
#include "studio/papercuts/Titles.cpp"
#include "studio/papercuts/Words.cpp"

TEST(PaperCutsProbe, All) {
  using namespace Zorvan::Studio;
  // If ONLY is set, just the orders whose name contains it are made.
  const char* only = std::getenv("ONLY");
  for (const WorkOrder& order : Commission::All()) {
    if (!order.Name.starts_with("papercuts/") || (only && order.Name.find(only) == std::string::npos)) continue;
    Work work(order.Name, "/tmp/hs-art");
    order.Make(work);
    for (const auto& [path, bytes] : work.Files()) {
      const std::filesystem::path file = "/tmp/hs-art/" + path;
      std::filesystem::create_directories(file.parent_path());
      std::ofstream(file, std::ios::binary) << bytes;
    }
  }
}
