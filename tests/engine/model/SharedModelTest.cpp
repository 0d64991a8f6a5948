/*
 * Reads models from files held in memory and checks which of them SharedModel still has after
 * their last user has let go.
 */
#include "engine/model/SharedModel.h"

#include "engine/graphics/Texture.h"
#include "engine/model/Glb.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

// A small file that takes 32 MB once it is unpacked.
std::string BlankWall(const std::string& name) {
  static const std::string picture = Texture(4096, 2048).EncodePng();
  ModelData model;
  model.Add(ModelImage{.Name = name, .File = picture});
  model.Add(ModelMaterial{.Name = "wall", .Textures = {{"_MainTex", 0}}});
  return WriteGlb(model);
}

class SharedModelTest : public AppTest {};

TEST_F(SharedModelTest, OfWhatNobodyUsesTheLastIsKeptAsFarAsItsUnpackedSizeAllows) {
  const auto used = SharedModel::Read(BlankWall("used"), "wall");
  // Weak pointers watch the models without using them, so what outlives the loop is held by
  // SharedModel itself.
  std::vector<std::weak_ptr<const SharedModel>> left;
  for (int i = 0; i < 6; ++i) {
    left.push_back(SharedModel::Read(BlankWall(std::to_string(i)), "wall"));
  }
  // Six walls of 32 MB come to 192 MB, which is more than is kept, so the first is gone while the
  // last remains.
  EXPECT_TRUE(left.front().expired());
  EXPECT_FALSE(left.back().expired());
  EXPECT_EQ(SharedModel::Read(BlankWall("used"), "wall"), used);
  EXPECT_EQ(SharedModel::Read(BlankWall("5"), "wall"), left.back().lock());
}

}  // namespace
}  // namespace Zorvan
