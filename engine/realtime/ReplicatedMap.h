#pragma once

#include <cstdint>
#include <map>

#include "engine/realtime/Replicated.h"

namespace Zorvan {

template <std::size_t Capacity>
struct ReplicatedEntries {};

template <std::size_t Capacity>
struct ReplicatedTraits<ReplicatedEntries<Capacity>> {
  using Value = std::map<std::int32_t, std::int32_t>;
  static Value Initial() { return {}; }
  static bool Fits(const Value& entries) { return entries.size() <= Capacity; }
};

// Numbers by number. Every change sends, and hands out, the whole map.
template <std::size_t Capacity>
class ReplicatedMap : public Replicated<ReplicatedEntries<Capacity>> {
 public:
  using Replicated<ReplicatedEntries<Capacity>>::Replicated;

  // False, and nothing changes, when a full map has no such key.
  bool SetEntry(std::int32_t key, std::int32_t value) {
    auto entries = this->Value();
    entries[key] = value;
    if (entries.size() > Capacity) return false;
    this->Set(entries);
    return true;
  }
};

}  // namespace Zorvan

#define REPLICATED_MAP(name, capacity)     \
  ::Zorvan::ReplicatedMap<capacity> name { \
    this, #name                            \
  }
