/*
 * Turns bones and blend shape weights into the numbers that a frame needs to pose a mesh, and
 * works out how much room the mesh takes. Record appends the places of the used bones and the
 * weights to the recorder's shared lists and passes on where its own range lies. LocalBounds is a
 * cheap estimate that is kept, while PosedBounds moves every vertex. Both the drawing and
 * PosedBounds take their bones from PlaceOfBone, so they agree about missing ones.
 */
#include "engine/render/SkinnedMeshRenderer.h"

#include <algorithm>

#include "engine/core/Prefetch.h"
#include "engine/render/frame/FrameRecorder.h"

namespace Zorvan {

void SkinnedMeshRenderer::SetMesh(std::shared_ptr<const Mesh> mesh) {
  _mesh = std::move(mesh);
  _weights.assign(_mesh ? _mesh->BlendShapeCount() : 0, 0);
  // The kept bounds are checked against the root bone only, so another mesh has to drop them here.
  _asBound.reset();
}

Bounds SkinnedMeshRenderer::LocalBounds() const {
  if (_localBounds) return *_localBounds;
  if (!_mesh) return {};
  if (_asBound && _asBound->first == RootBone.Get()) return _asBound->second;
  Bounds bounds = _mesh->LocalBounds();
  if (RootBone) {
    // If the root is not among the bones, this is their count, which fails the test below. The
    // root's present place then stands in for its bind pose.
    const std::size_t root = std::ranges::find(Bones, RootBone) - Bones.begin();
    bounds = bounds.Transformed(root < std::min(Bones.size(), _mesh->Data().BindPoses.size())
                                    ? BindPose(root)
                                    : RootBone->WorldToLocal() * Owner()->LocalToWorld());
  }
  if (!_mesh->UsedBones().empty()) {
    // Bones turn, but keep their lengths: a vertex stays about as near to the root as it is.
    const Vector3 reach = bounds.Center.Abs() + bounds.Extents;
    // With the centre at (0, 1, 0) and extents of (0.5, 1, 0.3) the farthest reach is 2, so 1.2 is
    // added on every axis.
    bounds.Extents += Vector3::One() * (std::max({reach.X, reach.Y, reach.Z}) * 0.6f);
  }
  _asBound.emplace(RootBone.Get(), bounds);
  return bounds;
}

Bounds SkinnedMeshRenderer::WorldBounds() const {
  return LocalBounds().Transformed((RootBone ? RootBone.Get() : Owner())->LocalToWorld());
}

// The nearest object that has both the mesh and its bones below it.
const SceneObject* SkinnedMeshRenderer::Figure() const {
  if (!RootBone) return nullptr;
  // Ends as null when the object and the root bone have no ancestor in common.
  const SceneObject* figure = Owner();
  while (figure && figure != RootBone && !RootBone->IsBelow(figure)) figure = figure->Parent();
  return figure;
}

Matrix4 SkinnedMeshRenderer::BindPose(std::size_t bone) const {
  const Matrix4& pose = _mesh->Data().BindPoses[bone];
  return bone < BoneChanges.size() ? BoneChanges[bone] * pose : pose;
}

Matrix4 SkinnedMeshRenderer::PlaceOfBone(std::size_t index) const {
  if (index < Bones.size() && Bones[index]) {
    const Matrix4& place = Bones[index]->LocalToWorld();
    // The change stands between bone and bind pose, as in BindPose, so that place * change * pose
    // takes a vertex from the mesh to the world.
    return index < BoneChanges.size() ? place * BoneChanges[index] : place;
  }
  // The inverse cancels the bind pose that is multiplied on later, which leaves just the object's
  // own place.
  return Owner()->LocalToWorld() * _mesh->Data().BindPoses[index].Inverse();
}

Bounds SkinnedMeshRenderer::PosedBounds() const {
  if (!_mesh || _mesh->UsedBones().empty()) return WorldBounds();
  const MeshData& data = _mesh->Data();
  std::vector<Matrix4> moves = data.BindPoses;
  // Bones that are not used keep their bare bind pose, so the skin must give weight to used ones
  // only.
  for (const std::size_t used : _mesh->UsedBones()) moves[used] = PlaceOfBone(used) * moves[used];
  std::vector<Vector3> posed(data.Positions.size());
  for (std::size_t vertex = 0; vertex < posed.size(); ++vertex) {
    const BoneWeights& skin = data.Skin[vertex];
    for (int i = 0; i < 4; ++i) {
      // Without weight the bone's index is not even looked up.
      if (skin.Weights[i] == 0) continue;
      posed[vertex] += moves[skin.Bones[i]].MultiplyPoint(data.Positions[vertex]) * skin.Weights[i];
    }
  }
  return Bounds::Around(posed);
}

float SkinnedMeshRenderer::GetBlendShapeWeight(int index) const {
  return index >= 0 && index < BlendShapeCount() ? _weights[index] : 0;
}

void SkinnedMeshRenderer::SetBlendShapeWeight(int index, float weight) {
  if (index >= 0 && index < BlendShapeCount()) _weights[index] = weight;
}

void SkinnedMeshRenderer::PrefetchForRecord() const {
  Renderer::PrefetchForRecord();
  if (!_mesh) return;
  for (const std::size_t used : _mesh->UsedBones()) {
    if (used < Bones.size()) Prefetch(&Bones[used], 1);
  }
}

void SkinnedMeshRenderer::Record(FrameRecorder& recorder) {
  if (!_mesh) return;
  std::vector<Matrix4>& bones = recorder.Bones();
  std::vector<float>& weights = recorder.BlendWeights();
  // The starts are the lengths of the lists before anything is added, so this must come before the
  // loops below.
  PoseRange pose{.FirstBone = static_cast<std::uint32_t>(bones.size()),
                 .BoneCount = static_cast<std::uint32_t>(_mesh->UsedBones().size()),
                 .FirstWeight = static_cast<std::uint32_t>(weights.size())};
  for (const std::size_t used : _mesh->UsedBones()) bones.push_back(PlaceOfBone(used));
  // With all weights at 0 the count stays 0 and nothing is added. Otherwise all go in, zeros too,
  // to keep their order, and 50 becomes 0.5.
  if (std::ranges::any_of(_weights, [](float weight) { return weight != 0; })) {
    pose.WeightCount = static_cast<std::uint32_t>(_weights.size());
    for (const float weight : _weights) weights.push_back(weight / 100);
  }
  recorder.AddMesh(_mesh, Owner()->LocalToWorld(), pose);
}

}  // namespace Zorvan
