/*
 * Lays a see-through card just off the surface that a piece touches and paints on it how much
 * light the piece keeps away there. The card's size follows from the piece's bounds; a baker made
 * from the same kit is asked for the light at each texel, and the blurred answer becomes the alpha
 * of one dark colour. The image is added before the material, and material and mesh before the
 * node, since they refer to one another by index.
 */
#include "studio/rooms/kit/ContactShade.h"

#include <algorithm>

#include "engine/graphics/Texture.h"
#include "studio/kit/Baker.h"

namespace Zorvan::Studio {

namespace {

constexpr int Size = 32;
// Higher than a carpet.
constexpr float AboveFloor = .018f;

struct Card {
  Vector3 Corner, Right, Up, Normal;

  Vector3 At(float u, float v) const { return Corner + Right * u + Up * v; }
};

Card CardFor(const Bounds& around, float margin, bool isOnWall) {
  const Vector3 low = around.Min(), size = around.Extents * 2;
  if (isOnWall) {
    // `Right` runs towards -x so that Up × Right is +z, the normal, just as it is +y for the
    // floor's card. One order of indices then serves both.
    return {{around.Max().X + margin, low.Y - margin, .004},
            {-size.X - 2 * margin, 0, 0},
            {0, size.Y + 2 * margin, 0},
            Vector3::Forward()};
  }
  // The carpet's picture lies at .013, so a card at .018 shows above it and one at .003 does not.
  // The low one is for pieces under .45 in both height and width; depth does not count.
  return {{low.X - margin, size.Y < .45f && size.X < .45f ? .003f : AboveFloor, low.Z - margin},
          {size.X + 2 * margin, 0, 0},
          {0, 0, size.Z + 2 * margin},
          Vector3::Up()};
}

std::string PictureOf(const Card& card, const Baker& baker, Vector3 towardsLight) {
  float dark[Size][Size] = {};
  for (int y = 0; y < Size; ++y) {
    for (int x = 0; x < Size; ++x) {
      const Baker::Light light =
          baker.LightAt(card.At((x + .5f) / Size, (y + .5f) / Size), towardsLight);
      // A buried point counts as .8 dark, whatever its `Open` says.
      dark[y][x] = light.IsBuried ? .8f : 1 - light.Open;
    }
  }
  Texture texture(Size, Size, {40, 20, 56, 0});
  // The outermost texels stay at alpha 0, which also keeps the blur's 3 × 3 reads inside the
  // array.
  for (int y = 1; y < Size - 1; ++y) {
    for (int x = 1; x < Size - 1; ++x) {
      float sum = 0;
      for (int i = 0; i < 9; ++i) sum += dark[y + i / 3 - 1][x + i % 3 - 1];
      // Fades in from the edge over four texels: 1 gives .25, 4 and more give the full alpha.
      const float fromEdge = std::min({x, y, Size - 1 - x, Size - 1 - y}) / 4.f;
      const float alpha = std::min(sum / 9 * 1.05f, .6f) * std::min(fromEdge, 1.f);
      texture.SetPixel(x, y, {40, 20, 56, static_cast<std::uint8_t>(alpha * 255)});
    }
  }
  return texture.EncodePng();
}

}  // namespace

void AddContactShade(ModelData& model, const Kit& kit, const Bounds& around, bool isOnWall) {
  const float reach = std::clamp(around.Extents.Length() * 1.3f, .1f, isOnWall ? .4f : 1.2f);
  const Card card = CardFor(around, reach * (isOnWall ? .45f : .28f), isOnWall);
  const Vector3 towardsLight = isOnWall ? Vector3{0, .45, .9} : Vector3::Up();
  const int image = model.Add(
      ModelImage{.Name = "shade", .File = PictureOf(card, Baker(kit, reach), towardsLight)});
  const int material = model.Add(ModelMaterial{.Name = "shade",
                                               .Shader = "Unlit",
                                               .Floats = {{"_Clamp", 1}},
                                               .Textures = {{"_MainTex", image}},
                                               .Keywords = {"_ALPHABLEND_ON"}});
  MeshData mesh{.Name = "shade"};
  for (const Vector2 uv : {Vector2{0, 0}, Vector2{0, 1}, Vector2{1, 1}, Vector2{1, 0}}) {
    mesh.Positions.push_back(card.At(uv.X, uv.Y));
    mesh.Normals.push_back(card.Normal);
    mesh.Uvs.push_back(uv);
  }
  mesh.Indices = {0, 1, 2, 0, 2, 3};
  mesh.SubMeshes = {{0, 6}};
  model.Add(
      ModelNode{.Name = "shade", .Mesh = model.Add(std::move(mesh)), .Materials = {material}});
}

}  // namespace Zorvan::Studio
