/*
 * Describes the fields of records at compile time, so that shared code can handle them through
 * untyped pointers. MakeFieldType picks a kind from the C++ type; for optional, Box and List,
 * HolderOf adds the description of the element and a table of functions that reach it.
 * Descriptions therefore form a chain, as from a List to a Box to a record, where it ends.
 * FieldInfo joins such a description with a name, an offset and the marks.
 */
#pragma once

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/record/Box.h"
#include "engine/record/Decimal.h"
#include "engine/record/Enum.h"
#include "engine/record/FileData.h"
#include "engine/record/List.h"
#include "engine/record/String.h"
#include "engine/record/Uuid.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

class RecordInfo;

// Texts by text, in the order in which they were added.
using TextMap = List<std::pair<std::string, std::string>>;

enum class FieldKind : std::uint8_t {
  Int32, Int64, Float, Double, Decimal, Bool, String, DateTime, Uuid, Enum, Record, Box, Optional,
  List, TextMap, File
};

// The handful of things that the shared record functions do with a field that holds others.
struct HolderAccess {
  bool (*HasValue)(const void* holder);
  // For an optional or a Box this is 0 or 1.
  std::size_t (*Count)(const void* holder);
  // Needs an index below Count; single holders ignore the index and must have a value.
  const void* (*At)(const void* holder, std::size_t index);
  void (*Reset)(void* holder);
  // Makes room for a number of elements.
  void (*Open)(void* holder, std::size_t count);
  // Returns a new element to fill in. A list grows by it, while a single holder replaces what it
  // had.
  void* (*Add)(void* holder);
};

// Enum is set only for an enumeration, Record only for a record, Element and Access only for an
// optional, a Box or a List.
struct FieldType {
  FieldKind Kind;
  const EnumInfo& (*Enum)() = nullptr;
  // A function and not the info itself, so that the chain stops here: a record may hold a Box of
  // its own type without describing itself forever.
  const RecordInfo& (*Record)() = nullptr;
  const FieldType* Element = nullptr;
  const HolderAccess* Access = nullptr;

  // Texts, records, lists, maps and optional values may be absent.
  constexpr bool CanBeAbsent() const {
    // String and TextMap have no Access and must be named; every kind with an Access can be
    // absent.
    return Kind == FieldKind::String || Kind == FieldKind::TextMap || Access != nullptr;
  }
};

// Declared ahead because FieldTypeOf, HolderOf and MakeFieldType refer to each other in a circle.
template <class T>
constexpr FieldType MakeFieldType();

// One constant for each type, whose address Element can keep.
template <class T>
inline constexpr FieldType FieldTypeOf = MakeFieldType<T>();

template <class Holder, class Element>
inline constexpr HolderAccess SingleAccess = {
    [](const void* holder) { return static_cast<const Holder*>(holder)->operator bool(); },
    [](const void* holder) -> std::size_t {
      return static_cast<const Holder*>(holder)->operator bool() ? 1 : 0;
    },
    [](const void* holder, std::size_t) -> const void* {
      // The inner star follows the pointer to the holder, the outer one opens the holder, and what
      // is left is the address of the content.
      return &**static_cast<const Holder*>(holder);
    },
    [](void* holder) { *static_cast<Holder*>(holder) = Holder(); },
    [](void*, std::size_t) {},
    [](void* holder) -> void* {
      if constexpr (std::is_same_v<Holder, Box<Element>>) {
        return &static_cast<Holder*>(holder)->Emplace();
      } else {
        return &static_cast<Holder*>(holder)->emplace();
      }
    }};

template <class T>
inline constexpr HolderAccess ListAccess = {
    [](const void* holder) { return static_cast<const List<T>*>(holder)->HasValue(); },
    [](const void* holder) { return static_cast<const List<T>*>(holder)->size(); },
    [](const void* holder, std::size_t index) -> const void* {
      return &(*static_cast<const List<T>*>(holder))[index];
    },
    [](void* holder) { static_cast<List<T>*>(holder)->Reset(); },
    [](void* holder, std::size_t count) { static_cast<List<T>*>(holder)->Edit().reserve(count); },
    [](void* holder) -> void* { return &static_cast<List<T>*>(holder)->Edit().emplace_back(); }};

// Record means here that the type is none of the holders below; MakeFieldType takes it as the sign
// to go on to its last branch.
template <class T>
struct HolderOf {
  static constexpr FieldKind Kind = FieldKind::Record;
};
template <class T>
struct HolderOf<std::optional<T>> {
  static constexpr FieldKind Kind = FieldKind::Optional;
  static constexpr const FieldType* Element = &FieldTypeOf<T>;
  static constexpr const HolderAccess* Access = &SingleAccess<std::optional<T>, T>;
};
template <class T>
struct HolderOf<Box<T>> {
  static constexpr FieldKind Kind = FieldKind::Box;
  static constexpr const FieldType* Element = &FieldTypeOf<T>;
  static constexpr const HolderAccess* Access = &SingleAccess<Box<T>, T>;
};
template <class T>
struct HolderOf<List<T>> {
  static constexpr FieldKind Kind = FieldKind::List;
  static constexpr const FieldType* Element = &FieldTypeOf<T>;
  static constexpr const HolderAccess* Access = &ListAccess<T>;
};

template <class T>
constexpr FieldType MakeFieldType() {
  if constexpr (std::is_same_v<T, std::int32_t>) {
    return {FieldKind::Int32};
  } else if constexpr (std::is_same_v<T, std::int64_t>) {
    return {FieldKind::Int64};
  } else if constexpr (std::is_same_v<T, float>) {
    return {FieldKind::Float};
  } else if constexpr (std::is_same_v<T, double>) {
    return {FieldKind::Double};
  } else if constexpr (std::is_same_v<T, bool>) {
    return {FieldKind::Bool};
  } else if constexpr (std::is_same_v<T, Decimal>) {
    return {FieldKind::Decimal};
  } else if constexpr (std::is_same_v<T, String>) {
    return {FieldKind::String};
  } else if constexpr (std::is_same_v<T, DateTime>) {
    return {FieldKind::DateTime};
  } else if constexpr (std::is_same_v<T, Uuid>) {
    return {FieldKind::Uuid};
  } else if constexpr (std::is_same_v<T, TextMap>) {
    // Has to come before the holders: a TextMap is itself a List, and as such would need a
    // description of std::pair, which has no Info.
    return {FieldKind::TextMap};
  } else if constexpr (std::is_same_v<T, FileData>) {
    return {FieldKind::File};
  } else if constexpr (std::is_enum_v<T>) {
    // The plus turns the lambda into a plain function pointer. T{} only selects the right InfoOf
    // by its type; its value doesn't matter.
    return {FieldKind::Enum, +[]() -> const EnumInfo& { return InfoOf(T{}); }};
  } else if constexpr (HolderOf<T>::Kind != FieldKind::Record) {
    return {HolderOf<T>::Kind, nullptr, nullptr, HolderOf<T>::Element, HolderOf<T>::Access};
  } else {
    // Whatever is left must have a static Info function, or it doesn't compile.
    return {FieldKind::Record, nullptr, &T::Info};
  }
}

// What a record may say of a field beyond its type and name.
struct FieldMark {
  bool IsRequired = false;
  bool IsDateOnly = false;
  const char* Key = nullptr;
  const char* Name = nullptr;
};
inline constexpr FieldMark Required{.IsRequired = true};
inline constexpr FieldMark DateOnly{.IsDateOnly = true};
constexpr FieldMark WireKey(const char* key) { return {.Key = key}; }
// For a name that a member can't have, such as "Info".
constexpr FieldMark Named(const char* name) { return {.Name = name}; }

struct FieldInfo {
  const char* Name;
  const FieldType* Type;
  std::size_t Offset;
  FieldMark Marks;

  // Merges the marks into one: flags add up, and of several keys or names the last wins. Required
  // with WireKey("id") gives a required field with the key "id".
  constexpr FieldInfo(const char* name, const FieldType* type, std::size_t offset,
                      std::initializer_list<FieldMark> marks)
      : Name(name), Type(type), Offset(offset) {
    for (const FieldMark& mark : marks) {
      Marks.IsRequired |= mark.IsRequired;
      Marks.IsDateOnly |= mark.IsDateOnly;
      if (mark.Key) Marks.Key = mark.Key;
      // Replaces the field's own name, while Marks.Name stays null.
      if (mark.Name) Name = mark.Name;
    }
  }
};

}  // namespace Zorvan
