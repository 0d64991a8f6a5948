#pragma once

#include "engine/core/SceneObject.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AvatarEquipData;
enum class ShadowMode;
struct Avatar;

// Assembles the model of an avatar from its body and parts.
//   const auto model = co_await AvatarFactory::CreateAvatarAsync(*avatar, parent, token);
// The caller destroys it, which releases all its assets. One that fails or is cancelled half-way
// stays below the parent, far above the scene.
namespace AvatarFactory {

inline constexpr const char* ShadowKey = "Models/Shadow/Shadow";

Task<Ref<SceneObject>> CreateAvatarAsync(const Avatar& avatar, Ref<SceneObject> parent,
                                         CancelToken token = {});
Task<Ref<SceneObject>> CreateAvatarAsync(AvatarEquipData equipData, Ref<SceneObject> parent,
                                         CancelToken token = {});
// Far above the scene, where nobody sees it being dressed.
Task<Ref<SceneObject>> CreateBodyAsync(std::string assetAddress, Ref<SceneObject> parent,
                                       CancelToken token = {});
// A round one on the ground, in place of real ones.
Task<> SetUpShadowAsync(Ref<SceneObject> body, CancelToken token = {});
void SetShadowCastingMode(SceneObject& body, ShadowMode mode);

// Builders have no state, so any one of a kind will do.
template <class TBuilder>
const TBuilder& GetAvatarPartBuilder() {
  static const TBuilder builder;
  return builder;
}

}  // namespace AvatarFactory

}  // namespace Zorvan
