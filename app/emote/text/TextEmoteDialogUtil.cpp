#include "app/emote/text/TextEmoteDialogUtil.h"

#include "app/api/ops/textemote/Text2EmoteRecords.h"
#include "app/core/util/StringExtensions.h"
#include "app/emote/text/TextEmoteUtil.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicTextController.h"
#include "app/text/LocalizedTextList.h"
#include "engine/text/Plain.h"

namespace Zorvan {

namespace TextEmoteDialogUtil {

namespace {

std::string Wording(const char* key, const char* builtIn, const std::string& first = {},
                    const std::string& second = {}) {
  return StringExtensions::Format(MasterDataManager::Current().BasicText->GetText(key, builtIn),
                                  {Plain(first), Plain(second)});
}

// Without a second caption it is a notice.
Answer Ask(std::string title, std::string message, std::string ok,
           std::string cancel = Texts::CancelText()) {
  return OkCancelDialog::OpenAsync(
      {.DialogType = cancel.empty() ? OkCancelDialog::OK : OkCancelDialog::OK_Cancel,
       .Title = title,
       .Message = message,
       .OKButtonText = ok,
       .CancelButtonText = cancel},
      DialogOptions{.IsPriority = true});
}

Input AskForText(std::string title, std::string message, std::string text) {
  return TextInputDialog::OpenAsync({.Title = title,
                                     .Message = message,
                                     .DefaultText = text,
                                     .OKButtonText = Texts::DecisionText(),
                                     .CancelButtonText = Texts::CancelText(),
                                     .MaxLength = TextEmoteUtil::textEmoteMaxWordCount()},
                                    DialogOptions{.IsPriority = true});
}

}  // namespace

Answer OpenTextEmoteDeleteConfirmAsync(const Text2EmoteDetail& data) {
  return Ask(Wording("TEXT_EMOTE_DELETE_TITLE", "削除確認"),
             Wording("TEXT_EMOTE_DELETE_TEXT", "保存済みの「{0}」を\n削除しますか？", data.Value),
             Texts::DeleteDoText());
}

Answer OpenTextEmoteDeleteCompletedAsync(const Text2EmoteDetail& data) {
  return Ask(Wording("TEXT_EMOTE_DELETE_COMPLETION_TITLE", "削除しました"),
             Wording("TEXT_EMOTE_DELETE_COMPLETION_TEXT",
                     "保存済みの「{0}」の\n削除が完了しました。", data.Value),
             Texts::ConfirmationText(), "");
}

Answer OpenTextEmoteRecordErrorAsync() {
  return Ask(
      Wording("TEXT_EMOTE_ERROR_TITLE", "エラー"),
      Wording("TEXT_EMOTE_ERROR_TEXT", "禁止ワードが含まれていたため\n保存できませんでした。"),
      Texts::StartOverText());
}

Answer OpenTextEmoteNotHeardAsync() {
  return Ask("",
             Wording("TEXT_EMOTE_NOT_HEARD_TEXT",
                     "うまく聞き取れませんでした。\nもう一度、ゆっくり話してみてください。"),
             Texts::StartOverText());
}

Answer OpenTextEmoteDestructionConfirmAsync(const std::string& text) {
  return Ask(Wording("TEXT_EMOTE_DESTRUCTION_TITLE", "破棄確認"),
             Wording("TEXT_EMOTE_DESTRUCTION_TEXT", "「{0}」を\n保存せずに破棄しますか？", text),
             Texts::DestroyText());
}

Answer OpenTextEmoteOverwriteConfirmAsync(const Text2EmoteDetail& data, const std::string& text) {
  return Ask(Wording("TEXT_EMOTE_OVERWRITE_TITLE", "上書き保存確認"),
             Wording("TEXT_EMOTE_OVERWRITE_COMPLETION_TEXT",
                     "選択した「{0}」を削除し\n「{1}」を保存しますか？", data.Value, text),
             Texts::OverwriteAndSaveText());
}

Answer OpenTextEmoteSaveConfirmAsync(const std::string& text) {
  return Ask(Wording("TEXT_EMOTE_SAVED_TITLE", "保存確認"),
             Wording("TEXT_EMOTE_SAVED_TEXT", "「{0}」\nで追加してよろしいですか。", text),
             Texts::AdditionText(), Texts::StartOverText());
}

Answer OpenTextEmoteEditOverwriteConfirmDialogAsync(const Text2EmoteDetail& data,
                                                    const std::string& text) {
  return Ask(Wording("TEXT_EMOTE_OVERWRITE_EDIT_TITLE", "上書き保存確認"),
             Wording("TEXT_EMOTE_OVERWRITE_EDIT_TEXT", "「{0}」を「{1}」に\n上書き、保存しますか？",
                     data.Value, text),
             Texts::OverwriteAndSaveText());
}

Input OpenTextEmoteEditDialogAsync(const Text2EmoteDetail& data) {
  return AskForText(Wording("TEXT_EMOTE_EDIT_TITLE", "テキスト編集"),
                    Wording("TEXT_EMOTE_EDIT_TEXT", "テキストを修正してください"), data.Value);
}

Input OpenTextEmoteTextInputDialogAsync(const std::string& defaultText) {
  return AskForText(Wording("TEXT_EMOTE_TEXTCREATE_TITLE", "テキスト入力"),
                    Wording("TEXT_EMOTE_TEXTCREATE_TEXT", "テキストを入力してください"),
                    defaultText);
}

}  // namespace TextEmoteDialogUtil

}  // namespace Zorvan
