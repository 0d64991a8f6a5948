#pragma once

#include <set>

#include "engine/render/MaterialProperties.h"

namespace Zorvan {

struct Look;

// How a surface looks: a shader by its name, with properties and keywords (docs/materials.md).
// Shared by std::shared_ptr within one app; a copy is a material of its own.
//   auto glass = Material::Create("Scenery", "glass");
//   glass->SetColor("_Color", Color::Rgb(0xaaddff, 0.4f));
//   glass->EnableKeyword(Material::AlphaBlend);
class Material : public MaterialProperties {
 public:
  static constexpr std::string_view AlphaTest = "_ALPHATEST_ON";
  static constexpr std::string_view AlphaBlend = "_ALPHABLEND_ON";
  static constexpr std::string_view Additive = "_ADDITIVE_ON";
  static constexpr std::string_view DoubleSided = "_DOUBLESIDED_ON";
  // The main texture lies over the vertex colour, by its alpha, and does not multiply it.
  static constexpr std::string_view Decal = "_DECAL_ON";

  // Lower queues are drawn first; from LastOpaqueQueue on, far things before near ones.
  static constexpr int OpaqueQueue = 2000;
  static constexpr int AlphaTestQueue = 2450;
  static constexpr int LastOpaqueQueue = 2500;
  static constexpr int TransparentQueue = 3000;

  // Both throw std::invalid_argument for a shader that does not exist.
  explicit Material(std::string_view shader = "Scenery", std::string name = {});
  static std::shared_ptr<Material> Create(std::string_view shader, std::string name = {});
  std::shared_ptr<Material> Clone() const { return std::make_shared<Material>(*this); }
  static bool IsShader(std::string_view name);

  std::string Name;

  const std::string& Shader() const { return _shader; }
  // Properties, keywords and tags stay.
  void SetShader(std::string_view shader);

  std::shared_ptr<Texture> MainTexture() const { return GetTexture("_MainTex"); }
  void SetMainTexture(std::shared_ptr<Texture> texture);
  Color MainColor() const { return GetColor("_Color"); }
  void SetMainColor(const Color& color) { SetColor("_Color", color); }

  const std::set<std::string, std::less<>>& Keywords() const { return _keywords; }
  bool IsKeywordEnabled(std::string_view keyword) const { return _keywords.contains(keyword); }
  void EnableKeyword(std::string_view keyword);
  void DisableKeyword(std::string_view keyword);

  // Empty when there is none. Unless it is overridden, "RenderType" follows the keywords: "Opaque",
  // "TransparentCutout" or "Transparent".
  std::string GetTag(std::string_view tag) const;
  void SetOverrideTag(std::string_view tag, std::string value);

  // Follows shader and keywords until it is set; -1 goes back to that.
  int RenderQueue() const;
  void SetRenderQueue(int queue);
  bool HasOwnRenderQueue() const { return _queue >= 0; }

  // What the renderer makes of it.
  const std::shared_ptr<const Look>& Resolved(const MaterialProperties& globals) const;

 private:
  std::string _shader;
  std::set<std::string, std::less<>> _keywords;
  std::map<std::string, std::string, std::less<>> _tags;
  int _queue = -1;

  mutable std::shared_ptr<const Look> _look;
  mutable std::uint64_t _lookVersions[2] = {};
};

}  // namespace Zorvan
