/*
 * Packs files into one string and finds them in it again. After the mark come key and content in
 * turn, each as a four-byte length and its bytes, so "a" with "xyz" takes 12 bytes. Reading copies
 * no content: the views in _files point into the bytes that _holder keeps alive.
 */
#include "engine/assets/Bundle.h"

#include <cstdint>
#include <cstring>

namespace Zorvan {

namespace {

constexpr std::string_view Mark = "ZVBUNDL1";
// The smallest takes eight bytes, and much more in the list.
constexpr std::size_t MostFiles = 100'000;

// Lowest byte first, whatever the machine: 258 becomes 2, 1, 0, 0.
void AppendNumber(std::string& bytes, std::uint32_t number) {
  for (int shift = 0; shift < 32; shift += 8) bytes += static_cast<char>(number >> shift);
}

// Takes a length and so many bytes from the front.
bool TakePiece(std::string_view& rest, std::string_view& piece) {
  if (rest.size() < 4) return false;
  std::uint32_t size = 0;
  for (int i = 0; i < 4; ++i)
    size |= static_cast<std::uint32_t>(static_cast<unsigned char>(rest[i])) << i * 8;
  rest.remove_prefix(4);
  if (rest.size() < size) return false;
  piece = rest.substr(0, size);
  rest.remove_prefix(size);
  return true;
}

}  // namespace

std::string Bundle::Write(const Files& files) {
  std::string bytes(Mark);
  for (const auto& [key, content] : files) {
    for (const std::string* piece : {&key, &content}) {
      AppendNumber(bytes, static_cast<std::uint32_t>(piece->size()));
      bytes += *piece;
    }
  }
  return bytes;
}

std::optional<Bundle> Bundle::Read(std::string bytes) {
  // The bytes get their final place before views are made; moving a short string later would leave
  // the views behind.
  const auto kept = std::make_shared<const std::string>(std::move(bytes));
  return Read(kept, *kept);
}

std::optional<Bundle> Bundle::Read(MappedFile file) {
  const auto kept = std::make_shared<const MappedFile>(std::move(file));
  return Read(kept, kept->Bytes());
}

std::optional<Bundle> Bundle::Read(std::shared_ptr<const void> holder, std::string_view bytes) {
  if (!bytes.starts_with(Mark)) return std::nullopt;
  bytes.remove_prefix(Mark.size());
  std::optional<Bundle> bundle(std::in_place);
  bundle->_holder = std::move(holder);
  while (!bytes.empty()) {
    std::string_view key, content;
    // A piece that is cut short refuses the whole bundle, not just its end.
    if (!TakePiece(bytes, key) || !TakePiece(bytes, content)) return std::nullopt;
    if (bundle->_files.size() >= MostFiles) return std::nullopt;
    // Of two equal keys the first stays.
    bundle->_files.emplace(key, content);
  }
  return bundle;
}

const std::string_view* Bundle::Find(std::string_view key) const {
  const auto found = _files.find(key);
  return found == _files.end() ? nullptr : &found->second;
}

}  // namespace Zorvan
