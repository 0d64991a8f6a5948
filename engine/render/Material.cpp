/*
 * Holds a shader name, keywords, tags and a queue on top of the properties, and caches the look
 * made from them. Setters for shader, keywords and queue call Changed, which gives the material a
 * new version; Resolved compares versions to see whether its look still holds.
 */
#include "engine/render/Material.h"

#include <stdexcept>

#include "engine/render/frame/Look.h"

namespace Zorvan {

Material::Material(std::string_view shader, std::string name) : Name(std::move(name)) {
  SetShader(shader);
}

std::shared_ptr<Material> Material::Create(std::string_view shader, std::string name) {
  return std::make_shared<Material>(shader, std::move(name));
}

bool Material::IsShader(std::string_view name) {
  return ShaderKindOf(name).has_value();
}

void Material::SetShader(std::string_view shader) {
  // Thrown before anything is changed, so a failed call leaves the material as it was.
  if (!IsShader(shader)) throw std::invalid_argument("no shader is named " + std::string(shader));
  _shader = shader;
  Changed();
}

void Material::SetMainTexture(std::shared_ptr<Texture> texture) {
  SetTexture("_MainTex", std::move(texture));
}

void Material::EnableKeyword(std::string_view keyword) {
  // Only a keyword that was not yet there counts as a change; otherwise the cached look would be
  // rebuilt for nothing.
  if (_keywords.emplace(keyword).second) Changed();
}

void Material::DisableKeyword(std::string_view keyword) {
  if (_keywords.erase(std::string(keyword)) > 0) Changed();
}

std::string Material::GetTag(std::string_view tag) const {
  // An override wins even when its value is empty.
  if (const auto found = _tags.find(tag); found != _tags.end()) return found->second;
  if (tag != "RenderType") return {};
  if (IsKeywordEnabled(AlphaBlend) || IsKeywordEnabled(Additive)) return "Transparent";
  return IsKeywordEnabled(AlphaTest) ? "TransparentCutout" : "Opaque";
}

void Material::SetOverrideTag(std::string_view tag, std::string value) {
  _tags[std::string(tag)] = std::move(value);
}

int Material::RenderQueue() const {
  if (HasOwnRenderQueue()) return _queue;
  if (IsKeywordEnabled(AlphaBlend) || IsKeywordEnabled(Additive) || _shader == "Text" ||
      _shader == "Portal") {
    return TransparentQueue;
  }
  return IsKeywordEnabled(AlphaTest) ? AlphaTestQueue : OpaqueQueue;
}

void Material::SetRenderQueue(int queue) {
  _queue = queue;
  Changed();
}

const std::shared_ptr<const Look>& Material::Resolved(const MaterialProperties& globals) const {
  // Both versions count, since the look also draws on the globals. The reference returned is to
  // the cache itself, and a later call may put another look there; copy the pointer to keep one.
  if (!_look || _lookVersions[0] != Version() || _lookVersions[1] != globals.Version()) {
    _look = Look::Of(*this, nullptr, globals);
    _lookVersions[0] = Version();
    _lookVersions[1] = globals.Version();
  }
  return _look;
}

}  // namespace Zorvan
