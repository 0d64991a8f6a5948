/*
 * Loads things from text or models and puts copies of them into the world. Read parses the lines,
 * takes their share of memory and has LoadParts load what object lines name, into _parts by line
 * number. ThingBuilder fills each instance below an inactive root, so that hooks wait for its
 * activation. FillScene turns one instance into the roots of a scene. Clone starts from a live
 * object instead: Copier makes all objects and components first, then copies the values, with
 * references turned to the copies.
 */
#include "engine/scene/Thing.h"

#include <set>

#include "engine/assets/AssetLoader.h"
#include "engine/core/App.h"
#include "engine/core/AppStatic.h"
#include "engine/core/FrameShare.h"
#include "engine/core/Guard.h"
#include "engine/core/SceneManager.h"
#include "engine/model/Model.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/ThingBuilder.h"

namespace Zorvan {

namespace {

bool IsObject(const TemplateNode& line) {
  return line.Kind == "object" || line.Kind == "root" || line.Kind == "node";
}

// What is thrown by the work names the file too.
template <class F>
void ReadFile(const std::string& key, F work) {
  try {
    work();
  } catch (const TemplateError& error) {
    throw TemplateError("\"" + key + "\", " + error.what());
  }
}

// Each once, however many there are and however many are made of the thing.
void ReportUnknownKinds(const TemplateNode& node, const std::string& key,
                        std::set<std::string>& told) {
  // The size is checked before the insert, so at most 20 different kinds of a file are told; a
  // repeated kind fails the insert.
  constexpr std::size_t mostTold = 20;
  for (const TemplateNode& line : node.Children) {
    const std::string& kind = line.Kind == "set" ? line.Name : line.Kind;
    if (IsObject(line)) {
      ReportUnknownKinds(line, key, told);
    } else if (!ComponentKinds::Find(kind) && told.size() < mostTold && told.insert(kind).second) {
      RunGuarded([&] {
        ReadFile(key, [&] { throw line.Error("unknown kind \"" + kind + "\""); });
      });
    }
  }
}

TemplateNode LinesOf(std::string_view text, const std::string& key) {
  TemplateNode lines;
  ReadFile(key, [&] { lines = TemplateNode::Parse(text); });
  std::set<std::string> told;
  ReportUnknownKinds(lines, key, told);
  return lines;
}

std::size_t BytesOf(const TemplateNode& node) {
  std::size_t bytes = sizeof node + node.Values.size() * sizeof node.Values[0];
  for (const TemplateNode& line : node.Children) bytes += BytesOf(line);
  return bytes;
}

// Its hooks may make others below it, and a hostile file leads back to itself that way.
void ExpectNotWithinItself(const std::string& name, const SceneObject* parent) {
  int times = 0;
  // The fourth of a name, with three above it, still passes; the fifth throws.
  for (; parent; parent = parent->Parent()) times += parent->Name() == name;
  if (times > 3) throw TemplateError("\"" + name + "\" comes within itself");
}

struct Copier {
  SceneObject* CopyObjects(const SceneObject& original, SceneObject* copy) {
    copy->SetLocalPose(original.LocalPosition(), original.LocalRotation(), original.LocalScale());
    copy->Layer = original.Layer;
    copy->Tag = original.Tag;
    Copies.Add(&original, copy);
    for (Component* component : original.Components()) {
      const ComponentKinds::Kind* kind = ComponentKinds::Of(*component);
      // Without a kind or a twin the component gets no entry in Components, so CopyValues can rely
      // on finding a kind.
      Component* twin = kind ? kind->Make(*copy) : nullptr;
      if (!twin) continue;
      Copies.Add(component, twin);
      Components.emplace_back(component, twin);
    }
    for (const SceneObject* child : original.Children()) {
      CopyObjects(*child, SceneObject::Create(child->Name(), copy))
          ->SetActive(child->IsActiveSelf());
    }
    return copy;
  }

  // Only when all are there can references find their copies.
  void CopyValues() {
    for (const auto& [original, copy] : Components) {
      const ComponentKinds::Kind& kind = *ComponentKinds::Of(*original);
      // Both are of the same kind, so elements match by position; at() throws if the original has
      // fewer.
      for (std::size_t i = 0; i < copy->Elements().size(); ++i) {
        copy->Elements()[i]->CopyFrom(*original->Elements().at(i), Copies);
      }
      kind.Table->Copy(kind.Cast(copy), kind.Cast(original), Copies);
      copy->SetEnabled(original->IsEnabled());
    }
  }

  CloneMap Copies;
  std::vector<std::pair<Component*, Component*>> Components;
};

}  // namespace

std::shared_ptr<Thing> Thing::FromFile(std::string_view bytes, const std::string& key) {
  AssetLoader& loader = AssetLoader::Current();
  const std::optional<std::string> file = loader.Resolve<Thing>(key);
  // The loader supplies the model here, and the bytes go unused.
  if (file && file->ends_with(".glb")) return FromModel(loader.Load<Model>(*file), key);
  if (bytes.starts_with("glTF")) return FromModel(Model::FromFile(bytes, key), key);
  auto thing = std::make_shared<Thing>();
  thing->Read(bytes, key);
  return thing;
}

std::shared_ptr<Thing> Thing::FromModel(std::shared_ptr<Model> model, const std::string& key) {
  auto thing = std::make_shared<Thing>();
  // Set before Read, which takes node and triangle counts from _ownModel. A text file can get a
  // _rootModel too, from the part of its root line.
  thing->_rootModel = thing->_ownModel = model;
  thing->Read(model->Setup(), key);
  return thing;
}

Task<std::shared_ptr<Thing>> Thing::LoadSceneAsync(std::string key, CancelToken token) {
  AssetLoader& loader = AssetLoader::Current();
  return loader.LoadAsync<Thing>(loader.Resolve(key, ".scene").value_or(key), token);
}

void Thing::ServeScenes() {
  App::Current().Scenes().SetSource([](std::string key) -> Task<std::function<void()>> {
    if (!AssetLoader::Current().Resolve<Thing>(key)) {
      throw SceneError("no scene is named \"" + key + "\"");
    }
    const std::shared_ptr<Thing> scene = co_await LoadSceneAsync(key);
    // The returned function shares ownership of the thing, which keeps it alive until the scene is
    // filled.
    co_return [scene] { scene->FillScene(); };
  });
}

bool Thing::IsTimeLeft() {
  static const AppStatic<FrameShare> making;
  return making->IsLeft();
}

void Thing::Read(std::string_view text, const std::string& key) {
  _key = key;
  _name = SceneManager::NameOfKey(key);
  _lines = LinesOf(text, key);
  // One file can be read under any number of names.
  const std::size_t bytes = BytesOf(_lines);
  // Less than asked for ends the loading before any part is loaded.
  if (_bytes.Take(bytes) < bytes) throw NoSpaceError(bytes);
  // Ten lines without values make eleven nodes with the top one, so the size starts at 11.
  _size = bytes / sizeof(TemplateNode);
  if (_ownModel) {
    _size += _ownModel->NodeCount() + _ownModel->TriangleCount();
    _hasBakedLight = _ownModel->HasBakedLight();
  }
  try {
    LoadParts(_lines);
  } catch (const EndlessAsset&) {
    throw;
  } catch (const AssetError& error) {
    throw AssetError("\"" + key + "\": " + error.what());
  }
}

void Thing::LoadParts(const TemplateNode& node) {
  AssetLoader& loader = AssetLoader::Current();
  for (const TemplateNode& line : node.Children) {
    if (!IsObject(line)) continue;
    const std::string *model = line.Find("model"), *thing = line.Find("thing");
    if (model || thing) {
      // A thing and its model mostly share a name.
      const std::string key = model ? loader.Resolve<Model>(*model).value_or(*model) : *thing;
      const bool isRoot = line.Kind == "root";
      // An empty result is kept under the line's number too, so that the builder can tell an
      // unreadable part from a line that names none.
      const auto part = _parts[line.Line] =
          isRoot ? loader.Load<Thing>(key) : loader.LoadPart<Thing>(key);
      if (isRoot) _rootModel = part->_rootModel;
      // This skips the lines below as well; the builder leaves them out together with this one.
      if (!part) continue;
      // Counted for each line: a part of size 500 that is named twice adds 1000.
      _size += part->_size;
      _hasBakedLight |= part->_hasBakedLight;
    }
    LoadParts(line);
  }
}

SceneObject* Thing::InstantiateInactive(SceneObject* parent) const {
  const std::string name = _name + "(Clone)";
  ExpectNotWithinItself(name, parent);
  SceneObject* root = SceneObject::Create(name, parent);
  root->SetActive(false);
  try {
    ThingBuilder::Build(*this, *root);
  } catch (...) {
    Destroy(root);
    throw;
  }
  return root;
}

SceneObject* Thing::Instantiate(SceneObject* parent) const {
  SceneObject* root = InstantiateInactive(parent);
  root->SetActive(StartsActive());
  return root;
}

SceneObject* Thing::Instantiate(Vector3 position, Quaternion rotation, SceneObject* parent) const {
  SceneObject* root = InstantiateInactive(parent);
  // Placed before it is activated, so that the first hooks find it there.
  root->SetPositionAndRotation(position, rotation);
  root->SetActive(StartsActive());
  return root;
}

bool Thing::StartsActive() const {
  // The builder passes over "active" for its outermost object, so the value on the file's own root
  // line is applied through here.
  for (const TemplateNode& line : _lines.Children) {
    const std::string* active = line.Kind == "root" ? line.Find("active") : nullptr;
    if (active) return *active == "true";
  }
  return true;
}

void Thing::FillScene() const {
  SceneObject* holder = InstantiateInactive();
  // A bare model, or a file with components at its top, is a scene of one root.
  if (_rootModel || !holder->Components().empty()) {
    holder->SetName(_name);
    holder->SetActive(true);
    return;
  }
  // The first hooks may search the scene: all roots are in it before any of them runs.
  std::vector<Ref<SceneObject>> shown;
  // Goes over a copy of the list, as SetParent takes each root away from the holder.
  for (SceneObject* root : std::vector(holder->Children())) {
    if (root->IsActiveSelf()) shown.push_back(root);
    // Switched off while still below the inactive holder. Outside it, an active root would run its
    // hooks before the others have followed.
    root->SetActive(false);
    root->SetParent(nullptr);
  }
  Destroy(holder);
  // A hook of an earlier root may destroy a later one, which is why these are Refs and are
  // checked.
  for (const Ref<SceneObject>& root : shown) {
    if (root) root->SetActive(true);
  }
}

SceneObject* Clone(const SceneObject& original, SceneObject* parent, bool keepWorldPlace) {
  // Apart from the parent at first, which may lie in the original.
  SceneObject* copy = SceneObject::Create(original.Name() + "(Clone)");
  copy->SetActive(false);
  Copier copier;
  // If the copy already lay below the original, this would meet it among the children it is
  // copying.
  copier.CopyObjects(original, copy);
  copier.CopyValues();
  // Without a parent, local and world values are the same, so this sets the world place that
  // SetParent then keeps.
  if (keepWorldPlace)
    copy->SetLocalPose(original.Position(), original.Rotation(), original.WorldScale());
  copy->SetParent(parent, keepWorldPlace);
  copy->SetActive(original.IsActiveSelf());
  return copy;
}

}  // namespace Zorvan
