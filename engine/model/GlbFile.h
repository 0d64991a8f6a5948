#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/json/JsonValue.h"

namespace Zorvan {

// The description and the numbers of a binary glTF file. Every place, length and number is checked
// here, so that the reader need not; what is wrong throws an AssetError.
class GlbFile {
 public:
  explicit GlbFile(std::string_view file);

  const JsonValue& Json() const { return _json; }
  // Of an item in one of the file's lists, such as "meshes".
  int PlaceIn(std::string_view list, const JsonValue& place) const;
  const JsonValue& Item(std::string_view list, const JsonValue& place) const;

  std::string_view View(const JsonValue& view) const;
  int WidthOf(const JsonValue& accessor) const;
  // Without any data.
  bool IsBlank(const JsonValue& accessor) const;
  // `width` numbers for each element, whatever they are stored as.
  std::vector<float> Floats(const JsonValue& accessor, int width);
  std::vector<std::uint32_t> Indices(const JsonValue& accessor);

  // A small file can describe any amount of data, so all that is unfolded from it is counted.
  void Spend(std::size_t bytes);

 private:
  template <class T>
  std::vector<T> Read(const JsonValue& place, int width);
  template <class T>
  std::vector<T> Unpack(const JsonValue& where, const JsonValue& format, std::size_t count,
                        int width);

  JsonValue _json;
  std::string_view _binary;
  std::size_t _budget;
};

}  // namespace Zorvan
