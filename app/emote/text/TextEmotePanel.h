#pragma once

#include <optional>

#include "app/api/ops/textemote/Text2EmoteRecords.h"
#include "app/emote/text/TextEmoteInputMethodSelectDialog.h"
#include "app/emote/text/TextEmoteListItem.h"
#include "app/emote/widgets/SlidingPanel.h"
#include "app/ui/lists/LoopList.h"
#include "engine/assets/Element.h"
#include "engine/core/Cancel.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"
#include "engine/record/Decimal.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class TabToggle;
class TextEmoteRecordingPanel;
class TextEmoteSortModeToggle;

// The user's saved phrases: to say one, add one, correct or delete one.
class TextEmotePanel : public SlidingPanel {
 public:
  // Overwrite: the list is full, and the user picks the phrase that gives way.
  enum class Mode { Play, Edit, Delete, Overwrite };

  Subject<Text2EmoteDetail> OnPlayTextEmote;
  // None until it has been loaded.
  std::optional<Text2EmoteListResponse> response;
  // The phrase that is being corrected or replaced.
  std::optional<Decimal> selectedId;

  bool isPlayMode() const { return _currentMode == Mode::Play; }
  bool isEditMode() const { return _currentMode == Mode::Edit; }
  bool isDeleteMode() const { return _currentMode == Mode::Delete; }
  bool isOverwriteMode() const { return _currentMode == Mode::Overwrite; }
  bool IsFull() const;
  // What the last user had is nobody else's business.
  void Forget();
  // The shield keeps the user from closing the panel by a tap.
  bool isShieldOn() const { return _shieldObj->IsActiveSelf(); }
  void SetShieldOn(bool isOn);

  // Every mode is one of the main page.
  void SetMode(Mode mode);
  void ToMainPanel() { SetMode(Mode::Play); }
  void ToRecordingMode() { ToggleMainOrRecord(false); }
  Task<> OpenTextEmoteInputMethodSelectAsync();
  void PlayTextEmote(const Text2EmoteDetail& detail);

 protected:
  void OnCreate() override;
  Task<> ShowInternalAsync(CancelToken token) override;
  Task<> HideInternalAsync(CancelToken token) override;

 private:
  using InputMethod = TextEmoteInputMethodSelectDialog::ResultType;

  void CreateTools();
  void CreateRecordingPanel();
  void ToggleMainOrRecord(bool isMain);
  void InitMode();
  void OnToggleValueChanged();

  Task<> ReloadData();
  void SetText2EmoteListResponse(const std::optional<Text2EmoteListResponse>& list);
  void UpdateTextEmoteListDisplay();
  void Select(std::optional<Decimal> id);

  Task<> OnClickTextEmote(const TextEmoteListItemData& row);
  Task<> OnClickTextEmoteOnPlayModeAsync(Text2EmoteDetail detail);
  Task<> OnClickTextEmoteOnEditMode(Text2EmoteDetail detail);
  Task<> OnClickTextEmoteOnDeleteMode(Text2EmoteDetail detail);
  Task<> OnClickTextEmoteOnOverwriteMode(Text2EmoteDetail detail);
  Task<> OnClickBackButton();
  Task<> BackToAddTextEmoteByTextInputAsync();

  Mode _currentMode = Mode::Play;
  InputMethod _lastSelectedInputMode = InputMethod::Cancel;
  Ref<TabToggle> _editTextEmoteToggle, _deleteTextEmoteToggle;
  Ref<TextEmoteSortModeToggle> _sortModeToggle;
  Ref<TextEmoteRecordingPanel> _recordingPanel;

  ELEMENT(SceneObject, _shieldObj);
  ELEMENT(SceneObject, _swipeControllerObj);
  ELEMENT(SceneObject, _pages);
  ELEMENT(SceneObject, _mainContainer);
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _countText);
  ELEMENT(SceneObject, _toolRow);
  ELEMENT(SceneObject, _toggleRow);
  ELEMENT(Text, _guideText);
  ELEMENT(Text, _overwriteModeText);
  ELEMENT(Button, _backButton);
  ELEMENT(LoopList<TextEmoteListItem>, _scroll);
};

}  // namespace Zorvan
