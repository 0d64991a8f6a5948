#pragma once

// A model as plain values: what the studio fills in, and what is written to and read from a glTF
// file. All of it is in the engine's own space; the file's is converted at the border.
//
//   ModelData model;
//   const int wood = model.Add(ModelMaterial{.Name = "wood", .Shader = "Baked"});
//   model.Add(ModelNode{.Name = "seat", .Mesh = model.Add(std::move(mesh)), .Materials = {wood}});
//   const std::string file = WriteGlb(model);

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/render/MeshData.h"

namespace Zorvan {

// Things refer to each other by their places in the model's lists; -1 is none.
struct ModelNode {
  std::string Name;
  // A parent stands before its children, siblings in their order.
  int Parent = -1;
  Vector3 Position;
  Quaternion Rotation;
  Vector3 Scale = Vector3::One();

  int Mesh = -1;
  // One for each of the mesh's sub-meshes.
  std::vector<int> Materials;
  // The nodes of a skinned mesh's bones, one for each of its bind poses.
  std::vector<int> Bones;
  int RootBone = -1;

  // A modelling tool's custom properties; docs/thing.md lists those that mean something.
  std::map<std::string, std::string> Extras;

  bool operator==(const ModelNode&) const = default;
};

struct ModelImage {
  std::string Name;
  // The bytes of a PNG or JPEG file, or else the key of a picture that several models share.
  std::string File;
  std::string Key;

  bool operator==(const ModelImage&) const = default;
};

struct ModelMaterial {
  std::string Name;
  std::string Shader;
  std::map<std::string, float> Floats;
  std::map<std::string, Color> Colors;
  std::map<std::string, Vector4> Vectors;
  // Places in Images.
  std::map<std::string, int> Textures;
  std::vector<std::string> Keywords;
  std::map<std::string, std::string> Tags;
  std::optional<int> RenderQueue;

  bool operator==(const ModelMaterial&) const = default;
};

// A file that is only a motion has nodes without meshes.
struct ModelAnimation {
  std::string Name;
  std::vector<AnimationTrack> Tracks;
  std::vector<AnimationEvent> Events;
};

struct ModelData {
  std::vector<ModelNode> Nodes;
  std::vector<MeshData> Meshes;
  std::vector<ModelMaterial> Materials;
  std::vector<ModelImage> Images;
  std::vector<ModelAnimation> Animations;
  // Lines as in a .thing file, for components that every instance gets.
  std::string Setup;

  // Each tells its new place.
  int Add(ModelNode node);
  int Add(MeshData mesh);
  int Add(ModelMaterial material);
  int Add(ModelImage image);

  // The first of this name.
  int FindNode(std::string_view name) const;
  // Such as "hips/spine".
  std::string PathOf(int node) const;
  // A step of the path may leap over nodes.
  int FindPath(std::string_view path) const;
  // From the node's space to the model's.
  Matrix4 MatrixOf(int node) const;
  // What is wrong with the model; empty when it can be written and shown.
  std::string Fault() const;
};

}  // namespace Zorvan
