#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/assets/ReadTuned.h"
#include "engine/core/CloneMap.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

// A component that the other parts of a template belong into, such as the window of a dialog.
struct ITemplateContainer {
  virtual SceneObject* PartsRoot() = 0;
};

// A part that a component declares of its template. The template fills it in before the component's
// first hook runs.
class ElementBase {
 public:
  ElementBase(Component* owner, std::string_view name, bool isOptional = false);
  virtual ~ElementBase() = default;
  ElementBase(const ElementBase&) = delete;

  // As declared, without the leading underscore: the name of the object in the template.
  const std::string& Name() const { return _name; }
  // A template may lack it.
  bool IsOptional() const { return _isOptional; }

  // Adds what the element is declared to be to a bare object; none for a plain object.
  virtual Component* AddTo(SceneObject& object) const { return nullptr; }
  // Takes the object for its own if that is of the right kind.
  virtual bool Link(SceneObject& object) { return false; }
  virtual bool IsLinked() const { return true; }
  // Forgets what was destroyed since it was linked.
  virtual void DropGone() {}
  virtual bool IsContainer() const { return false; }
  // How many objects the default template makes for it.
  virtual int DefaultCount() const { return 1; }
  // A value that the template sets.
  virtual bool SetValue(std::string_view text) { return false; }
  // From the same element of the component that this one's is a copy of.
  virtual void CopyFrom(const ElementBase& original, const CloneMap& copies) {}

 private:
  std::string _name;
  bool _isOptional;
};

template <class T>
T* FindPart(SceneObject& object) {
  if constexpr (std::is_same_v<T, SceneObject>) {
    return &object;
  } else {
    return object.Get<T>();
  }
}

template <class T>
Component* AddPart(SceneObject& object) {
  if constexpr (std::is_same_v<T, SceneObject> || std::is_abstract_v<T>) {
    return nullptr;
  } else if constexpr (requires { T::Of(&object); }) {
    return T::Of(&object);
  } else {
    return object.Add<T>();
  }
}

// Reads like a reference to the part. Whoever uses a missing one fails, and by that one use all
// active components in the loaded scenes that lack a part are destroyed, not only this one
// (LostParts.h). So a part that may go before its component is an OPTIONAL_ELEMENT.
template <class T>
class Element : public ElementBase {
 public:
  using ElementBase::ElementBase;

  T* Get() const { return _part.Get(); }
  T* operator->() const { return _part.operator->(); }
  T& operator*() const { return *_part; }
  operator T*() const { return _part.Get(); }
  explicit operator bool() const { return _part.Get() != nullptr; }
  // For what is put together by code.
  void Set(T* part) { _part = part; }

  Component* AddTo(SceneObject& object) const override { return AddPart<T>(object); }
  bool Link(SceneObject& object) override {
    _part = FindPart<T>(object);
    return IsLinked();
  }
  bool IsLinked() const override { return _part.Get() != nullptr; }
  bool IsContainer() const override { return std::is_base_of_v<ITemplateContainer, T>; }
  void CopyFrom(const ElementBase& original, const CloneMap& copies) override {
    _part = copies.Of(static_cast<const Element&>(original)._part);
  }

 private:
  Ref<T> _part;
};

// All parts of one name, in their order in the template.
template <class T>
class ElementList : public ElementBase {
 public:
  ElementList(Component* owner, std::string_view name, int defaultCount, bool isOptional = false)
      : ElementBase(owner, name, isOptional), _defaultCount(defaultCount) {}

  auto begin() const { return _parts.begin(); }
  auto end() const { return _parts.end(); }
  std::size_t size() const { return _parts.size(); }
  bool empty() const { return _parts.empty(); }
  T* operator[](std::size_t index) const { return _parts.at(index).Get(); }
  // For what is put together by code.
  void Add(T* part) { _parts.push_back(part); }

  Component* AddTo(SceneObject& object) const override { return AddPart<T>(object); }
  bool Link(SceneObject& object) override {
    T* part = FindPart<T>(object);
    if (part) _parts.push_back(part);
    return part != nullptr;
  }
  bool IsLinked() const override { return !_parts.empty(); }
  void DropGone() override {
    std::erase_if(_parts, [](const Ref<T>& part) { return !part; });
  }
  int DefaultCount() const override { return _defaultCount; }
  void CopyFrom(const ElementBase& original, const CloneMap& copies) override {
    _parts = static_cast<const ElementList&>(original)._parts;
    for (Ref<T>& part : _parts) part = copies.Of(part);
  }

 private:
  std::vector<Ref<T>> _parts;
  int _defaultCount;
};

// A value that the template may set, with a default of its own.
template <class T>
class Tuned : public ElementBase {
 public:
  Tuned(Component* owner, std::string_view name, T value)
      : ElementBase(owner, name), _value(std::move(value)) {}

  operator const T&() const { return _value; }
  const T& Value() const { return _value; }
  const T& operator*() const { return _value; }
  const T* operator->() const { return &_value; }
  void Set(T value) { _value = std::move(value); }

  int DefaultCount() const override { return 0; }
  bool SetValue(std::string_view text) override { return ReadTuned(text, _value); }
  void CopyFrom(const ElementBase& original, const CloneMap& copies) override {
    _value = static_cast<const Tuned&>(original)._value;
  }

 private:
  T _value;
};

}  // namespace Zorvan

#define ELEMENT(type, name)      \
  ::Zorvan::Element<type> name { \
    this, #name                  \
  }
#define ELEMENT_LIST(type, name, defaultCount) \
  ::Zorvan::ElementList<type> name {           \
    this, #name, defaultCount                  \
  }
#define OPTIONAL_ELEMENT(type, name) \
  ::Zorvan::Element<type> name {     \
    this, #name, true                \
  }
#define OPTIONAL_ELEMENT_LIST(type, name) \
  ::Zorvan::ElementList<type> name {      \
    this, #name, 1, true                  \
  }
#define TUNED(type, name, ...) \
  ::Zorvan::Tuned<type> name { \
    this, #name, __VA_ARGS__   \
  }
