/*
 * Fills a scene in which widgets and dialogs can be tried out. OnCreate gives the widgets sample
 * values and then calls AddDialog for one dialog after another, each with a function that opens it
 * with sample arguments. The opened tasks are forgotten, so no answer is used here. The two
 * progress dialogs have no real work behind them, and PretendDownloadAsync feeds them made-up
 * numbers.
 */
#include "app/ui/gallery/GalleryScene.h"

#include "app/core/Constants.h"
#include "app/core/MainSystem.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/ClearCacheDialog.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/dialogs/FilterDialog.h"
#include "app/ui/dialogs/MultiButtonDialog.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/dialogs/TextDialog.h"
#include "app/ui/dialogs/TextInputDialog.h"
#include "app/ui/dialogs/VerticalButtonDialog.h"
#include "app/ui/dialogs/VolumeAdjustmentDialog.h"
#include "app/ui/pickers/DrumrollDialog.h"
#include "app/ui/progress/MiniProgressDialog.h"
#include "app/ui/progress/ProgressDialog.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/ui/Theme.h"
#include "engine/ui/ToggleGroup.h"

namespace Zorvan {

namespace {

// A download that lasts two seconds.
template <class TDialog>
Task<> PretendDownloadAsync(TDialog* dialog) {
  // 48 MiB, or 50,331,648 bytes, in 64 bits so that the product with the step is computed in 64
  // bits too.
  constexpr std::int64_t Total = 48 << 20;
  constexpr int Steps = 20;
  // The dialog may go away during a wait; the Ref lets the loop notice that and stop.
  const Ref<TDialog> shown = dialog;
  // Runs 21 times, from 0 up to and including Steps, so that the last update shows the full total.
  for (int i = 0; i <= Steps; ++i) {
    if (!shown) co_return;
    // Multiplies first, since i / Steps alone would be 0 until the last step. Step 5 gives
    // 50,331,648 * 5 / 20 = 12,582,912, a quarter.
    shown->UpdateLoadingText(Total * i / Steps, Total);
    co_await Delay(0.1);
  }
  co_await shown->CloseDialogAsync();
}

}  // namespace

void GalleryScene::OnCreate() {
  auto* places = Owner()->Add<ToggleGroup>();
  for (Toggle* toggle : {_cityToggle.Get(), _roomToggle.Get()}) {
    // In one group, so that switching one place on switches the other off.
    toggle->SetGroup(places);
    toggle->AddClickSeEvent(Se::Select);
  }
  // Chosen once both toggles are in the group, and without notifying, as nobody has tapped yet.
  _cityToggle->SetIsOnWithoutNotify(true);
  _lockedButton->SetInteractable(false);
  _nameField->SetPlaceholderText(Texts::CreateUserText());
  _languageDropdown->AddOptions(std::vector<std::string>{"日本語", "English"});
  _loadingBar->SetValue(0.4f);
  _volumeSlider->SetValue(0.4f);
  // Moving the slider drives the loading bar. The listener is added after the slider's starting
  // value, so that value doesn't pass through it; the bar got its own 0.4 above.
  _volumeSlider->OnValueChanged.AddListener([this](float value) { _loadingBar->SetProgress(value); });
  _pager->Set(1, 5);
  _dialogsButton->AddClickWithAnimation([this] { _page->SetVerticalPosition(0); }, Se::Select);

  AddDialog("OkCancelDialog", [] {
    OkCancelDialog::OpenAsync({.Title = Texts::ClearCacheText(),
                               .Message = Texts::ClearCacheBodyMessageText()})
        .Forget();
  });
  AddDialog("MutedDialog", [] { OkCancelDialog::ShowMutedDialog(); });
  AddDialog("DeleteDialog", [] {
    OkCancelDialog::OpenAsync({.Title = Texts::DeleteText(),
                               .Message = Texts::ClearCacheBodyMessageText(),
                               .OKButtonText = Texts::DeleteDoText(),
                               .CancelButtonText = Texts::CancelText(),
                               .OKButtonBgType = OkCancelDialog::OkButtonBgColor::Red})
        .Forget();
  });
  AddDialog("MultiButtonDialog", [] {
    // The default has three parameters, so the indexes 0 to 2 below exist. None of them carries a
    // Value, so Selected is empty whichever button is clicked.
    auto argument = MultiButtonDialog::Argument::GetDefault();
    argument.Title = Texts::ConfirmationText();
    argument.Message = Texts::VolumeAdjustmentWarningText();
    argument.ButtonParams[0].Text = Texts::CancelText();
    argument.ButtonParams[1].Text = Texts::ViewDetailsText();
    argument.ButtonParams[2].Text = Texts::DecisionText();
    MultiButtonDialog::OpenAsync(std::move(argument)).Forget();
  });
  AddDialog("VerticalButtonDialog", [] {
    VerticalButtonDialog::OpenAsync({.Title = Texts::ConfirmationText(),
                                     .Message = Texts::ClearCacheBodyMessageText(),
                                     .Button1Text = Texts::ViewDetailsText(),
                                     .Button2Text = Texts::CloseText()})
        .Forget();
  });
  AddDialog("TextDialog", [] {
    std::string body;
    // Four texts with blank lines between them make at least seven lines, one more than TextDialog
    // shows at once, so the body has to scroll.
    for (int i = 0; i < 4; ++i) body += Texts::VolumeAdjustmentWarningText() + "\n\n";
    TextDialog::OpenAsync({.title = Texts::DetailText(), .body = body}).Forget();
  });
  AddDialog("TextInputDialog", [] {
    // MaxLength stays at its default of 10, so the length label starts at "6/10".
    TextInputDialog::OpenAsync({.Title = Texts::RegistrationText(),
                                .Message = Texts::CreateUserText(),
                                .DefaultText = "Zorvan"})
        .Forget();
  });
  AddDialog("ClearCacheDialog", [] { ClearCacheDialog::OpenAsync().Forget(); });
  AddDialog("FilterDialog", [] { FilterDialog::OpenAsync().Forget(); });
  AddDialog("VolumeAdjustmentDialog", [] { VolumeAdjustmentDialog::OpenAsync().Forget(); });
  AddDialog("DrumrollDialog", [] {
    DrumrollDialog::OpenAsync({.DataStrings = {"10:00", "12:00", "14:00", "16:00", "18:00", "20:00"},
                               .SelectedIndex = 2})
        .Forget();
  });
  AddDialog("ProgressDialog", [] {
    // Open hands back the dialog at once, and the pretended download updates and closes it from
    // then on.
    PretendDownloadAsync(ProgressDialog::Open(EnumAbdlTipsSceneType::FIRST_DL)).Forget();
  });
  AddDialog("MiniProgressDialog", [] {
    PretendDownloadAsync(MiniProgressDialog::Open()).Forget();
  });
  // MainSystem and its UIManager must exist before this scene is created. The two handlers below
  // keep the reference, so the Dialoger has to live as long as their buttons.
  Dialoger& dialoger = *MainSystem::Instance()->UIManager->Dialoger;
  AddDialog("DialogWindow", [&dialoger] {
    dialoger.OpenOkCancelDialog(Texts::ConfirmationText(), Texts::VolumeAdjustmentWarningText());
  });
  AddDialog("TutorialTips", [&dialoger] {
    constexpr auto type = static_cast<int>(Constants::TutorialType::City);
    dialoger.TryCreateTutorialTipsAsync(type, nullptr, true).Forget();
  });
}

void GalleryScene::AddDialog(const std::string& name, std::function<void()> open) {
  // For "TextDialog" the object is named openTextDialog, while the label shows the bare name.
  auto* button = CreateWidget<Button>("open" + name, _dialogList);
  Theme::Style(button, ButtonStyle::Secondary);
  button->SetLabel(name);
  button->AddClickWithAnimation(std::move(open), Se::Ok);
}

}  // namespace Zorvan
