/*
 * Runs the panel of saved phrases: a main page whose behaviour depends on the mode, and a second
 * page for recording. The mode decides which tools are visible and what a tap on a row does;
 * SetMode applies it and ends by clearing the selection and redrawing the rows. Loading, editing,
 * deleting and saving each yield a list that replaces the stored response. When that list is full,
 * the recording panel switches this one to overwrite mode and leaves the new phrase in toSaveText,
 * where the next tap on a row picks it up.
 */
#include "app/emote/text/TextEmotePanel.h"

#include <vector>

#include "app/api/facade/NetworkClientContent.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/emote/EmoteTexts.h"
#include "app/emote/text/TextEmoteDialogUtil.h"
#include "app/emote/text/TextEmoteRecordingPanel.h"
#include "app/emote/text/TextEmoteSortMode.h"
#include "app/emote/text/TextEmoteSortModeToggle.h"
#include "app/emote/text/TextEmoteUIFlow.h"
#include "app/realtime/chat/MaySpeakHere.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/buttons/RepeatButtonTapGuard.h"
#include "app/ui/sound/Se.h"
#include "app/ui/tabs/TabToggle.h"
#include "app/user/TextEmoteUtil.h"
#include "engine/assets/Template.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void TextEmotePanel::OnCreate() {
  SlidingPanel::OnCreate();
  LocalizedText::Show(_titleText, Texts::TextEmoteText);
  LocalizedText::Show(_overwriteModeText, Texts::OverwriteModeText);
  LocalizedText::Show(_backButton->Label(), Texts::ReturnText);
  _backButton->AddClickSeEvent(Se::Ok);
  _backButton->OnClick.AddListener([this] { OnClickBackButton().Forget(); });
  _scroll->Items.Template = "Emote/Phrase";
  _scroll->CellWidth = 320;
  _scroll->Items.OnClickRow.AddListener(
      [this](const TextEmoteListItemData& row) { OnClickTextEmote(row).Forget(); });
  CreateRecordingPanel();
  CreateTools();
}

void TextEmotePanel::CreateRecordingPanel() {
  _recordingPanel = Template::Instantiate<TextEmoteRecordingPanel>("Emote/Recording", _pages);
  _recordingPanel->SetPanel(this);
  // Going back from the recording page leads to the choice between voice and typing again, not
  // just to the list.
  _recordingPanel->onClickBack = [this] {
    ToMainPanel();
    OpenTextEmoteInputMethodSelectAsync().Forget();
  };
  _recordingPanel->onFinishRecording = [this](const Text2EmoteListResponse& list) {
    ToMainPanel();
    SetText2EmoteListResponse(list);
  };
}

void TextEmotePanel::CreateTools() {
  _sortModeToggle = Template::Instantiate<TextEmoteSortModeToggle>("Emote/SortToggle", _toolRow);
  _sortModeToggle->Owner()->SetSiblingIndex(0);
  _sortModeToggle->CreateSelector(_pages);
  _sortModeToggle->onChangeSortMode = [this](TextEmoteSortMode) { UpdateTextEmoteListDisplay(); };
  _editTextEmoteToggle =
      TabToggle::Create("editTextEmoteToggle", "edit", Texts::TextEmoteEditText, _toggleRow);
  _deleteTextEmoteToggle =
      TabToggle::Create("deleteTextEmoteToggle", "trash", Texts::DeleteText, _toggleRow);
  for (const Ref<TabToggle>& toggle : {_editTextEmoteToggle, _deleteTextEmoteToggle}) {
    toggle->AddClickSeEvent(Se::Ok);
    toggle->OnValueChanged.AddListener([this](bool) { OnToggleValueChanged(); });
  }
}

Task<> TextEmotePanel::ShowInternalAsync(CancelToken token) {
  // Each showing starts in play mode. A list kept from an earlier showing is drawn at once, and
  // the reload replaces it later.
  ToMainPanel();
  co_await SlideInAsync(token);
  // The panel is open, and can be closed, whatever comes of this.
  ReloadData().Forget();
}

Task<> TextEmotePanel::HideInternalAsync(CancelToken token) {
  // Cancels a countdown or take under way before the panel starts to slide, not after it has gone.
  _recordingPanel->OnHidden();
  co_await SlideOutAsync(token);
  TextEmoteUtil::UpdateLastTextEmotePanelCloseAt();
}

// --- Pages and modes.

void TextEmotePanel::SetShieldOn(bool isOn) {
  _shieldObj->SetActive(isOn);
  _swipeControllerObj->SetActive(!isOn);
}

void TextEmotePanel::ToggleMainOrRecord(bool isMain) {
  _mainContainer->SetActive(isMain);
  _recordingPanel->SetActive(!isMain);
  _sortModeToggle->HideSelector();
  // Setup puts the page back to its start button, so an earlier take leaves nothing on it.
  if (!isMain) _recordingPanel->Setup();
}

void TextEmotePanel::SetMode(Mode mode) {
  _currentMode = mode;
  InitMode();
}

void TextEmotePanel::InitMode() {
  ToggleMainOrRecord(true);
  SetShieldOn(false);
  // Overwrite mode shows the shield after all. Only the shield object is touched here, so the
  // swipe controller stays on, unlike with SetShieldOn(true).
  _shieldObj->SetActive(isOverwriteMode());
  _overwriteModeText->SetActive(isOverwriteMode());
  _backButton->SetActive(isOverwriteMode());
  _toggleRow->SetActive(!isOverwriteMode());
  _sortModeToggle->SetActive(isPlayMode());
  _guideText->SetActive(isEditMode() || isDeleteMode());
  _guideText->SetText(isEditMode() ? Texts::SelectTheOneYouWantToEditText()
                                   : Texts::SelectTheOneYouWantToDeleteText());
  // While one toggle is on the other cannot be used, so editing and deleting exclude each other.
  _editTextEmoteToggle->SetUsable(!isDeleteMode());
  // Set without notifying, because a notification would run OnToggleValueChanged and enter SetMode
  // again.
  _editTextEmoteToggle->SetIsOnWithoutNotify(isEditMode());
  _deleteTextEmoteToggle->SetUsable(!isEditMode());
  _deleteTextEmoteToggle->SetIsOnWithoutNotify(isDeleteMode());
  // Redraws the rows too, which is how they take on the new mode. A selection must therefore be
  // made after SetMode, never before it.
  Select(std::nullopt);
}

void TextEmotePanel::OnToggleValueChanged() {
  if (_editTextEmoteToggle->IsOn()) return SetMode(Mode::Edit);
  // Switching off the toggle that was on lands here with both off, which means play mode.
  SetMode(_deleteTextEmoteToggle->IsOn() ? Mode::Delete : Mode::Play);
}

// --- The list.

Task<> TextEmotePanel::ReloadData() {
  SetText2EmoteListResponse(
      co_await NetworkClientContent::Current().RequestText2EmoteList(LifeToken()));
}

void TextEmotePanel::SetText2EmoteListResponse(const std::optional<Text2EmoteListResponse>& list) {
  // Without a list the one on display stays, so callers may pass on an empty result.
  if (!list) return;
  response = list;
  TextEmoteUtil::RefleshRecentUsed(*list);
  UpdateTextEmoteListDisplay();
}

void TextEmotePanel::Forget() {
  response.reset();
  _scroll->Refill({});
  _countText->SetText("");
}

bool TextEmotePanel::IsFull() const {
  // Before the first load this is false. With a limit of 30, 29 phrases leave room and 30 do not.
  return response && std::ssize(response->Details) >= TextEmoteUtil::textEmoteSavedNumber();
}

void TextEmotePanel::UpdateTextEmoteListDisplay() {
  if (!response) return;
  std::vector<TextEmoteListItemData> rows;
  // Overwriting is about choosing an existing phrase, so the row that adds one is left out.
  if (!isOverwriteMode()) rows.push_back(TextEmoteListItemData::CreateHead());
  for (const Text2EmoteDetail& detail :
       TextEmoteSortModeExtensions::Sort(_sortModeToggle->currentSortMode,
                                         {response->Details.begin(), response->Details.end()})) {
    rows.push_back({.detail = detail, .panel = this});
  }
  _scroll->Refresh(std::move(rows));
  // The head row is not counted: 12 phrases with a limit of 30 read "12/30", although play mode
  // lists 13 rows.
  _countText->SetText(std::to_string(response->Details.size()) + "/" +
                      std::to_string(TextEmoteUtil::textEmoteSavedNumber()));
}

void TextEmotePanel::Select(std::optional<Decimal> id) {
  selectedId = id;
  UpdateTextEmoteListDisplay();
}

// --- A tap on a row.

Task<> TextEmotePanel::OnClickTextEmote(const TextEmoteListItemData& row) {
  // This is no coroutine: it only picks the handler and returns its task. The handlers take the
  // detail by value, so they keep their own copy when the rows are replaced while they wait.
  if (row.isHead) return OpenTextEmoteInputMethodSelectAsync();
  if (isEditMode()) return OnClickTextEmoteOnEditMode(row.detail);
  if (isDeleteMode()) return OnClickTextEmoteOnDeleteMode(row.detail);
  if (isOverwriteMode()) return OnClickTextEmoteOnOverwriteMode(row.detail);
  return OnClickTextEmoteOnPlayModeAsync(row.detail);
}

Task<> TextEmotePanel::OnClickTextEmoteOnPlayModeAsync(Text2EmoteDetail detail) {
  if (!RepeatButtonTapGuard::CanTapNowAndUpdateLastTapAt()) co_return;
  co_await HideAsync();
  // Still there: it was on its way out already, for an earlier tap.
  if (!IsActive()) PlayTextEmote(detail);
}

void TextEmotePanel::PlayTextEmote(const Text2EmoteDetail& detail) {
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  // Then the phrase is not said, not noted as recently used and not published either.
  if (!player || !MaySpeakHere()) return;
  player->TextEmoteExecute(detail.Value);
  TextEmoteUtil::SetRecentUsed(detail.Id.ToString());
  OnPlayTextEmote.Publish(detail);
}

Task<> TextEmotePanel::OnClickTextEmoteOnEditMode(Text2EmoteDetail detail) {
  Select(detail.Id);
  const auto list = co_await TextEmoteUIFlow::TextEmoteEdit(detail);
  // Success ends edit mode; without a list the user stays in it, with the selection cleared. The
  // mode is set first, so the new list is drawn for the right one.
  SetMode(list ? Mode::Play : Mode::Edit);
  SetText2EmoteListResponse(list);
}

Task<> TextEmotePanel::OnClickTextEmoteOnDeleteMode(Text2EmoteDetail detail) {
  // The mode is left as it is, so several phrases can be deleted one after the other.
  SetText2EmoteListResponse(co_await TextEmoteUIFlow::TextEmoteDelete(detail));
}

Task<> TextEmotePanel::OnClickTextEmoteOnOverwriteMode(Text2EmoteDetail detail) {
  Select(detail.Id);
  const auto outcome =
      co_await TextEmoteUIFlow::TextEmoteOverrite(detail, _recordingPanel->toSaveText);
  SetText2EmoteListResponse(outcome.response);
  // Without a response the user is still choosing a phrase to replace, and the new one keeps
  // waiting in toSaveText.
  SetMode(outcome.response ? Mode::Play : Mode::Overwrite);
  // Only a typed phrase leads back to its input; after a spoken one the overwrite list remains.
  if (outcome.isRequiredRetry && _lastSelectedInputMode == InputMethod::Text)
    co_await BackToAddTextEmoteByTextInputAsync();
}

// --- A new phrase.

Task<> TextEmotePanel::OpenTextEmoteInputMethodSelectAsync() {
  const bool maySpeak = sceneTransition().LastLoadedSceneName() != "KaraokeRoom";
  const auto answer = co_await TextEmoteInputMethodSelectDialog::OpenAsync(
      {.enableVoiceButton = maySpeak}, DialogOptions{.IsPriority = true}, LifeToken());
  co_await NextFrame(LifeToken());
  // Remembered because overwrite mode comes later and has to know which way of input to return to.
  _lastSelectedInputMode = answer.resultType;
  if (answer.resultType == InputMethod::Voice) ToRecordingMode();
  if (answer.resultType == InputMethod::Text)
    _recordingPanel->AddTextEmoteByTextInputAsync().Forget();
  if (answer.resultType == InputMethod::UIClose) HideAsync().Forget();
}

// The back button is shown in overwrite mode, where going back gives up the phrase that waits for
// a place. Hence the question first; anything but OK leaves the list as it is.
Task<> TextEmotePanel::OnClickBackButton() {
  const auto answer = co_await TextEmoteDialogUtil::OpenTextEmoteDestructionConfirmAsync(
      _recordingPanel->toSaveText);
  if (!answer.SelectOK) co_return;
  if (_lastSelectedInputMode == InputMethod::Voice) co_return ToRecordingMode();
  co_await BackToAddTextEmoteByTextInputAsync();
}

Task<> TextEmotePanel::BackToAddTextEmoteByTextInputAsync() {
  // Leaves overwrite mode before the input opens. No default text is passed on, so the user starts
  // with an empty field.
  ToMainPanel();
  co_await NextFrame(LifeToken());
  co_await _recordingPanel->AddTextEmoteByTextInputAsync();
}

}  // namespace Zorvan
