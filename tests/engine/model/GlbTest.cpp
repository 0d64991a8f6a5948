/*
 * Checks that models survive being written as GLB and read again, that files of other programs are
 * turned into the engine's own space and materials, and that broken files are refused with an
 * AssetError. Puppet is a model in the engine's terms and goes through WriteGlb and ReadGlb, while
 * Foreign puts a file together by hand, in which a test can swap one piece of the description for
 * another. The last tests simplify a mesh and limit how much a description may hold.
 */
#include <cstring>
#include <random>

#include "engine/assets/AssetError.h"
#include "engine/core/App.h"
#include "engine/graphics/Texture.h"
#include "engine/model/Glb.h"
#include "engine/model/GlbFile.h"
#include "engine/model/SharedModel.h"
#include "engine/model/Simplify.h"
#include "engine/render/Mesh.h"
#include "tests/support/Near.h"

namespace Zorvan {
namespace {

// Some of everything.
ModelData Puppet() {
  ModelData model{.Setup = "Rigidbody\n"};
  const int hips = model.Add(ModelNode{.Name = "hips", .Position = {1, 2, 3}});
  const int arm =
      model.Add(ModelNode{.Name = "arm", .Parent = hips, .Rotation = {0.5f, 0.5f, -0.5f, 0.5f}});
  // The first two triangles are the two submeshes, and the third is there only for the far ones,
  // of which the second is empty. Each list for the vertices has four entries, one for each
  // position.
  MeshData mesh{.Name = "body",
                .Positions = {{0, 0, 0}, {0, 1, 0}, {1, 0, 0}, {1, 1, 0}},
                .Normals = std::vector(4, Vector3::Back()),
                .Uvs = {{0, 0}, {0, 1}, {1, 0}, {0.25f, 0.75f}},
                .Colors = {{1, 2, 3, 4}, {255, 128, 0, 255}, {}, {77, 78, 79, 80}},
                .Baked = std::vector<BakedLight>(4, {1, 2, 3, 4}),
                .Traits = std::vector<VertexTraits>(4, {5, 6, 7, 8}),
                .OutlineNormals = std::vector(4, Vector3{0.5f, 0, 0}),
                .Skin = std::vector<BoneWeights>(4, {{1, 0, 0, 0}, {0.75f, 0.25f, 0, 0}}),
                .Indices = {0, 1, 2, 2, 1, 3, 0, 1, 3},
                .SubMeshes = {{0, 3}, {3, 3}},
                .FarSubMeshes = {{6, 3}, {9, 0}},
                .BindPoses = {model.MatrixOf(hips).Inverse(), model.MatrixOf(arm).Inverse()},
                .BlendShapes = {{"Smile", std::vector(4, Vector3{0.1f, 0, 0}), {}}}};
  model.Add(ModelImage{.Name = "face", .File = Texture(2, 2).EncodePng()});
  // This image has only a key and no file of its own, and both kinds have to come back.
  model.Add(ModelImage{.Key = "Shared/atlas"});
  model.Add(ModelMaterial{"skin",
                          "Toon",
                          {{"_OutlineWidth", 1.5f}},
                          {{"_Color", {1, 0.5f, 0}}},
                          {{"_Offset", {1, 2, 3, 4}}},
                          {{"_MainTex", 0}, {"_RimTexture", 1}},
                          {"_ALPHABLEND_ON"},
                          {{"RenderType", "Hair"}},
                          3001});
  // The quotes in the name test the escaping. There is one material for each submesh, and -1
  // stands in place of an index.
  model.Add(ModelNode{.Name = "body \"1\"",
                      .Mesh = model.Add(mesh),
                      .Materials = {0, -1},
                      .Bones = {hips, arm},
                      .RootBone = arm,
                      .Extras = {{"layer", "Player"}}});
  // A rotation has four values for each time, a position three and a blend shape one. No node is
  // called "eyes", so a track has to keep its path even when the model has nothing there.
  model.Animations = {
      {"Wave",
       {{"arm", TrackKind::Rotation, "", {0, 1}, {0, 0, 0, 1, 0.5f, 0.5f, 0.5f, 0.5f}},
        {"hips", TrackKind::Position, "", {0, 2}, {1, 2, 3, 4, 5, 6}, true},
        {"eyes", TrackKind::BlendShape, "Blink", {0, 1}, {0, 100}}},
       {{0.5f, "OnFxStart", 3, "left"}}},
      {"Blink", {{"eyes", TrackKind::BlendShape, "Blink", {0}, {50}}}, {}}};
  return model;
}

std::string Packed(std::string json, std::string binary) {
  // Chunks of a GLB file have to end on a multiple of four bytes, and the description is filled up
  // with spaces. The binary part isn't filled up here, so its size must already fit, as the 36
  // bytes of Foreign do.
  json.resize((json.size() + 3) / 4 * 4, ' ');
  const auto word = [](std::size_t n) { return std::string(reinterpret_cast<char*>(&n), 4); };
  // The 28 bytes are 12 for the file's header and 8 for that of each of the two chunks. "BIN\0"
  // needs its length given, or the string would end before the zero.
  return "glTF" + word(2) + word(28 + json.size() + binary.size()) + word(json.size()) + "JSON" +
         json + word(binary.size()) + std::string("BIN\0", 4) + binary;
}

// As another program would write it: one triangle without indices, a matrix, a curved track.
std::string Foreign(const std::string& from = "", const std::string& to = "") {
  std::string json = R"({"asset":{"version":"2.0"},"scenes":[{"nodes":[0]}],
    "nodes":[{"name":"sign","mesh":0,"children":[1],"extras":{"lod":0.25},
              "matrix":[1,0,0,0,0,1,0,0,0,0,1,0,5,0,0,1]},{"name":"tip"}],
    "meshes":[{"primitives":[{"attributes":{"POSITION":0},"material":0,"targets":[{"POSITION":1}]}]}],
    "materials":[{"pbrMetallicRoughness":{"baseColorFactor":[0.2158,1,1,1]},"alphaMode":"MASK"}],
    "animations":[{"channels":[{"sampler":0,"target":{"node":0,"path":"weights"}}],
                   "samplers":[{"input":2,"output":3,"interpolation":"CUBICSPLINE"}]}],
    "accessors":[{"bufferView":0,"componentType":5126,"count":3,"type":"VEC3"},
      {"componentType":5126,"count":3,"type":"VEC3","sparse":{"count":1,
        "indices":{"bufferView":0,"componentType":5125},"values":{"bufferView":0,"byteOffset":12}}},
      {"bufferView":0,"byteOffset":8,"componentType":5126,"count":2,"type":"SCALAR"},
      {"bufferView":0,"byteOffset":12,"componentType":5126,"count":6,"type":"SCALAR"}],
    "bufferViews":[{"buffer":0,"byteLength":36}],"buffers":[{"byteLength":36}]})";
  // Changes only the first place where the text is found, and throws if there is none, so a case
  // that no longer fits the description can't pass unnoticed. With both texts empty nothing
  // changes.
  json.replace(json.find(from), from.size(), to);
  // All accessors share these nine numbers. As positions they are the triangle; from byte 8 they
  // are the times 0 and 1; from byte 12 they are the curve's two keys, each as slope in, value and
  // slope out. The first four bytes also serve as the index 0 of the sparse accessor.
  const float numbers[] = {0, 0, 0, 1, 0, 0, 0, 1, 0};
  return Packed(json, std::string(reinterpret_cast<const char*>(numbers), sizeof numbers));
}

TEST(GlbTest, AModelComesBackAsItWasWritten) {
  const ModelData model = Puppet(), read = ReadGlb(WriteGlb(model));
  EXPECT_EQ(read.Nodes, model.Nodes);
  EXPECT_EQ(read.Meshes, model.Meshes);
  EXPECT_EQ(read.Materials, model.Materials);
  EXPECT_EQ(read.Images, model.Images);
  EXPECT_EQ(read.Setup, model.Setup);
  ASSERT_EQ(read.Animations.size(), 2u);
  // Names the parts of a track to compare, and ranges::equal applies it to both sides.
  const auto parts = [](const AnimationTrack& t) {
    return std::tie(t.Path, t.Kind, t.Shape, t.Times, t.Values, t.IsStepped);
  };
  for (std::size_t i = 0; i < 2; ++i) {
    EXPECT_TRUE(std::ranges::equal(read.Animations[i].Tracks, model.Animations[i].Tracks, {}, parts,
                                   parts));
  }
  ASSERT_EQ(read.Animations[0].Events.size(), 1u);
  EXPECT_EQ(read.Animations[0].Events[0].Text, "left");
}

TEST(GlbTest, AnotherProgramsModelIsTurnedIntoOurSpace) {
  const ModelData model = ReadGlb(Foreign());
  EXPECT_TRUE(IsNear(model.Nodes[0].Position, {-5, 0, 0}));
  EXPECT_EQ(model.Nodes[0].Extras.at("lod"), "0.25");
  // It faced the file's +z, and still does.
  EXPECT_TRUE(IsNear(Mesh::Create(model.Meshes[0])->Data().Normals[0], Vector3::Forward()));
  // The sparse accessor moves only vertex 0, by (1, 0, 0), and x changes its sign on the way into
  // our space, as it did for the position above.
  EXPECT_TRUE(IsNear(model.Meshes[0].BlendShapes.at(0).PositionOffsets[0], {-1, 0, 0}));
  // The file has linear colors: 0.2158 is about 0.5 in sRGB.
  EXPECT_NEAR(model.Materials[0].Colors.at("_Color").R, 0.5, 0.01);
  EXPECT_EQ(model.Materials[0].Keywords, std::vector<std::string>{"_ALPHATEST_ON"});
  float weight = 0;
  model.Animations.at(0).Tracks.at(0).Sample(0.25f, &weight);
  // The curve goes from 0 to 1 with flat ends, so a quarter of the way gives 0.15625, and our
  // weights go up to 100.
  EXPECT_NEAR(weight, 15.6, 0.1);
}

// One triangle on a bone, by a tool that knows neither our shaders nor the second primitive's normals.
TEST(GlbTest, ClothesFromAnotherToolGetTheirShaderAndTheirNormals) {
  ModelData cape;
  cape.Add(ModelNode{.Name = "spine"});
  cape.Add(ModelMaterial{.Name = "cloth", .Shader = "Scenery"});
  const int mesh = cape.Add(MeshData{.Positions = {{0, 0, 0}, {0, 1, 0}, {1, 0, 0}},
                                     .Normals = std::vector(3, Vector3::Right()),
                                     .Skin = std::vector(3, BoneWeights{{}, {1, 0, 0, 0}}),
                                     .Indices = {0, 1, 2},
                                     .SubMeshes = {{0, 3}},
                                     .BindPoses = {{}}});
  cape.Add(ModelNode{.Name = "cape", .Mesh = mesh, .Materials = {0}, .Bones = {0}});
  // The function changes the description before it is packed. The material keeps nothing but its
  // name, so the shader "Scenery" is lost and the reader has to choose one for a skinned mesh.
  const std::string file = WriteGlb(cape, [](JsonValue& gltf) {
    gltf.At("materials") = JsonValue::List{JsonValue::Object{{"name", "cloth"}}};
    JsonValue::List meshes = gltf["meshes"].Items();
    const JsonValue primitive = meshes[0]["primitives"].Items()[0];
    JsonValue::Object bare = primitive["attributes"].Members();
    // The second primitive uses the same positions without normals. Read together they make six
    // vertices: the first three keep the written normals, which point right, and the last three
    // get theirs from the triangle, which faces back.
    std::erase_if(bare, [](const auto& attribute) { return attribute.first == "NORMAL"; });
    JsonValue second = primitive;
    second.At("attributes") = bare;
    meshes[0].At("primitives") = JsonValue::List{primitive, second};
    gltf.At("meshes") = meshes;
  });
  const ModelData model = ReadGlb(file);
  EXPECT_EQ(model.Materials[0].Shader, "Toon");
  const auto& normals = model.Meshes[0].Normals;
  ASSERT_EQ(normals.size(), 6u);
  EXPECT_TRUE(IsNear(normals[0], Vector3::Right()) && IsNear(normals[5], Vector3::Back()));
}

TEST(GlbTest, AHostileFileSaysWhatIsWrongWithIt) {
  const struct {
    // Each row breaks one thing. The first makes the two nodes each other's children, and four
    // positions would need 48 of the 36 bytes. The count of 2e9 belongs to the accessor without a
    // buffer view, so the file's size can't refuse it and a limit on the data must. With an offset
    // of 12, the bytes of 1.0 are taken for the number of a vertex.
    std::string From, To, Message;
  } cases[] = {
      {R"({"name":"tip"})", R"({"children":[0]})", "no tree"},
      {R"("mesh":0)", R"("mesh":-1)", "meshes have no number -1"},
      {R"("count":3)", R"("count":4)", "ends too early"},
      {R"("count":3)", R"("count":1e300)", "is no size"},
      {R"(5126,"count":3,"type":"VEC3","sparse")", R"(5126,"count":2e9,"type":"VEC3","sparse")",
       "too much data"},
      {R"("componentType":5125)", R"("componentType":5125,"byteOffset":12)", "not there"},
      {R"("material":0)", R"("indices":2)", "unfit kind"},
      {R"("buffers":[{)", R"("buffers":[{"uri":"/etc/passwd",)", "outside the file"},
      {R"("asset")", R"("extensionsRequired":["X_zip"],"asset")", "X_zip"},
      {R"("asset")", "\"x\":" + std::string(5000, '[') + std::string(5000, ']') + R"(,"asset")",
       "can't be read"},
  };
  for (const auto& [from, to, message] : cases) {
    try {
      ReadGlb(Foreign(from, to));
      // Reached only when nothing was thrown. Errors of another type aren't caught below and fail
      // the test as well.
      ADD_FAILURE() << message;
    } catch (const AssetError& error) {
      EXPECT_NE(std::string(error.what()).find(message), std::string::npos) << error.what();
    }
  }
}

TEST(GlbTest, ADamagedFileIsReadOrRefusedButDoesNoHarm) {
  App app;
  const App::Scope scope(app);
  const std::string whole = WriteGlb(Puppet());
  // The fixed seed damages the same bytes in every run, so a failure can be repeated.
  std::mt19937 chance(1);
  int refused = 0;
  for (int round = 0; round < 1500; ++round) {
    std::string file = whole;
    // Other digits leave the description readable, and so get furthest.
    for (int changes = 0; changes < 2;) {
      char& byte = file[chance() % file.size()];
      // Two rounds of three change digits only, the third any byte. A byte that is no digit is
      // passed over without counting, so each round makes exactly two changes.
      if (round % 3 > 0 && !std::isdigit(static_cast<unsigned char>(byte))) continue;
      byte = static_cast<char>(round % 3 > 0 ? '0' + chance() % 10 : chance());
      ++changes;
    }
    // Every fiftieth file is also cut off somewhere, perhaps down to nothing.
    if (round % 50 == 0) file.resize(chance() % file.size());
    try {
      SharedModel::Read(file, "damaged");
    } catch (const AssetError&) {
      ++refused;
    }
  }
  // Both bounds are needed: if all or hardly any were refused, the damage would no longer test
  // both ways.
  EXPECT_GT(refused, 300);
  EXPECT_LT(refused, 1500);
}

TEST(GlbTest, ASimplifiedMeshKeepsItsShapeWithFewerTriangles) {
  const MeshData& sphere = Mesh::Sphere()->Data();
  const MeshData coarse = Simplified(sphere, {.Ratio = 0.3f, .MaxError = 0.1f});
  EXPECT_EQ(coarse.Fault(), "");
  // Asks for less than half of the triangles, not for exactly 0.3, since the allowed error can
  // stop the simplifying earlier.
  EXPECT_LT(coarse.Indices.size(), sphere.Indices.size() / 2);
  EXPECT_LT(coarse.Positions.size(), sphere.Positions.size());
  EXPECT_TRUE(IsNear(Bounds::Around(coarse.Positions).Size(), Vector3::One(), 0.15f));
}

TEST(GlbTest, ADescriptionThatUnfoldsToTooMuchIsRefused) {
  const auto fileOf = [](std::size_t zeros) {
    std::string json = "{\"a\":[0";
    for (std::size_t i = 0; i < zeros; ++i) json += ",0";
    json += "]}";
    // There is no binary chunk here, so the file's size is the description and 20 bytes: 12 for
    // the file's header and 8 for the chunk's.
    json.resize((json.size() + 3) / 4 * 4, ' ');
    const auto word = [](std::size_t value) {
      const auto number = static_cast<std::uint32_t>(value);
      return std::string(reinterpret_cast<const char*>(&number), 4);
    };
    return "glTF" + word(2) + word(json.size() + 20) + word(json.size()) + "JSON" + json;
  };
  // The short list shows that the file is well formed, so the long one is refused for its amount
  // alone. Its two million zeros take only about four megabytes as text, but each becomes a value
  // of its own in memory.
  EXPECT_NO_THROW(GlbFile(fileOf(1000)));
  EXPECT_THROW(GlbFile(fileOf(2 << 20)), AssetError);
}

}  // namespace
}  // namespace Zorvan
