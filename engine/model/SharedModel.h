#pragma once

#include <future>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/model/ModelData.h"
#include "engine/model/NodeRules.h"

namespace Zorvan {

class CollisionMesh;
class Mesh;
class Texture;

// What never changes of a model. A file is read once for all apps of the process.
struct SharedModel {
  using Reading = std::shared_future<std::shared_ptr<const SharedModel>>;

  // Throws an AssetError.
  SharedModel(ModelData data, const std::string& key);

  // Reading goes on in another thread, and is over already for a file that is known.
  static Reading BeginReading(std::string_view file, const std::string& key);
  static std::shared_ptr<const SharedModel> Read(std::string_view file, const std::string& key);
  static bool IsOver(const Reading& reading);

  std::vector<ModelNode> Nodes;
  // One for each node.
  std::vector<NodeRules> Rules;
  // One for each mesh; the second kind only where a node collides by it.
  std::vector<std::shared_ptr<const Mesh>> Meshes;
  std::vector<std::shared_ptr<const CollisionMesh>> CollisionMeshes;
  std::vector<ModelMaterial> Materials;
  // One of the two for each image.
  std::vector<std::shared_ptr<Texture>> Textures;
  std::vector<std::string> TextureKeys;
  std::vector<std::shared_ptr<AnimationClip>> Clips;
  std::string Setup;
  // About what it takes in memory, which can be many times its file.
  std::size_t Bytes = 0;
};

}  // namespace Zorvan
