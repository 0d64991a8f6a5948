#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Zorvan {

// The folder of the files that come with the app.
std::string AssetFolder();
// A file below it, whose suffix may be left out; none when there is none or the path leads out of
// the folder.
std::optional<std::string> ReadAssetFile(std::string_view path);
// "se/bell.wav" as "se/bell".
std::string_view WithoutSuffix(std::string_view key);

}  // namespace Zorvan
