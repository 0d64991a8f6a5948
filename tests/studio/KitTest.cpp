/*
 * Builds small scenes with the kit and compares meshes, atlas and baked light with results that
 * can be worked out by hand. Shapes go from Kit through MakeModel into a mesh, while Baker reads a
 * kit to tell the light at a point or to drop hidden faces. Most scenes have just enough in them
 * for one rule to decide the outcome, so sizes and positions depend on each other.
 */
#include <gtest/gtest.h>

#include "engine/graphics/Texture.h"
#include "studio/kit/Atlas.h"
#include "studio/kit/Baker.h"
#include "studio/kit/Kit.h"
#include "studio/kit/ModelMaker.h"

namespace Zorvan::Studio {
namespace {

// Negative for a shape that is inside out.
float VolumeOf(const MeshData& mesh) {
  float volume = 0;
  for (std::size_t i = 0; i < mesh.Indices.size(); i += 3) {
    const auto corner = [&](int n) { return mesh.Positions[mesh.Indices[i + n]]; };
    // The order of the corners gives the side a triangle faces, and the stored normal has to agree
    // with it.
    const Vector3 facing = Vector3::Cross(corner(1) - corner(0), corner(2) - corner(0));
    EXPECT_GT(Vector3::Dot(facing, mesh.Normals[mesh.Indices[i]]), 0) << "triangle " << i / 3;
    // The signed volume of a pyramid from the origin to the triangle. In a closed shape the parts
    // outside cancel out, so it may stand anywhere; a hole would make the sum depend on the place.
    volume += Vector3::Dot(corner(0), facing) / 6;
  }
  return volume;
}

TEST(KitTest, ShapesAreClosedAndFaceOutwards) {
  // The volumes come from the usual formulas: the wedge has a base of 2, a height of 1 and a depth
  // of 2, which makes 2, and the ring has 2 pi² times 2 times .5², which makes 9.87.
  const std::tuple<const char*, void (*)(Kit&), float> shapes[] = {
      {"box",
       [](Kit& kit) {
         kit.Box({}, {1, 2, 3}, {});
       },
       6},
      {"bevelled box",
       [](Kit& kit) {
         kit.Box({}, {1, 2, 3}, {}, .05f);
       },
       5.98f},
      {"wedge",
       [](Kit& kit) {
         kit.Extrude({}, {{-1, 0}, {0, 1}, {1, 0}}, 2, {});
       },
       2},
      {"drum", [](Kit& kit) { kit.Drum({}, 1, 2, {}, 48); }, 6.28f},
      {"ball", [](Kit& kit) { kit.Ball({}, 1, {}, 48); }, 4.19f},
      {"ring",
       [](Kit& kit) { kit.Sweep([](float t) { return Toward(t * 360, 2); }, .5f, {}, 64, 32); },
       9.87f}};
  for (const auto& [name, build, volume] : shapes) {
    SCOPED_TRACE(name);
    Kit kit;
    // Has to be held while the shape is built. Moved and turned, a shape keeps its volume only if
    // it is closed.
    const auto anywhere = kit.At({1, 2, 3}, 30, 40, 50);
    build(kit);
    const ModelData model = MakeModel(kit, {.BakeReach = 0});
    ASSERT_EQ(model.Fault(), "");
    // Rounded shapes made of flat faces miss the exact volume a little, hence the 3 percent.
    EXPECT_NEAR(VolumeOf(model.Meshes.at(0)), volume, volume * .03f);
  }
}

TEST(KitTest, OnlyATrunkThatTheCameraLetsPassFadesLikeLeaves) {
  const auto finishOf = [](float radius, float aside) {
    Kit kit;
    kit.Post({}, radius, 3);
    kit.Lathe({aside, 0, 0}, {{radius, 0}, {radius * .8f, 3}}, {});
    const ModelData model = MakeModel(kit, {.BakeReach = 0});
    return model.Materials.at(model.Nodes.at(0).Materials.at(0)).Name;
  };
  EXPECT_EQ(finishOf(.2f, 0), "cut_out");
  EXPECT_EQ(finishOf(.2f, 1), "matt") << "what stands beside the post";
  EXPECT_EQ(finishOf(.8f, 0), "matt") << "a column holds the camera back";
}

TEST(KitTest, PicturesKeepApartAndUprightInTheAtlas) {
  std::vector<Picture> pictures;
  for (int i = 0; i < 12; ++i) {
    pictures.push_back({std::to_string(i), 1 + i % 3, 1 + i % 2, [i](Brush& brush) {
                          // The blue tells the pictures apart: it goes from 0 to 220 and so fits
                          // into a byte.
                          brush.Ground(i * 20);
                          brush.Box(0, 0, 40, 40, 0xff0000);
                        }});
  }
  const Atlas atlas(pictures);
  const auto texture = atlas.Painted(false);
  const auto at = [&](int picture, Vector2 within) {
    const Vector2 uv = atlas.UvOf(picture, within);
    return texture->GetPixel(uv.X * texture->Width(), uv.Y * texture->Height());
  };
  for (int i = 0; i < 12; ++i) {
    // The red square belongs at the left and at high Y. A picture upside down, or one that runs
    // into its neighbour, shows another colour at one of the two points.
    EXPECT_EQ(at(i, {.05, .95}).R, 255) << i;
    EXPECT_EQ(at(i, {1, 0}), (Color32{0, 0, static_cast<std::uint8_t>(i * 20)})) << i;
  }
}

TEST(KitTest, WallsDarkenTheGroundAndKeepLamplightOff) {
  Kit kit;
  kit.Box({}, {.4, 4, 20}, {});
  kit.Lamp({2, 2, 0}, 0xffffff, 2, 12);
  const Baker baker(kit, 4);
  const auto at = [&](float x) { return baker.LightAt({x, 0, 0}, Vector3::Up()); };
  EXPECT_LT(at(.3f).Open, .7f);
  EXPECT_GT(at(6).Open, .99f);
  // Both points are 3 away from the lamp at 2, so only the wall between it and -1 can make the
  // difference.
  EXPECT_GT(at(5).Lamplight.X, at(-1).Lamplight.X * 1.5f);
}

TEST(KitTest, InTheOpenAirItIsDarkBetweenTheLamps) {
  Kit kit;
  for (const float x : {-5, 5}) kit.Lamp({x, 3, 0}, 0xffffff, 3, 8);
  const auto contrast = [&](bool isOpenAir) {
    const Baker baker(kit, 4, isOpenAir);
    const auto at = [&](float x) { return baker.LightAt({x, 0, 0}, Vector3::Up()).Lamplight.X; };
    // Right below one lamp against halfway between the two.
    return at(5) / at(0);
  };
  EXPECT_GT(contrast(true), contrast(false) * 2);
}

TEST(KitTest, FacesThatNobodySeesAreLeftOut) {
  Kit kit;
  kit.Mat({}, {10, 10}, {});
  kit.Box({}, {2, 2, 2}, {});
  kit.Ball({0, 1, 0}, .3f, {});
  // The back of a sign covers nothing.
  kit.Panel({0, .5, 1.05}, {1, 1}, {});
  Baker(kit, 4).Bake(kit);
  // One for the mat, five for the box, whose underside lies on the mat, and one for the panel. The
  // ball is inside the box and leaves nothing.
  EXPECT_EQ(kit.Patches.size(), 1u + 5 + 1);
}

TEST(KitTest, TheFarLevelIsCoarserAndWithoutWhatIsOnlyNear) {
  Kit kit;
  kit.Ball({}, .5f, {}, 32);
  {
    // Counts for what is built while it is held, so the block ends it after the box.
    const auto near = kit.Shown(Reach::Near);
    kit.Box({5, 0, 0}, {1, 1, 1}, {});
  }
  const MeshData mesh = MakeModel(kit, {.IsPlace = true, .FarDistance = 20}).Meshes.at(0);
  const SubMesh far = mesh.FarSubMeshes.at(0);
  EXPECT_GT(far.IndexCount, 0u);
  EXPECT_LT(far.IndexCount * 3, mesh.SubMeshes.at(0).IndexCount);
  for (std::uint32_t i = 0; i < far.IndexCount; ++i) {
    // A vertex of the box at 5 would be more than 4 away from the centre, so this shows that only
    // the ball is left, and that its coarser form still lies on the sphere.
    EXPECT_NEAR(mesh.Positions[mesh.Indices[far.FirstIndex + i]].Length(), .5f, .001f);
  }
}

}  // namespace
}  // namespace Zorvan::Studio
