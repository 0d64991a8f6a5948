/*
 * Builds the texture keys of a skin by rewriting names, and puts a loaded picture on a material.
 * Body keys come from the skin's own pattern; face keys join the start of the material's present
 * picture name to the skin's last field.
 */
#include "app/avatar/assembly/SkinTextures.h"

#include "app/core/util/StringExtensions.h"
#include "engine/graphics/Texture.h"
#include "engine/render/Material.h"

namespace Zorvan {

namespace SkinTextures {

using StringExtensions::ReplaceAll;

std::string BasePartKey(std::string_view skin, std::string_view code) {
  return ReplaceAll(std::string(skin), SKIN_CODE, code).append(COLOR_SUFFIX);
}

std::string TrimFacePartTexturePath(std::string_view rawPath) {
  std::string name = ReplaceAll(std::string(rawPath), COLOR_SUFFIX, "");
  int fields = 0;
  for (std::size_t i = 0; i < name.size(); ++i) {
    // Cuts before the third underscore, which also ends the loop; a name with fewer stays whole.
    if (name[i] == '_' && ++fields == 3) name.resize(i);
  }
  return name;
}

std::optional<std::string> FacePartKey(std::string_view skin, const Material& material) {
  const std::shared_ptr<Texture> picture = material.MainTexture();
  if (!picture) return std::nullopt;
  // With ch004_skn_003 the variant is 003, so ch004_eye_001_002_col leads to
  // ch004_eye_001_003_col. A skin without an underscore is taken whole, as npos + 1 wraps to 0.
  const std::string variant(skin.substr(skin.rfind('_') + 1));
  return TrimFacePartTexturePath(picture->Name) + "_" + variant + std::string(COLOR_SUFFIX);
}

bool Shows(const Material& material, std::string_view code) {
  return material.Name.find(code) != std::string::npos;
}

void ApplyTexture(Material& material, const std::shared_ptr<Texture>& texture) {
  for (const char* slot : {"_MainTex", "_ShadeTexture", "_RimTexture"}) {
    material.SetTexture(slot, texture);
  }
}

}  // namespace SkinTextures

}  // namespace Zorvan
