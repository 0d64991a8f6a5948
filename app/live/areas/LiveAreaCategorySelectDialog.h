/*
 * A dialog with an automatic choice, two kinds of place and a way back. The choices lead on to
 * further steps instead of handing a result to the opener, and the back key may close it as well.
 */
#pragma once

#include "app/masterdata/tables/StreamRoomTables.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The kinds of places to stream from, or any of them.
class LiveAreaCategorySelectDialog : public BaseDialog<LiveAreaCategorySelectDialog> {
 public:
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void OnCreate() override;
  bool CanCloseByBackKey() const override { return true; }

 private:
  void OpenStyles(EnumStreamRoomSettingRoomType roomType);

  ELEMENT(Text, _titleText);
  ELEMENT(Button, _autoSelectButton);
  ELEMENT(Button, _liverRoomButton);
  ELEMENT(Button, _zidezBuildingButton);
  ELEMENT(Button, _backButton);
};

}  // namespace Zorvan
