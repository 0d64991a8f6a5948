#pragma once

#include <memory>
#include <utility>

#include "app/masterdata/tables/AreaTables.h"
#include "app/masterdata/tables/AvatarPartTables.h"
#include "app/masterdata/tables/AvatarTables.h"
#include "app/masterdata/tables/BuildingTables.h"
#include "app/masterdata/tables/CampaignTables.h"
#include "app/masterdata/tables/DisplayTables.h"
#include "app/masterdata/tables/EmoteTables.h"
#include "app/masterdata/tables/ExchangeTables.h"
#include "app/masterdata/tables/ExpoTables.h"
#include "app/masterdata/tables/GiftTables.h"
#include "app/masterdata/tables/HalloweenTables.h"
#include "app/masterdata/tables/ItemTables.h"
#include "app/masterdata/tables/KaraokeTables.h"
#include "app/masterdata/tables/LiveTables.h"
#include "app/masterdata/tables/LiverTables.h"
#include "app/masterdata/tables/MapTables.h"
#include "app/masterdata/tables/MotionTables.h"
#include "app/masterdata/tables/NpcTables.h"
#include "app/masterdata/tables/PlaceTables.h"
#include "app/masterdata/tables/PortalTables.h"
#include "app/masterdata/tables/PromotionTables.h"
#include "app/masterdata/tables/RewardTables.h"
#include "app/masterdata/tables/RiddleRoomTables.h"
#include "app/masterdata/tables/RoomTables.h"
#include "app/masterdata/tables/SoundTables.h"
#include "app/masterdata/tables/StreamRoomTables.h"
#include "app/masterdata/tables/TalkThemeTables.h"
#include "app/masterdata/tables/TextTables.h"
#include "app/masterdata/tables/TipTables.h"

namespace Zorvan {

class TextArena;

// One download of the master data: a list for each table, absent where the server sent none. What
// touches all tables stands in the source file: it would weigh on every file that uses one of them.
struct AllMasterdata {
  AllMasterdata();
  // Only these tables:  AllMasterdata{List<MasterArea>{…}, List<MasterWorld>{…}}
  template <class... T>
    requires(sizeof...(T) > 0)
  AllMasterdata(List<T>... lists) : AllMasterdata() {
    (Set(std::move(lists)), ...);
  }
  AllMasterdata(const AllMasterdata& other);
  AllMasterdata(AllMasterdata&& other) noexcept;
  AllMasterdata& operator=(const AllMasterdata& other);
  AllMasterdata& operator=(AllMasterdata&& other) noexcept;
  ~AllMasterdata();

#define TABLE(list, record, table) List<::Zorvan::record> list;
#define DROPPED_TABLE(list, record) List<::Zorvan::record> list;
#include "app/masterdata/Tables.inc"

  // The characters of all texts that were read into the lists.
  std::shared_ptr<TextArena> Texts;

#define TABLE(list, record, table) \
  void Set(List<::Zorvan::record> rows) { list = std::move(rows); }
#define DROPPED_TABLE(list, record) TABLE(list, record, )
#include "app/masterdata/Tables.inc"

  static const RecordInfo& Info();
  friend bool operator==(const AllMasterdata& a, const AllMasterdata& b) {
    return Info().Equal(&a, &b);
  }
};

}  // namespace Zorvan
