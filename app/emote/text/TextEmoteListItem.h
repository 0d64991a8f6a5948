/*
 * Defines the data and the cell of the phrase list. The data points to the panel instead of
 * copying its mode and selection, so a cell reads both when it is drawn.
 */
#pragma once

#include "app/api/ops/textemote/Text2EmoteRecords.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/assets/Element.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class TextEmotePanel;

struct TextEmoteListItemData {
  // The row that adds a phrase.
  static TextEmoteListItemData CreateHead() { return {.isHead = true}; }

  bool isHead = false;
  Text2EmoteDetail detail;
  // Unset in the head row; a phrase row must have it, because drawing dereferences it.
  Ref<TextEmotePanel> panel;
};

class TextEmoteListItem : public ScrollItemBase<TextEmoteListItemData> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const TextEmoteListItemData& data) override;

 private:
  ELEMENT(SceneObject, _headObj);
  ELEMENT(Text, _newAdditionsText);
  ELEMENT(SceneObject, _textEmoteObj);
  ELEMENT(SceneObject, _selectedImage);
  ELEMENT(Text, _phraseText);
  ELEMENT(SceneObject, _newIconObj);
  ELEMENT(SceneObject, _editIconObj);
  ELEMENT(SceneObject, _deleteIconObj);
};

}  // namespace Zorvan
