#pragma once

#include <string>

namespace Zorvan {

// Packs a folder of assets for the static host: each folder in `source` becomes a bundle, its
// files' paths are the keys. `source`/labels.txt may give bundles more names ("initial: Basics
// Sounds") and say what they depend on ("Rooms < Basics"). Writes the bundles, the catalogue of
// this version and its hash to `target`.
void WriteBundles(const std::string& source, const std::string& target, const std::string& version);

}  // namespace Zorvan
