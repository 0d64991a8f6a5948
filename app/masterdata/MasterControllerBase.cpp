/*
 * Filters asset keys lazily: the set of unwanted keys is built anew at each walk of the result.
 */
#include "app/masterdata/MasterControllerBase.h"

#include <set>
#include <string>

namespace Zorvan {

Rows<String> MasterControllerBase::FilterKeys(Rows<String> sourceKeys, Rows<String> filterKeys) {
  return Rows<String>([sourceKeys, filterKeys](const Rows<String>::Visitor& visitor) {
    std::set<std::string> filter;
    for (const String& key : filterKeys) filter.insert(key.Str());
    // True goes on to the next key, so a filtered key is passed over without ending the walk.
    sourceKeys.Walk(
        [&](const String& key) { return filter.contains(key.Str()) || visitor(key); });
  });
}

}  // namespace Zorvan
