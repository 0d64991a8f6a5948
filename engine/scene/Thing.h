#pragma once

// Something that can be put into the world any number of times: a .thing file (docs/thing.md) or a
// bare model, with all that it needs loaded.
//
//   const auto bench = co_await assets().LoadAssetAsync<Thing>("Things/Bench");
//   SceneObject* one = bench->Instantiate(parent);   // "Bench(Clone)"
//   SceneObject* twin = Clone(*one, parent);

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/LoadedBytes.h"
#include "engine/assets/TemplateNode.h"
#include "engine/core/Task.h"
#include "engine/math/Quaternion.h"

namespace Zorvan {

class Model;
class SceneObject;

class Thing {
 public:
  static constexpr std::string_view Suffixes = ".thing .scene .glb";

  // Of text or of a model. What it names by key must be on the device.
  static std::shared_ptr<Thing> FromFile(std::string_view bytes, const std::string& key);
  static std::shared_ptr<Thing> FromModel(std::shared_ptr<Model> model, const std::string& key);

  // As a scene: of several files of its name, the .scene comes first.
  static Task<std::shared_ptr<Thing>> LoadSceneAsync(std::string key, CancelToken token = {});
  // Lets the current app's scene manager load scenes that are files.
  static void ServeScenes();

  // Whether this frame may make another one, of whatever others can have an app make any number of.
  //   while (!Thing::IsTimeLeft()) co_await NextFrame(token);
  static bool IsTimeLeft();

  // The last part of its key, without suffix.
  const std::string& Name() const { return _name; }
  // About how many triangles, objects and components one is, with all that it is made of.
  std::size_t Size() const { return _size; }
  bool HasBakedLight() const { return _hasBakedLight; }

  // With its own local values; without a parent in the active scene. Everything is linked before
  // the first hook runs. A faulty file throws a TemplateError and leaves nothing behind. Objects
  // whose model or thing can't be read are left out, and nothing is linked to them.
  SceneObject* Instantiate(SceneObject* parent = nullptr) const;
  // At this place in the world.
  SceneObject* Instantiate(Vector3 position, Quaternion rotation,
                           SceneObject* parent = nullptr) const;
  // No hook runs until the caller activates it.
  SceneObject* InstantiateInactive(SceneObject* parent = nullptr) const;
  // Its objects become the roots of the active scene.
  void FillScene() const;

 private:
  friend class ThingBuilder;

  void Read(std::string_view text, const std::string& key);
  void LoadParts(const TemplateNode& node);
  bool StartsActive() const;

  std::string _key;
  std::string _name;
  TemplateNode _lines;
  Share _bytes{*LoadedBytes};
  std::size_t _size = 0;
  bool _hasBakedLight = false;
  std::shared_ptr<Model> _rootModel;
  // The file itself is this model, and the lines are its set-up.
  std::shared_ptr<Model> _ownModel;
  // By the number of the line that names them; none for those that can't be read.
  std::map<int, std::shared_ptr<const Thing>> _parts;
};

// A copy of a live object and all below it, named "…(Clone)", with the original's local values.
// Components of registered kinds come along, and refer to the copy where theirs referred to the
// original.
SceneObject* Clone(const SceneObject& original, SceneObject* parent = nullptr,
                   bool keepWorldPlace = false);

}  // namespace Zorvan
