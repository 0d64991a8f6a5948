/*
 * Reads the container of a binary glTF file and unpacks the number arrays that its JSON describes.
 * The constructor checks the header, parses the description and finds the binary chunk; Floats and
 * Indices then go through Read and Unpack, which follow an accessor to its buffer view and on to
 * the bytes. Piece checks ranges before bytes are read, and Spend charges the description and each
 * unpacked array to one shared budget, so reading an accessor twice costs twice. Data that doesn't
 * fit ends in an AssetError.
 */
#include "engine/model/GlbFile.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <limits>

#include "engine/assets/AssetError.h"
#include "engine/model/GlbFormat.h"

namespace Zorvan {

namespace {

template <class T>
T At(const char* bytes) {
  T value;
  // The bytes may start at any address, while reading through a cast pointer would need an aligned
  // one.
  std::memcpy(&value, bytes, sizeof value);
  return value;
}

std::string_view Piece(std::string_view bytes, std::size_t offset, std::size_t size) {
  // Subtracts instead of adding, as offset + size could wrap round and pass.
  if (offset > bytes.size() || size > bytes.size() - offset) {
    throw AssetError("its data ends too early");
  }
  return bytes.substr(offset, size);
}

std::uint32_t Word(std::string_view bytes, std::size_t offset) {
  return At<std::uint32_t>(Piece(bytes, offset, 4).data());
}

// 0 when it is left out.
std::size_t Size(const JsonValue& value) {
  const double number = value.Number(value.IsNull() ? 0 : -1);
  // The upper limit keeps a count times a stride, at most 4e18, within 64 bits; the last test
  // turns away fractions.
  if (number < 0 || number > 2e9 || number != std::floor(number)) {
    throw AssetError(value.Write().substr(0, 40) + " is no size");
  }
  return static_cast<std::size_t>(number);
}

template <class TStored, class T>
std::vector<T> Convert(std::string_view bytes, std::size_t stride, std::size_t count, int width,
                       bool isNormalized) {
  const std::size_t size = sizeof(TStored) * width;
  if (stride == 0) stride = size;
  if (stride < size) throw AssetError("its elements overlap");
  // Checking the last element covers them all, and it needs no padding after it: three of 12 bytes
  // at a stride of 16 take 2 * 16 + 12 = 44.
  if (count > 0) Piece(bytes, (count - 1) * stride, size);
  std::vector<T> values(count * width);
  for (std::size_t i = 0; i < count; ++i) {
    for (int j = 0; j < width; ++j) {
      values[i * width + j] = At<TStored>(bytes.data() + i * stride + j * sizeof(TStored));
    }
  }
  if constexpr (std::is_integral_v<TStored> && std::is_same_v<T, float>) {
    constexpr auto whole = static_cast<float>(std::numeric_limits<TStored>::max());
    // A signed type reaches one further down than up: -128 / 127 would be about -1.008, hence the
    // limit.
    for (float& value : values) value = isNormalized ? std::max(value / whole, -1.0f) : value;
  }
  return values;
}

}  // namespace

// What a character of a description takes at most once it is read: "[]," is a value of its own.
static constexpr std::size_t UnfoldedBytes = 40;

GlbFile::GlbFile(std::string_view file) : _budget((64 << 20) + 16 * file.size()) {
  // Twelve bytes of header and eight for the first chunk's length and kind come before the
  // description, which starts at 20.
  if (file.size() < 20 || Word(file, 0) != Glb::Magic) throw AssetError("it is no binary glTF");
  if (Word(file, 4) != 2) throw AssetError("it is not of version 2");
  // From here on the length in the header counts, and bytes beyond it are ignored.
  file = Piece(file, 0, Word(file, 8));
  if (Word(file, 16) != Glb::JsonChunk) throw AssetError("it has no description");
  const std::string_view json = Piece(file, 20, Word(file, 12));
  Spend(UnfoldedBytes * json.size());
  try {
    _json = JsonValue::Parse(json);
  } catch (const std::invalid_argument& error) {
    throw AssetError(std::string("its description can't be read: ") + error.what());
  }
  const std::size_t next = 20 + json.size();
  if (next < file.size() && Word(file, next + 4) == Glb::BinaryChunk) {
    _binary = Piece(file, next + 8, Word(file, next));
  }
}

int GlbFile::PlaceIn(std::string_view list, const JsonValue& place) const {
  const double number = place.Number(-1);
  // Compared before the cast, which has no defined result for a double too large for int.
  if (number < 0 || number >= static_cast<double>(_json[list].Items().size())) {
    throw AssetError("its " + std::string(list) + " have no number " + place.Write().substr(0, 40));
  }
  return static_cast<int>(number);
}

const JsonValue& GlbFile::Item(std::string_view list, const JsonValue& place) const {
  return _json[list].Items()[PlaceIn(list, place)];
}

std::string_view GlbFile::View(const JsonValue& place) const {
  const JsonValue& view = Item("bufferViews", place);
  // Only buffer 0 without a uri stands for the binary chunk.
  if (PlaceIn("buffers", view["buffer"]) != 0 || !Item("buffers", 0)["uri"].IsNull()) {
    throw AssetError("its data lies outside the file");
  }
  return Piece(_binary, Size(view["byteOffset"]), Size(view["byteLength"]));
}

int GlbFile::WidthOf(const JsonValue& accessor) const {
  for (const int width : {1, 2, 3, 4, 16}) {
    if (Item("accessors", accessor)["type"].Text() == Glb::TypeOfWidth(width)) return width;
  }
  return 0;
}

bool GlbFile::IsBlank(const JsonValue& place) const {
  const JsonValue& accessor = Item("accessors", place);
  // Such an accessor names no data at all, and Read gives zeros for it.
  return accessor["bufferView"].IsNull() && accessor["sparse"].IsNull();
}

void GlbFile::Spend(std::size_t bytes) {
  if (bytes > _budget) throw AssetError("it unfolds to too much data");
  _budget -= bytes;
}

template <class T>
std::vector<T> GlbFile::Unpack(const JsonValue& where, const JsonValue& format, std::size_t count,
                               int width) {
  // Must come before the allocation: without a buffer view, a few characters of JSON can ask for a
  // huge number of zeros.
  Spend(count * width * sizeof(T));
  if (where["bufferView"].IsNull()) return std::vector<T>(count * width);
  std::string_view bytes = View(where["bufferView"]);
  // Piece is called for its check, since remove_prefix past the end is undefined.
  bytes.remove_prefix(Piece(bytes, 0, Size(where["byteOffset"])).size());
  const std::size_t stride = Size(Item("bufferViews", where["bufferView"])["byteStride"]);
  const auto as = [&]<class TStored>(TStored) {
    return Convert<TStored, T>(bytes, stride, count, width, format["normalized"].Flag());
  };
  const std::size_t component = Size(format["componentType"]);
  if (component == Glb::UInt8) return as(std::uint8_t());
  if (component == Glb::UInt16) return as(std::uint16_t());
  if (component == Glb::UInt32) return as(std::uint32_t());
  // Indices can't be signed or fractional, so for them these kinds go on to the throw.
  if constexpr (std::is_same_v<T, float>) {
    if (component == Glb::Int8) return as(std::int8_t());
    if (component == Glb::Int16) return as(std::int16_t());
    if (component == Glb::Float) return as(float());
  }
  throw AssetError("it has numbers of an unfit kind");
}

template <class T>
std::vector<T> GlbFile::Read(const JsonValue& place, int width) {
  const JsonValue& accessor = Item("accessors", place);
  if (WidthOf(place) != width) throw AssetError("it has elements of an unfit kind");
  const std::size_t count = Size(accessor["count"]);
  std::vector<T> values = Unpack<T>(accessor, accessor, count, width);

  const JsonValue& sparse = accessor["sparse"];
  // Without a sparse part the count is 0, both arrays come out empty and the loop does nothing.
  const std::size_t changes = Size(sparse["count"]);
  const auto places = Unpack<std::uint32_t>(sparse["indices"], sparse["indices"], changes, 1);
  // The new values share the accessor's format, while the indices bring their own.
  const auto changed = Unpack<T>(sparse["values"], accessor, changes, width);
  for (std::size_t i = 0; i < changes; ++i) {
    if (places[i] >= count) throw AssetError("it changes an element that is not there");
    // size_t keeps the product from wrapping at 32 bits. A place named twice ends up with the
    // later value.
    std::copy_n(&changed[i * width], width, &values[std::size_t{places[i]} * width]);
  }
  return values;
}

std::vector<float> GlbFile::Floats(const JsonValue& accessor, int width) {
  std::vector<float> values = Read<float>(accessor, width);
  // Beyond this, sums and products of them would be no numbers any more.
  if (!std::ranges::all_of(values, [](float value) { return std::abs(value) < 1e9f; })) {
    // NaN ends here too, because it compares as false.
    throw AssetError("it has a value that is no number or far too large");
  }
  return values;
}

std::vector<std::uint32_t> GlbFile::Indices(const JsonValue& accessor) {
  return Read<std::uint32_t>(accessor, 1);
}

}  // namespace Zorvan
