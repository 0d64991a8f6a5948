/*
 * Shows an area's name and id in a row and answers a press by calling the OnSelected that came
 * with the row's data.
 */
#include "app/world/move/transfer/AreaInfoScrollItemObject.h"

#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void AreaInfoScrollItemObject::OnCreate() {
  _thisButton->AddClickSeEvent(Se::Ok);
  _thisButton->OnClick.AddListener([this] {
    // The copy keeps both the data and the running callback alive if the handler replaces the
    // rows.
    const AreaInfoScrollItemDataBase row = *Row();
    row.OnSelected(row);
  });
}

void AreaInfoScrollItemObject::OnUpdateItemData(const AreaInfoScrollItemDataBase& data) {
  _areaNameText->SetText(MasterAreaExtensions::LocalizedName(data.Area()));
  _areaIdText->SetText(std::to_string(data.Area().Id));
  _thisButton->SetInteractable(data.IsInteractable);
}

}  // namespace Zorvan
