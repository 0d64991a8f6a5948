#pragma once

#include <string>
#include <string_view>
#include <vector>

// Which other assets a file names, so that they can be fetched with it.
namespace Zorvan::AssetReferences {

bool IsModel(std::string_view file);
bool CanHaveAny(std::string_view file);
// None for a file that can't be read: that shows when it is loaded.
std::vector<std::string> Of(std::string_view bytes, const std::string& file);

}  // namespace Zorvan::AssetReferences
