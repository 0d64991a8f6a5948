/*
 * Keeps one avatar as JSON under a fixed path in the platform's data store; saving writes the
 * whole record, and loading parses it back.
 */
#include "app/startup/user/AvatarDataLoader.h"

#include "engine/json/Json.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"

namespace Zorvan::AvatarDataLoader {

namespace {
constexpr const char* Path = "Data/AvatarEquipData.json";
}

std::optional<CreateAvatarData> LoadLocalData() {
  const std::optional<std::string> text = Platform::Current().Data().Read(Path);
  if (!text) return std::nullopt;
  try {
    return FromJson<CreateAvatarData>(*text);
  } catch (const JsonError&) {
    // Text that does not parse counts as no saved avatar, so callers handle one case; other
    // exceptions pass through.
    return std::nullopt;
  }
}

void SaveLocal(List<CreateAvatarEquipItem> equipItems) {
  const CreateAvatarData data{.EquipItems = std::move(equipItems)};
  Platform::Current().Data().Write(Path, ToJson(data));
}

void ClearLocalData() {
  Platform::Current().Data().Delete(Path);
}

}  // namespace Zorvan::AvatarDataLoader
