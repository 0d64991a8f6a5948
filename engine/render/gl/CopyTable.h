#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <unordered_map>
#include <utility>
#include <vector>

namespace Zorvan {

// Copies of what others own. A copy goes some time after its original; when all together take more
// than they may, those go too that were not asked for in a while, and are made anew if need be.
// Copy has Bytes().
template <class Original, class Copy>
class CopyTable {
 public:
  explicit CopyTable(std::size_t mostBytes) : _mostBytes(mostBytes) {}

  Copy& Of(const std::shared_ptr<Original>& original) {
    // Addresses are used again, so a copy counts only while its very original lives.
    Entry& entry = _entries[original.get()];
    if (entry.Owner.expired()) {
      entry.Owner = original;
      entry.Made = std::make_unique<Copy>();
    }
    entry.LastPicture = _picture;
    return *entry.Made;
  }

  // Between two pictures. Gives the bytes of the copies that have gone.
  std::size_t Sweep() {
    std::size_t freed = 0;
    std::erase_if(_entries, [&freed](const auto& entry) {
      const bool isGone = entry.second.Owner.expired();
      if (isGone) freed += entry.second.Made->Bytes();
      return isGone;
    });
    return ++_picture % PicturesBetweenLooks == 0 ? freed + DropIdle() : freed;
  }

 private:
  // So that nothing goes and comes back while somebody turns around.
  static constexpr std::uint64_t IdlePictures = 100;
  static constexpr std::uint64_t PicturesBetweenLooks = 8;
  // Freeing all that a district needed would hold up a picture.
  static constexpr std::size_t MostBytesAtOnce = 32 << 20;

  struct Entry {
    std::weak_ptr<Original> Owner;
    std::unique_ptr<Copy> Made;
    std::uint64_t LastPicture = 0;
  };

  std::size_t DropIdle() {
    std::size_t bytes = 0;
    std::vector<std::pair<std::uint64_t, const void*>> idle;
    for (const auto& [original, entry] : _entries) {
      bytes += entry.Made->Bytes();
      if (entry.LastPicture + IdlePictures < _picture) idle.emplace_back(entry.LastPicture, original);
    }
    if (bytes <= _mostBytes) return 0;
    std::ranges::sort(idle);
    const std::size_t tooMany = std::min(bytes - _mostBytes, MostBytesAtOnce);
    std::size_t freed = 0;
    for (const auto& [picture, original] : idle) {
      if (freed >= tooMany) break;
      const auto entry = _entries.find(original);
      freed += entry->second.Made->Bytes();
      _entries.erase(entry);
    }
    return freed;
  }

  const std::size_t _mostBytes;
  std::uint64_t _picture = 0;
  std::unordered_map<const void*, Entry> _entries;
};

}  // namespace Zorvan
