/*
 * Holds the byte format beneath the templates of the header. Counts, lengths and whole numbers end
 * in PutUnsigned on the way out and in GetUnsigned on the way in, and floats travel as whole
 * thousandths. Each Get has to take exactly the bytes that its Put wrote, so the two halves change
 * together.
 */
#include "engine/realtime/protocol/Wire.h"

#include <algorithm>
#include <cmath>

namespace Zorvan {

namespace {

constexpr double Precision = 0.001;

// Casting NaN or a number out of range is undefined, hence the 0 and the clamp. Double holds both
// limits exactly, which float doesn't. A value of 3,000,000 arrives as about 2,147,483.6.
std::int32_t ToSteps(float scaled) {
  if (std::isnan(scaled)) return 0;
  return static_cast<std::int32_t>(std::clamp<double>(std::round(scaled),
                                                      std::numeric_limits<std::int32_t>::min(),
                                                      std::numeric_limits<std::int32_t>::max()));
}

}  // namespace

void WireWriter::Put(float value) {
  Put(ToSteps(value * 1000));
}

void WireWriter::Put(const std::string& text) {
  PutUnsigned(text.size());
  _bytes += text;
}

void WireWriter::Put(const Vector3& value) {
  for (const float part : {value.X, value.Y, value.Z}) Put(part);
}

// The factor is the float just below 1000: 1 still becomes 1000 steps, but 0.0625 gives 62 here
// and 63 as a plain float.
void WireWriter::Put(const Quaternion& value) {
  for (const float part : {value.X, value.Y, value.Z, value.W}) Put(ToSteps(part * 999.99994f));
}

// Seven bits a byte, the lowest first, with the high bit set on all but the last: 300 becomes AC
// 02.
void WireWriter::PutUnsigned(std::uint64_t value) {
  for (; value >= 0x80; value >>= 7) _bytes += static_cast<char>(value | 0x80);
  _bytes += static_cast<char>(value);
}

// The sign goes to the lowest bit, so that small negative numbers are short too.
void WireWriter::PutSigned(std::int64_t value) {
  // -1 becomes 1, 1 becomes 2 and -2 becomes 3.
  PutUnsigned(static_cast<std::uint64_t>(value) << 1 ^ static_cast<std::uint64_t>(value >> 63));
}

void WireReader::Get(float& value) {
  value = static_cast<float>(Read<std::int32_t>() * Precision);
}

void WireReader::Get(std::string& text) {
  const std::size_t length = GetCount();
  text = _rest.substr(0, length);
  _rest.remove_prefix(length);
}

void WireReader::Get(Vector3& value) {
  for (float* part : {&value.X, &value.Y, &value.Z}) Get(*part);
}

void WireReader::Get(Quaternion& value) {
  for (float* part : {&value.X, &value.Y, &value.Z, &value.W}) Get(*part);
}

// Fails when the bytes run out, or when a tenth one still announces another.
std::uint64_t WireReader::GetUnsigned() {
  std::uint64_t value = 0;
  for (int shift = 0; shift < 64 && !_rest.empty(); shift += 7) {
    const auto byte = static_cast<std::uint8_t>(_rest.front());
    _rest.remove_prefix(1);
    value |= std::uint64_t{byte & 0x7Fu} << shift;
    if (byte < 0x80) return value;
  }
  throw WireError();
}

std::int64_t WireReader::GetSigned() {
  const std::uint64_t value = GetUnsigned();
  return static_cast<std::int64_t>(value >> 1) ^ -static_cast<std::int64_t>(value & 1);
}

// Every item takes a byte at least, so a count can't ask for more than its packet is worth.
std::size_t WireReader::GetCount() {
  const std::uint64_t count = GetUnsigned();
  if (count > _rest.size()) throw WireError();
  return count;
}

}  // namespace Zorvan
