#include "engine/model/SharedModel.h"

#include <algorithm>
#include <chrono>
#include <list>
#include <map>
#include <mutex>
#include <optional>
#include <tuple>

#include "engine/assets/AssetError.h"
#include "engine/assets/LoadedBytes.h"
#include "engine/core/Tasks.h"
#include "engine/graphics/Texture.h"
#include "engine/model/Glb.h"
#include "engine/physics/CollisionMesh.h"
#include "engine/render/Mesh.h"

namespace Zorvan {

namespace {

using Reader = std::packaged_task<std::shared_ptr<const SharedModel>()>;

constexpr std::size_t MostPixels = 8192 * 4096;
constexpr std::chrono::seconds KeptAhead{60};

// The models that are in use, and of the others those that were in use last, by their files'
// contents.
class Library {
 public:
  static Library& Get() {
    static Library library;
    return library;
  }

  // The first to ask gets the reader, and must run it. What is read ahead is kept for so long, unless
  // somebody comes for it.
  SharedModel::Reading Find(std::string_view file, const std::string& key, Reader& reader,
                            std::chrono::seconds ahead = {}) {
    const Name name(std::hash<std::string_view>()(file), file.size(), key);
    const std::lock_guard lock(_mutex);
    auto known = _places.find(name);
    if (known != _places.end() && HasSpaceNow(known->second->Model)) {
      Erase(known->second);
      known = _places.end();
    }
    if (known == _places.end()) {
      _files.push_front({name, Begin(file, key, reader)});
      _places[name] = _files.begin();
    } else {
      _files.splice(_files.begin(), _files, known->second);
    }
    _files.front().KeptUntil = Clock::now() + ahead;
    const SharedModel::Reading found = _files.front().Model;
    // Nothing else makes it more.
    if (reader.valid()) DropIdle();
    return found;
  }

 private:
  using Clock = std::chrono::steady_clock;

  // So that the last places open again at once.
  static constexpr std::size_t MostIdleBytes = 96 << 20;

  // A hash, a size and a key.
  using Name = std::tuple<std::size_t, std::size_t, std::string>;
  struct File {
    Name Id;
    SharedModel::Reading Model;
    Clock::time_point KeptUntil;
  };

  static SharedModel::Reading Begin(std::string_view file, const std::string& key, Reader& reader) {
    // It counts in the place of the first who asks.
    reader = Reader([file = std::string(file), key, place = *LoadedBytes]() mutable {
      try {
        const auto model = std::make_shared<const SharedModel>(ReadGlb(std::exchange(file, {})), key);
        return CountLoaded(model, model->Bytes, place);
      } catch (const NoSpaceError&) {
        throw;
      } catch (const std::exception& error) {
        throw AssetError("\"" + key + "\" is no sound model: " + error.what());
      }
    });
    return reader.get_future().share();
  }

  // One that lacked it before.
  static bool HasSpaceNow(const SharedModel::Reading& reading) try {
    if (SharedModel::IsOver(reading)) reading.get();
    return false;
  } catch (const NoSpaceError& error) {
    return Share(*LoadedBytes).Take(error.Bytes) == error.Bytes;
  } catch (const std::exception&) {
    return false;
  }

  // What a model takes that nobody but this list has; none for one that is in use or on its way.
  static std::optional<std::size_t> IdleBytes(const File& file, Clock::time_point now) try {
    if (file.KeptUntil > now || !SharedModel::IsOver(file.Model)) return std::nullopt;
    if (file.Model.get().use_count() > 1) return std::nullopt;
    return file.Model.get()->Bytes;
  } catch (const std::exception&) {
    return std::get<1>(file.Id);  // it can't be read, which is worth knowing too
  }

  // Those in use move to the front, so the last of the others were left the longest ago.
  void DropIdle() {
    const Clock::time_point now = Clock::now();
    std::list<File> idle;
    std::size_t bytes = 0;
    for (auto file = _files.begin(); file != _files.end();) {
      const auto next = std::next(file);
      if (const auto size = IdleBytes(*file, now)) {
        bytes += *size;
        if (bytes > MostIdleBytes) {
          Erase(file);
        } else {
          idle.splice(idle.end(), _files, file);
        }
      }
      file = next;
    }
    _files.splice(_files.end(), idle);
  }

  void Erase(std::list<File>::iterator file) {
    _places.erase(file->Id);
    _files.erase(file);
  }

  std::mutex _mutex;
  std::list<File> _files;
  std::map<Name, std::list<File>::iterator> _places;
};

std::shared_ptr<const CollisionMesh> CollisionMeshOf(const MeshData& mesh) {
  std::vector<std::uint32_t> indices;
  for (const SubMesh& range : mesh.SubMeshes) {
    const auto first = mesh.Indices.begin() + range.FirstIndex;
    indices.insert(indices.end(), first, first + range.IndexCount);
  }
  return std::make_shared<CollisionMesh>(mesh.Positions, std::move(indices));
}

// Lists that grew while they were read have room for up to twice as much.
void Tighten(MeshData& mesh) {
  mesh.Positions.shrink_to_fit();
  mesh.Normals.shrink_to_fit();
  mesh.Uvs.shrink_to_fit();
  mesh.Colors.shrink_to_fit();
  mesh.Baked.shrink_to_fit();
  mesh.Traits.shrink_to_fit();
  mesh.OutlineNormals.shrink_to_fit();
  mesh.Skin.shrink_to_fit();
  mesh.Indices.shrink_to_fit();
}

std::size_t BytesOf(const MeshData& mesh) {
  std::size_t vertex = sizeof(Vector3) + sizeof(Vector3);
  if (!mesh.Uvs.empty()) vertex += sizeof(Vector2);
  if (!mesh.Colors.empty()) vertex += sizeof(Color32);
  if (!mesh.Baked.empty()) vertex += sizeof(BakedLight);
  if (!mesh.Traits.empty()) vertex += sizeof(VertexTraits);
  if (!mesh.OutlineNormals.empty()) vertex += sizeof(Vector3);
  if (!mesh.Skin.empty()) vertex += sizeof(BoneWeights);
  vertex += mesh.BlendShapes.size() * 2 * sizeof(Vector3);
  return mesh.Positions.size() * vertex + mesh.Indices.size() * sizeof(mesh.Indices[0]);
}

std::size_t BytesOf(const AnimationClip& clip) {
  std::size_t numbers = 0;
  for (const AnimationTrack& track : clip.Tracks()) {
    numbers += track.Times.size() + track.Values.size();
  }
  return numbers * sizeof(float);
}

}  // namespace

SharedModel::SharedModel(ModelData data, const std::string& key)
    : Nodes(std::move(data.Nodes)), Materials(std::move(data.Materials)), Setup(data.Setup) {
  for (MeshData& mesh : data.Meshes) {
    Tighten(mesh);
    Bytes += BytesOf(mesh);
    Meshes.push_back(Mesh::Create(std::move(mesh)));
  }
  CollisionMeshes.resize(Meshes.size());
  for (const ModelNode& node : Nodes) {
    Rules.push_back(NodeRules::Of(node));
    const bool collides = Rules.back().Collider == NodeRules::Shape::Mesh && node.Mesh >= 0;
    if (collides && !CollisionMeshes[node.Mesh]) {
      CollisionMeshes[node.Mesh] = CollisionMeshOf(Meshes[node.Mesh]->Data());
      Bytes += BytesOf(Meshes[node.Mesh]->Data());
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
  Bytes += pixels * sizeof(Color32);
  for (ModelAnimation& clip : data.Animations) {
    Clips.push_back(
        std::make_shared<AnimationClip>(clip.Name, std::move(clip.Tracks), std::move(clip.Events)));
    Bytes += BytesOf(*Clips.back());
  }
}

SharedModel::Reading SharedModel::BeginReading(std::string_view file, const std::string& key) {
  const auto reader = std::make_shared<Reader>();
  const Reading reading = Library::Get().Find(file, key, *reader, KeptAhead);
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
