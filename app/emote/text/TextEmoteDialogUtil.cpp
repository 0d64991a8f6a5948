/*
 * Builds the dialogs that the phrase screens wait for: confirmations, notices and text inputs.
 * Private helpers fix the form of each kind, and the public functions supply the captions and the
 * phrases named in them. Every dialog is opened with IsPriority set, and its task goes straight
 * back to the caller. Nothing is deleted or saved here; that is up to whoever reads the result.
 */
#include "app/emote/text/TextEmoteDialogUtil.h"

#include "app/api/ops/textemote/Text2EmoteRecords.h"
#include "app/emote/EmoteTexts.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/CarefulQuestion.h"
#include "app/user/TextEmoteUtil.h"
#include "engine/text/Plain.h"

namespace Zorvan {

namespace TextEmoteDialogUtil {

namespace {

// Without a second caption it is a notice.
Answer Ask(std::string title, std::string message, std::string ok,
           std::string cancel = Texts::CancelText()) {
  // Leaving out the cancel argument gives the usual Cancel caption and two buttons, so a notice
  // has to pass "" explicitly.
  return OkCancelDialog::OpenAsync(
      {.DialogType = cancel.empty() ? OkCancelDialog::OK : OkCancelDialog::OK_Cancel,
       .Title = title,
       .Message = message,
       .OKButtonText = ok,
       .CancelButtonText = cancel},
      DialogOptions{.IsPriority = true});
}

// Used where a phrase is about to be lost: deleted, discarded or replaced by another. The cancel
// caption is fixed, so this form cannot be turned into a notice.
Answer AskCarefully(std::string title, std::string message, std::string ok) {
  return CarefulQuestion::AskAsync({.Title = title,
                                    .Message = message,
                                    .OKButtonText = ok,
                                    .CancelButtonText = Texts::CancelText()},
                                   {}, {.IsPriority = true});
}

Input AskForText(std::string title, std::string message, std::string text) {
  // The length limit is read at each opening, not kept from an earlier one.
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
  return AskCarefully(Texts::TextEmoteDeleteTitleText(),
                      Texts::TextEmoteDeleteMessageText({Plain(data.Value)}),
                      Texts::DeleteDoText());
}

Answer OpenTextEmoteDeleteCompletedAsync(const Text2EmoteDetail& data) {
  // The empty last argument leaves a single button, as the deletion is already done and there is
  // nothing to decide.
  return Ask(Texts::TextEmoteDeleteCompletionTitleText(),
             Texts::TextEmoteDeleteCompletionMessageText({Plain(data.Value)}),
             Texts::ConfirmationText(), "");
}

Answer OpenTextEmoteRecordErrorAsync() {
  return Ask(Texts::TextEmoteErrorTitleText(), Texts::TextEmoteErrorMessageText(),
             Texts::StartOverText());
}

Answer OpenTextEmoteNotHeardAsync() {
  return Ask("", Texts::TextEmoteNotHeardMessageText(), Texts::StartOverText());
}

Answer OpenTextEmoteDestructionConfirmAsync(const std::string& text) {
  return AskCarefully(Texts::TextEmoteDestructionTitleText(),
                      Texts::TextEmoteDestructionMessageText({Plain(text)}), Texts::DestroyText());
}

Answer OpenTextEmoteOverwriteConfirmAsync(const Text2EmoteDetail& data, const std::string& text) {
  // The order of the phrases matters: the one that gives way comes first, the new one second.
  return AskCarefully(
      Texts::TextEmoteOverwriteTitleText(),
      Texts::TextEmoteOverwriteCompletionMessageText({Plain(data.Value), Plain(text)}),
      Texts::OverwriteAndSaveText());
}

Answer OpenTextEmoteSaveConfirmAsync(const std::string& text) {
  // The second button says to start over instead of Cancel, so declining leads to another try.
  return Ask(Texts::TextEmoteSavedTitleText(), Texts::TextEmoteSavedMessageText({Plain(text)}),
             Texts::AdditionText(), Texts::StartOverText());
}

Answer OpenTextEmoteEditOverwriteConfirmDialogAsync(const Text2EmoteDetail& data,
                                                    const std::string& text) {
  // Correcting a phrase gets the plain question, unlike replacing it with a different one.
  return Ask(Texts::TextEmoteOverwriteEditTitleText(),
             Texts::TextEmoteOverwriteEditMessageText({Plain(data.Value), Plain(text)}),
             Texts::OverwriteAndSaveText());
}

Input OpenTextEmoteEditDialogAsync(const Text2EmoteDetail& data) {
  // The stored text goes in without Plain, which the messages use, so the user edits exactly what
  // is stored.
  return AskForText(Texts::TextEmoteEditTitleText(), Texts::TextEmoteEditMessageText(), data.Value);
}

Input OpenTextEmoteTextInputDialogAsync(const std::string& defaultText) {
  return AskForText(Texts::TextEmoteTextcreateTitleText(), Texts::TextEmoteTextcreateMessageText(),
                    defaultText);
}

}  // namespace TextEmoteDialogUtil

}  // namespace Zorvan
