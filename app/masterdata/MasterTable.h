#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace Zorvan {

// The rows of one table, in the order in which their ids came first; of rows with the same id the
// last counts. It knows nothing of a row but where it keeps its id.
class MasterTable {
 public:
  struct Layout {
    std::size_t RowSize;
    std::size_t IdOffset;
    std::size_t IdSize;
  };

  MasterTable(std::shared_ptr<const void> owner, const void* rows, std::size_t count,
              Layout layout);

  const std::vector<const void*>& Rows() const { return _rows; }
  const void* Find(std::int64_t id) const { return _rows.empty() ? nullptr : Lookup(id); }

 private:
  const void* Lookup(std::int64_t id) const;
  std::size_t SlotOf(std::int64_t id) const;
  std::int64_t IdOf(const void* row) const;

  std::shared_ptr<const void> _owner;
  Layout _layout;
  std::vector<const void*> _rows;
  // Where a row stands in the table plus one, in a hash table that is at most half full.
  std::vector<std::uint32_t> _slots;
};

}  // namespace Zorvan
