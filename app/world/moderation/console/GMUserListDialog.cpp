/*
 * Fills the console's list and its count of participants, first from the argument and then from
 * each list that the stream publishes. Both change in the same step, so the number agrees with the
 * rows.
 */
#include "app/world/moderation/console/GMUserListDialog.h"

#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void GMUserListDialog::Initialize(const Argument& argument) {
  _scroll->Spacing = 20;
  OnUpdateList(argument.UserDataList);
  if (argument.OnUpdateList) {
    argument.OnUpdateList->Subscribe(this, [this](const Users& users) { OnUpdateList(users); });
  }
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
}

void GMUserListDialog::OnUpdateList(const Users& updated) {
  _scroll->Refill(updated);
  _countText->SetText(Texts::GmParticipantsText({updated.size()}));
}

}  // namespace Zorvan
