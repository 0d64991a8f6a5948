#pragma once

#include <set>
#include <string>

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/AreaTables.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

struct MasterAreaPortal;
struct MasterAreaPromo;
struct MasterLiveRoom;
struct MasterNpc;
struct MasterSpawnPoint;
struct MasterTalkTheme;
struct MasterWebviewDisplay;

class MasterAreaController : public MasterController<MasterArea> {
 public:
  using MasterController::MasterController;

  Rows<const MasterArea*> GetRecordsByWorldId(int32_t worldId) const;
  const MasterArea* TryGetRecordBySpawnPointGroup(int32_t spawnPointGroupId) const;
  const MasterArea* GetRecordBySpawnPointGroup(int32_t spawnPointGroupId) const {
    return TryGetRecordBySpawnPointGroup(spawnPointGroupId);
  }

  Rows<String> GetAssetKeysOnAreaTransition(const MasterArea& area) const override;
  Rows<String> GetAllAssetKeys() const override;
};

struct MasterAreaExtensions {
  static const String& LocalizedName(const MasterArea& area) {
    return Localized(area.Name, area.NameEn);
  }
  static const String& GetAssetKeys(const MasterArea& area) { return area.AreaMotionButtonAssetId; }
  static const MasterWorld* GetWorld(const MasterArea& area);
  static bool IsCity(const MasterArea& area) { return area.Type == EnumAreaType::CITY; }
  static bool IsKaraokeArea(const MasterArea& area);
  // Up to CloseAt, which is no longer open.
  static bool IsOpen(const MasterArea& area);
  // The live room that the area is, while that is open.
  static const MasterLiveRoom* GetLiveRoom(const MasterArea& area);
  static bool IsLiveRoom(const MasterArea& area) { return GetLiveRoom(area) != nullptr; }

  // --- Ways in and out.
  static Rows<const MasterSpawnPoint*> GetSpawnPoints(const MasterArea& area);
  // Those that stand in it and are not over, also those still to come.
  static Rows<const MasterAreaPortal*> GetAreaPortalsWhereIsOpen(const MasterArea& area);
  // Those that lead into it, wherever they stand.
  static Rows<const MasterAreaPortal*> GetEntranceAreaPortals(const MasterArea& area);
  // A portal in a city area from which at most `depth` portals in a row lead here.
  static const MasterAreaPortal* GetEntranceAreaPortalInCity(const MasterArea& area, int depth = 10,
                                                             std::set<int32_t>* exclude = nullptr);
  static bool HasEntranceAreaPortalInCity(const MasterArea& area, int depth = 1) {
    return GetEntranceAreaPortalInCity(area, depth) != nullptr;
  }
  static bool CanReachFromCity(const MasterArea& area);
  // The origin for an area without a way in, or without spawn points.
  static Vector3 GetEntranceWorldPosition(const MasterArea& area);
  static Vector3 GetCenterWorldPosition(const MasterArea& area);

  // --- What there is in it now. A live room has what its style gives it.
  static std::string GetBgmKey(const MasterArea& area);
  static std::string GetAmbientKey(const MasterArea& area);
  static Rows<const MasterAreaAsset*> GetAreaAssets(const MasterArea& area);
  static Rows<const MasterAreaAsset*> GetAreaAssetsForCurrentDateTime(const MasterArea& area);
  static std::vector<std::string> GetAreaAssetIdsForCurrentDateTime(const MasterArea& area);
  static std::vector<const MasterTalkTheme*> GetTalkThemeWhereIsOpen(const MasterArea& area);
  static std::vector<const MasterWebviewDisplay*> GetWebviewDisplayWhereIsOpen(
      const MasterArea& area);
  // Its NPCs, drawn anew at every walk.
  static Rows<const MasterNpc*> GetRandomSelected(const MasterArea& area);
  static Rows<const MasterAreaPromo*> GetCurrentPromos(const MasterArea& area);

  static std::string GetDebugNaviTargetText(const MasterArea& area);
  // "<label>:name <worldLabel>:world's name", for the debug lines of what stands in an area.
  static std::string ToPlaceText(const MasterArea* area, std::string_view label = "area",
                                 std::string_view worldLabel = "world");
};

}  // namespace Zorvan
