/*
 * Answers questions about an area by following its ids into the other master tables. An open live
 * room is found through GetLiveRoom, and StyleOf leads on to its style, which fills in, adds to or
 * replaces what the area's own rows give. Ways in are searched backwards: from the area's spawn
 * points to the portals that lead to them, and on to the areas where those portals stand. All
 * tables are reached through MasterDataManager::Current(), so the master data has to be there
 * before these are called.
 */
#include "app/core/util/DateTimeExtension.h"
#include "app/core/util/StringExtensions.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAmbientController.h"
#include "app/masterdata/controllers/MasterAreaAssetController.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterAreaPortalController.h"
#include "app/masterdata/controllers/MasterAreaPromoController.h"
#include "app/masterdata/controllers/MasterBgmController.h"
#include "app/masterdata/controllers/MasterExpoBasicController.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"
#include "app/masterdata/controllers/MasterNpcController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/masterdata/controllers/MasterStreamRoomSettingController.h"
#include "app/masterdata/controllers/MasterTalkThemeController.h"
#include "app/masterdata/controllers/MasterWebviewDisplayController.h"
#include "app/masterdata/controllers/MasterWorldController.h"
#include "engine/math/Random.h"

namespace Zorvan {

namespace {

using Styles = MasterStreamRoomSettingExtensions;

// Null for an area that is not an open live room as well as for a room without a setting; callers
// treat both as having no style.
const MasterStreamRoomSetting* StyleOf(const MasterArea& area) {
  const MasterLiveRoom* room = MasterAreaExtensions::GetLiveRoom(area);
  return room ? MasterLiveRoomExtensions::GetStreamRoomSetting(*room) : nullptr;
}

// An area tells when it closes; when those of the Expo open, its settings tell.
bool HasOpened(const MasterArea& area) {
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterArea* expo =
      master.TryGetAreaRecordBySpawnPointId(master.ExpoBasic->GetExpoSpawnPointId());
  // The Expo's areas are known by sharing a world with the area of its spawn point. An area of
  // another world counts as opened, and so does every area when no Expo area is found.
  return !expo || expo->WorldId != area.WorldId ||
         master.ExpoBasic->GetOpenTerm().OpenAt <= ServerDateTime::Now();
}

}  // namespace

const MasterWorld* MasterAreaExtensions::GetWorld(const MasterArea& area) {
  // WorldId is kept as a Decimal, while records are looked up by a plain integer id.
  return MasterDataManager::Current().World->GetRecordById(area.WorldId.ToInt32());
}

bool MasterAreaExtensions::IsKaraokeArea(const MasterArea& area) {
  return area.Type == EnumAreaType::KARAOKE_FRONT || area.Type == EnumAreaType::KARAOKE_ROOM ||
         area.Type == EnumAreaType::KARAOKE_ARCHIVE_ROOM;
}

bool MasterAreaExtensions::IsOpen(const MasterArea& area) {
  // Without a CloseAt the area is open straight away, and the Expo's opening term is not asked.
  return !area.CloseAt || (ServerDateTime::Now() < *area.CloseAt && HasOpened(area));
}

const MasterLiveRoom* MasterAreaExtensions::GetLiveRoom(const MasterArea& area) {
  return MasterDataManager::Current().LiveRoom->GetRecordsByLiveRoomAreaIdWhereIsOpen(area.Id);
}

Rows<const MasterSpawnPoint*> MasterAreaExtensions::GetSpawnPoints(const MasterArea& area) {
  return MasterDataManager::Current().SpawnPoint->GetRecordsByGroup(area.SpawnPointGroupId);
}

Rows<const MasterAreaPortal*> MasterAreaExtensions::GetAreaPortalsWhereIsOpen(
    const MasterArea& area) {
  // Group 0 means that the area has no portals; without this check the lookup would go on with 0
  // as if it were a real group.
  if (area.AreaWarpGateGroupId == 0) return {};
  return MasterDataManager::Current()
      .AreaPortal->GetRecordsByGroup(area.AreaWarpGateGroupId)
      .Where([](const MasterAreaPortal* portal) { return !OpenTermExtension::IsClose(*portal); });
}

Rows<const MasterAreaPortal*> MasterAreaExtensions::GetEntranceAreaPortals(const MasterArea& area) {
  std::set<int32_t> ids;
  // A portal leads into the area when its SpawnPointId is one of these. The set is then moved into
  // the rows, so they do not depend on this local.
  for (const MasterSpawnPoint* point : GetSpawnPoints(area)) ids.insert(point->Id);
  return MasterDataManager::Current().AreaPortal->GetRecordsBySpawnPointIds(std::move(ids));
}

const MasterAreaPortal* MasterAreaExtensions::GetEntranceAreaPortalInCity(
    const MasterArea& area, int depth, std::set<int32_t>* exclude) {
  // Each step back uses up one of `depth`: with 1 only portals that stand in a city area count,
  // with 2 there may be one area in between. A city area needs no way in and gets null.
  if (depth < 1 || IsCity(area)) return nullptr;
  std::set<int32_t> visited;
  if (!exclude) exclude = &visited;
  // Areas are remembered by their gate group, in one set that all the nested calls share. Two
  // areas with portals to each other would otherwise be searched in turn until the depth runs out.
  exclude->insert(area.AreaWarpGateGroupId);

  std::vector<const MasterArea*> areasBefore;
  for (const MasterAreaPortal* portal : GetEntranceAreaPortals(area)) {
    const MasterArea* from = MasterAreaPortalExtensions::GetArea(*portal);
    if (!from || exclude->contains(portal->GroupId)) continue;
    if (IsCity(*from)) return portal;
    // Put off until all portals here have been seen, so that one straight from the city wins over
    // a longer way.
    areasBefore.push_back(from);
  }
  for (const MasterArea* from : areasBefore) {
    // The portal handed up is the one that stands in the city, not the last one before this area.
    // Each area is followed to its end before the next, so the way found need not be the shortest.
    if (const auto* portal = GetEntranceAreaPortalInCity(*from, depth - 1, exclude)) return portal;
  }
  return nullptr;
}

bool MasterAreaExtensions::CanReachFromCity(const MasterArea& area) {
  // An open live room counts as reachable without any portal search.
  return IsCity(area) || IsLiveRoom(area) || GetEntranceAreaPortalInCity(area);
}

Vector3 MasterAreaExtensions::GetEntranceWorldPosition(const MasterArea& area) {
  // A live room knows its own entrance, so the search through the portals is left out for it.
  if (const MasterLiveRoom* room = GetLiveRoom(area)) {
    return MasterLiveRoomExtensions::EntrancePortalWorldPosition(*room);
  }
  const MasterAreaPortal* portal = GetEntranceAreaPortalInCity(area);
  return portal ? MasterAreaPortalExtensions::WorldPosition(*portal) : Vector3();
}

Vector3 MasterAreaExtensions::GetCenterWorldPosition(const MasterArea& area) {
  const auto points = GetSpawnPoints(area).ToList();
  Vector3 sum;
  for (const auto* point : points) sum = sum + MasterSpawnPointExtensions::WorldPosition(*point);
  // The mean of the spawn points: (0, 0, 0) and (10, 0, 4) give (5, 0, 2). Without points the sum
  // is returned as it is, which avoids dividing by zero.
  return points.empty() ? sum : sum / static_cast<float>(points.size());
}

std::string MasterAreaExtensions::GetBgmKey(const MasterArea& area) {
  const MasterBgm* bgm =
      MasterDataManager::Current().Bgm->GetCurrentRecordByGroupId(area.BgmGroupId.value_or(0));
  // The area's own music comes first; the style is looked up only when there is none at the
  // moment.
  if (const auto* style = bgm ? nullptr : StyleOf(area)) bgm = Styles::GetBgm(*style);
  return bgm ? bgm->Key.Str() : "";
}

std::string MasterAreaExtensions::GetAmbientKey(const MasterArea& area) {
  const MasterAmbient* sound = MasterDataManager::Current().Ambient->GetCurrentRecordByGroupId(
      area.AmbientGroupId.value_or(0));
  // The same order as for the music: the area's own sound, then that of the style, then an empty
  // key.
  if (const auto* style = sound ? nullptr : StyleOf(area)) sound = Styles::GetAmbient(*style);
  return sound ? sound->Key.Str() : "";
}

Rows<const MasterAreaAsset*> MasterAreaExtensions::GetAreaAssets(const MasterArea& area) {
  return MasterDataManager::Current().AreaAsset->GetRecordsByGroup(area.AreaAssetGroupId);
}

Rows<const MasterAreaAsset*> MasterAreaExtensions::GetAreaAssetsForCurrentDateTime(
    const MasterArea& area) {
  const auto current = GetAreaAssets(area).Where(OpenTermExtension::WhenOpen);
  // Day or night is decided when the rows are walked, not here, so rows that are kept until
  // evening then give the assets for the night.
  return Rows<const MasterAreaAsset*>([current](const auto& visitor) {
    using Type = MasterAreaAssetController::Type;
    Type type = DateTimeExtension::IsDayTime(ServerDateTime::Now()) ? Type::Daytime : Type::Night;
    // A single open asset of type None switches the whole choice: with one None and one Daytime
    // asset open at noon, only the None one is given.
    if (current.Where(&MasterAreaAsset::Type, Type::None).Any()) type = Type::None;
    current.Where(&MasterAreaAsset::Type, type).Walk(visitor);
  });
}

std::vector<std::string> MasterAreaExtensions::GetAreaAssetIdsForCurrentDateTime(
    const MasterArea& area) {
  std::vector<std::string> ids;
  for (const auto* asset : GetAreaAssetsForCurrentDateTime(area)) ids.push_back(asset->AssetId);
  // The style's asset joins those of the area and does not replace them.
  if (const auto* style = StyleOf(area)) ids.push_back(style->AssetId);
  return ids;
}

std::vector<const MasterTalkTheme*> MasterAreaExtensions::GetTalkThemeWhereIsOpen(
    const MasterArea& area) {
  // Here the style goes first, unlike for the sounds: its themes replace the area's own even when
  // it has none.
  if (const auto* style = StyleOf(area)) return Styles::GetTalkThemes(*style);
  return MasterDataManager::Current()
      .TalkTheme->GetRecordsByAreaId(area.Id)
      .Where(OpenTermExtension::WhenOpen)
      .ToList();
}

std::vector<const MasterWebviewDisplay*> MasterAreaExtensions::GetWebviewDisplayWhereIsOpen(
    const MasterArea& area) {
  // As with the themes, a style's displays are given in place of the area's own, not together with
  // them.
  if (const auto* style = StyleOf(area)) return Styles::GetWebviewDisplays(*style);
  return MasterDataManager::Current()
      .WebviewDisplay->GetRecordsByAreaId(area.Id)
      .Where(OpenTermExtension::WhenOpen)
      .ToList();
}

Rows<const MasterNpc*> MasterAreaExtensions::GetRandomSelected(const MasterArea& area) {
  // The area is copied into the rows, because it is read again at each walk and the caller's may
  // be gone by then.
  return Rows<const MasterNpc*>([area](const auto& visitor) {
    for (const MasterNpc* npc : MasterDataManager::Current().Npc->GetRecordsByAreaId(area.Id)) {
      // Each open NPC gets a draw of its own, so one being there says nothing about the next. The
      // higher its Rate, the more often it appears; for a closed one nothing is drawn.
      const bool isThere = OpenTermExtension::IsOpen(*npc) && npc->Rate >= Random::Range(0, 101);
      // A visitor that answers false wants no more, so the walk ends here and the shop's NPC is
      // not offered either.
      if (isThere && !visitor(npc)) return;
    }
    const auto* style = StyleOf(area);
    // The shop's NPC comes last and without a draw, so it is there whatever its Rate.
    if (const auto* keeper = style ? Styles::GetShopNpc(*style) : nullptr) visitor(keeper);
  });
}

Rows<const MasterAreaPromo*> MasterAreaExtensions::GetCurrentPromos(const MasterArea& area) {
  return MasterDataManager::Current().AreaPromo->GetCurrentRecordsByAreaId(area.Id);
}

std::string MasterAreaExtensions::GetDebugNaviTargetText(const MasterArea& area) {
  // A city area is described by its centre, since the entrance search below gives null for it.
  if (IsCity(area)) {
    return StringExtensions::Format(
        "area id:{0} {1} centerPosition:{2}",
        {area.Id, ToPlaceText(&area, "name"), Placement::ToText(GetCenterWorldPosition(area))});
  }
  if (const auto* room = GetLiveRoom(area))
    return MasterLiveRoomExtensions::ToEntranceShortText(room);
  const MasterAreaPortal* portal = GetEntranceAreaPortalInCity(area);
  // The text is Japanese for "none", shown when no city portal is found within the default ten
  // steps.
  return portal ? MasterAreaPortalExtensions::ToShortText(portal) : "なし";
}

std::string MasterAreaExtensions::ToPlaceText(const MasterArea* area, std::string_view label,
                                              std::string_view worldLabel) {
  // Missing records leave their names empty but keep the labels: a null area gives "area: world:"
  // with the default ones.
  const MasterWorld* world = area ? GetWorld(*area) : nullptr;
  return std::string(label) + ":" + (area ? LocalizedName(*area).Str() : "") + " " +
         std::string(worldLabel) + ":" + (world ? world->TransportName.Str() : "");
}

}  // namespace Zorvan
