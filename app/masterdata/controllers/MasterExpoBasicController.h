#pragma once

#include <string>
#include <string_view>

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/Term.h"
#include "app/masterdata/tables/ExpoTables.h"

namespace Zorvan {

// The settings of the Expo, each under its name. Numbers that are missing or unreadable are 0, and
// texts are empty.
class MasterExpoBasicController : public MasterController<MasterExpoBasic> {
 public:
  using MasterController::MasterController;

  // Of several rows with that name, the first.
  std::string GetText(std::string_view key) const;

  // Never opens, unless both ends are there.
  Term GetOpenTerm() const;

  std::int32_t GetExpoTutorialAreaId() const { return GetNumber("expo_tutorial_area"); }
  std::int32_t GetExpoShipAreaId() const { return GetNumber("expo_ship_area"); }
  std::int32_t GetExpoTutorialStartSpawnPointId() const {
    return GetNumber("expo_tutorial_start_spawn_point");
  }
  std::int32_t GetExpoTutorialEndSpawnPointId() const {
    return GetNumber("expo_tutorial_end_spawn_point");
  }
  std::int32_t GetExpoTutorialReEndSpawnPointId() const {
    return GetNumber("expo_tutorial_re_experience_spawn_point");
  }
  std::int32_t GetExpoSpawnPointId() const { return GetNumber("expo_spawn_point"); }

  // The binder is the item that the Expo's stamp card stands for.
  std::int32_t GetExpoTutorialStampCardItemId() const {
    return GetNumber("expo_tutorial_stamp_card_item");
  }
  std::int32_t GetExpoTicketItemId() const { return GetNumber("expo_ticket_item_id"); }

  std::string GetTutorialMovieAssetId() const;
  std::string GetStampNpcFlagName() const { return GetText("expo_tutorial_stamp_npc_flag_name"); }
  std::string GetReportRewardUrl() const { return GetText("expo_report_binder_reward_url"); }
  // Of the language alone: without its row there is none.
  std::string GetDeepLinkDialogMessage() const;

 private:
  std::int32_t GetNumber(std::string_view key) const;
};

}  // namespace Zorvan
