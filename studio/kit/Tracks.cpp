/*
 * Turns a function of time into an animation track for one part of a model. Both public functions
 * hand Sampled() a small function that joins the part's rest pose with the movement, and it stores
 * the results at even steps. An unknown part throws.
 */
#include "studio/kit/Tracks.h"

#include <stdexcept>

namespace Zorvan::Studio {

namespace {

constexpr int Steps = 64;

AnimationTrack Sampled(const ModelData& model, std::string_view part, TrackKind kind, float seconds,
                       auto valuesAt) {
  const int node = model.FindNode(part);
  if (node < 0) throw std::invalid_argument("there is no part " + std::string(part));
  AnimationTrack track{.Path = model.PathOf(node), .Kind = kind};
  // Both ends are included, which makes 65 keys; with 2 seconds, key 16 lies at .5 and asks for
  // .25. The values follow each other flat, four to a key for a turn and three for a move.
  for (float step = 0; step <= Steps; ++step) {
    track.Times.push_back(seconds * step / Steps);
    for (const float value : valuesAt(model.Nodes[node], step / Steps))
      track.Values.push_back(value);
  }
  return track;
}

}  // namespace

AnimationTrack TurnTrack(const ModelData& model, std::string_view part, Vector3 axis, float seconds,
                         const std::function<float(float)>& degrees) {
  return Sampled(model, part, TrackKind::Rotation, seconds, [&](const ModelNode& node, float t) {
    // Every key starts from the rest rotation and not from the key before, so `degrees` gives the
    // whole angle so far, and 0 is the rest pose.
    const Quaternion turn = node.Rotation * Quaternion::FromAxisAngle(axis, degrees(t));
    return std::array{turn.X, turn.Y, turn.Z, turn.W};
  });
}

AnimationTrack MoveTrack(const ModelData& model, std::string_view part, float seconds,
                         const std::function<Vector3(float)>& offset) {
  return Sampled(model, part, TrackKind::Position, seconds, [&](const ModelNode& node, float t) {
    // The offset likewise counts from the rest position.
    const Vector3 position = node.Position + offset(t);
    return std::array{position.X, position.Y, position.Z};
  });
}

}  // namespace Zorvan::Studio
