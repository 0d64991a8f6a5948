/*
 * Fills a row of the phrase list, either as the entry that adds a phrase or as a saved phrase with
 * the marks of the panel's mode. The mode is read while drawing, so a change of mode shows once
 * the list is refreshed.
 */
#include "app/emote/text/TextEmoteListItem.h"

#include <string>

#include "app/emote/EmoteTexts.h"
#include "app/emote/text/TextEmotePanel.h"
#include "app/text/LocalizedText.h"
#include "app/user/TextEmoteUtil.h"

namespace Zorvan {

void TextEmoteListItem::OnCreate() {
  LocalizedText::Show(_newAdditionsText, Texts::NewAdditionsText);
}

void TextEmoteListItem::OnUpdateItemData(const TextEmoteListItemData& data) {
  Owner()->SetName(data.isHead ? "addPhrase" : "phrase" + data.detail.Id.ToString());
  _headObj->SetActive(data.isHead);
  _textEmoteObj->SetActive(!data.isHead);
  // The head row carries no panel, so nothing below may run for it.
  if (data.isHead) return;

  const TextEmotePanel& panel = *data.panel;
  const bool isChoosing = panel.isEditMode() || panel.isOverwriteMode();
  _phraseText->SetPlainText(std::string(data.detail.Value));
  _selectedImage->SetActive(isChoosing && panel.selectedId == data.detail.Id);
  _newIconObj->SetActive(!isChoosing && Text2EmoteDetailExtensions::IsNew(data.detail));
  _editIconObj->SetActive(panel.isEditMode());
  _deleteIconObj->SetActive(panel.isDeleteMode());
}

}  // namespace Zorvan
