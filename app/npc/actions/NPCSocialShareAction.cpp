/*
 * Opens the question for a share setting once its cooldown is over, and before that asks the
 * player to come back later.
 */
#include "app/npc/actions/NPCSocialShareAction.h"

#include "app/core/PlayerDataManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterShareSettingController.h"
#include "app/media/photos/SocialShareRecorder.h"
#include "app/npc/NpcTexts.h"
#include "app/npc/screens/AnswerQuestionDialog.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"

namespace Zorvan {

Task<> NPCSocialShareAction::BeginInteractAsync(NPCBrainContext&, const MasterNpcAi& row,
                                                CancelToken token) {
  const MasterShareSetting* setting =
      MasterDataManager::Current().ShareSetting->GetRecordById(Whole(row.Param1));
  if (!setting) co_return;
  // Divides as whole numbers before the cast, so 90500 gives 90 seconds and 999 gives 0.
  const auto seconds = static_cast<float>(Whole(row.Param2) / 1000);
  const SocialShareRecorder& shares = *PlayerDataManager::Current().SocialShareRecorder;
  // True is the answer that lets the player in.
  if (shares.CheckShareCooldown(setting->Id, seconds)) {
    // Not awaited: the action ends while the question is still open, unlike with the notice below.
    AnswerQuestionDialog::Open({.ShareSetting = setting});
    co_return;
  }
  co_await OkCancelDialog::OpenAsync(
      {.Message = Texts::PleaseTryAgainLaterText(), .OKButtonText = Texts::CloseText()}, token);
}

}  // namespace Zorvan
