#pragma once

#include <map>
#include <set>
#include <string>

namespace Zorvan {

// What labels.txt says of the bundles; see WriteBundles.
class BundleLabels {
 public:
  explicit BundleLabels(const std::string& text);

  const std::set<std::string>& Of(const std::string& bundle) const;
  // Also what those need in their turn.
  std::set<std::string> NeedsOf(const std::string& bundle) const;
  // All that somebody has who fetched this one as the app does: by its label, after the first
  // download.
  std::set<std::string> FetchedWith(const std::string& bundle) const;

 private:
  using Table = std::map<std::string, std::set<std::string>>;

  Table _labels, _needs;  // by bundle
  Table _bundles;         // by label
};

}  // namespace Zorvan
