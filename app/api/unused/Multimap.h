#pragma once

#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

namespace Zorvan {

// Several values under each key, in the order in which they were added.
template <class K, class V>
class Multimap {
 public:
  using Values = std::vector<V>;

  void Add(const K& key, V value) { _lists[key].push_back(std::move(value)); }
  void Add(const K& key, const Values& values) {
    if (values.empty()) return;
    Values& list = _lists[key];
    list.insert(list.end(), values.begin(), values.end());
  }
  // Throws std::invalid_argument for a key that is there.
  void Add(const Multimap& others) {
    for (const auto& [key, values] : others) {
      if (!TryAdd(key, values)) throw std::invalid_argument("Could not add values to Multimap.");
    }
  }
  bool TryAdd(const K& key, Values values) {
    return _lists.try_emplace(key, std::move(values)).second;
  }

  std::optional<Values> TryRemove(const K& key) {
    auto removed = _lists.extract(key);
    return removed ? std::optional(std::move(removed.mapped())) : std::nullopt;
  }
  void Clear() { _lists.clear(); }

  bool ContainsKey(const K& key) const { return _lists.contains(key); }
  // None without such a key.
  const Values* Find(const K& key) const {
    const auto found = _lists.find(key);
    return found == _lists.end() ? nullptr : &found->second;
  }
  std::size_t Count() const { return _lists.size(); }
  auto begin() const { return _lists.begin(); }
  auto end() const { return _lists.end(); }

 private:
  std::map<K, Values> _lists;
};

}  // namespace Zorvan
