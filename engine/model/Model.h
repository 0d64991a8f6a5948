#pragma once

// A model that is ready to be shown. Its meshes, pictures and clips are shared by all apps of the
// process, its materials by all its instances in one app.
//
//   const auto model = co_await AssetLoader::Current().LoadAsync<Model>("Things/Crab");
//   player->Play(model->Clips().front());
//
// To put one into the world, load its key as a Thing.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

class AnimationClip;
class Material;
class SceneObject;
struct ModelData;
struct ModelNode;
struct SharedModel;

class Model {
 public:
  static constexpr std::string_view Suffixes = ".glb .anim";

  // Without a file, as in the studio and in tests. Throws an AssetError for a faulty one.
  static std::shared_ptr<Model> Create(ModelData data, std::string name = "Model");
  static std::shared_ptr<Model> FromFile(std::string_view bytes, const std::string& key);

  explicit Model(std::shared_ptr<const SharedModel> shared);

  const std::vector<std::shared_ptr<Material>>& Materials() const { return _materials; }
  const std::vector<std::shared_ptr<AnimationClip>>& Clips() const;
  const std::string& Setup() const;
  std::size_t NodeCount() const;
  // Of all nodes.
  std::size_t TriangleCount() const;
  // Light that was worked out for the place where it stands.
  bool HasBakedLight() const;

  // Makes the nodes below the object, with what their meshes and names call for.
  void Build(SceneObject& root) const;

 private:
  std::vector<std::shared_ptr<Material>> MaterialsOf(const ModelNode& node) const;

  std::shared_ptr<const SharedModel> _shared;
  std::vector<std::shared_ptr<Material>> _materials;
};

}  // namespace Zorvan
