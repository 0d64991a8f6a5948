/*
 * Plays one motion of an area: asks first if it can be played only once, lets the validator
 * decide, then has the player's character perform it. A refusal at either step leaves IsPlayable
 * as it was, so the motion can be tried again.
 */
#include "app/emote/area/AreaMotionController.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/core/PlayerDataManager.h"
#include "app/masterdata/controllers/MasterAreaMotionController.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/ui/dialogs/OkCancelDialog.h"

namespace Zorvan {

Task<> AreaMotionController::PlayAsync() {
  // The panel drops its controllers whenever it rebuilds its list, which can happen while this
  // waits for an answer.
  const auto keptAlive = shared_from_this();
  if (Record->OnceOnly) {
    const auto answer = co_await OkCancelDialog::OpenAsync(
        {.DialogType = OkCancelDialog::OK_Cancel,
         .Message = MasterAreaMotionController::LocalizedOnceOnlyMessage(*Record)});
    if (!answer.SelectOK) co_return;
  }
  if (!co_await _validator(Record)) co_return;
  // Looked up after the waits, since the character may have changed or gone meanwhile.
  if (const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter) {
    player->EmoteExecute(Record->MotionId);
  }
  IsPlayable = !Record->OnceOnly;
}

}  // namespace Zorvan
