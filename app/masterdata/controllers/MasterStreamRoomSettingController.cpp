/*
 * Finds the room styles a player may use and resolves the ids in a style row into rows of other
 * tables. The player query starts from the styles of room type OTHERS, keeps those with a live
 * room that the player's liver rank allows, and sorts them through the same extension functions
 * that other callers use. The lookups go through the current MasterDataManager on each call and
 * keep nothing between calls.
 */
#include "app/masterdata/controllers/MasterStreamRoomSettingController.h"

#include <stdexcept>

#include "app/core/PlayerDataManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAmbientController.h"
#include "app/masterdata/controllers/MasterAreaPortalController.h"
#include "app/masterdata/controllers/MasterBgmController.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"
#include "app/masterdata/controllers/MasterLiverRankController.h"
#include "app/masterdata/controllers/MasterNpcController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/masterdata/controllers/MasterTalkThemeController.h"
#include "app/masterdata/controllers/MasterWebviewDisplayController.h"

namespace Zorvan {

namespace {

// Drops null lookups and keeps the order of the rest. Callers must name T, because it cannot be
// deduced from a braced list.
template <class T>
std::vector<const T*> ThoseThatExist(std::vector<const T*> rows) {
  std::erase(rows, nullptr);
  return rows;
}

}  // namespace

Rows<const MasterStreamRoomSetting*>
MasterStreamRoomSettingController::GetRecordsWhereUsableLiveRoomInMyLiverRank() const {
  using Styles = MasterStreamRoomSettingExtensions;
  const MasterLiverRank* rank = PlayerDataManager::Current().LiverRank();
  // The id list is built once and owned by the lambda, and the filter below copies that lambda, so
  // the predicates hold no reference to locals of this function.
  const auto isAllowed =
      [ids = MasterLiverRankExtensions::GetLiveRoomIds(rank).ToList()](const MasterLiveRoom* room) {
        return std::ranges::count(ids, room->Id) > 0;
      };
  return GetRecordsByRoomType(EnumStreamRoomSettingRoomType::OTHERS)
      .Where([isAllowed](const auto* style) {
        // One allowed room is enough. With allowed ids 3 and 7, a style with rooms 5 and 7 passes
        // because of 7, yet sorts under 5, as the sort looks at all its rooms. This filter also
        // guards the sort, since GetMinimumLiveRoomId throws for a style without rooms.
        return Styles::GetLiveRooms(*style).Where(isAllowed).Any();
      })
      .OrderBy([](const auto* style) { return Styles::GetMinimumLiveRoomId(*style); });
}

Rows<const MasterLiveRoom*> MasterStreamRoomSettingExtensions::GetLiveRooms(Style style) {
  return MasterDataManager::Current().LiveRoom->GetRecordsByStreamRoomSettingId(style.Id);
}

int32_t MasterStreamRoomSettingExtensions::GetMinimumLiveRoomId(Style style) {
  // Sorting by Id first makes the first row the smallest, whatever order the table has.
  const MasterLiveRoom* first = GetLiveRooms(style).OrderBy(&MasterLiveRoom::Id).FirstOrNone();
  if (!first) throw std::logic_error("no live room has this style");
  return first->Id;
}

const MasterSpawnPoint* MasterStreamRoomSettingExtensions::GetSpawnPoint(Style style) {
  return MasterDataManager::Current().SpawnPoint->GetRecordById(style.SpawnPointId);
}

const MasterAreaPortal* MasterStreamRoomSettingExtensions::GetExitAreaPortal(Style style) {
  return MasterDataManager::Current().AreaPortal->GetRecordById(style.ExitAreaPortalId);
}

const MasterBgm* MasterStreamRoomSettingExtensions::GetBgm(Style style) {
  return MasterDataManager::Current().Bgm->GetRecordById(style.BgmId);
}

const MasterAmbient* MasterStreamRoomSettingExtensions::GetAmbient(Style style) {
  return MasterDataManager::Current().Ambient->GetRecordById(style.AmbientId);
}

const MasterTalkTheme* MasterStreamRoomSettingExtensions::GetTalkTheme(Style style) {
  return MasterDataManager::Current().TalkTheme->GetRecordById(style.TalkThemesId);
}

std::vector<const MasterTalkTheme*> MasterStreamRoomSettingExtensions::GetTalkThemes(Style style) {
  // Holds one theme or is empty, so callers can loop without a null check.
  return ThoseThatExist<MasterTalkTheme>({GetTalkTheme(style)});
}

const MasterWebviewDisplay* MasterStreamRoomSettingExtensions::GetWebviewDisplay1(Style style) {
  return MasterDataManager::Current().WebviewDisplay->GetRecordById(style.WebviewDisplay1);
}

const MasterWebviewDisplay* MasterStreamRoomSettingExtensions::GetWebviewDisplay2(Style style) {
  return MasterDataManager::Current().WebviewDisplay->GetRecordById(style.WebviewDisplay2);
}

std::vector<const MasterWebviewDisplay*> MasterStreamRoomSettingExtensions::GetWebviewDisplays(
    Style style) {
  // Display 1 stays ahead of display 2. If only the second exists it moves to index 0, so an index
  // does not tell which column a display came from.
  return ThoseThatExist<MasterWebviewDisplay>(
      {GetWebviewDisplay1(style), GetWebviewDisplay2(style)});
}

const MasterNpc* MasterStreamRoomSettingExtensions::GetShopNpc(Style style) {
  return MasterDataManager::Current().Npc->GetRecordById(style.ShopNpcId);
}

}  // namespace Zorvan
