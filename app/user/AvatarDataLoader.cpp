#include "app/user/AvatarDataLoader.h"

#include "engine/core/Guard.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

namespace AvatarDataLoader {

namespace {
constexpr const char* Path = "Data/AvatarEquipData.json";
}

std::optional<CreateAvatarData> LoadLocalData() {
  const std::optional<std::string> text = Platform::Current().Data().Read(Path);
  if (!text || text->starts_with('[')) return std::nullopt;
  return CreateAvatarData::Parse(*text);
}

std::string LoadLocalRawData() {
  return Platform::Current().Data().Read(Path).value_or("");
}

void SaveLocal(std::vector<CreateAvatarEquipItem> equipItems) {
  // The city has it too: a full disk keeps nobody from signing in or from getting dressed.
  RunGuarded([&] {
    Platform::Current().Data().Write(Path, CreateAvatarData{std::move(equipItems)}.ToJsonText());
  });
}

void ClearLocalData() {
  Platform::Current().Data().Delete(Path);
}

}  // namespace AvatarDataLoader

}  // namespace Zorvan
