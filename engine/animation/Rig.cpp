/*
 * Ties the tracks of clips to nodes and blend shapes found by path, and moves these by way of a
 * pose. Bind gives each track a channel, Rest gives the pose to start from, Sample puts a clip's
 * values into it, and Write puts the pose on the scene. A channel's number is its place in several
 * vectors that grow together and never shrink, so the numbers kept in a BoundClip stay valid. When
 * the tree changes, Rest looks up the paths again. A mirrored clip uses the channels of the other
 * side and turns its values to suit the nodes there.
 */
#include "engine/animation/Rig.h"

#include <algorithm>

#include "engine/core/Guard.h"
#include "engine/core/SceneObject.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace Zorvan {

namespace {

constexpr std::uint8_t BitOf(TrackKind kind) {
  return 1 << static_cast<int>(kind);
}

// Visits every node at the path: a part may stand beside the hidden one that it replaces.
template <class F>
bool ForEachAt(SceneObject& from, std::string_view path, F& visit) {
  if (path.empty()) {
    visit(from);
    return true;
  }
  const std::size_t slash = path.find('/');
  const std::string_view name = path.substr(0, slash);
  const std::string_view rest = slash == path.npos ? std::string_view() : path.substr(slash + 1);
  bool isFound = false;
  for (SceneObject* child : from.Children()) {
    if (child->Name() == name) isFound |= ForEachAt(*child, rest, visit);
  }
  if (isFound) return true;
  // What lacks the rest of the path lacks the whole; asking again would double the work at every
  // node of a chain of namesakes.
  return std::ranges::any_of(from.Children(), [&](SceneObject* child) {
    // Levels that the path leaves out are skipped: hips/spine is also found below an armature
    // node. Here the first child that has the path ends the search.
    return child->Name() != name && ForEachAt(*child, path, visit);
  });
}

// "arm_L/hand_L" for "arm_R/hand_R".
std::string OtherSide(std::string path) {
  for (std::size_t i = 1; i < path.size(); ++i) {
    // A side letter follows an underscore and ends its part of the path, so the L in arm_Lower
    // stays.
    if (path[i - 1] != '_' || (i + 1 < path.size() && path[i + 1] != '/')) continue;
    if (path[i] == 'L' || path[i] == 'R') path[i] = path[i] == 'L' ? 'R' : 'L';
  }
  return path;
}

// Reflects in the plane X = 0: a turn about X stays, turns about Y and Z reverse.
Quaternion Reflected(Quaternion q) {
  return {q.X, -q.Y, -q.Z, q.W};
}
Vector3 Reflected(Vector3 v) {
  return {-v.X, v.Y, v.Z};
}

bool LeadsThrough(const std::string& path, const std::vector<std::string>& names) {
  return std::ranges::any_of(names, [&](const std::string& name) {
    // The slashes at both ends let only whole parts match: arm is not found in forearm/hand.
    return ("/" + path + "/").find("/" + name + "/") != std::string::npos;
  });
}

}  // namespace

Rig::Rig(SceneObject& root) : _root(root), _treeVersion(root.TreeVersion()) {}
Rig::~Rig() = default;

void Rig::Bind(BoundClip& clip, bool isMirrored) {
  std::vector<int>& channels = isMirrored ? clip.MirroredChannels : clip.Channels;
  // Bound once for each direction; the numbers belong to this rig, so a BoundClip must not go to
  // another.
  if (!channels.empty()) return;
  for (const AnimationTrack& track : clip.Clip->Tracks()) {
    channels.push_back(isMirrored ? MirroredChannelOf(track) : ChannelOf(track));
    if (track.Kind != TrackKind::BlendShape) _nodes[channels.back()].Moved |= BitOf(track.Kind);
  }
}

// Channels are only ever added at the end, so the earlier answers hold and just the new ones are
// worked out. It must run again after a clip has added channels, before Sample looks them up in
// the mask.
void Rig::Bind(BoundMask& mask) const {
  while (mask.Nodes.size() < _nodes.size()) {
    mask.Nodes.push_back(LeadsThrough(_nodePaths[mask.Nodes.size()], mask.Roots));
  }
  while (mask.Shapes.size() < _shapes.size()) {
    mask.Shapes.push_back(LeadsThrough(_shapes[mask.Shapes.size()].Path, mask.Roots));
  }
}

int Rig::ChannelOf(const AnimationTrack& track) {
  return track.Kind == TrackKind::BlendShape ? ShapeChannelOf(track.Path, track.Shape)
                                             : NodeChannelOf(track.Path);
}

int Rig::MirroredChannelOf(const AnimationTrack& track) {
  if (track.Kind == TrackKind::BlendShape) {
    return ShapeChannelOf(OtherSide(track.Path), OtherSide(track.Shape));
  }
  const int from = NodeChannelOf(track.Path);
  const int to = NodeChannelOf(OtherSide(track.Path));
  const SceneObject* source = _nodes[from].Node;
  const SceneObject* target = _nodes[to].Node;
  if (source && target && source != &_root) {
    // Before leads from the reflected space of the source's parent to the space of the target's
    // parent, and After makes up for how differently the two nodes rest. With the source at rest,
    // the product is the target's own rest rotation.
    _mirrorings[to] = {RestRotationInRoot(target->Parent()).Inverse() *
                           Reflected(RestRotationInRoot(source->Parent())),
                       Reflected(RestRotationInRoot(source)).Inverse() * RestRotationInRoot(target),
                       _rest.Nodes[from].Position};
  }
  return to;
}

int Rig::NodeChannelOf(const std::string& path) {
  const int channel = std::ranges::find(_nodePaths, path) - _nodePaths.begin();
  if (channel < std::ssize(_nodes)) return channel;
  _nodePaths.push_back(path);
  _nodes.emplace_back();
  _mirrorings.emplace_back();
  _rest.Nodes.emplace_back();
  if (path.empty()) _rootChannel = channel;
  FindNode(channel);
  return channel;
}

int Rig::ShapeChannelOf(const std::string& path, const std::string& shape) {
  const auto isIt = [&](const ShapeChannel& one) { return one.Shape == shape && one.Path == path; };
  const int channel = std::ranges::find_if(_shapes, isIt) - _shapes.begin();
  if (channel == std::ssize(_shapes)) {
    _shapes.push_back({path, shape});
    _rest.Shapes.push_back(0);
    FindShape(channel);
  }
  return channel;
}

void Rig::FindNode(std::size_t channel) {
  SceneObject* found = nullptr;
  auto takeFirst = [&](SceneObject& node) { found = found ? found : &node; };
  _nodes[channel].IsAtPath = ForEachAt(_root, _nodePaths[channel], takeFirst);
  // A node that is found again keeps its first rest values, since by now its transform may hold an
  // animated pose. One that is lost stays here too, but IsAtPath keeps Write away from it.
  if (!found || _nodes[channel].Node == found) return;
  _nodes[channel].Node = found;
  _rest.Nodes[channel] = {found->LocalPosition(), found->LocalRotation(), found->LocalScale()};
}

void Rig::FindShape(std::size_t channel) {
  auto take = [&](SceneObject& node) {
    SkinnedMeshRenderer* mesh = node.Get<SkinnedMeshRenderer>();
    const int index =
        mesh && mesh->GetMesh() ? mesh->GetMesh()->BlendShapeIndex(_shapes[channel].Shape) : -1;
    if (index >= 0) _shapeTargets.push_back({mesh, index, channel});
  };
  ForEachAt(_root, _shapes[channel].Path, take);
}

Quaternion Rig::RestRotationInRoot(const SceneObject* node) const {
  if (!node || node == &_root) return {};
  const auto isIt = [&](const NodeChannel& channel) { return channel.Node.Get() == node; };
  const auto channel = std::ranges::find_if(_nodes, isIt);
  // A node without a channel is moved by no clip of this rig, so its present rotation serves as
  // its rest.
  return RestRotationInRoot(node->Parent()) *
         (channel == _nodes.end() ? node->LocalRotation()
                                  : _rest.Nodes[channel - _nodes.begin()].Rotation);
}

const Pose& Rig::Rest() {
  if (std::exchange(_treeVersion, _root.TreeVersion()) != _root.TreeVersion()) {
    for (std::size_t channel = 0; channel < _nodes.size(); ++channel) FindNode(channel);
    _shapeTargets.clear();
    for (std::size_t channel = 0; channel < _shapes.size(); ++channel) FindShape(channel);
  }
  // Others place the root too; it stays where they put it unless a clip says otherwise.
  if (_rootChannel >= 0) {
    _rest.Nodes[_rootChannel] = {_root.LocalPosition(), _root.LocalRotation(), _root.LocalScale()};
  }
  return _rest;
}

void Rig::Sample(const BoundClip& clip, float seconds, bool isMirrored, const BoundMask* mask,
                 Pose& pose) const {
  const std::vector<AnimationTrack>& tracks = clip.Clip->Tracks();
  const std::vector<int>& channels = isMirrored ? clip.MirroredChannels : clip.Channels;
  for (std::size_t i = 0; i < tracks.size(); ++i) {
    const TrackKind kind = tracks[i].Kind;
    const int channel = channels[i];
    if (mask && !(kind == TrackKind::BlendShape ? mask->Shapes : mask->Nodes)[channel]) continue;
    float v[4];
    tracks[i].Sample(seconds, v);
    if (kind == TrackKind::BlendShape) {
      pose.Shapes[channel] = v[0];
      continue;
    }
    Pose::Node& node = pose.Nodes[channel];
    const Mirroring& mirror = _mirrorings[channel];
    if (kind == TrackKind::Rotation) {
      node.Rotation = {v[0], v[1], v[2], v[3]};
      if (isMirrored) node.Rotation = mirror.Before * Reflected(node.Rotation) * mirror.After;
    } else if (kind == TrackKind::Scale) {
      node.Scale = {v[0], v[1], v[2]};
    } else if (!isMirrored) {
      node.Position = {v[0], v[1], v[2]};
    } else if (channel == _rootChannel) {
      node.Position = Reflected(Vector3{v[0], v[1], v[2]});
    } else {
      const Vector3 shift = Vector3{v[0], v[1], v[2]} - mirror.OtherRestPosition;
      // Only the shift from rest is mirrored, so the node keeps its own proportions: with Before
      // unturned, an X of 0.25 for a source that rests at 0.2 moves a target from -0.2 to -0.25.
      node.Position = _rest.Nodes[channel].Position + mirror.Before.Rotate(Reflected(shift));
    }
  }
}

void Rig::Write(const Pose& pose) {
  for (std::size_t i = 0; i < _nodes.size(); ++i) {
    SceneObject* node = _nodes[i].Node;
    if (!node || !_nodes[i].IsAtPath) continue;
    const auto moves = [&](TrackKind kind) { return _nodes[i].Moved & BitOf(kind); };
    const Pose::Node& posed = pose.Nodes[i];
    // Values that no bound clip has are written back as they are, so others may set them.
    node->SetLocalPose(moves(TrackKind::Position) ? posed.Position : node->LocalPosition(),
                       moves(TrackKind::Rotation) ? posed.Rotation : node->LocalRotation(),
                       moves(TrackKind::Scale) ? posed.Scale : node->LocalScale());
  }
  for (const ShapeTarget& target : _shapeTargets) {
    if (target.Mesh) target.Mesh->SetBlendShapeWeight(target.Index, pose.Shapes[target.Channel]);
  }
}

void SendAnimationEvent(SceneObject& object, const AnimationEvent& event) {
  // A copy, since a receiver may add or remove components while the loop runs.
  const std::vector<Ref<Component>> components(object.Components().begin(),
                                               object.Components().end());
  for (const Ref<Component>& component : components) {
    if (auto* receiver = dynamic_cast<IAnimationEventReceiver*>(component.Get())) {
      RunGuarded([&] { receiver->OnAnimationEvent(event); });
    }
  }
}

}  // namespace Zorvan
