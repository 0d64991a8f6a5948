/*
 * Turns the collected panels and bones into a ModelData with nodes, meshes, materials and a setup
 * text. ToModel leads: it adds the bones, then one mesh for each piece name, and last the setup,
 * which looks up nodes that must exist by then. ToMesh joins the panels of one name, and Bind
 * replaces bone indices with the mesh's own slots. With an attach point there are no bones or
 * skin, and the vertices move into that point's space.
 */
#include <algorithm>
#include <set>
#include <sstream>

#include "studio/avatar/kit/Tailor.h"

namespace Zorvan::Studio::Tailoring {

namespace {

// A body keeps only the first group of each name, so every part brings the same ones.
const std::map<std::string, std::string> Colliders{
    {"head", "0,0.155,0,0.165"},
    {"chest", "0,0.04,-0.02,0.125;0,-0.1,-0.02,0.125"},
    {"upper_arm_R", "0.03,0,0,0.06;0.13,0,0,0.055"},
    {"upper_arm_L", "-0.03,0,0,0.06;-0.13,0,0,0.055"},
    {"upper_leg_R", "0,-0.12,0,0.07;0,-0.2,0,0.065"},
    {"upper_leg_L", "0,-0.12,0,0.07;0,-0.2,0,0.065"}};

std::uint8_t Byte(float share) {
  // Clamping lets a signed shade fill two bytes in ToMesh: .5 gives 128 and 0, while -.5 gives 0
  // and 128.
  return static_cast<std::uint8_t>(Math::RoundToInt(255 * Math::Clamp01(share)));
}

bool IsOfTheHead(const std::string& mesh) {
  // Only the beginning of the name counts, so "hair_back" belongs to the head too.
  return std::ranges::any_of(std::array{"head", "eye", "nose", "mouth", "hair", "freckles"},
                             [&](const char* name) { return mesh.starts_with(name); });
}

}  // namespace

int Tailor::AddMaterial(ModelData& model, const Panel& panel) {
  // The skin finds its materials by the codes "bdy", "hed", "eye", "nos", "mou" and "fcp" in their
  // names. Features fit every skin as they are, and so carry none.
  static const char* const names[] = {"cloth", "bdy", "hed", "feature", "photo_tshirt_base"};
  // The names stand in the order of Fabric, whose value is the index.
  ModelMaterial material{.Name = names[int(panel.Kind)], .Shader = "Toon"};
  if (panel.Kind == Fabric::BodySkin) {
    // All body skin in a model shares one material, which the first such piece sets up.
    const auto known = std::ranges::find(model.Materials, material.Name, &ModelMaterial::Name);
    if (known != model.Materials.end()) return static_cast<int>(known - model.Materials.begin());
  }
  if (panel.Kind == Fabric::Feature) material.Keywords = {"_ALPHABLEND_ON"};
  if (panel.Picture) {
    if (panel.Kind == Fabric::Cloth || panel.Kind == Fabric::BodySkin) {
      material.Keywords = {"_DECAL_ON"};
    }
    material.Floats["_Clamp"] = 1;
    material.Textures["_MainTex"] =
        model.Add(ModelImage{.Name = panel.Name + "_col", .File = panel.Picture->ToPng()});
  }
  return model.Add(std::move(material));
}

MeshData Tailor::ToMesh(const std::vector<const Panel*>& panels, Frame space) const {
  MeshData mesh{.Name = panels[0]->Name};
  for (const std::string& name : panels[0]->BlendShapes) mesh.BlendShapes.push_back({.Name = name});
  for (const int level : {0, 1}) {
    for (const Panel* panel : panels) {
      const auto& [vertices, indices] = panel->Levels[level];
      (level ? mesh.FarSubMeshes : mesh.SubMeshes)
          .push_back({std::uint32_t(mesh.Indices.size()), std::uint32_t(indices.size())});
      // Both levels and all panels share one vertex list, so indices are shifted by what is
      // already there: after a panel of 100 vertices, the next one's index 0 becomes 100. This has
      // to happen before the panel's own vertices are added.
      for (const std::uint32_t index : indices)
        mesh.Indices.push_back(index + mesh.Positions.size());
      for (const Stitch& stitch : vertices) {
        const bool isAllPicture = panel->Kind == Fabric::HeadSkin || panel->Kind == Fabric::Photo;
        mesh.Positions.push_back(space * stitch.At);
        mesh.Normals.push_back(space.Turn * stitch.Normal);
        mesh.OutlineNormals.push_back(space.Turn * stitch.Hull);
        mesh.Uvs.push_back(stitch.Uv);
        // Here the picture supplies the whole colour, so the vertices stay white and do not tint
        // it.
        mesh.Colors.push_back((isAllPicture ? Color::White() : stitch.Colour.Tint).To32());
        mesh.Traits.push_back(
            {Byte(stitch.Colour.Glow), 0, Byte(stitch.Shade), Byte(-stitch.Shade)});
        mesh.Skin.push_back(stitch.Skin);
        // The first panel decides the blend shapes for the whole mesh. Each stitch needs a move
        // for every one of them, or at() throws.
        for (size_t shape = 0; shape < mesh.BlendShapes.size(); ++shape) {
          mesh.BlendShapes[shape].PositionOffsets.push_back(stitch.Moves.at(shape));
        }
      }
    }
  }
  return mesh;
}

// A part holds only the bones that it needs; the answer is each bone's node, or -1.
std::vector<int> Tailor::AddBones(ModelData& model) const {
  std::vector<bool> isNeeded(_bones.size(), _isWhole);
  const auto need = [&](int bone) {
    // The climb can stop at a marked bone, since its ancestors were marked along with it.
    for (; bone >= 0 && !isNeeded[bone]; bone = _bones[bone].Parent) isNeeded[bone] = true;
  };
  need(Hips);
  for (const Panel& panel : _panels) {
    for (const Cut& cut : panel.Levels) {
      for (const Stitch& stitch : cut.Vertices) std::ranges::for_each(stitch.Skin.Bones, need);
    }
  }
  for (int bone = BoneCount; bone < static_cast<int>(_bones.size()); ++bone) {
    // Strand bones are kept even without weights, as the tip has none of its own.
    need(bone);
    // Hair collides with the upper arms in SpringSetup, which uses only nodes that are in the
    // model.
    if (_bones[bone].Parent == Head) need(UpperArm), need(Opposite(UpperArm));
  }

  std::vector<int> nodes(_bones.size(), -1);
  for (int bone = 0; bone < static_cast<int>(_bones.size()); ++bone) {
    if (!isNeeded[bone]) continue;
    const RigBone& rig = _bones[bone];
    // Parents have lower indices, so their node is known by now. Skeleton bones stand in the
    // T-pose, whereas a strand's offset is worked out from the bind pose, in its parent's space.
    nodes[bone] = model.Add(
        ModelNode{.Name = rig.Name,
                  .Parent = rig.Parent < 0 ? -1 : nodes[rig.Parent],
                  .Position = bone < BoneCount ? Joints()[bone].Offset
                                               : _bones[rig.Parent].Bind.Inverse() * rig.Bind.At});
    // Before the bones below: the pattern for the back also fits the backs of the hands.
    for (const Joint& point : AttachPoints()) {
      if (!_isWhole || point.Parent != bone) continue;
      model.Add(ModelNode{.Name = point.Name, .Parent = nodes[bone], .Position = point.Offset});
    }
  }
  return nodes;
}

void Tailor::Bind(MeshData& mesh, ModelNode& node, const std::vector<int>& boneNodes) const {
  std::map<int, std::uint16_t> slots;
  const auto slotOf = [&](int bone) {
    // A bone's slot is the number of bones met before it, so BindPoses and node.Bones must grow
    // together, in the same order.
    const auto [slot, isNew] = slots.emplace(bone, slots.size());
    if (isNew) {
      // Takes a vertex from the modelled pose, with lowered arms, into the bone's space. The nodes
      // stand in the T-pose, so the skinned arms rise with them.
      const Frame intoBone = _bones[bone].Bind.Inverse();
      mesh.BindPoses.push_back(Matrix4::TRS(intoBone.At, intoBone.Turn));
      node.Bones.push_back(boneNodes[bone]);
    }
    return slot->second;
  };
  const int root = IsOfTheHead(mesh.Name) ? Head : Hips;
  node.RootBone = boneNodes[root];
  // Comes first so that the root gets slot 0, which is also where entries without weight point
  // below.
  slotOf(root);
  for (BoneWeights& skin : mesh.Skin) {
    for (int i = 0; i < 4; ++i) skin.Bones[i] = skin.Weights[i] > 0 ? slotOf(skin.Bones[i]) : 0;
  }
}

std::string Tailor::SpringSetup(const ModelData& model) const {
  std::vector<std::pair<Spring, std::string>> springs;
  bool hasHair = false;
  for (const RigBone& bone : _bones) {
    if (!bone.Swing) continue;
    hasHair |= bone.Parent == Head;
    // Strands with equal settings share one SpringBone line, their roots joined by semicolons,
    // such as "tail_1;tail_1_L".
    const auto same =
        std::ranges::find(springs, *bone.Swing, [](auto& pair) { return pair.first; });
    if (same == springs.end()) {
      springs.emplace_back(*bone.Swing, bone.Name);
    } else {
      same->second += ";" + bone.Name;
    }
  }
  if (springs.empty()) return {};

  std::ostringstream setup;
  std::string groups;
  for (const auto& [node, balls] : Colliders) {
    // With hair, the head, chest and arms collide but not the legs; without hair, only the legs
    // do. Nodes that this model lacks are passed over.
    if (model.FindNode(node) < 0 || node.starts_with("upper_leg") == hasHair) continue;
    setup << "node " << node << "\n  SpringBoneColliderGroup colliders=" << balls << "\n";
    groups += (groups.empty() ? " colliderGroups=" : ";") + node;
  }
  for (const auto& [spring, roots] : springs) {
    setup << "SpringBone stiffnessForce=" << spring.Stiffness << " gravityPower=" << spring.Gravity
          << " dragForce=" << spring.Drag << " hitRadius=" << spring.Radius
          << " rootBones=" << roots << groups << "\n";
  }
  return setup.str();
}

ModelData Tailor::ToModel(std::string_view attachPoint) const {
  ModelData model;
  const bool isRigid = !attachPoint.empty();
  Frame space;
  if (isRigid) {
    const Joint& point = AttachPoint(attachPoint);
    // Leads from model space to the point's own. For waist_attach, at a height of .66 + .03 = .69,
    // a vertex at .7 ends up at .01. An unknown name makes AttachPoint throw.
    space = (BindPose()[point.Parent] * Frame{.At = point.Offset}).Inverse();
  }
  const std::vector<int> boneNodes = isRigid ? std::vector<int>{} : AddBones(model);
  const int headGroup = _isWhole ? model.Add(ModelNode{.Name = "head_GP"}) : -1;

  std::set<std::string> done;
  for (const Panel& first : _panels) {
    // Panels of one name but different fabrics become one mesh at the first one's turn. Materials
    // and submeshes follow the same panel order, which pairs them up.
    if (!done.insert(first.Name).second) continue;
    ModelNode node{.Name = first.Name, .Parent = IsOfTheHead(first.Name) ? headGroup : -1};
    std::vector<const Panel*> panels;
    for (const Panel& panel : _panels) {
      if (panel.Name != first.Name) continue;
      panels.push_back(&panel);
      node.Materials.push_back(AddMaterial(model, panel));
    }
    MeshData mesh = ToMesh(panels, space);
    isRigid ? mesh.Skin.clear() : Bind(mesh, node, boneNodes);
    node.Mesh = model.Add(std::move(mesh));
    model.Add(std::move(node));
  }
  model.Setup = (_isWhole ? "Animator\n" : "") + SpringSetup(model);
  if (!_clip.empty()) model.Setup += "ClipPlayer loop=true clip=@" + _clip + "\n";
  return model;
}

}  // namespace Zorvan::Studio::Tailoring
