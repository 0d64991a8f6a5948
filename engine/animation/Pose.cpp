/*
 * Blends one pose into another channel by channel, up to the shorter of the two, and fills up a
 * pose that has fewer channels.
 */
#include "engine/animation/Pose.h"

#include <algorithm>

namespace Zorvan {

void Pose::MixTowards(const Pose& other, float share) {
  for (std::size_t i = 0; i < std::min(Nodes.size(), other.Nodes.size()); ++i) {
    Node& node = Nodes[i];
    node.Position = Vector3::Lerp(node.Position, other.Nodes[i].Position, share);
    node.Rotation = Quaternion::Lerp(node.Rotation, other.Nodes[i].Rotation, share);
    node.Scale = Vector3::Lerp(node.Scale, other.Nodes[i].Scale, share);
  }
  for (std::size_t i = 0; i < std::min(Shapes.size(), other.Shapes.size()); ++i) {
    Shapes[i] += (other.Shapes[i] - Shapes[i]) * share;
  }
}

// The present size is the index of the next channel to copy: with 2 nodes here and 5 there, nodes
// 2 to 4 are taken.
void Pose::Extend(const Pose& other) {
  while (Nodes.size() < other.Nodes.size()) Nodes.push_back(other.Nodes[Nodes.size()]);
  while (Shapes.size() < other.Shapes.size()) Shapes.push_back(other.Shapes[Shapes.size()]);
}

}  // namespace Zorvan
