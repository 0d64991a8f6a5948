#pragma once

#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/dialogs/VerticalButtonDialog.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

struct LiverLiveRoomGetResponse;
struct LiverLiveRoomSetRequest;
struct LiverLiveRoomSetResponse;

// What a performer is asked and told about the place to stream from.
struct LiveRoomRegisterDialogUtil {
  using Current = const LiverLiveRoomGetResponse&;

  static Task<OkCancelDialog::Result> OpenRoomUseRegisterConfirmDialog(
      const LiverLiveRoomSetRequest& request);
  // The first button leads there. The start is a reading of the city's clocks.
  static Task<VerticalButtonDialog::Result> OpenRoomUseRegisterCompleteDialog(
      const LiverLiveRoomSetRequest& request, const LiverLiveRoomSetResponse& response,
      DateTime roomUseStartAt);
  static Task<OkCancelDialog::Result> OpenRoomUseFinishConfirmDialog(Current currentLiveRoom);
  static Task<OkCancelDialog::Result> OpenRoomUseFinishCompleteDialog(Current currentLiveRoom);
};

}  // namespace Zorvan
