#pragma once

#include <string_view>

#include "app/core/SceneMainBase.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

// The scenes in which parts of the global UI behave differently.
namespace SceneNames {

inline constexpr std::string_view City = "City";
inline constexpr std::string_view Live = "Live";
inline constexpr std::string_view MyRoom = "MyRoom";
inline constexpr std::string_view UserRoom = "UserRoom";

}  // namespace SceneNames

inline bool IsScene(const SceneMainBase* sceneBase, std::string_view name) {
  return sceneBase && sceneBase->Owner()->GetScene()->Name() == name;
}

}  // namespace Zorvan
