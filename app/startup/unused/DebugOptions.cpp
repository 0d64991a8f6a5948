/*
 * Builds the list of entries for a debug panel and carries out their actions. An entry reads a
 * value through a callback, runs an action, or exposes a speed field by pointer. Editing a speed
 * changes only the field; SetCharacterSpeed then hands both speeds to the player's controller. The
 * entries refer back to the DebugOptions object that made them, so that object must outlive the
 * list.
 */
#include "app/startup/unused/DebugOptions.h"

#include <cmath>

#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/data/AvatarEquipData.h"
#include "app/avatar/motion/NetworkAvatarController.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/unused/Sequences.h"
#include "app/room/data/CharacterRoomDataManager.h"
#include "app/room/data/RoomDataManagerProvider.h"
#include "app/user/SignedIn.h"
#include "engine/core/AppStatic.h"
#include "engine/input/Input.h"
#include "engine/text/Terminal.h"

namespace Zorvan {

namespace {

std::string ActiveRoomId() {
  // Looked up anew on each read, so the panel follows a change of room.
  return RoomDataManagerProvider::GetManager<CharacterRoomDataManager>()->ActiveRoomId;
}

void CopyIds() {
  // Yields two JSON members without braces, such as "userId":"a","characterId":"b", ready to paste
  // into an object.
  Input::Current().SetClipboard("\"userId\":\"" + SignedIn::User().ID() + "\",\"characterId\":\"" +
                                SignedIn::Character().ID + "\"");
}

void LogAvatarItems() {
  // The avatar is optional and is dereferenced below, so without one nothing is logged.
  if (!SignedIn::Character().Avatar) return;
  const AvatarEquipData worn(*SignedIn::Character().Avatar);
  std::vector<std::int32_t> items;
  for (const AvatarEquipData::Equip& equip : worn.EquipItems) items.push_back(equip.Part.ItemId);
  std::string ids = ToCSV(items, ',');
  // The skin is held apart from the equipped items, so its id is appended after theirs.
  if (worn.Skin) ids += "," + std::to_string(worn.Skin->ItemId);
  Terminal::Tell(ids);
}

}  // namespace

DebugOptions& DebugOptions::Current() {
  static const AppStatic<DebugOptions> options;
  return *options;
}

void DebugOptions::SetCharacterSpeed() const {
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  // Without a player, or with one that lacks this controller, the call does nothing.
  auto* controller = player ? player->Get<NetworkAvatarController>() : nullptr;
  const auto thousandths = [](float speed) {
    // The controller takes whole thousandths, rounded down: 1.5 becomes 1500, and 1.2345 becomes
    // 1234.
    return static_cast<std::int32_t>(std::floor(speed * 1000));
  };
  // Running speed goes first, walking speed second; both are integers, so the compiler would not
  // notice a swap.
  if (controller) controller->SetSceneMoveSpeed(thousandths(RunningSpeed), thousandths(WorkSpeed));
}

// Each entry sets exactly one of Read, Run and Number, which tells what kind it is. In the
// character category the speeds have Sort 1 and the button that applies them has Sort 2, so they
// follow the plain entries, which keep 0.
std::vector<DebugOption> DebugOptions::Options() {
  const char* character = "キャラクター";
  const char* server = "サーバー関連";
  return {{.Category = character,
           .DisplayName = "コード",
           .Read = [] { return std::to_string(SignedIn::Character().Code); }},
          {.Category = character,
           .DisplayName = "UserID",
           .Read = [] { return SignedIn::User().ID(); }},
          {.Category = character,
           .DisplayName = "CharacterID",
           .Read = [] { return SignedIn::Character().ID; }},
          {.Category = character, .DisplayName = "RoomId", .Read = ActiveRoomId},
          {.Category = character, .DisplayName = "Copy To Clipboard", .Run = CopyIds},
          {.Category = character,
           .DisplayName = "アバターアイテムidリストアップ",
           .Run = LogAvatarItems},
          {.Category = character,
           .DisplayName = "歩き速度(デフォルト1.5)",
           .Number = &WorkSpeed,
           .Sort = 1},
          {.Category = character,
           .DisplayName = "走り速度(デフォルト5)",
           .Number = &RunningSpeed,
           .Sort = 1},
          {.Category = character,
           .DisplayName = "速度反映",
           .Run = [this] { SetCharacterSpeed(); },
           .Sort = 2},
          {.Category = server,
           .DisplayName = "接続先環境",
           .Read = [] { return ZorvanServiceSettings::Current().EnvironmentName; }},
          {.Category = server,
           .DisplayName = "APIサーバーアドレス",
           .Read = [] { return ZorvanServiceSettings::Current().APIUrl; },
           .Sort = 1}};
}

}  // namespace Zorvan
