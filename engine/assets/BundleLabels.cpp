/*
 * Reads which bundles carry which label and which need others, and works out what has to be there
 * together. A line "a: x y" gives both bundles the label a; "x < y z" says that x needs the other
 * two. Lines starting with '#' and lines of other forms are passed over.
 */
#include "engine/assets/BundleLabels.h"

#include <sstream>

namespace Zorvan {

namespace {

constexpr const char* FirstDownload = "initial";

const std::set<std::string>& Find(const std::map<std::string, std::set<std::string>>& table,
                                  const std::string& name) {
  // Static, as a reference to it is returned.
  static const std::set<std::string> none;
  const auto found = table.find(name);
  return found == table.end() ? none : found->second;
}

}  // namespace

BundleLabels::BundleLabels(const std::string& text) {
  std::istringstream lines(text);
  for (std::string line; std::getline(lines, line);) {
    std::istringstream words(line);
    std::string first, bundle;
    if (!(words >> first) || first[0] == '#') continue;
    if (first.back() == ':') {
      first.pop_back();
      while (words >> bundle) {
        _labels[bundle].insert(first);
        _bundles[first].insert(bundle);
      }
    } else if (words >> bundle && bundle == "<") {
      while (words >> bundle) _needs[first].insert(bundle);
    }
  }
}

const std::set<std::string>& BundleLabels::Of(const std::string& bundle) const {
  return Find(_labels, bundle);
}

std::set<std::string> BundleLabels::NeedsOf(const std::string& bundle) const {
  std::set<std::string> all;
  for (std::set<std::string> open = Find(_needs, bundle); !open.empty();) {
    const std::string next = open.extract(open.begin()).value();
    // Only a bundle that is new to the set has its needs followed, so circles end. They can lead
    // back to the first one, which is taken out below.
    if (all.insert(next).second) open.insert(Find(_needs, next).begin(), Find(_needs, next).end());
  }
  all.erase(bundle);
  return all;
}

std::set<std::string> BundleLabels::FetchedWith(const std::string& bundle) const {
  std::set<std::string> direct{bundle};
  // merge moves entries out of its source, so it gets a copy and the table stays whole.
  direct.merge(std::set(Find(_bundles, FirstDownload)));
  for (const std::string& label : Of(bundle)) direct.merge(std::set(Find(_bundles, label)));
  std::set<std::string> all = direct;
  for (const std::string& one : direct) all.merge(NeedsOf(one));
  return all;
}

}  // namespace Zorvan
