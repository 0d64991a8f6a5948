/*
 * Fills a dialog with the looks a room can take and passes the tapped one on to
 * LiveAreaSelectDialog. Initialize stores the room type and starts LoadAsync, which lists the
 * performer's own custom rooms first and the master data styles after them. For the type OTHERS
 * those styles come from GetDataListForOthersAsync, which asks the server which areas are taken.
 * Each row calls back into OnSelectStyle.
 */
#include "app/live/areas/LiveAreaStyleSelectDialog.h"

#include <algorithm>

#include "app/api/facade/NetworkClientArea.h"
#include "app/live/LiveTexts.h"
#include "app/live/areas/LiveAreaSelectDialog.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"
#include "app/masterdata/controllers/MasterStreamRoomSettingController.h"
#include "app/room/data/LiverCustomRoomDataManager.h"
#include "app/room/data/RoomDataManagerProvider.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/buttons/RepeatButtonTapGuard.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void LiveAreaStyleSelectDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_titleText, Texts::StyleSelectText);
  LocalizedText::Show(_noUseableLiverRoomText, Texts::NoUseableLiverRoomText);
  LocalizedText::Show(_backButton->Label(), Texts::ReturnText);
  _backButton->AddClickWithAnimation([this] { Close(); }, Se::Back);
  // Both the list and the notice stay hidden until the load knows which of them applies.
  _liveAreaStyleScrollView->SetActive(false);
  _noUseableLiverRoomText->SetActive(false);
  // Must be set before LoadAsync starts, which picks its source by it.
  _roomType = argument.RoomType;
  LoadAsync().Forget();
}

Task<> LiveAreaStyleSelectDialog::LoadAsync() {
  const CancelToken token = LifeToken();
  const auto ownRooms = RoomDataManagerProvider::GetManager<LiverCustomRoomDataManager>();
  std::vector<Style> styles = co_await ownRooms->GetAllCustomRoomAreaStyleAsync(token);
  if (_roomType == EnumStreamRoomSettingRoomType::OTHERS) {
    for (Style& style : co_await GetDataListForOthersAsync(token))
      styles.push_back(std::move(style));
  } else {
    // Here no request is made: the styles are listed by rising id and passed as having an empty
    // room.
    for (const auto* setting :
         MasterDataManager::Current().StreamRoomSetting->GetRecordsByRoomType(_roomType).OrderBy(
             &MasterStreamRoomSetting::Id))
      styles.push_back(std::make_shared<LiveAreaStyleItemData>(*setting, true));
  }
  std::vector<LiveAreaStyleRow> rows;
  // The styles are moved out in this loop, so from here on only rows may be read.
  for (Style& style : styles)
    rows.push_back({std::move(style), {this, &LiveAreaStyleSelectDialog::OnSelectStyle}});
  // Visibility is settled before Refill, because rows is moved away there.
  _noUseableLiverRoomText->SetActive(rows.empty());
  _liveAreaStyleScrollView->SetActive(!rows.empty());
  _liveAreaStyleScrollView->Refill(std::move(rows));
}

// A style is free as long as one of its live rooms is.
Task<std::vector<LiveAreaStyleSelectDialog::Style>>
LiveAreaStyleSelectDialog::GetDataListForOthersAsync(CancelToken token) {
  const auto settings = MasterDataManager::Current()
                            .StreamRoomSetting->GetRecordsWhereUsableLiveRoomInMyLiverRank()
                            .ToList();
  // The areas of all settings are collected first, so that one request answers for every style.
  std::vector<std::int32_t> areaIds;
  for (const auto* setting : settings) {
    for (const MasterLiveRoom* room : MasterStreamRoomSettingExtensions::GetLiveRooms(*setting))
      areaIds.push_back(room->LiveRoomAreaId);
  }
  const List<std::int32_t> inUse = co_await NetworkClientArea::Current().GetInUseAreaIdsAsync(
      std::move(areaIds), RequestLevel::Transparent, token);
  token.ThrowIfCanceled();
  std::vector<Style> styles;
  for (const auto* setting : settings) {
    // With rooms in areas 3 and 4 and only 3 in use, the style has an empty room; with both in
    // use, or with no rooms at all, it has none.
    const bool hasEmptyRoom = MasterStreamRoomSettingExtensions::GetLiveRooms(*setting)
                                  .Where([&](const MasterLiveRoom* room) {
                                    return !std::ranges::count(inUse, room->LiveRoomAreaId);
                                  })
                                  .Any();
    // A style without an empty room stays in the list, with the flag false.
    styles.push_back(std::make_shared<LiveAreaStyleItemData>(*setting, hasEmptyRoom));
  }
  co_return styles;
}

void LiveAreaStyleSelectDialog::OnSelectStyle(Style style) {
  if (!RepeatButtonTapGuard::CanTapNowAndUpdateLastTapAt()) return;
  LiveAreaSelectDialog::OpenForStyleAsync({.roomType = _roomType,
                                           .streamRoomSetting = style->StreamRoomSetting,
                                           .LiverCustomRoomId = style->LiverCustomRoomId})
      .Forget();
}

}  // namespace Zorvan
