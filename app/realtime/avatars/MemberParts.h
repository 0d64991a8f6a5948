#pragma once

#include <functional>

namespace Zorvan {

class NetworkAvatarModel;
class SceneObject;

enum class MemberKind {
  Player,  // on the player's own device
  Bot,     // made by this device for others to see
  Remote,
};

// What features add to the members of a session: an effect, a badge, a part in a game.
//   MemberParts::Add([](NetworkAvatarModel& member, MemberKind kind) {
//     if (kind == MemberKind::Player) member.Owner()->Add<SentGiftObserver>();
//   });
struct MemberParts {
  using Attach = std::function<void(NetworkAvatarModel& member, MemberKind kind)>;

  // Runs once for each member, when their character has its first body.
  static void Add(Attach attach);
  static void AttachTo(NetworkAvatarModel& member, MemberKind kind);

  // For networked behaviours, which every peer must give every member before it exists.
  static void AddToTemplate(std::function<void(SceneObject& member)> build);
  static void Complete(SceneObject& member);
};

}  // namespace Zorvan
