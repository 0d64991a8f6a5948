/*
 * Sets a fixed text and a label from the string table, and closes through the dialog manager
 * instead of destroying itself.
 */
#include "app/ui/unused/Dialog.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterStringTableController.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void Dialog::Initialize() {
  _dialogText->SetText("ダイアログテキスト");
  // The master data has to be loaded before this dialog opens.
  _dialogButton->SetLabel(
      MasterDataManager::Current().StringTable->GetTextByCodeName("DialogClose"));
  _dialogButton->OnClick.AddListener([] { dialogManager().CloseDialog(); });
  _dialogButton->AddClickSeEvent(Se::Ok);
}

}  // namespace Zorvan
