#pragma once

// The values of a class that a text file may set, by name.
//
//   Fields<Lamp>()
//       .Field("range", &Lamp::Range)                  // a member; Ref<T> names an object
//       .Field("color", &Lamp::SetColor)               // a setter
//       .Field("on", &Lamp::IsOn, &Lamp::SetOn)        // with a getter it is copied into clones
//       .With<float>("watts", [](Lamp& lamp, float watts) { … })
//       .Group("bulb", &Lamp::Bulbs, Fields<Bulb>().Field("size", &Bulb::Size));   // lines below

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/AssetLoader.h"
#include "engine/assets/Element.h"
#include "engine/assets/TemplateNode.h"

namespace Zorvan {

// Thrown by a finder for what was left out: the value stays as it is.
struct LeftOut {};

// Finds the object that a value names; none in a data asset.
using ObjectFinder = std::function<SceneObject*(std::string_view name)>;

template <class V>
bool ReadField(std::string_view text, V& value, const ObjectFinder&) {
  return ReadTuned(text, value);
}
template <class T>
bool ReadField(std::string_view text, Ref<T>& value, const ObjectFinder& find) {
  SceneObject* object = find ? find(text) : nullptr;
  value = object ? FindPart<T>(*object) : nullptr;
  return value.Get() != nullptr;
}
template <class T>
bool ReadField(std::string_view text, std::vector<Ref<T>>& values, const ObjectFinder& find) {
  values.clear();
  for (const std::string_view name : SplitTuned(text, ';')) {
    Ref<T> value;
    if (!ReadField(name, value, find)) return false;
    values.push_back(value);
  }
  return true;
}

template <class V>
const V& InCopy(const V& value, const CloneMap&) {
  return value;
}
template <class T>
Ref<T> InCopy(const Ref<T>& value, const CloneMap& copies) {
  return copies.Of(value);
}
template <class T>
std::vector<Ref<T>> InCopy(std::vector<Ref<T>> values, const CloneMap& copies) {
  for (Ref<T>& value : values) value = copies.Of(value);
  return values;
}

// Fields without their class.
struct FieldTable {
  struct Entry {
    std::string Name;
    std::function<bool(void* target, std::string_view text, const ObjectFinder&)> Read;
    std::function<void(void* target, const TemplateNode& line, const ObjectFinder&)> ReadGroup;
    std::function<void(void* target, const void* original, const CloneMap&)> Copy;
    // What the lines of a group may set.
    std::shared_ptr<const FieldTable> OfGroup;
  };
  // Takes a value that no entry knows, or says no.
  using Others = std::function<bool(const std::string& name, const std::string& text)>;

  // The line's values and the groups below it. Throws a TemplateError that names the line.
  void Read(void* target, const TemplateNode& line, const ObjectFinder& find,
            const Others& others = nullptr) const;
  void Copy(void* target, const void* original, const CloneMap& copies) const;

  std::vector<Entry> Entries;
};

template <class T>
class Fields {
 public:
  template <class V, class B>
  requires(!std::is_function_v<V>) Fields& Field(std::string name, V B::*member) {
    return Add({std::move(name),
                [member](void* target, std::string_view text, const ObjectFinder& find) {
                  return ReadField(text, Of(target).*member, find);
                },
                nullptr,
                [member](void* target, const void* original, const CloneMap& copies) {
                  Of(target).*member = InCopy(Of(original).*member, copies);
                }});
  }

  template <class V, class B, class R>
  Fields& Field(std::string name, R (B::*set)(V)) {
    return With<Stored<V>>(std::move(name), set);
  }

  template <class TGet, class V, class B, class R>
  Fields& Field(std::string name, TGet get, R (B::*set)(V)) {
    Field(std::move(name), set);
    _table->Entries.back().Copy = [=](void* target, const void* original, const CloneMap& copies) {
      (Of(target).*set)(InCopy(Stored<V>(std::invoke(get, Of(original))), copies));
    };
    return *this;
  }

  template <class V, class F>
  Fields& With(std::string name, F set) {
    return Add({std::move(name), [set](void* target, std::string_view text, const ObjectFinder& f) {
                  V value{};
                  if (!ReadField(text, value, f)) return false;
                  std::invoke(set, Of(target), std::move(value));
                  return true;
                }});
  }

  // A struct, or a list that gets one more for each such line.
  template <class V, class B, class S>
  Fields& Group(std::string name, V B::*member, const Fields<S>& fields) {
    constexpr bool IsList = !std::is_same_v<V, S>;
    const std::shared_ptr<const FieldTable> inner = fields.Table();
    return Add({std::move(name), nullptr,
                [=](void* target, const TemplateNode& line, const ObjectFinder& find) {
                  if constexpr (IsList) {
                    inner->Read(&(Of(target).*member).emplace_back(), line, find);
                  } else {
                    inner->Read(&(Of(target).*member), line, find);
                  }
                },
                [=](void* target, const void* original, const CloneMap& copies) {
                  V& copy = Of(target).*member = Of(original).*member;
                  if constexpr (IsList) {
                    for (S& item : copy) inner->Copy(&item, &item, copies);
                  } else {
                    inner->Copy(&copy, &copy, copies);
                  }
                },
                inner});
  }

  // Lines of this kind, which the class reads by itself.
  Fields& Lines(std::string name,
                std::function<void(T&, const TemplateNode&, const ObjectFinder&)> read) {
    return Add({std::move(name), nullptr,
                [read](void* target, const TemplateNode& line, const ObjectFinder& find) {
                  read(Of(target), line, find);
                }});
  }

  // What a clone needs beyond its fields.
  Fields& OnCopy(std::function<void(T& copy, const T& original, const CloneMap&)> copy) {
    return Add({.Copy = [copy](void* target, const void* original, const CloneMap& copies) {
      copy(Of(target), Of(original), copies);
    }});
  }

  std::shared_ptr<const FieldTable> Table() const { return _table; }

 private:
  // A setter that takes a pointer is given the object that a value names.
  template <class V>
  using Stored =
      std::conditional_t<std::is_pointer_v<V>, Ref<std::remove_const_t<std::remove_pointer_t<V>>>,
                         std::remove_cvref_t<V>>;

  static T& Of(void* target) { return *static_cast<T*>(target); }
  static const T& Of(const void* target) { return *static_cast<const T*>(target); }
  Fields& Add(FieldTable::Entry entry) {
    _table->Entries.push_back(std::move(entry));
    return *this;
  }

  std::shared_ptr<FieldTable> _table = std::make_shared<FieldTable>();
};

}  // namespace Zorvan
