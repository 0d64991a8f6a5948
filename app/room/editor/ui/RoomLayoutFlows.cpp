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
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace RoomLayoutFlows {

namespace {

Task<bool> AskAsync(std::string title, std::string message, std::string yes, CancelToken token) {
  const auto answer = co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                                          .Title = title,
                                                          .Message = message,
                                                          .OKButtonText = yes},
                                                         token);
  token.ThrowIfCanceled();
  co_return answer.SelectOK;
}

Task<> DialogsGone(CancelToken token) {
  return WaitUntil([] { return !MainSystem::Instance()->Dialog->HasOpenedDialog(); }, token);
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
  if (answer.IsDecide) co_await editor->SaveAsNewLayoutAsync(answer.LayoutName);
}

Task<> SaveLiverCustomRoomAsync(Editor editor, CancelToken token) {
  co_await DialogsGone(token);
  const auto answer = co_await SaveRoomLayoutDialog::OpenAsync({editor->RoomName()}, token);
  if (!answer.IsDecide) co_return;
  co_await editor->SaveAsync(answer.LayoutName);
  // The performers' data manager announces no saves.
  ShowSaveSucceedDialog();
}

}  // namespace

Task<> LeaveAsync(Editor editor, CancelToken token) {
  if (!editor->IsDirty()) {
    PlaySe(Se::Back);
  } else if (!co_await AskAsync(Texts::ConfirmationTitleText(),
                                Texts::MyRoomCustomizeBackMassageText(),
                                Texts::ConfirmationAndReturnText(), token)) {
    co_return;
  }
  MainSystem::Instance()->SceneTransition->GotoPreviousScene();
}

Task<> ResetAsync(Editor editor, CancelToken token) {
  if (co_await AskAsync(Texts::ConfirmationAndResetText(), Texts::MyRoomCustomizeResetMessageText(),
                        Texts::ResetText(), token)) {
    editor->Reset();
  }
}

Task<> LoadAsync(Editor editor, CancelToken token) {
  const auto answer = co_await LoadRoomLayoutDialog::OpenAsync({editor->RoomDataManager()}, token);
  if (!answer.RoomInfo) co_return;
  try {
    co_await NetworkClient::Current().ExecuteAsync(
        [editor, id = answer.RoomInfo->CustomRoomId, token] {
          return editor->LoadRoomAsync(id, token);
        });
  } catch (const RoomNotBuilt&) {
    OkCancelDialog::Open({.Title = Texts::LoadLayoutText(), .Message = Texts::LayoutBrokenText()});
  }
}

Task<> SaveRoomAsync(Editor editor, CancelToken token) {
  using enum SelectSaveRoomLayoutDialog::ResultType;
  const auto answer = co_await SelectSaveRoomLayoutDialog::OpenAsync(
      {editor->RoomType(), editor->RoomAttribute()}, token);
  const bool isPerformers = editor->RoomType() == RoomType::LiverCustomRoom;
  switch (answer.Type) {
    case Cancel:
      break;
    case SaveNew:
      co_await SaveNewCharacterRoomLayoutAsync(editor, token);
      break;
    case SaveOverwrite:
      co_await (isPerformers ? SaveLiverCustomRoomAsync(editor, token) : editor->SaveAsync());
      break;
    case SaveAsActive:
      co_await editor->SaveAsActiveAsync();
      break;
  }
}

void ShowSaveSucceedDialog() {
  OkCancelDialog::Open({.Title = Texts::SavedText(),
                        .Message = Texts::LayoutSavedText(),
                        .OKButtonText = Texts::ConfirmationText()});
}

}  // namespace RoomLayoutFlows

}  // namespace Zorvan
