#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/realtime/chat/GmCommandPayload.h"
#include "engine/core/Stream.h"

namespace Zorvan {

class SceneMainBase;

// Carries out the commands of the moderator channel that are meant for this user.
class CommandProcessor {
 public:
  class Executor {
   public:
    virtual ~Executor() = default;
    virtual std::string CommandCode() const = 0;
    // The fields behind the target; the sender is empty for the city and for this app itself; the
    // scene may be none.
    virtual void Execute(const std::vector<std::string>& args, const std::string& senderId,
                         SceneMainBase* scene) = 0;
  };
  struct Pong {
    std::string UserId;
    std::string CharacterId;
  };

  // Adds the moderators' executors; other features add their own.
  static void Init();
  static void Add(std::unique_ptr<Executor> executor);

  // Commands act on this scene, and the channel is listened to for as long as it lives.
  static void AttachScene(SceneMainBase* scene);
  static void DetachScene();

  static void Execute(const std::string& senderId, const GmCommandPayload& payload);
  static bool IsCmdTarget(const std::string& targetUserId);
  // The answers of others to a PING.
  static Subject<Pong>& PongReceivedSubject();
};

}  // namespace Zorvan
