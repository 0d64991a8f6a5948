/*
 * Tutorial checks fetch the flag as text, parse it and test one bit; marking a tutorial ORs its
 * bit in and writes the whole number back as decimal text. Area tips go through Load and Save,
 * which read and rewrite the entire file, so no list stays in memory between calls. The carry-over
 * joins both sides: it merges a number from the preferences into the flag and then resets the
 * file.
 */
#include "app/ui/tips/TutorialTipsManager.h"

#include <algorithm>

#include "app/api/facade/NetworkClientSystem.h"
#include "app/api/ops/system/SystemRecords.h"
#include "app/core/Constants.h"
#include "app/core/MainSystem.h"
#include "app/core/util/StringExtensions.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterEventTipController.h"
#include "app/ui/tips/TipsPrefs.h"
#include "engine/core/Guard.h"
#include "engine/json/Json.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

struct LocalTipsData {
  RECORD(LocalTipsData, (int64_t, Id, WireKey("_id")), (int64_t, AreaId, WireKey("_areaId")));
};
struct LocalTipsFile {
  RECORD(LocalTipsFile, (List<LocalTipsData>, LocalData, WireKey("_localData")));
};

namespace {

constexpr const char* FlagLabel = "tutorial_flag";
constexpr const char* LocalFile = "Data/showLocalTipsData.json";

// Never asked for; it only shows that the file is there.
const LocalTipsData Placeholder{.Id = -1, .AreaId = -1};

// Replaces the whole file, so callers pass the complete list and not just the new entry.
void Save(std::vector<LocalTipsData> tips) {
  LocalTipsFile file;
  file.LocalData = std::move(tips);
  // With a full disk a tip only comes once more.
  RunGuarded([&] { Platform::Current().Data().Write(LocalFile, ToJson(file)); });
}

// A file that can't be read, such as one of an earlier version, holds nothing.
std::vector<LocalTipsData> Load() {
  const std::optional<std::string> text = Platform::Current().Data().Read(LocalFile);
  // A missing file is created here, while one that fails to parse stays untouched until the next
  // Save.
  if (!text) {
    Save({Placeholder});
    return {Placeholder};
  }
  try {
    return FromJson<LocalTipsFile>(*text).LocalData.Items();
  } catch (const JsonError&) {
    return {};
  }
}

// The mask keeps the shift within 32 bits: type 3 gives 8, and type 33 falls on the same bit as
// type 1. Type 31 gives the sign bit, so a flag can be negative and has to be tested with != 0,
// not > 0.
std::int32_t BitOf(int tutorialType) {
  return static_cast<std::int32_t>(1u << (static_cast<unsigned>(tutorialType) & 31));
}

}  // namespace

TutorialTipsManager& TutorialTipsManager::Current() {
  return *MainSystem::Instance()->TutorialTipsManager;
}

void TutorialTipsManager::OnCreate() {
  // A sender that was set before creation is kept.
  if (SetSystemFlag) return;
  SetSystemFlag = [](std::string label, std::string value) {
    return NetworkClientSystem::Current().RequestSystemFlagSet(
        SystemFlagData{.Label = label, .Value = value});
  };
}

std::int32_t TutorialTipsManager::GetTutorialFlag() const {
  // Without a getter the flag counts as 0, so no tutorial has been seen.
  return GetSystemFlag ? StringExtensions::ToInt32(GetSystemFlag(FlagLabel), 0) : 0;
}

bool TutorialTipsManager::LoadTutorialTipsShowState(int tutorialType) const {
  return (GetTutorialFlag() & BitOf(tutorialType)) != 0;
}

void TutorialTipsManager::SendTutorialFlag(int tutorialType) {
  if (LoadTutorialTipsShowState(tutorialType)) return;
  // The flag is sent as a whole, so the bits already set must go along: 5 with type 1 becomes 5 |
  // 2 = 7.
  SetTutorialFlag(GetTutorialFlag() | BitOf(tutorialType)).Forget();
}

Task<> TutorialTipsManager::SetTutorialFlag(std::int32_t flag) {
  return SetSystemFlag(FlagLabel, std::to_string(flag));
}

bool TutorialTipsManager::CheckIsKaraokeTutorial(int tutorialType) {
  using enum Constants::TutorialType;
  constexpr Constants::TutorialType karaoke[] = {
      KaraokeFront,      KaraokeRoomEnter, KaraokeReserve,              KaraokeRoom,
      KaraokeSingleRoom, KaraokeArchive,   KaraokeSingleRoomAndArchive, KaraokeRoomAndArchive};
  return std::ranges::find(karaoke, Constants::TutorialType(tutorialType)) != std::end(karaoke);
}

// Takes the first match in the order of the master data. Both time bounds are exclusive, so a tip
// that opens exactly now is not due yet.
int TutorialTipsManager::CheckTipsShowState(int areaId) const {
  if (!MasterDataManager::HasCurrent()) return -1;
  const DateTime now = ServerDateTime::Now();
  const auto isDue = [&](const MasterEventTip* tip) {
    return tip->DialogShowState && tip->AreaId == areaId && now > tip->OpenAt && now < tip->CloseAt;
  };
  const MasterEventTip* tip =
      MasterDataManager::Current().EventTip->GetAllLocalTips().Where(isDue).FirstOrNone();
  return tip ? tip->TipsType : -1;
}

// Both numbers have to match: tip 7 seen in area 1 is still new in area 2.
bool TutorialTipsManager::CheckLocalTipsLoadData(std::int64_t tipsType, std::int64_t areaId) const {
  const std::vector<LocalTipsData> shown = Load();
  return std::ranges::find(shown, LocalTipsData{.Id = tipsType, .AreaId = areaId}) != shown.end();
}

void TutorialTipsManager::AddLocalTipsData(std::int64_t tipsType, std::int64_t areaId) {
  // Keeps the pairs in the file unique.
  if (CheckLocalTipsLoadData(tipsType, areaId)) return;
  std::vector<LocalTipsData> shown = Load();
  shown.push_back({.Id = tipsType, .AreaId = areaId});
  Save(std::move(shown));
}

void TutorialTipsManager::TipsClearLocalData() { Save({Placeholder}); }

// With 4 in the preferences and 1 in the flag, 5 is sent. The old value is deleted last because
// its existence is what makes this run; a 0 skips the request but is still cleaned up.
Task<> TutorialTipsManager::CarryOverLocalDataAsync() {
  if (!Prefs::TutorialTips.Exists()) co_return;
  const std::int32_t old = Prefs::TutorialTips.Get();
  // What the server knows by now stays shown, too.
  if (old != 0) co_await SetTutorialFlag(GetTutorialFlag() | old);
  TipsClearLocalData();
  Prefs::TutorialTips.Delete();
}

void TutorialTipsManager::DeleteLocalData() {
  Prefs::TutorialTips.Set(0);
  TipsClearLocalData();
}

}  // namespace Zorvan
