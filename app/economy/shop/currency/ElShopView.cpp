/*
 * Shows the coin balance, the packs for sale and the billing history, and takes a purchase from
 * the tap to its outcome. A tapped pack goes through ConfirmEl to BuyElAsync, which asks the
 * server in MayBuyAsync before it turns to the platform's store. FinishAsync then makes a message,
 * a scene change or a completed purchase of the store's result. The order matters: the store must
 * not be reached before the server has agreed and a user with a limit has consented.
 */
#include "app/economy/shop/currency/ElShopView.h"

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/currency/CurrencyRecords.h"
#include "app/core/SceneTransitionManager.h"
#include "app/economy/EconomyTexts.h"
#include "app/economy/WaitUntilFree.h"
#include "app/economy/shop/ShopPrefs.h"
#include "app/economy/shop/currency/ElShopDialogs.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/CarefulQuestion.h"
#include "app/ui/widgets/RestrictedAccessHelper.h"
#include "app/user/SignedIn.h"
#include "engine/device/Device.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

void ElShopView::OnCreate() {
  UIViewBase::OnCreate();
  LocalizedText::Show(_titleText, Texts::ElShopTitleText);
  LocalizedText::Show(_coinTitleText, Texts::ElCoinText);
  LocalizedText::Show(_billingHistoryText, Texts::PurchaseHistoryText);
  // The text follows the balance, so FinishAsync need not touch it after a purchase.
  SignedIn::Character().Coin.Subscribe(
      this, [this](std::int64_t balance) { _coinText->SetText(std::to_string(balance)); });

  _billingHistoryMenu->SetActive(false);
  _billingHistoryButton->AddClickWithAnimation([this] { ShowBill(true); }, Se::Ok);
  _packList->ItemSelectObservable().Subscribe(
      this, [this](const ElShopScrollData& pack) { OnSelectElShopScrollItem(pack); });
  // The loader ignores both numbers it is given, since one request brings every pack.
  _packList->Open(_packList->WholeList,
                  [this](int, int, CancelToken token) { return LoadPacksAsync(token); });
}

Task<std::vector<ElShopScrollData>> ElShopView::LoadPacksAsync(CancelToken token) {
  std::vector<ElShopScrollData> packs;
  for (const auto& pack : co_await NetworkClientItem::Current().RequestStoreElList(token)) {
    // The values are matched by position. Id, amount and price have compatible number types, so a
    // changed order of fields in ElShopScrollData would compile and mix them up.
    packs.push_back({pack.MasterShopElId, pack.Amount, pack.Price, pack.ThumnailAddress.Str(),
                     pack.ProductId.Str()});
  }
  co_return packs;
}

void ElShopView::ShowBill(bool isShown) {
  // A page of its own for each time, so that it is never out of date.
  _billingHistoryMenu->DestroyChildren();
  // Runs for opening and closing alike: the old page is already destroyed, and when closing
  // nothing new is put in its place.
  _billingHistoryMenu->SetActive(isShown);
  if (!isShown) return;
  Template::Instantiate<BillingHistoryScrollController>("Settings/BillingHistoryScrollController",
                                                        _billingHistoryMenu)
      ->OnClickBackButton.AddListener(this, [this] { ShowBill(false); });
}

Task<> ElShopView::BackButtonActionAsync() {
  // Back first closes the history if it is open; only the next press leaves the view.
  if (_billingHistoryMenu->IsActive()) co_return ShowBill(false);
  co_await UIViewBase::BackButtonActionAsync();
}

// --- Buying a pack.

void ElShopView::OnSelectElShopScrollItem(const ElShopScrollData& pack) {
  // Users who are not registered get the guest dialog, and no purchase begins.
  if (!SignedIn::User().IsIDaaSRegistered())
    return RestrictedAccessHelper::ShowGuestRestrictedDialog();
  ConfirmEl(pack).Forget();
}

// The pack is taken by value, because the coroutine goes on after the list's reference to it has
// ended.
Task<> ElShopView::ConfirmEl(ElShopScrollData pack) {
  const auto answer = co_await ElShopConfirmDialog::OpenAsync(
      {.ItemName = "×" + std::to_string(pack.ElAmount), .Price = pack.PriceText()}, LifeToken());
  // Throws if the view's life ended while the question was open, so that the answer then is
  // neither acted on nor reported as a cancelled purchase.
  LifeToken().ThrowIfCanceled();
  if (answer.IsDecide) co_return co_await BuyElAsync(pack);
  Tell(Texts::PurchaseCancelText(), Texts::PurchaseCancelCompletedText());
}

Task<> ElShopView::BuyElAsync(ElShopScrollData pack) {
  // A refusal has been dealt with inside MayBuyAsync, so nothing more is said here.
  if (!co_await MayBuyAsync(pack)) co_return;
  const std::string name = "×" + std::to_string(pack.ElAmount);
  const PurchaseResult result = co_await NetworkClient::Current().ExecuteAsync([pack] {
    // The store answers through a callback, and this source turns that into a task to wait for.
    // The callback holds its own copy, as the local one ends when the lambda returns.
    const CompletionSource<PurchaseResult> purchase;
    Platform::Current().Device().Purchases->Buy(
        {pack.ProductId, std::to_string(pack.ElAmount) + " eL", pack.PriceText()},
        [purchase](PurchaseResult answer) { purchase.TrySetResult(answer); });
    return purchase.GetTask();
  });
  co_await FinishAsync(result, name);
}

// Four results are handled and leave early; whatever remains counts as bought. A new
// PurchaseResult value would therefore be shown as a success until it has a branch of its own.
Task<> ElShopView::FinishAsync(PurchaseResult result, std::string packName) {
  if (result == PurchaseResult::Cancelled)
    co_return Tell(Texts::PurchaseCancelText(), Texts::PurchaseCancelCompletedText());
  // Accepted is not yet bought: the user is told that the pack arrives later, and the balance is
  // not requested.
  if (result == PurchaseResult::Accepted) {
    co_return Tell(Texts::PurchaseCompleteText(), Texts::PurchaseArrivesLaterText());
  }
  if (result == PurchaseResult::Refused) co_return co_await TellRefusedAsync();
  // After a failure the user confirms the message first, and is then taken to the title scene.
  if (result == PurchaseResult::Failed) {
    co_await OkCancelDialog::OpenAsync(
        {.Title = Texts::PurchaseErrorText(), .Message = Texts::PurchaseErrorMsgText()},
        {.DialogType = EDialogType::Question});
    co_return sceneTransition().GoTo(SceneTransitionManager::TITLE_SCENE, nullptr,
                                     {.IsForced = true});
  }
  // It is bought whether or not the balance can be read now.
  NetworkClientItem::Current().RequestCurrencyGet().Forget();
  ElShopChangedDialog::Open({.ItemName = packName});
}

// Returns true only if the server allows the pack and, where the answer has a limit, the user also
// agrees in AskMinorAsync. Failures with the two codes below are explained to the user here; any
// other gives a plain false.
Task<bool> ElShopView::MayBuyAsync(ElShopScrollData pack) {
  using Code = CurrencyBeginPurchaseResponseCode;
  // Capturing by reference holds because pack lives in this coroutine's frame, which waits until
  // the call is done.
  const auto [isAllowed, answer] = co_await NetworkClient::Current().ExecuteAsync([&] {
    return NetworkClientItem::Current().RequestCurrencyBeginPurchase(pack.Id, LifeToken());
  });
  // Without a limit the right side is not evaluated, so no question appears.
  if (isAllowed) co_return !answer.HasLimit || co_await AskMinorAsync();
  if (answer.ResponseCode == Code::_15402) {
    co_await OkCancelDialog::OpenAsync({.Message = Texts::AgeNotRegisteredText()},
                                       {.DialogType = EDialogType::Question});
    sceneTransition().GoTo(SceneTransitionManager::TITLE_SCENE);
  } else if (answer.ResponseCode == Code::_15403) {
    // Not waited for: the answer is false whatever the user does with this dialog.
    PurchaseLimitConfirmationDialog::Open(
        {.BeforeLestLimit = std::to_string(answer.BeforeRestLimit)});
  }
  co_return false;
}

Task<bool> ElShopView::AskMinorAsync() {
  const CancelToken token = LifeToken();
  // 0 stands for not shown yet. The information comes once, the question below before each
  // purchase that has a limit.
  if (Prefs::ElFirstInformation.Get() == 0) {
    co_await ElShopInformationDialog::OpenAsync({}, token);
    token.ThrowIfCanceled();
    // Stored only after the dialog has ended and the token was checked, so an interrupted showing
    // is repeated next time.
    Prefs::ElFirstInformation.Set(1);
  }
  const auto answer =
      co_await CarefulQuestion::AskAsync({.Title = Texts::ConfirmationTitleText(),
                                          .Message = Texts::PurchaseWarringText(),
                                          .OKButtonText = Texts::AgreeAndPurchaseText(),
                                          .CancelButtonText = Texts::PurchaseDoNoText()},
                                         token, {.DialogType = EDialogType::Leave});
  co_return answer.SelectOK;
}

// Mostly it was one of several at once, which were too much together.
Task<> ElShopView::TellRefusedAsync() {
  co_await WaitUntilFreeAsync();
  Tell(Texts::PurchaseCancelText(), Texts::PurchaseRefusedText());
}

// Opens a message and returns at once, so callers must not count on its having been read.
void ElShopView::Tell(std::string title, std::string message) {
  OkCancelDialog::Open({.Title = std::move(title),
                        .Message = std::move(message),
                        .OKButtonText = Texts::ConfirmationText()},
                       {.DialogType = EDialogType::Leave});
}

}  // namespace Zorvan
