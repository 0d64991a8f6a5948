/*
 * Pairs the data of one link row with the item that draws it. The row brings its own callbacks, so
 * whoever builds the list decides what a tap does.
 */
#pragma once

#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct SNSLinkEditRow {
  CharacterExternalLinkListResponseExternalLinks ExternalLink;
  Callback<void(std::int64_t)> UnsetCallback;
  Callback<void(const std::string&)> LinkCallback;

  // Compares the link and both callbacks; a difference in one makes the rows unequal.
  bool operator==(const SNSLinkEditRow&) const = default;
};

// One of the user's own links.
class SNSLinkEditDialogItem : public ScrollItemBase<SNSLinkEditRow> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const Data& data) override;
  void OnAppPaused(bool paused) override;

 private:
  void OnClickLinkButton();
  void OnClickDeleteButton();

  ELEMENT(Text, _snsNameText);
  ELEMENT(Button, _deleteButton);
  ELEMENT(Button, _linkButton);
};

}  // namespace Zorvan
