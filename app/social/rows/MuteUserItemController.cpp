/*
 * Shows one muted user in a list row and publishes the row's data when the unmute button is
 * clicked; what follows is up to the subscribers.
 */
#include "app/social/rows/MuteUserItemController.h"

#include "app/core/util/StringExtensions.h"
#include "app/social/SocialTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void MuteUserItemController::OnCreate() {
  LocalizedText::Show(_unmuteButton->Label(), Texts::UnregisterText);
  // Wired once: OnUnmuteClick looks the row up at the click, so the listener can stay when the
  // view gets other data.
  _unmuteButton->AddClickWithAnimation([this] { OnUnmuteClick(); }, Se::Ok);
}

void MuteUserItemController::OnUpdateItemData(const MuteUserItemData& data) {
  PictureSlot::Show(_iconImage, data.Icon);
  _characterNameLabel->SetPlainText(data.CharacterName);
  _registerTimeLabel->SetText(StringExtensions::Format(
      "{0:yyyy/MM/dd hh:mm:ss} {1}", {data.RegisteredAt, Texts::IsMutedText()}));
}

// Publishes nothing while the view has no row.
void MuteUserItemController::OnUnmuteClick() {
  // A listener may give the view another row.
  if (const std::optional<MuteUserItemData> row = Row()) _unmuteClickedSubject.Publish(*row);
}

void MuteUserItemController::OnDestroyed() {
  ScrollItemBase::OnDestroyed();
  // Tells subscribers that no more clicks will come from this view.
  _unmuteClickedSubject.Complete();
}

}  // namespace Zorvan
