/*
 * Marks one place on the map of its world, both worked out from the room response in the argument.
 * Deciding closes the dialog with a result that says so, while cancelling closes it without
 * setting one.
 */
#include "app/live/areas/LiveAreaInfoMapDialog.h"

#include "app/api/ops/liver/LiverPlace.h"
#include "app/live/LiveTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void LiveAreaInfoMapDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_deciceButton->Label(), Texts::GoToDeliveryAreaText);
  LocalizedText::Show(_cancelButton->Label(), Texts::ReturnText);
  _deciceButton->AddClickWithAnimation([this] { CloseWith({.IsDecide = true}); }, Se::Ok);
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Ok);
  const LiverPlace place(argument.liverLiveRoom);
  _worldMap->SetData({.world = place.GetWorld(), .icons = {{place.GetWorldPosition()}}});
}

}  // namespace Zorvan
