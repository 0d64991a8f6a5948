/*
 * Offers the ways of saving that suit the room and closes with the one chosen. The buttons are set
 * up alike, and those that do not apply are hidden.
 */
#include "app/room/editor/dialogs/SelectSaveRoomLayoutDialog.h"

#include "app/room/RoomTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void SelectSaveRoomLayoutDialog::Initialize(const Argument& argument) {
  PlaySe(Se::Popup);
  LocalizedText::Show(_titleText, Texts::SaveLayoutText);
  LocalizedText::Show(_warningMessageText, Texts::SaveLayoutWarningMessageText);
  // The type is copied into the click handler, which runs long after this lambda has returned.
  const auto offer = [this](Button* button, LocalizedText::CatalogueText label, ResultType type,
                            bool isOffered) {
    LocalizedText::Show(button->Label(), label);
    button->AddClickWithAnimation([this, type] { CloseWith({type}); },
                                  type == ResultType::Cancel ? Se::Cancel : Se::Ok);
    button->SetActive(isOffered);
  };
  // Only character rooms can be saved as new or active layouts. One that is active already is
  // offered overwriting, if allowed, a new layout and cancelling; other rooms get at most
  // overwriting and cancelling.
  const bool hasLayouts = argument.RoomType == RoomType::CharacterRoom;
  offer(_saveActiveButton, Texts::SaveAsActiveText, ResultType::SaveAsActive,
        hasLayouts && argument.RoomAttribute != RoomAttribute::Active);
  offer(_overwriteButton, Texts::OverwriteAndSave2Text, ResultType::SaveOverwrite,
        argument.CanOverwrite);
  offer(_newSaveButton, Texts::SaveAsTmpLayoutText, ResultType::SaveNew, hasLayouts);
  offer(_cancelButton, Texts::CancelText, ResultType::Cancel, true);
}

}  // namespace Zorvan
