/*
 * Indexes a block of rows by id without copying them. The constructor fills _rows with pointers
 * into the block and _slots with positions in _rows, and lookups only read both. _owner keeps the
 * block alive for as long as the table holds those pointers.
 */
#include "app/masterdata/MasterTable.h"

#include <bit>
#include <cstring>
#include <utility>

#include "engine/store/SecretHash.h"

namespace Zorvan {

// Three rows get bit_ceil(7) = 8 slots. The power of two lets SlotOf wrap with a mask, and the
// free slots let its search end.
MasterTable::MasterTable(std::shared_ptr<const void> owner, const void* rows, std::size_t count,
                         Layout layout)
    : _owner(std::move(owner)), _layout(layout), _slots(std::bit_ceil(count * 2 + 1)) {
  _rows.reserve(count);
  for (std::size_t i = 0; i < count; ++i) {
    const void* row = static_cast<const std::byte*>(rows) + i * layout.RowSize;
    std::uint32_t& slot = _slots[SlotOf(IdOf(row))];
    if (slot) {
      // A repeated id replaces the row but keeps its place.
      _rows[slot - 1] = row;
    } else {
      _rows.push_back(row);
      slot = static_cast<std::uint32_t>(_rows.size());
    }
  }
}

const void* MasterTable::Lookup(std::int64_t id) const {
  const std::uint32_t slot = _slots[SlotOf(id)];
  return slot ? _rows[slot - 1] : nullptr;
}

// The id's slot, or the free one where it belongs.
std::size_t MasterTable::SlotOf(std::int64_t id) const {
  std::size_t slot = SecretHash()(static_cast<std::uint64_t>(id)) & (_slots.size() - 1);
  while (_slots[slot] && IdOf(_rows[_slots[slot] - 1]) != id) {
    slot = (slot + 1) & (_slots.size() - 1);
  }
  return slot;
}

std::int64_t MasterTable::IdOf(const void* row) const {
  const void* id = static_cast<const std::byte*>(row) + _layout.IdOffset;
  if (_layout.IdSize == sizeof(std::int64_t)) return *static_cast<const std::int64_t*>(id);
  return *static_cast<const std::int32_t*>(id);
}

}  // namespace Zorvan
