#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/Pose.h"
#include "engine/core/Object.h"

namespace Zorvan {

class SceneObject;
class SkinnedMeshRenderer;

// A clip, and which channel of one rig each of its tracks moves.
struct BoundClip {
  std::shared_ptr<const AnimationClip> Clip;
  std::vector<int> Channels, MirroredChannels;
};

// Which channels of one rig lie at or below some named nodes.
struct BoundMask {
  std::vector<std::string> Roots;
  std::vector<std::uint8_t> Nodes, Shapes;
};

// The nodes and blend shapes below one object that its clips have moved so far, each a channel.
// Channels follow their paths: a node that is renamed drops out, and one that comes later joins.
class Rig {
 public:
  explicit Rig(SceneObject& root);
  ~Rig();

  // Adds channels, so it comes before Rest.
  void Bind(BoundClip& clip, bool isMirrored);
  void Bind(BoundMask& mask) const;
  // How the nodes stood before any clip moved them.
  const Pose& Rest();
  // Replaces those values of the pose that the clip has.
  void Sample(const BoundClip& clip, float seconds, bool isMirrored, const BoundMask* mask,
              Pose& pose) const;
  void Write(const Pose& pose);

 private:
  struct NodeChannel {
    Ref<SceneObject> Node;
    // A bit for each kind of track.
    std::uint8_t Moved = 0;
    bool IsAtPath = false;
  };
  // Turns the reflected values of the other side's node into this one's.
  struct Mirroring {
    Quaternion Before, After;
    Vector3 OtherRestPosition;
  };
  struct ShapeChannel {
    std::string Path, Shape;
  };
  struct ShapeTarget {
    Ref<SkinnedMeshRenderer> Mesh;
    int Index;
    std::size_t Channel;
  };

  int NodeChannelOf(const std::string& path);
  int ShapeChannelOf(const std::string& path, const std::string& shape);
  int ChannelOf(const AnimationTrack& track);
  int MirroredChannelOf(const AnimationTrack& track);
  void FindNode(std::size_t channel);
  void FindShape(std::size_t channel);
  Quaternion RestRotationInRoot(const SceneObject* node) const;

  SceneObject& _root;
  std::vector<NodeChannel> _nodes;
  std::vector<std::string> _nodePaths;
  std::vector<Mirroring> _mirrorings;
  std::vector<ShapeChannel> _shapes;
  std::vector<ShapeTarget> _shapeTargets;
  Pose _rest;
  int _rootChannel = -1;
  std::uint32_t _treeVersion;
};

// Raises the events of a clip that lie after `from` and up to `to`, both in lengths of the clip.
template <class F>
void ForEachEvent(const AnimationClip& clip, double from, double to, bool loops, F raise) {
  if (clip.Events().empty()) return;
  // After a long frame the rounds that were leapt over are not made up for.
  const double lastRound = loops ? std::floor(to) : 0;
  for (int back = lastRound >= 1 ? 1 : 0; back >= 0; --back) {
    const double round = lastRound - back;
    for (const AnimationEvent& event : clip.Events()) {
      const double at = round + (clip.Length() > 0 ? event.Time / clip.Length() : 0);
      if (at > from && at <= to) raise(event);
    }
  }
}

void SendAnimationEvent(SceneObject& object, const AnimationEvent& event);

}  // namespace Zorvan
