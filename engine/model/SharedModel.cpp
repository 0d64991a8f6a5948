#include "engine/model/SharedModel.h"

#include <list>
#include <mutex>

#include "engine/assets/AssetError.h"
#include "engine/core/Tasks.h"
#include "engine/graphics/Texture.h"
#include "engine/model/Glb.h"
#include "engine/physics/CollisionMesh.h"
#include "engine/render/Mesh.h"

namespace Zorvan {

namespace {

using Reader = std::packaged_task<std::shared_ptr<const SharedModel>()>;

constexpr std::size_t MostPixels = 8192 * 8192;

// The files that were asked for last, by their contents.
class Library {
 public:
  static Library& Get() {
    static Library library;
    return library;
  }

  // The first to ask gets the reader, and must run it.
  SharedModel::Reading Find(std::string_view file, const std::string& key, Reader& reader) {
    const std::size_t hash = std::hash<std::string_view>()(file);
    const std::lock_guard lock(_mutex);
    for (auto known = _files.begin(); known != _files.end(); ++known) {
      if (known->Hash != hash || known->Size != file.size() || known->Key != key) continue;
      _files.splice(_files.begin(), _files, known);
      return known->Model;
    }
    reader = Reader([file = std::string(file), key]() mutable {
      try {
        return std::make_shared<const SharedModel>(ReadGlb(std::exchange(file, {})), key);
      } catch (const std::exception& error) {
        throw AssetError("\"" + key + "\" is no sound model: " + error.what());
      }
    });
    _files.push_front({hash, file.size(), key, reader.get_future().share()});
    for (_size += file.size(); _size > MostBytes && _files.size() > 1; _files.pop_back()) {
      _size -= _files.back().Size;
    }
    return _files.front().Model;
  }

 private:
  // What is dropped here lives on for as long as an app shows it.
  static constexpr std::size_t MostBytes = 192 << 20;

  struct File {
    std::size_t Hash, Size;
    std::string Key;
    SharedModel::Reading Model;
  };

  std::mutex _mutex;
  std::list<File> _files;
  std::size_t _size = 0;
};

std::shared_ptr<const CollisionMesh> CollisionMeshOf(const MeshData& mesh) {
  std::vector<std::uint32_t> indices;
  for (const SubMesh& range : mesh.SubMeshes) {
    const auto first = mesh.Indices.begin() + range.FirstIndex;
    indices.insert(indices.end(), first, first + range.IndexCount);
  }
  return std::make_shared<CollisionMesh>(mesh.Positions, std::move(indices));
}

}  // namespace

SharedModel::SharedModel(ModelData data, const std::string& key)
    : Nodes(std::move(data.Nodes)), Materials(std::move(data.Materials)), Setup(data.Setup) {
  for (MeshData& mesh : data.Meshes) Meshes.push_back(Mesh::Create(std::move(mesh)));
  CollisionMeshes.resize(Meshes.size());
  for (const ModelNode& node : Nodes) {
    Rules.push_back(NodeRules::Of(node));
    const bool collides = Rules.back().Collider == NodeRules::Shape::Mesh && node.Mesh >= 0;
    if (collides && !CollisionMeshes[node.Mesh]) {
      CollisionMeshes[node.Mesh] = CollisionMeshOf(Meshes[node.Mesh]->Data());
    }
  }
  std::size_t pixels = 0;
  for (const ModelImage& image : data.Images) {
    TextureKeys.push_back(image.Key);
    auto& texture =
        Textures.emplace_back(image.File.empty() ? nullptr : Texture::Decode(image.File));
    if (!texture && image.Key.empty()) throw AssetError("\"" + image.Name + "\" is no picture");
    if (!texture) continue;
    texture->Name = image.Name.empty() ? key : image.Name;
    pixels += texture->Pixels().size();
    if (pixels > MostPixels) throw AssetError("its pictures are too large");
  }
  for (ModelAnimation& clip : data.Animations) {
    Clips.push_back(
        std::make_shared<AnimationClip>(clip.Name, std::move(clip.Tracks), std::move(clip.Events)));
  }
}

SharedModel::Reading SharedModel::BeginReading(std::string_view file, const std::string& key) {
  const auto reader = std::make_shared<Reader>();
  const Reading reading = Library::Get().Find(file, key, *reader);
  if (reader->valid()) PostToWorker([reader] { (*reader)(); });
  return reading;
}

std::shared_ptr<const SharedModel> SharedModel::Read(std::string_view file,
                                                     const std::string& key) {
  Reader reader;
  const Reading reading = Library::Get().Find(file, key, reader);
  if (reader.valid()) reader();
  return reading.get();
}

bool SharedModel::IsOver(const Reading& reading) {
  return reading.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

}  // namespace Zorvan
