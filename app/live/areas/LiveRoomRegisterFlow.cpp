/*
 * Runs the steps of taking a place to stream from and of giving it up, with dialogs and server
 * requests in a fixed order. AutoSelectRegister lets GetAutoSelectRegisterRequest find a place,
 * which tries the live rooms and falls back on ChooseInBuildingAsync, and hands the result to
 * Register. Register and Unregister both ask first, then send the request, then report. An
 * exception from a request skips the steps after it.
 */
#include "app/live/areas/LiveRoomRegisterFlow.h"

#include <algorithm>

#include "app/api/facade/NetworkClientArea.h"
#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/liver/LiverLiveRoomRecords.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/util/CollectionExtensions.h"
#include "app/live/areas/LiveRoomRegisterDialogUtil.h"
#include "app/live/areas/LiveSettingUtil.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBuildingController.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"
#include "app/masterdata/controllers/MasterLiverRankController.h"
#include "app/masterdata/controllers/MasterStreamRoomSettingController.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/room/data/LiverCustomRoomDataManager.h"
#include "app/room/data/RoomDataManagerProvider.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "app/world/livers/LiveRoomAreaMoveUtil.h"

namespace Zorvan {

namespace {

// With the performer's own room or, as often, in one of the styles.
Task<std::optional<LiverLiveRoomSetRequest>> ChooseInBuildingAsync(CancelToken token) {
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterBuilding* building = master.Building->GetMinimumIdOpenRecord();
  // Without an open building there is no fallback left, and the automatic choice ends with
  // nothing.
  if (!building) co_return std::nullopt;
  const auto ownRooms = RoomDataManagerProvider::GetManager<LiverCustomRoomDataManager>();
  // The returned list isn't used; the await comes first because ActiveRoomId is read below.
  co_await ownRooms->GetRoomListAsync(token);
  const auto* style =
      GetRandom(master.StreamRoomSetting
                    ->GetRecordsByRoomType(EnumStreamRoomSettingRoomType::ZIDEZ_BUILDING)
                    .ToList());
  // Of the hundred possible draws fifty are even, so each outcome has the same chance: 42 favours
  // the own room, 7 a style.
  const bool isEven = std::uniform_int_distribution(0, 99)(App::Current().Random()) % 2 == 0;
  // The own room is also taken on an odd draw when there is no style. Without an active room the
  // draw doesn't matter and a style is used.
  if (!ownRooms->ActiveRoomId.empty() && (isEven || !style))
    co_return LiverLiveRoomSetRequest{.MasterBuildingId = building->Id,
                                      .LiverCustomRoomId = ownRooms->ActiveRoomId};
  if (!style) co_return std::nullopt;
  co_return LiverLiveRoomSetRequest{.MasterBuildingId = building->Id,
                                    .MasterStreamRoomSettingId = style->Id};
}

// Whoever wants another style gives up the room that they are in, and mostly gets the same one.
bool IsHere(const LiverLiveRoomSetResponse& place) {
  // One match is enough, by area or by room in a building. Presence is tested before the ids are
  // read, so a missing area or room just counts as no match.
  const Box<MasterArea>& area = PlayerDataManager::Current().CurrentArea();
  const Box<BuildingArea>& room = PlayerDataManager::Current().CurrentBuildingArea();
  return (area && area->Id == place.MasterAreaId) ||
         (room && place.BuildingArea && room->Id == place.BuildingArea->Id);
}

}  // namespace

Task<std::optional<LiverLiveRoomSetRequest>> LiveRoomRegisterFlow::GetAutoSelectRegisterRequest(
    CancelToken token) {
  // Sorted by id, because the loop below returns the first room that fits.
  const auto rooms = MasterDataManager::Current()
                         .LiveRoom->GetRecordsWhereIsOpen()
                         .OrderBy(&MasterLiveRoom::Id)
                         .ToList();
  const auto allowed =
      MasterLiverRankExtensions::GetLiveRoomIds(SignedIn::Character().LiverRank()).ToList();
  // Areas of all open rooms are sent, whatever the rank allows; the rank is applied afterwards.
  std::vector<std::int32_t> areaIds;
  for (const MasterLiveRoom* room : rooms) areaIds.push_back(room->LiveRoomAreaId);
  const List<std::int32_t> inUse = co_await NetworkClientArea::Current().GetInUseAreaIdsAsync(
      std::move(areaIds), RequestLevel::Transparent, token);
  for (const MasterLiveRoom* room : rooms) {
    // Two kinds of id are compared: the rank lists room ids, the server area ids. With rooms 7 and
    // 8 allowed, in areas 20 and 21, and area 20 in use, room 7 is passed over and room 8 is
    // chosen.
    if (std::ranges::count(allowed, room->Id) && !std::ranges::count(inUse, room->LiveRoomAreaId))
      co_return LiverLiveRoomSetRequest{.LiveRoomId = room->Id};
  }
  co_return co_await ChooseInBuildingAsync(token);
}

Task<> LiveRoomRegisterFlow::AutoSelectRegister(CancelToken token) {
  // When nothing is found, this ends without a dialog.
  if (const auto request = co_await GetAutoSelectRegisterRequest(token))
    co_await Register(*request, token);
}

// The request is taken by value, so the coroutine keeps its own copy while it waits for dialogs
// and the server.
Task<> LiveRoomRegisterFlow::Register(LiverLiveRoomSetRequest request, CancelToken) {
  using Dialogs = LiveRoomRegisterDialogUtil;
  // Declining returns before anything is sent or changed.
  if (!(co_await Dialogs::OpenRoomUseRegisterConfirmDialog(request)).SelectOK) co_return;
  const auto response =
      co_await NetworkClientLiver::Current().RequestLiverLiveRoomSetAsync(request);
  // A stream from an earlier place has ended with that.
  UserSettings::Current().IsLiveStreamingState.Set(false);
  // The time is read after the server has answered, so the end that is shown counts from the
  // registration and not from the question.
  const auto answer = co_await Dialogs::OpenRoomUseRegisterCompleteDialog(
      request, response, LiveSettingUtil::CityTime());
  // With those that led here, but not the journey's own questions.
  MainSystem::Instance()->Dialog->CloseDialogAll();
  // Around her it still looks as it did, while her guests will see the new room.
  if (answer.clickedButton == VerticalButtonDialog::EButton::Button1 || IsHere(response))
    LiveRoomAreaMoveUtil::MoveArea(response);
}

// Held by value, as the last dialog still names the place after it has been given up.
Task<bool> LiveRoomRegisterFlow::Unregister(LiverLiveRoomGetResponse currentLiveRoom) {
  using Dialogs = LiveRoomRegisterDialogUtil;
  if (!(co_await Dialogs::OpenRoomUseFinishConfirmDialog(currentLiveRoom)).SelectOK)
    co_return false;
  // Sent without naming a place; the room passed in serves only the dialogs.
  co_await NetworkClientLiver::Current().RequestLiverLiveRoomUnSetAsync();
  co_await Dialogs::OpenRoomUseFinishCompleteDialog(currentLiveRoom);
  co_return true;
}

}  // namespace Zorvan
