#pragma once

#include <string>

#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/realtime/SessionRunner.h"

namespace Zorvan {

// Templates are named by the keys under which ReplicatedTemplates knows them.
namespace RunnerExtensions {

// Both give the local player the input authority.
inline Task<Ref<ReplicatedObject>> SpawnAsync(SessionRunner& runner, const std::string& templateKey,
                                              CancelToken token) {
  return runner.SpawnAsync(templateKey, {.InputAuthority = runner.LocalPlayer()}, token);
}

inline Task<Ref<ReplicatedObject>> SpawnAsync(SessionRunner& runner, const std::string& templateKey,
                                              Vector3 position, Quaternion rotation,
                                              CancelToken token) {
  return runner.SpawnAsync(
      templateKey,
      {.Position = position, .Rotation = rotation, .InputAuthority = runner.LocalPlayer()}, token);
}

// The session's one T, with its first change notices behind it. Two who ask at once get the same.
template <class T>
Task<Ref<T>> SpawnIfNotExistAsync(Ref<SessionRunner> runner, std::string templateKey,
                                  CancelToken token) {
  if (T* existing = App::Current().Scenes().FindFirst<T>()) co_return existing;
  const Ref<ReplicatedObject> object =
      co_await runner->SpawnAsync(templateKey, {.UnlessExists = true}, token);
  co_return object->GetInChildren<T>(true);
}

}  // namespace RunnerExtensions

}  // namespace Zorvan
