/*
 * Makes a list of dialogs to look at, each a name with a function that opens it on sample content,
 * and closes whatever was opened. Texts are looked up when an opener runs, not when the list is
 * made. Openers of asynchronous dialogs forget the task, so they return at once and the answer
 * given in the dialog is not used. Closing therefore keeps no record of what was opened but asks
 * the dialog manager, the tips and the loaded scenes.
 */
#include "tour/gallery/GalleryDialogs.h"

#include "app/audio/settings/VolumeAdjustmentDialog.h"
#include "app/core/Constants.h"
#include "app/core/MainSystem.h"
#include "app/social/SocialTexts.h"
#include "app/startup/age/AgeConfirmationDialog.h"
#include "app/startup/client/MaintenanceDialog.h"
#include "app/startup/consent/PrivacyPolicyConfirmDialog.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UIManager.h"
#include "app/ui/UiTexts.h"
#include "app/ui/dialogs/ClearCacheDialog.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/DialogWindow.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/dialogs/FilterDialog.h"
#include "app/ui/dialogs/MultiButtonDialog.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/dialogs/TextDialog.h"
#include "app/ui/dialogs/TextInputDialog.h"
#include "app/ui/dialogs/VerticalButtonDialog.h"
#include "app/ui/pickers/DrumrollDialog.h"
#include "app/ui/progress/MiniProgressDialog.h"
#include "app/ui/progress/ProgressDialog.h"
#include "app/ui/rich/XMLContentDialog.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

namespace {

// A template, because it needs nothing of the two progress dialogs but an UpdateLoadingText that
// takes the loaded and the full amount.
template <class TDialog>
void ShowHalfOf(TDialog* download) {
  // 24 << 20 is 25,165,824 and 48 << 20 is 50,331,648, so exactly half is reported. Both still fit
  // a 32-bit int; 2048 << 20 would not.
  download->UpdateLoadingText(24 << 20, 48 << 20);
}

// Starts from the default argument and changes only the texts, so the defaults must bring at least
// three entries in ButtonParams.
void OpenMultiButtonDialog() {
  auto argument = MultiButtonDialog::Argument::GetDefault();
  argument.Title = Texts::ConfirmationText();
  argument.Message = Texts::VolumeAdjustmentWarningText();
  argument.ButtonParams[0].Text = Texts::CancelText();
  argument.ButtonParams[1].Text = Texts::ViewDetailsText();
  argument.ButtonParams[2].Text = Texts::DecisionText();
  MultiButtonDialog::OpenAsync(std::move(argument)).Forget();
}

// The same paragraph four times, each followed by an empty line, gives a body longer than the
// single paragraph in the other dialogs.
void OpenTextDialog() {
  std::string body;
  for (int i = 0; i < 4; ++i) body += Texts::VolumeAdjustmentWarningText() + "\n\n";
  TextDialog::OpenAsync({.title = Texts::DetailText(), .body = body}).Forget();
}

// Looked up anew at each call and not kept, so MainSystem and its UIManager must exist whenever a
// window is opened or closed.
Dialoger& MessageWindows() { return *MainSystem::Instance()->UIManager->Dialoger; }

}  // namespace

// The openers capture nothing, so they stay valid after the list itself is gone. The name does
// more than label an entry: WidgetsScene builds the name of the button from it, so renaming an
// entry renames its button.
std::vector<GalleryDialog> GalleryDialogs() {
  return {{"OkCancelDialog",
           [] {
             OkCancelDialog::OpenAsync(
                 {.DialogType = OkCancelDialog::OK_Cancel, .Title = Texts::ClearCacheText(), .Message = Texts::ClearCacheBodyMessageText()})
                 .Forget();
           }},
          {"MutedDialog", [] { OkCancelDialog::ShowMutedDialog(); }},
          {"DeleteDialog",
           [] {
             // The same class as the first entry, here with its own button texts and a red OK
             // button in place of the defaults.
             OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel, .Title = Texts::DeleteText(),
                                        .Message = Texts::ClearCacheBodyMessageText(),
                                        .OKButtonText = Texts::DeleteDoText(),
                                        .CancelButtonText = Texts::CancelText(),
                                        .OKButtonBgType = OkCancelDialog::OkButtonBgColor::Red})
                 .Forget();
           }},
          {"MultiButtonDialog", OpenMultiButtonDialog},
          {"VerticalButtonDialog",
           [] {
             VerticalButtonDialog::OpenAsync({.Title = Texts::ConfirmationText(),
                                              .Message = Texts::ClearCacheBodyMessageText(),
                                              .Button1Text = Texts::ViewDetailsText(),
                                              .Button2Text = Texts::CloseText()})
                 .Forget();
           }},
          {"TextDialog", OpenTextDialog},
          {"TextInputDialog",
           [] {
             TextInputDialog::OpenAsync({.Title = Texts::RegistrationText(),
                                         .Message = Texts::CreateUserText(),
                                         .DefaultText = "Zorvan"})
                 .Forget();
           }},
          {"ClearCacheDialog", [] { ClearCacheDialog::OpenAsync().Forget(); }},
          {"FilterDialog", [] { FilterDialog::OpenAsync().Forget(); }},
          {"VolumeAdjustmentDialog", [] { VolumeAdjustmentDialog::OpenAsync().Forget(); }},
          {"DrumrollDialog",
           [] {
             // Counted from zero, index 2 is "14:00", the middle of the five, so there are rows to
             // turn to on both sides.
             DrumrollDialog::OpenAsync(
                 {.DataStrings = {"10:00", "12:00", "14:00", "16:00", "18:00"}, .SelectedIndex = 2})
                 .Forget();
           }},
          {"ProgressDialog",
           [] { ShowHalfOf(ProgressDialog::Open(EnumAbdlTipsSceneType::FIRST_DL)); }},
          {"MiniProgressDialog", [] { ShowHalfOf(MiniProgressDialog::Open()); }},
          {"AgeConfirmationDialog", [] { AgeConfirmationDialog::OpenAsync().Forget(); }},
          {"PrivacyPolicyConfirmDialog",
           [] { PrivacyPolicyConfirmDialog::OpenAsync({.IsFirstTime = true}).Forget(); }},
          {"MaintenanceDialog", [] { MaintenanceDialog::OpenAsync().Forget(); }},
          {"XMLContentDialog",
           [] {
             // The text goes into the markup as it stands, so it must itself be valid content for
             // a div. A bare "<" in a translation would break the document.
             const std::string text =
                 "<post><div>" + Texts::VolumeAdjustmentWarningText() + "</div></post>";
             XMLContentDialog::OpenAsync({.XmlContent = text}).Forget();
           }},
          {"DialogWindow",
           [] {
             // Opened through the Dialoger and not, like the entries above, through a static
             // function of the dialog's own class.
             MessageWindows().OpenOkCancelDialog(Texts::ConfirmationText(),
                                                 Texts::VolumeAdjustmentWarningText());
           }},
          {"TutorialTips", [] {
             // The call takes the kind of tutorial as a plain number, hence the cast from the
             // enum.
             constexpr auto type = static_cast<int>(Constants::TutorialType::City);
             MessageWindows().TryCreateTutorialTipsAsync(type, nullptr, true).Forget();
           }}};
}

void CloseGalleryDialogs() {
  MainSystem::Instance()->Dialog->CloseDialogAll();
  MessageWindows().DeleteNowOpenTips();
  // Searches the loaded scenes for the windows themselves, so it does not matter who opened them.
  // With none open the loop does nothing.
  for (DialogWindow* window : App::Current().Scenes().FindAll<DialogWindow>()) {
    window->Panel()->Close();
  }
}

}  // namespace Zorvan
