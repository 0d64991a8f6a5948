#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/FilesByKey.h"

namespace Zorvan {

class BundleLabels;

// What the files of all bundles name: other assets, and the films and sounds of their scripts.
class BundleReferences {
 public:
  void Add(const std::string& bundle, const std::string& file, std::string_view content);

  // A line for each bundle that somebody would have to fetch after the announced download. Empty
  // when the labels leave out none.
  std::string Unannounced(const BundleLabels& labels) const;

 private:
  struct File {
    std::string Bundle;
    std::set<std::string> Keys;
  };
  std::set<std::string> NamedBy(const std::string& file) const;
  // For one bundle, from its files on.
  std::string Unannounced(const BundleLabels& labels, const std::string& bundle,
                          std::vector<std::string> open) const;

  std::map<std::string, File> _files;
  FilesByKey _byKey;
};

}  // namespace Zorvan
