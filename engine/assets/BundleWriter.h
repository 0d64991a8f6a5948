#pragma once

#include <string>
#include <vector>

namespace Zorvan {

// Packs folders of assets for the static host: the folders of one name in all `sources` become a
// bundle, their files' paths are the keys. labels.txt in the first source may give bundles more
// names ("initial: Basics Sounds") and say what they depend on ("Rooms < Basics"). Folders that are
// called "apart" are copied instead, for whoever wants a single file. Writes the bundles, the
// catalogue of this version and its hash to `target`. Throws when files name others that would not
// be fetched with them.
void WriteBundles(const std::vector<std::string>& sources, const std::string& target,
                  const std::string& version);

}  // namespace Zorvan
