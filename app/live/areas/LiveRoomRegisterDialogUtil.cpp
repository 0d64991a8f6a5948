/*
 * Builds the questions and notices around registering a place and giving it up, each returned as a
 * task that yields the dialog's result. The registering pair takes world and name from the
 * request, the finishing pair from a LiverPlace made of the current room. Times pass through
 * LiveSettingUtil, so the texts show the city's clocks. No request is sent from here; that is the
 * caller's work between question and notice.
 */
#include "app/live/areas/LiveRoomRegisterDialogUtil.h"

#include "app/api/ops/liver/LiverExtensions.h"
#include "app/api/ops/liver/LiverLiveRoomRecords.h"
#include "app/api/ops/liver/LiverPlace.h"
#include "app/live/LiveTexts.h"
#include "app/live/areas/LiveSettingUtil.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/RowText.h"
#include "app/ui/dialogs/CarefulQuestion.h"

namespace Zorvan {

namespace {

// A null world gives an empty string, so the message still gets a value for that slot.
std::string NameOf(const MasterWorld* world) {
  return world ? RowText("World", world->Id, world->TransportName) : "";
}

}  // namespace

Task<OkCancelDialog::Result> LiveRoomRegisterDialogUtil::OpenRoomUseRegisterConfirmDialog(
    const LiverLiveRoomSetRequest& request) {
  // The end shown is worked out as the question opens: at 04:59:50 it reads 04:59:59 of the same
  // day. The notice afterwards calculates its own from the actual start, which may then be a day
  // later.
  return OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Title = Texts::ConfirmFacilityUseTitleText(),
       .Message = Texts::ConfirmFacilityUseText(
           {NameOf(GetWorld(request)), GetName(request),
            LiveSettingUtil::ToText(LiveSettingUtil::nextRoomResetAt())}),
       .OKButtonText = Texts::RegisterText(),
       .CancelButtonText = Texts::CancelText()});
}

Task<VerticalButtonDialog::Result> LiveRoomRegisterDialogUtil::OpenRoomUseRegisterCompleteDialog(
    const LiverLiveRoomSetRequest& request, const LiverLiveRoomSetResponse& response,
    DateTime roomUseStartAt) {
  // Made from the response, because a request for a building names the building but no room
  // number.
  const LiverPlace place(response);
  // The blank belongs to the room number, so that a place outside a building gets no trailing one.
  const std::string room = place.IsBuilding() ? " " + place.GetRoomNumber() : "";
  return VerticalButtonDialog::OpenAsync(
      {.Title = Texts::CompletionFacilityUseTitleText(),
       .Message = Texts::CompletionFacilityUseText(
           {NameOf(GetWorld(request)), GetName(request) + room,
            LiveSettingUtil::ToText(LiveSettingUtil::GetRoomResetAt(roomUseStartAt))}),
       .Button1Text = Texts::GoToDeliveryAreaText(),
       .Button2Text = Texts::CloseText()});
}

Task<OkCancelDialog::Result> LiveRoomRegisterDialogUtil::OpenRoomUseFinishConfirmDialog(
    Current currentLiveRoom) {
  const LiverPlace place(currentLiveRoom);
  // ToText doesn't convert what it is given, so the expiry has to go through ToCityTime first.
  return CarefulQuestion::AskAsync(
      {.Title = Texts::StopFacilityUseTitleText(),
       .Message = Texts::StopFacilityUseText(
           {NameOf(place.GetWorld()), place.GetAreaName(),
            LiveSettingUtil::ToText(LiveSettingUtil::ToCityTime(GetExpireAt(currentLiveRoom)))}),
       .OKButtonText = Texts::StopUsingText(),
       .CancelButtonText = Texts::CancelText()});
}

Task<OkCancelDialog::Result> LiveRoomRegisterDialogUtil::OpenRoomUseFinishCompleteDialog(
    Current currentLiveRoom) {
  const LiverPlace place(currentLiveRoom);
  return OkCancelDialog::OpenAsync({.Title = Texts::StopCompletionFacilityUseTitleText(),
                                    .Message = Texts::StopCompletionFacilityUseText(
                                        {NameOf(place.GetWorld()), place.GetAreaName()}),
                                    .OKButtonText = Texts::CloseText()});
}

}  // namespace Zorvan
