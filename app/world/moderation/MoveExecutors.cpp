/*
 * The receiving end of a move command: it reads the session name and spawn point from the
 * arguments, looks up the area, warps this player there and reports the outcome in a dialog. Both
 * command codes run the same Execute. Arguments that cannot be read, and ids without a spawn point
 * or area in the master data, are dropped without a message.
 */
#include "app/world/moderation/MoveExecutors.h"

#include "app/core/util/StringExtensions.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/realtime/RealtimeTexts.h"
#include "app/realtime/chat/CommandCodes.h"
#include "app/realtime/chat/commands/CommandProcessor.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/world/warp/WarpParamsBuilder.h"

namespace Zorvan {

namespace {

void TellOfMove(std::string title, std::string message) {
  OkCancelDialog::OpenAsync({.Title = std::move(title),
                             .Message = std::move(message),
                             .OKButtonText = Texts::CloseText()})
      .Forget();
}

// Arguments: the session's name and a spawn point.
class MoveExecutor : public CommandProcessor::Executor {
  std::string CommandCode() const override { return CommandCodes::Move; }
  void Execute(const std::vector<std::string>& args, const std::string&, SceneMainBase*) override {
    // The size is checked before args[1] is read. For example {"hall", "12"} gives 12, while
    // {"hall"} gives none and ends the command. Past this point args[0] is known to exist as well.
    const auto id =
        args.size() > 1 ? StringExtensions::ParseNumber<std::int32_t>(args[1]) : std::nullopt;
    if (!id) return;
    const MasterDataManager& master = MasterDataManager::Current();
    const MasterSpawnPoint* spawnPoint = master.SpawnPoint->GetRecordById(*id);
    const MasterArea* area = master.TryGetAreaRecordBySpawnPointId(*id);
    if (!spawnPoint || !area) return;
    // An area can have closed between the sending of the command and its arrival, so it is checked
    // here on the receiving side.
    if (!MasterAreaExtensions::IsOpen(*area)) {
      return TellOfMove(Texts::TransferFailureText(), Texts::AreaReleasePeriodHasExpiredText());
    }
    const TransformPoint point = MasterSpawnPointExtensions::TransformPoint(*spawnPoint);
    if (const auto warp = WarpParamsBuilder::TryBuildWarpParam(*area, point, args[0])) {
      warp->Go({.NeedConfirmAssetDownload = false,
                .IsForced = true,
                .OnCompleted = [](const std::string&, const SceneParamPtr&) {
                  // The callback captures nothing, so it does not depend on the arguments or the
                  // executor still being there when the warp completes.
                  TellOfMove(Texts::MoveCompletedText(), Texts::MovedToAreaDueToManagementText());
                }});
    } else if (NeedsTicket(area->Type)) {
      TellOfMove(Texts::TransferFailureText(), Texts::AreaEntryConditionsNotMetText());
    }
  }

  // The kinds of area for which a warp that could not be built is explained by unmet entry
  // conditions.
  static bool NeedsTicket(EnumAreaType type) {
    return type == EnumAreaType::LIVE || type == EnumAreaType::WAITING_ROOM ||
           type == EnumAreaType::MEET_AND_GREET || type == EnumAreaType::GIFTING_ROOM;
  }
};

// Only the code differs; Execute is inherited.
class GMMoveExecutor : public MoveExecutor {
  std::string CommandCode() const override { return CommandCodes::GmMove; }
};

}  // namespace

void AddMoveExecutors() {
  CommandProcessor::Add(std::make_unique<MoveExecutor>());
  CommandProcessor::Add(std::make_unique<GMMoveExecutor>());
}

}  // namespace Zorvan
