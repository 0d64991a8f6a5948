/*
 * Shows a draw's confirmation text and, on Enter, sets a flag on the server that marks it as
 * entered. Initialize wires the buttons; ShowTerms adds the terms button and a toggle that keeps
 * Enter locked until it is on. EnterAsync closes with IsEntered only after the request has come
 * back.
 */
#include "app/economy/rewards/LotteryApplicationDialog.h"

#include "app/api/facade/NetworkClientSystem.h"
#include "app/api/ops/system/SystemRecords.h"
#include "app/core/util/StringExtensions.h"
#include "app/economy/EconomyTexts.h"
#include "app/economy/rewards/LotteryConstants.h"
#include "app/masterdata/controllers/MasterShopLotteryController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/SimpleTextDialog.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {

constexpr const char* NoteMark = "※";
constexpr const char* NoteSize = "<size=28>";

// Notes at the end are smaller.
std::string WithSmallNotes(std::string text) {
  text = StringExtensions::ReplaceAll(std::move(text), "\\n", "\n");
  const std::size_t note = text.find(NoteMark);
  // The tag is never closed, so everything from the first mark to the end is small. Text without a
  // mark gets no tag.
  if (note != text.npos) text.insert(note, NoteSize);
  return text;
}

}  // namespace

void LotteryApplicationDialog::Initialize(const Argument& argument) {
  // Kept as a bare pointer and read again in EnterAsync, so the record has to outlive the dialog.
  _shopLottery = argument.ShopLottery;
  LocalizedText::Show(_lotteryApplicationConfirmationText,
                      Texts::LotteryApplicationConfirmationText);
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);
  LocalizedText::Show(_enterButton->Label(), Texts::EnterTheLotteryText);
  _mainText->SetText(WithSmallNotes(
      MasterLotteryControllerExtensions::LocalizedVerificationText(*_shopLottery).Str()));
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Cancel);
  _enterButton->AddClickWithAnimation([this] { EnterAsync().Forget(); }, Se::Ok);
  _termTextObj->SetActive(_shopLottery->Term);
  if (_shopLottery->Term)
    ShowTerms(MasterLotteryControllerExtensions::LocalizedTermText(*_shopLottery).Str());
  PlaySe(Se::Popup);
}

void LotteryApplicationDialog::ShowTerms(const std::string& terms) {
  _termButton->SetLabel(Texts::AgreeToEntryTermsText());
  _termButton->AddClickWithAnimation(
      [terms] { SimpleTextDialog::Open(Texts::ApplicationTermsText(), terms).Forget(); }, Se::Ok);
  // Both are set by hand before the listener exists, so opening makes no sound and Enter starts
  // locked.
  _termToggle->SetIsOn(false);
  _enterButton->SetInteractable(false);
  _termToggle->OnValueChanged.AddListener([this](bool isAgreed) {
    PlaySe(Se::Select);
    _enterButton->SetInteractable(isAgreed);
  });
}

Task<> LotteryApplicationDialog::EnterAsync() {
  const CancelToken token = LifeToken();
  co_await NetworkClientSystem::Current().RequestSystemFlagSet(
      SystemFlagData{.Label = LotteryConstants::AppliedFlagOf(_shopLottery->Id),
                     .Value = LotteryConstants::SHOP_APPLIED_FLAG_TRUE});
  // The dialog may have gone while the request ran, and CloseWith must not touch it then.
  token.ThrowIfCanceled();
  CloseWith({.IsEntered = true});
}

}  // namespace Zorvan
