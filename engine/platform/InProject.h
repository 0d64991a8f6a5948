#pragma once

#include <string>

namespace Zorvan {

// Something in the folder of this repository: the programs find their content where they were built.
// Only the file behind this knows that folder, so that other clones can use what the compiler's cache
// has of all the rest.
std::string InProject(const std::string& path);
// What the city delivers as downloads.
std::string InBundles(const std::string& path = "");

}  // namespace Zorvan
