#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace Zorvan {

class Material;
class Texture;

// How a skin, which is only a pattern of keys, leads to the pictures of an avatar's materials.
namespace SkinTextures {

inline constexpr std::string_view SKIN_CODE = "skn";
inline constexpr std::string_view COLOR_SUFFIX = "_col";
// In the names of materials.
inline constexpr std::array<std::string_view, 2> BasePartCodes = {"bdy", "hed"};
inline constexpr std::array<std::string_view, 4> FacePartCodes = {"eye", "nos", "mou", "fcp"};
inline constexpr std::string_view PhotoMaterial = "photo_tshirt_base";

// "ch004_skn_003" and "bdy" give "ch004_bdy_003_col".
std::string BasePartKey(std::string_view skin, std::string_view code);
// "ch004_eye_001_002_col" becomes "ch004_eye_001".
std::string TrimFacePartTexturePath(std::string_view rawPath);
// The skin's variant of the material's picture; none for a material without one.
std::optional<std::string> FacePartKey(std::string_view skin, const Material& material);

bool Shows(const Material& material, std::string_view code);
// As the picture in the light, in the shade and at the rim.
void ApplyTexture(Material& material, const std::shared_ptr<Texture>& texture);

}  // namespace SkinTextures

}  // namespace Zorvan
