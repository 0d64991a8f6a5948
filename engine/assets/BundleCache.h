#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "engine/assets/Bundle.h"
#include "engine/assets/Catalog.h"
#include "engine/core/Task.h"

namespace Zorvan {

// A bundle, and the address that it comes from.
using BundleSource = std::pair<CatalogBundle, std::string>;

// The bundles that have been downloaded. A bundle counts only after its bytes were found to be
// those that the catalogue names, so a damaged or incomplete one is fetched again.
class BundleCache {
 public:
  using Progress = std::function<void(std::int64_t received)>;

  bool Has(const CatalogBundle& bundle);
  // Reads those of earlier runs on another thread, or the first question about each would hold up
  // the frame for as long as the disk and the sum take.
  Task<> CheckAsync(std::vector<BundleSource> bundles);
  // Goes on where an earlier download broke off. Throws when the host does not deliver.
  Task<> DownloadAsync(CatalogBundle bundle, std::string url, Progress progress, CancelToken token);
  // None when it has not been downloaded.
  const Bundle* Open(const CatalogBundle& bundle);

  void Remove(const CatalogBundle& bundle);
  void RemoveAllBut(const std::set<std::string>& hashes);
  void Clear();
  // Lets go of the bundles in memory; the files stay.
  void CloseAll() { _open.clear(); }

 private:
  static std::string PathOf(const std::string& hash) { return "bundles/" + hash; }

  std::map<std::string, Bundle> _open;
  std::set<std::string> _checked;
  std::set<std::string> _running;
};

}  // namespace Zorvan
