#pragma once

#include <optional>

#include "engine/record/Field.h"

namespace Zorvan {

// A number that a record has when it is built without one, such as the size of a page. One that is
// read has only what was sent.
template <auto Initial>
class BuiltWith {
 public:
  using Number = decltype(Initial);

  constexpr BuiltWith() = default;
  constexpr BuiltWith(Number value) : _value(value) {}
  constexpr operator Number() const { return _value; }

 private:
  Number _value = Initial;
};

// The same for one that may be absent.
template <auto Initial>
struct OptionalBuiltWith : std::optional<decltype(Initial)> {
  using std::optional<decltype(Initial)>::optional;
  constexpr OptionalBuiltWith() : std::optional<decltype(Initial)>(Initial) {}
};

template <auto Initial>
struct HolderOf<BuiltWith<Initial>> {
  static constexpr FieldKind Kind = FieldTypeOf<decltype(Initial)>.Kind;
  static constexpr const FieldType* Element = nullptr;
  static constexpr const HolderAccess* Access = nullptr;
};
template <auto Initial>
struct HolderOf<OptionalBuiltWith<Initial>> : HolderOf<std::optional<decltype(Initial)>> {};

}  // namespace Zorvan
