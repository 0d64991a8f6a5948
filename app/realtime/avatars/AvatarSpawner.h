#pragma once

#include <string>

#include "app/core/util/TransformPoint.h"
#include "engine/core/Task.h"

namespace Zorvan {

class ReplicatedObject;
class SessionRunner;

// Puts the player into a session. Scenes go through LiveSessionManager::SpawnAvatarAsync.
class AvatarSpawner {
 public:
  static void RegisterTemplates();

  // Both end when the member has its body, and as cancelled when it goes before that.
  static Task<Ref<ReplicatedObject>> SpawnAsync(Ref<SessionRunner> runner,
                                                TransformPoint spawnTransform, CancelToken token);
  static Task<Ref<ReplicatedObject>> SpawnBotAsync(Ref<SessionRunner> runner,
                                                   TransformPoint spawnTransform,
                                                   CancelToken token);
  static std::string SelectUserAvatarRef();

 private:
  static Task<Ref<ReplicatedObject>> SpawnInternalAsync(Ref<SessionRunner> runner, std::string key,
                                                        TransformPoint spawnPoint,
                                                        CancelToken token);
};

}  // namespace Zorvan
