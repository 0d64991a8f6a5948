/*
 * Reads the silenced flag of the session's chat, and opens the muted dialog before it answers no
 * to the caller.
 */
#include "app/realtime/chat/MaySpeakHere.h"

#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"

namespace Zorvan {

bool MaySpeakHere() {
  const bool isSilenced = LiveSessionManager::Instance()->Chat().IsSilenced.Value();
  if (isSilenced) OkCancelDialog::ShowMutedDialog();
  return !isSilenced;
}

}  // namespace Zorvan
