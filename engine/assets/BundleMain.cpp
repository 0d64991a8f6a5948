#include <cstdio>
#include <exception>
#include <filesystem>

#include "engine/assets/BundleWriter.h"
#include "engine/device/DeviceInfo.h"

// The build packs the downloadable assets with this program, for the version that it builds.
int main(int argc, char** argv) {
  if (argc != 3) {
    std::fprintf(stderr, "usage: %s SOURCE TARGET\n", argv[0]);
    return 2;
  }
  try {
    std::filesystem::remove_all(argv[2]);
    Zorvan::WriteBundles(argv[1], argv[2], Zorvan::DeviceInfo().AppVersion);
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
