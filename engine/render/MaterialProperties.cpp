/*
 * Stores named values of several types and reads them back with conversions and defaults. Names
 * pass through Canonical on both writing and reading, so two spellings reach the same value.
 * Whatever alters the values ends in Changed, whose version number tells caches such as the one in
 * Material::Resolved to rebuild.
 */
#include "engine/render/MaterialProperties.h"

#include <atomic>

namespace Zorvan {

namespace {

std::string_view Canonical(std::string_view name) {
  if (name == "_BaseMap") return "_MainTex";
  if (name == "_BaseColor") return "_Color";
  return name;
}

// Numbers stand in X alone, where GetFloat looks. A name that is not listed gives zeros.
Vector4 DefaultOf(std::string_view name) {
  static constexpr std::pair<std::string_view, Vector4> Defaults[] = {
      {"_Color", {1, 1, 1, 1}},
      {"_FaceColor", {1, 1, 1, 1}},
      {"_ColorInner", {1, 1, 1, 1}},
      {"_ColorOuter", {0.3f, 0.6f, 1, 1}},
      {"_MainTex_ST", {1, 1, 0, 0}},
      {"_Tilling", {1, 1, 0, 0}},
      {"_HsvRatio", {1, 1, 1, 0}},
      {"_Scale", {1, 1, 1, 0}},
      {"_ScrollDirection", {1, 0, 0, 0}},
      {"_Alpha", {1}},
      {"_BaseAlpha", {1}},
      {"_Transition", {1}},
      {"_RippleScale", {1}},
      {"_Cutoff", {0.45f}},
      {"_Sway", {0.06f}},
      {"_OutlineWidth", {2.1f}},
      {"_Width", {0.05f}},
      {"_LineNum", {1}}};
  for (const auto& [known, value] : Defaults) {
    if (known == name) return value;
  }
  return {};
}

template <class T>
T PointerIn(const MaterialProperties::Value* value) {
  // std::get_if takes a null pointer and returns null, so the result of Find can come here
  // unchecked. A value of another type gives null as well.
  const T* held = std::get_if<T>(value);
  return held ? *held : nullptr;
}

}  // namespace

const MaterialProperties::Value* MaterialProperties::Find(std::string_view name) const {
  const auto found = _values.find(Canonical(name));
  return found == _values.end() ? nullptr : &found->second;
}

float MaterialProperties::GetFloat(std::string_view name) const {
  return GetVector(name).X;
}

Color MaterialProperties::GetColor(std::string_view name) const {
  const Vector4 value = GetVector(name);
  return {value.X, value.Y, value.Z, value.W};
}

Vector4 MaterialProperties::GetVector(std::string_view name) const {
  const Value* value = Find(name);
  // Numbers, colours and vectors can be read as one another: a float of 0.5 gives 0.5 in X, and a
  // colour puts its alpha in W. A texture stored under the name falls through to the default.
  if (const auto* vector = std::get_if<Vector4>(value)) return *vector;
  if (const auto* color = std::get_if<Color>(value))
    return {color->R, color->G, color->B, color->A};
  if (const auto* number = std::get_if<float>(value)) return {*number};
  return DefaultOf(Canonical(name));
}

std::shared_ptr<Texture> MaterialProperties::GetTexture(std::string_view name) const {
  return PointerIn<std::shared_ptr<Texture>>(Find(name));
}

MaterialProperties::Floats MaterialProperties::GetFloats(std::string_view name) const {
  return PointerIn<Floats>(Find(name));
}

void MaterialProperties::Set(std::string_view name, Value value) {
  const auto found = _values.find(Canonical(name));
  if (found == _values.end()) {
    // The canonical name is stored, so "_BaseColor" is kept as "_Color".
    _values.emplace(Canonical(name), std::move(value));
  } else if (found->second == value) {
    // An equal value keeps the version and thereby the cached looks. Textures are compared by
    // pointer, so new contents in the same texture are no change here.
    return;
  } else {
    found->second = std::move(value);
  }
  Changed();
}

void MaterialProperties::SetTexture(std::string_view name, std::shared_ptr<Texture> texture) {
  Set(name, std::move(texture));
}

void MaterialProperties::SetRenderTexture(std::string_view name,
                                          std::shared_ptr<RenderTexture> texture) {
  Set(name, std::move(texture));
}

void MaterialProperties::Remove(std::string_view name) {
  const auto found = _values.find(Canonical(name));
  if (found == _values.end()) return;
  _values.erase(found);
  Changed();
}

void MaterialProperties::Merge(const MaterialProperties& other) {
  // Values of the other set win over those of the same name; the rest stay.
  for (const auto& [name, value] : other._values) Set(name, value);
}

void MaterialProperties::Changed() {
  // One count for the process, since copies take the number along.
  static std::atomic<std::uint64_t> last{0};
  // With a count for each object, a copy and its original, both at 7, would both go to 8 with
  // different values. Here one gets 8 and the other 9.
  _version = ++last;
}

}  // namespace Zorvan
