#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/graphics/Color.h"
#include "engine/math/Vector4.h"

namespace Zorvan {

class RenderTexture;
class Texture;

// Values for a shader, by name: those of a material, those that one renderer lays over its
// materials, or the global ones below all. docs/materials.md lists the names.
//   renderer->Properties().SetColor("_Color", Color::Rgb(0xff8800));
//   material->SetFloat("_Alpha", 0.5f);
//   if (material->HasProperty("_Transition")) …
class MaterialProperties {
 public:
  using Floats = std::shared_ptr<const std::vector<float>>;
  using Value = std::variant<float, Color, Vector4, std::shared_ptr<Texture>,
                             std::shared_ptr<RenderTexture>, Floats>;

  // Only what has been set. "_BaseMap" is another name of "_MainTex", "_BaseColor" of "_Color".
  bool HasProperty(std::string_view name) const { return Find(name) != nullptr; }
  const Value* Find(std::string_view name) const;
  const std::map<std::string, Value, std::less<>>& All() const { return _values; }

  // What has not been set reads as the shaders take it: "_Color" white, "_Alpha" 1, mostly 0.
  // Colours and vectors read as each other.
  float GetFloat(std::string_view name) const;
  Color GetColor(std::string_view name) const;
  Vector4 GetVector(std::string_view name) const;
  std::shared_ptr<Texture> GetTexture(std::string_view name) const;
  Floats GetFloats(std::string_view name) const;

  void Set(std::string_view name, Value value);
  void SetFloat(std::string_view name, float value) { Set(name, value); }
  void SetColor(std::string_view name, const Color& value) { Set(name, value); }
  void SetVector(std::string_view name, const Vector4& value) { Set(name, value); }
  // None counts as white; with a destroyed one as main texture nothing is drawn.
  void SetTexture(std::string_view name, std::shared_ptr<Texture> texture);
  void SetRenderTexture(std::string_view name, std::shared_ptr<RenderTexture> texture);
  // The array is shared, not copied: its owner may fill it in place.
  void SetFloats(std::string_view name, Floats values) { Set(name, std::move(values)); }
  // As if it had never been set.
  void Remove(std::string_view name);
  // Takes over all values of the other.
  void Merge(const MaterialProperties& other);

  // Another number after each change; equal numbers stand for equal contents.
  std::uint64_t Version() const { return _version; }

 protected:
  void Changed();

 private:
  std::map<std::string, Value, std::less<>> _values;
  std::uint64_t _version = 0;
};

}  // namespace Zorvan
