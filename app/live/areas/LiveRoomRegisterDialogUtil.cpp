#include "app/live/areas/LiveRoomRegisterDialogUtil.h"

#include "app/api/ops/liver/LiverExtensions.h"
#include "app/api/ops/liver/LiverLiveRoomRecords.h"
#include "app/api/ops/liver/LiverPlace.h"
#include "app/core/util/StringExtensions.h"
#include "app/live/areas/LiveSettingUtil.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicTextController.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/text/LocalizedTextList.h"

namespace Zorvan {

namespace {

// By its key; the default is for a city without the text.
std::string Wording(const char* key, const char* defaultText) {
  return MasterDataManager::Current().BasicText->GetText(key, defaultText);
}

std::string NameOf(const MasterWorld* world) { return world ? world->Name.Str() : ""; }

}  // namespace

Task<OkCancelDialog::Result> LiveRoomRegisterDialogUtil::OpenRoomUseRegisterConfirmDialog(
    const LiverLiveRoomSetRequest& request) {
  return OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Title = Wording("CONFIRMATIONN_FACILITY_USE_TITLE", "利用登録確認"),
       .Message = StringExtensions::Format(
           Wording("CONFIRMATION_FACILITY_USE_TEXT",
                   "<b>{0} {1}</b>\nの利用登録を行いますか？\n\n配信エリアは最大で\n<b>{2}</b>\n"
                   "までご利用いただけます。"),
           {NameOf(GetWorld(request)), GetName(request),
            LiveSettingUtil::ToText(LiveSettingUtil::nextRoomResetAt())}),
       .OKButtonText = Texts::RegisterText(),
       .CancelButtonText = Texts::CancelText()});
}

Task<VerticalButtonDialog::Result> LiveRoomRegisterDialogUtil::OpenRoomUseRegisterCompleteDialog(
    const LiverLiveRoomSetRequest& request, const LiverLiveRoomSetResponse& response,
    DateTime roomUseStartAt) {
  const LiverPlace place(response);
  const std::string room = place.IsBuilding() ? " " + place.GetRoomNumber() : "";
  return VerticalButtonDialog::OpenAsync(
      {.Title = Wording("COMPLETION_FACILITY_USE_TITLE", "利用登録完了"),
       .Message = StringExtensions::Format(
           Wording("COMPLETION_FACILITY_USE_TEXT",
                   "配信に使用する\n<b>{0} {1}</b>\nの利用登録が完了しました。<size=30%>\n\n</size>"
                   "配信エリアは\n<b>{2}</b>\nまでご利用いただけます。"),
           {NameOf(GetWorld(request)), GetName(request) + room,
            LiveSettingUtil::ToText(LiveSettingUtil::GetRoomResetAt(roomUseStartAt))}),
       .Button1Text = Texts::GoToDeliveryAreaText(),
       .Button2Text = Texts::CloseText()});
}

Task<OkCancelDialog::Result> LiveRoomRegisterDialogUtil::OpenRoomUseFinishConfirmDialog(
    Current currentLiveRoom) {
  const LiverPlace place(currentLiveRoom);
  return OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Title = Wording("STOP_FACILITY_USE_TITLE", "利用停止確認"),
       .Message = StringExtensions::Format(
           Wording("STOP_FACILITY_USE_TEXT",
                   "<b>{0} {1}</b>\nの利用をやめますか？\n\n配信エリアは\n<b>{2}</b>\n"
                   "までご利用いただけます。"),
           {NameOf(place.GetWorld()), place.GetAreaName(),
            LiveSettingUtil::ToText(LiveSettingUtil::ToCityTime(GetExpireAt(currentLiveRoom)))}),
       .OKButtonText = Texts::StopUsingText(),
       .CancelButtonText = Texts::CancelText()});
}

Task<OkCancelDialog::Result> LiveRoomRegisterDialogUtil::OpenRoomUseFinishCompleteDialog(
    Current currentLiveRoom) {
  const LiverPlace place(currentLiveRoom);
  return OkCancelDialog::OpenAsync(
      {.Title = Wording("STOP_COMPLETION_FACILITY_USE_TITLE", "利用停止完了"),
       .Message = StringExtensions::Format(Wording("STOP_COMPLETION_FACILITY_USE_TEXT",
                                                   "<b>{0} {1}</b>\nの利用を停止しました。"),
                                           {NameOf(place.GetWorld()), place.GetAreaName()}),
       .OKButtonText = Texts::CloseText()});
}

}  // namespace Zorvan
