/*
 * Dresses a figure from finished models, poses it and photographs it. Each worn model is a
 * separate copy with its own bones; Strike works out one set of bone poses and hands it to all of
 * them, and Whole measures the result from the posed vertices. Order matters: the body goes on
 * first, a model is posed only if it was worn before Strike, and Whole follows the pose.
 */
#include "studio/avatar/kit/Mannequin.h"

#include "engine/assets/AssetLoader.h"
#include "engine/core/SceneObject.h"
#include "engine/graphics/Texture.h"
#include "engine/math/Math.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/render/Still.h"
#include "engine/scene/Thing.h"
#include "studio/motions/kit/Take.h"

namespace Zorvan::Studio::Tailoring {

struct Mannequin::Worn {
  SceneObject* Root;
  std::string Hook;

  SkinnedMeshRenderer* Skinned(const std::string& name) const {
    SceneObject* node = Root->FindDescendant(name);
    return node ? node->Get<SkinnedMeshRenderer>() : nullptr;
  }

  void Follow(const Frames& local) const {
    // A hooked model is moved as a whole to its attach point, which is found from the pose of the
    // bone that carries it.
    if (!Hook.empty()) {
      const Joint& point = AttachPoint(Hook);
      const Frame place = InModelSpace(local)[point.Parent] * Frame{.At = point.Offset};
      Root->SetLocalPose(place.At, place.Turn, Vector3::One());
    }
    for (int bone = 0; bone < BoneCount; ++bone) {
      SceneObject* node = Root->FindDescendant(Joints()[bone].Name);
      if (node) node->SetLocalPose(local[bone].At, local[bone].Turn, Vector3::One());
    }
  }
};

namespace {

Mood StudioLight() {
  Mood mood;
  mood.ToSun = {.4, .55, .75};
  mood.ShadowReach = 0;
  return mood;
}

}  // namespace

Mannequin::Mannequin(const Work& work, SceneObject* stand)
    : _work(work), _stand(stand), _still(stand ? nullptr : std::make_unique<Still>(StudioLight())) {
  AssetLoader::Current().AddFolder(work.Folder() + "/Avatar");
}

// Stands here because the header only declares Still, and deleting it needs the full type.
Mannequin::~Mannequin() = default;

// The body has to stay first: WearSkin paints the first model worn, and thumbnails of sets take
// this list's front as the bare body.
std::vector<std::string> Mannequin::Plain() {
  return {"ch004_bdy_001", "avatar/hair/ch004_short_brown", "avatar/tops/ch004_tshirt",
          "avatar/bottoms/ch004_jeans", "avatar/shoes/ch004_sneakers"};
}

std::vector<std::string> Mannequin::Actor() {
  return {"ch004_bdy_001",      "avatar/hair/bob_brown",      "avatar/eye/lashes_blue",
          "avatar/tops/hoodie", "avatar/bottoms/ch004_jeans", "avatar/shoes/ch004_sneakers"};
}

void Mannequin::WearOutfit(const std::vector<std::string>& keys) {
  for (const std::string& key : keys) Wear(key);
  for (const char* covered : {"torso_obj", "hip_obj", "leg_obj", "foot_obj"}) Hide(covered);
}

void Mannequin::Wear(const std::string& key, const std::string& attachPoint) {
  SceneObject* root = AssetLoader::Current().Load<Thing>(key)->InstantiateInactive(_stand);
  // Comes before the new model joins the list, or it would hide its own meshes.
  for (const SceneObject* node : root->Descendants(true)) Hide(node->Name());
  root->SetActive(true);
  _worn.push_back({root, attachPoint});
}

void Mannequin::WearSkin(const std::string& number) {
  for (const std::string code : {"bdy", "hed"}) {
    const auto texture =
        Texture::Decode(_work.Read("Avatar/avatar/skin/ch004_" + code + "_" + number + "_col.png"));
    for (SceneObject* node : _worn.front().Root->Descendants()) {
      auto* mesh = node->Get<SkinnedMeshRenderer>();
      if (mesh && mesh->SharedMaterial()->Name == code)
        mesh->OwnMaterial()->SetMainTexture(texture);
    }
  }
}

void Mannequin::Hide(const std::string& mesh) {
  for (const Worn& worn : _worn) {
    // Asks for a skinned mesh, so that a bone of the same name stays switched on.
    if (worn.Skinned(mesh)) worn.Root->FindDescendant(mesh)->SetActive(false);
  }
}

void Mannequin::Strike(const Acting::Pose& pose) {
  Strike(Acting::Take(pose).Hold(.1).ToClip("pose"), 0);
}

// Each model keeps its own bones, and all move alike.
void Mannequin::Strike(const AnimationClip& clip, float seconds) {
  // Bones without a track return to rest, so nothing of an earlier pose is left in them. Blend
  // shapes without one keep their last weight.
  Frames local = RestPose();
  for (const AnimationTrack& track : clip.Tracks()) {
    // Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole path is the name.
    const std::string node = track.Path.substr(track.Path.rfind('/') + 1);
    float v[4];
    track.Sample(seconds, v);
    if (track.Kind == TrackKind::BlendShape) {
      for (const Worn& worn : _worn) {
        SkinnedMeshRenderer* mesh = worn.Skinned(node);
        if (mesh) mesh->SetBlendShapeWeight(mesh->GetMesh()->BlendShapeIndex(track.Shape), v[0]);
      }
      continue;
    }
    Frame& bone = local.at(std::ranges::find(Joints(), node, &Joint::Name) - Joints().begin());
    if (track.Kind == TrackKind::Position) bone.At = {v[0], v[1], v[2]};
    if (track.Kind == TrackKind::Rotation) bone.Turn = {v[0], v[1], v[2], v[3]};
  }
  for (const Worn& worn : _worn) worn.Follow(local);
}

// The renderers' own bounds are those of the bind pose, and too wide for a thumbnail.
View Mannequin::Whole(float turn) const {
  const Quaternion toCamera = Quaternion::FromEuler({0, -turn, 0});
  // Inside out until the first vertex is seen, so at least one mesh has to be worn.
  Vector3 low = Vector3::One() * 9, high = -low;
  for (const Worn& worn : _worn) {
    for (SceneObject* node : worn.Root->Descendants()) {
      const auto* skinned = node->Get<SkinnedMeshRenderer>();
      const auto* rigid = node->Get<MeshRenderer>();
      if (!skinned && !rigid) continue;
      const MeshData& mesh = (skinned ? skinned->GetMesh() : rigid->GetMesh())->Data();
      std::vector<Matrix4> bones;
      for (size_t i = 0; skinned && i < skinned->Bones.size(); ++i) {
        bones.push_back(skinned->Bones[i]->LocalToWorld() * mesh.BindPoses[i]);
      }
      for (size_t i = 0; i < mesh.Positions.size(); ++i) {
        // A skinned vertex follows its first bone alone, which is near enough for framing; rigid
        // meshes go with their root.
        const Matrix4& space =
            bones.empty() ? worn.Root->LocalToWorld() : bones[mesh.Skin[i].Bones[0]];
        const Vector3 seen = toCamera * space.MultiplyPoint(mesh.Positions[i]);
        low = Vector3::Min(low, seen);
        high = Vector3::Max(high, seen);
      }
    }
  }
  const Vector3 size = high - low;
  // Half the size with a margin of 16 percent. Depth counts for a fifth, since the camera is
  // tilted: .4 wide, 1 high and .5 deep gives 1.1 * .58, about .64.
  return {toCamera.Inverse() * ((low + high) / 2), std::max(size.X, size.Y + size.Z * .2f) * .58f,
          turn};
}

// Needs a still of its own, so it cannot be called on a mannequin that was given a stand.
std::shared_ptr<Texture> Mannequin::Photograph(const View& view, int width, int height) {
  constexpr float fieldOfView = 14;
  const float distance = view.Reach / std::tan(fieldOfView / 2 * Math::ToRadians);
  const Vector3 toCamera = Quaternion::FromEuler({-6, view.Turn, 0}) * Vector3::Forward();
  return _still->Take({.Width = width,
                       .Height = height,
                       .Eye = view.Centre + toCamera * distance,
                       .Target = view.Centre,
                       .FieldOfView = fieldOfView,
                       .Samples = 3});
}

}  // namespace Zorvan::Studio::Tailoring
