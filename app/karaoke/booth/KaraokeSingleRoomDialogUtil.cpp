#include "app/karaoke/booth/KaraokeSingleRoomDialogUtil.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicTextController.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/MultiButtonDialog.h"

namespace Zorvan {

namespace {

std::string TextOf(const char* key, const char* builtIn) {
  return MasterDataManager::Current().BasicText->GetText(key, builtIn);
}

// The answers are those of both questions.
template <class TAnswer>
Task<TAnswer> AskWhetherToSingAgainAsync(std::string message) {
  auto question = MultiButtonDialog::Argument::GetDefault();
  question.Message = std::move(message);
  const std::pair<std::string, TAnswer> buttons[] = {
      {Texts::CancelText(), TAnswer::Cancel},
      {Texts::KaraokeResingText(), TAnswer::Retry},
      {Texts::KaraokeTerminateText(), TAnswer::Terminate}};
  for (std::size_t i = 0; i < std::size(buttons); ++i)
    std::tie(question.ButtonParams[i].Text, question.ButtonParams[i].Value) = buttons[i];
  const auto answer = co_await MultiButtonDialog::OpenAsync(std::move(question));
  co_return answer.Selected.has_value() ? std::any_cast<TAnswer>(answer.Selected) : TAnswer::None;
}

}  // namespace

using DialogUtil = KaraokeSingleRoomDialogUtil;

Task<DialogUtil::ResingConfirmResult> DialogUtil::ShowKaraokeResingConfirmAsync() {
  return AskWhetherToSingAgainAsync<ResingConfirmResult>(
      TextOf("KARAOKE_RESING_TEXT",
             "収録を終了しますか？\n終了や歌い直しした場合、\n"
             "現在の歌唱データは破棄されます。"));
}

Task<DialogUtil::StopEditConfirmResult> DialogUtil::ShowKaraokeStopEditConfirmAsync() {
  return AskWhetherToSingAgainAsync<StopEditConfirmResult>(
      TextOf("KARAOKE_ADJUST_RESING_TEXT",
             "調整を終了しますか？\n終了や歌い直しした場合、\n"
             "現在の歌唱データは破棄されます。"));
}

Task<OkCancelDialog::Result> DialogUtil::ShowKaraokeRecordingStopConfirmAsync() {
  return OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Message = TextOf("KARAOKE_RECORDING_STOP_TEXT", "収録を終えて、調整に進みますか？"),
       .OKButtonText = Texts::KaraokeProceedText(),
       .CancelButtonText = Texts::CancelText()});
}

Task<KaraokeArchiveSettingDialog::Result> DialogUtil::ShowKaraokeArchiveSettingAsync(
    bool hasScore) {
  return KaraokeArchiveSettingDialog::OpenAsync({.HasScore = hasScore});
}

Task<> DialogUtil::ShowKaraokeArchiveSettingSavedAsync() {
  co_await OkCancelDialog::OpenAsync(
      {.Message = TextOf("KARAOKE_ARCHIVESETTING_SAVE_TEXT",
                         "アーカイブ設定の保存が完了しました。\n設定を変更する場合はメニュー内\n"
                         "「管理」から「カラオケアーカイブ管理」にて行えます。"),
       .OKButtonText = Texts::CloseText()});
}

Task<bool> DialogUtil::ShowKaraokeArchiveSaveFailedAsync() {
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Message = TextOf("KARAOKE_ARCHIVE_SAVE_FAIL_TEXT", "アーカイブの保存に失敗しました。"),
       .OKButtonText = Texts::RetryText(),
       .CancelButtonText = Texts::ReturnText()});
  co_return answer.SelectOK;
}

}  // namespace Zorvan
