#include "app/user/AvatarDataLoader.h"

#include "engine/core/AppStatic.h"
#include "engine/core/Guard.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

namespace AvatarDataLoader {

namespace {

constexpr const char* Path = "Data/AvatarEquipData.json";
// What a full disk has refused. An older file would dress the user as before.
const AppStatic<std::optional<std::string>> Unwritten;

std::optional<std::string> LastSaved() {
  return *Unwritten ? *Unwritten : Platform::Current().Data().Read(Path);
}

}  // namespace

std::optional<CreateAvatarData> LoadLocalData() {
  const std::optional<std::string> text = LastSaved();
  if (!text || text->starts_with('[')) return std::nullopt;
  return CreateAvatarData::Parse(*text);
}

std::string LoadLocalRawData() {
  return LastSaved().value_or("");
}

void SaveLocal(std::vector<CreateAvatarEquipItem> equipItems) {
  *Unwritten = CreateAvatarData{std::move(equipItems)}.ToJsonText();
  // The city has it too: a full disk keeps nobody from signing in or from getting dressed.
  RunGuarded([] {
    Platform::Current().Data().Write(Path, **Unwritten);
    Unwritten->reset();
  });
}

void ClearLocalData() {
  Unwritten->reset();
  Platform::Current().Data().Delete(Path);
}

}  // namespace AvatarDataLoader

}  // namespace Zorvan
