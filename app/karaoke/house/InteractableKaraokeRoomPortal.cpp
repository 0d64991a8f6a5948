/*
 * Shows who is inside one karaoke room when the user's character works the terminal. The
 * interaction is over at once, while the request for the members and the dialog that follows it
 * run on by themselves for as long as this object lives.
 */
#include "app/karaoke/house/InteractableKaraokeRoomPortal.h"

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/house/KaraokeRoomParticipantDialog.h"

namespace Zorvan {

std::string InteractableKaraokeRoomPortal::ConfirmMessage() const {
  return Texts::DisplayListOfUsersCurrentlyInTheRoomText();
}

void InteractableKaraokeRoomPortal::OnFirstFrame() {
  for (Outline* outline : Owner()->AllInChildren<Outline>(true))
    outline->Mode = OutlineMode::Visible;
}

Task<> InteractableKaraokeRoomPortal::InteractInternalAsync(Ref<CharacterBase> character,
                                                            CancelToken) {
  // Characters that the user does not control open no dialog. The life token is passed on, since
  // the interaction itself finishes in the next line.
  if (character->IsUserControl()) OpenParticipantDialogAsync(LifeToken()).Forget();
  OnInteractFinish();
  co_return;
}

Task<> InteractableKaraokeRoomPortal::OpenParticipantDialogAsync(CancelToken token) {
  const auto members = co_await NetworkClientKaraoke::Current().GetKaraokeRoomMembersAsync(
      _roomId, RequestLevel::Block, token);
  KaraokeRoomParticipantDialog::Open({.DialogType = KaraokeRoomParticipantDialog::Kind::Portal,
                                      .RoomId = _roomId,
                                      .Members = members});
}

}  // namespace Zorvan
