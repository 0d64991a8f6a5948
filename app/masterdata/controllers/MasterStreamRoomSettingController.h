/*
 * Declares the query for room styles and the helpers that read one style row. The controller
 * selects rows, and the extension functions take such a row and follow its ids to sounds, portals,
 * displays and characters.
 */
#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/StreamRoomTables.h"

namespace Zorvan {

// Forward declarations are enough here because the signatures use only pointers to these types.
// Code that reads their fields must include the matching table header itself.
struct MasterAmbient;
struct MasterAreaPortal;
struct MasterBgm;
struct MasterLiveRoom;
struct MasterNpc;
struct MasterSpawnPoint;
struct MasterTalkTheme;
struct MasterWebviewDisplay;

// The styles that a place to stream from can take.
class MasterStreamRoomSettingController : public MasterController<MasterStreamRoomSetting> {
 public:
  using MasterController::MasterController;

  Rows<const MasterStreamRoomSetting*> GetRecordsByRoomType(
      EnumStreamRoomSettingRoomType roomType) const {
    return Data().Where(&MasterStreamRoomSetting::RoomType, roomType);
  }
  // Open or not, by their smallest live room.
  Rows<const MasterStreamRoomSetting*> GetRecordsWhereUsableLiveRoomInMyLiverRank() const;
};

struct MasterStreamRoomSettingExtensions {
  using Style = const MasterStreamRoomSetting&;

  static const String& LocalizedName(Style style) { return Localized(style.Name, style.NameEn); }
  static Rows<const MasterLiveRoom*> GetLiveRooms(Style style);
  // Throws for a style without live rooms.
  static int32_t GetMinimumLiveRoomId(Style style);
  // An id of 0 stands for no shop. This tests the column only, so GetShopNpc still has to be
  // checked for null.
  static bool HasShop(Style style) { return style.ShopNpcId != 0; }
  // A style has a roulette when it names a talk theme, whose texts are what the roulette stops on.
  static bool HasRoulette(Style style) { return style.TalkThemesId != 0; }

  // The single-row getters pass the lookup result on unchecked, so test it for null before use.
  static const MasterSpawnPoint* GetSpawnPoint(Style style);
  static const MasterAreaPortal* GetExitAreaPortal(Style style);
  static const MasterBgm* GetBgm(Style style);
  static const MasterAmbient* GetAmbient(Style style);
  static const MasterTalkTheme* GetTalkTheme(Style style);
  static std::vector<const MasterTalkTheme*> GetTalkThemes(Style style);
  static const MasterWebviewDisplay* GetWebviewDisplay1(Style style);
  static const MasterWebviewDisplay* GetWebviewDisplay2(Style style);
  static std::vector<const MasterWebviewDisplay*> GetWebviewDisplays(Style style);
  static const MasterNpc* GetShopNpc(Style style);
  // Always one, which is none without a shop.
  static std::vector<const MasterNpc*> GetShopNpcs(Style style) { return {GetShopNpc(style)}; }
};

}  // namespace Zorvan
