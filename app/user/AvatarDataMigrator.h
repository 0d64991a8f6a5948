#pragma once

#include "app/api/ops/character/Avatar.h"
#include "engine/core/Task.h"

namespace Zorvan {

class MasterDataManager;
class RemoteAssetManager;
struct CreateAvatarData;

// Brings avatars of earlier times up to date: items that were retired become their successors, and
// an avatar that is only a text becomes one of parts.
class AvatarDataMigrator {
 public:
  // Reads which items were retired. Until then no item changes.
  static Task<> InitializeAsync(const MasterDataManager& master, RemoteAssetManager& assets,
                                CancelToken token);
  // Whether the avatar changed.
  static bool Migrate(Avatar& avatar);
  static bool MigrateParts(std::vector<AvatarPart>& parts);
  static std::vector<std::int32_t> MigrateLegacy(const CreateAvatarData& data);
};

}  // namespace Zorvan
