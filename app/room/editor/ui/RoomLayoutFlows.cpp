/*
 * Carries out leaving, resetting, loading and saving as coroutines that put a question and act on
 * the editor once it is answered. Each holds its own shared pointer to the editor, which keeps it
 * alive over the waits. SaveRoomAsync hands over to a helper where a name has to be entered, and
 * the helper opens its dialog only after the former one is gone. A finished save ends in
 * TellOfSave, which stays silent if the screen's token has been canceled.
 */
#include "app/room/editor/ui/RoomLayoutFlows.h"

#include "app/api/facade/NetworkClient.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/room/RoomTexts.h"
#include "app/room/data/RoomDataManager.h"
#include "app/room/editor/CustomizeRoomController.h"
#include "app/room/editor/dialogs/LoadRoomLayoutDialog.h"
#include "app/room/editor/dialogs/SaveRoomLayoutDialog.h"
#include "app/room/editor/dialogs/SelectSaveRoomLayoutDialog.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/CarefulQuestion.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace RoomLayoutFlows {

namespace {

Task<bool> AskAsync(std::string title, std::string message, std::string yes, CancelToken token) {
  const auto answer = co_await CarefulQuestion::AskAsync({.Title = title,
                                                          .Message = message,
                                                          .OKButtonText = yes,
                                                          .CancelButtonText = Texts::CancelText()},
                                                         token);
  // An answer that arrives after the cancel counts neither as yes nor as no: the throw keeps the
  // caller from acting on it.
  token.ThrowIfCanceled();
  co_return answer.SelectOK;
}

// Lets the dialog that led here close before the next one is opened.
Task<> DialogsGone(CancelToken token) {
  return WaitUntil([] { return !MainSystem::Instance()->Dialog->HasOpenedDialog(); }, token);
}

// Not whenever a room was saved: the light switch at home may still be at it.
void TellOfSave(CancelToken screen) {
  // The saves are not given the token, so one may finish after the screen has gone, and its
  // message would then open over another place.
  if (screen.IsCanceled()) return;
  OkCancelDialog::Open({.Title = Texts::SavedText(),
                        .Message = Texts::LayoutSavedText(),
                        .OKButtonText = Texts::ConfirmationText()});
}

Task<> SaveNewCharacterRoomLayoutAsync(Editor editor, CancelToken token) {
  co_await DialogsGone(token);
  if (!editor->RoomDataManager()->CanSaveNewLayout()) {
    co_await AskAsync(Texts::ShowExceedSaveSlotDialogTitleText(),
                      Texts::ShowExceedSaveSlotDialogMessageText(), Texts::GoToCatalogText(),
                      token);
    co_return co_await LoadAsync(editor, token);
  }
  const auto answer = co_await SaveRoomLayoutDialog::OpenAsync({}, token);
  // Without a decision nothing is saved, and so nothing is told either.
  if (!answer.IsDecide) co_return;
  co_await editor->SaveAsNewLayoutAsync(answer.LayoutName);
  TellOfSave(token);
}

Task<> SaveLiverCustomRoomAsync(Editor editor, CancelToken token) {
  co_await DialogsGone(token);
  // The dialog is given the room's present name, and what comes back from it is the name saved.
  const auto answer = co_await SaveRoomLayoutDialog::OpenAsync({editor->RoomName()}, token);
  if (!answer.IsDecide) co_return;
  co_await editor->SaveAsync(answer.LayoutName);
  TellOfSave(token);
}

}  // namespace

// Without changes it leaves at once, with the back sound. With changes only a yes leads on to the
// scene change.
Task<> LeaveAsync(Editor editor, CancelToken token) {
  if (!editor->IsDirty()) {
    PlaySe(Se::Back);
  } else if (!co_await AskAsync(Texts::ConfirmationTitleText(),
                                Texts::MyRoomCustomizeBackMassageText(),
                                Texts::ConfirmationAndReturnText(), token)) {
    co_return;
  }
  // That place may have closed or filled up meanwhile, and there is no other way out of here.
  SceneTransitionManager& scenes = *MainSystem::Instance()->SceneTransition;
  if (const SceneHistoryNode* previous = scenes.PreviousScene())
    scenes.GoTo(previous->SceneName, previous->Param, {.Otherwise = "MyRoom"});
}

Task<> ResetAsync(Editor editor, CancelToken token) {
  if (co_await AskAsync(Texts::ConfirmationAndResetText(), Texts::MyRoomCustomizeResetMessageText(),
                        Texts::ResetText(), token)) {
    editor->Reset();
  }
}

Task<> LoadAsync(Editor editor, CancelToken token) {
  const auto answer = co_await LoadRoomLayoutDialog::OpenAsync({editor->RoomDataManager()}, token);
  // No room chosen: the one in the editor stays as it is.
  if (!answer.RoomInfo) co_return;
  try {
    // The lambda has its own copies of the editor, the id and the token, so it does not lean on
    // the answer above.
    co_await NetworkClient::Current().ExecuteAsync(
        [editor, id = answer.RoomInfo->CustomRoomId, token] {
          return editor->LoadRoomAsync(id, token);
        });
  } catch (const RoomNotBuilt&) {
    // Only a room that could not be built is told of here. Other exceptions, a cancel among them,
    // go on to the caller.
    OkCancelDialog::Open({.Title = Texts::LoadLayoutText(), .Message = Texts::LayoutBrokenText()});
  }
}

// Overwriting depends on the kind of room: a LiverCustomRoom goes through the name dialog, while a
// CharacterRoom is saved directly and breaks to the message at the end.
Task<> SaveRoomAsync(Editor editor, CancelToken token) {
  using enum SelectSaveRoomLayoutDialog::ResultType;
  const auto answer = co_await SelectSaveRoomLayoutDialog::OpenAsync(
      {editor->RoomType(), editor->RoomAttribute(), editor->CanOverwrite()}, token);
  const bool isPerformers = editor->RoomType() == RoomType::LiverCustomRoom;
  switch (answer.Type) {
    case Cancel:
      co_return;
    case SaveNew:
      // Returns instead of breaking, as the helper tells of the save itself and the user may still
      // cancel in it.
      co_return co_await SaveNewCharacterRoomLayoutAsync(editor, token);
    case SaveOverwrite:
      if (isPerformers) co_return co_await SaveLiverCustomRoomAsync(editor, token);
      co_await editor->SaveAsync();
      break;
    case SaveAsActive:
      co_await editor->SaveAsActiveAsync();
      break;
  }
  TellOfSave(token);
}

}  // namespace RoomLayoutFlows

}  // namespace Zorvan
