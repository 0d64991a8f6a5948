/*
 * Shows one login bonus as a row of calendar pages, the last of which holds today. ShowAsync opens
 * the view and waits on a completion source that InitAsync keeps and LetGo completes. InitAsync
 * settles the calendars, then takes the back key and the player hold; PresentAsync plays today's
 * reward and only afterwards frees the buttons. Page widgets are thrown away and rebuilt while the
 * dialog runs, so lasting state sits in _calendars, _nowShowPage, _isStamped and _isPresented.
 */
#include "app/economy/rewards/LoginBonusDialog.h"

#include "app/core/MainSystem.h"
#include "app/economy/EconomyTexts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/masterdata/controllers/MasterLoginBonusController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/gestures/YesKey.h"
#include "app/ui/layout/TemplateForScreen.h"
#include "app/ui/layout/TurningForm.h"
#include "app/ui/sound/Se.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

// Both the layout in BuildPages and the slide in MoveAsync use this, so one move brings exactly
// the neighbouring page to the centre.
constexpr float PageDistance = 2600;
constexpr double MoveSeconds = 0.3, StampSeconds = 1, FlashInSeconds = 0.1, FlashOutSeconds = 0.2;
constexpr const char* GetSound = "se/0028_SE_LoginBonusGet.mp3";
constexpr const char* FlashSound = "se/0029_SE_LoginBonusExplosion.mp3";

}  // namespace

Task<> LoginBonusDialog::ShowAsync(LoginBonus bonus, CancelToken token) {
  const Params params{.NowLoginBonus = std::move(bonus)};
  if (co_await viewManager().ChangeViewAsync<LoginBonusDialog>(params, {.ForceChange = true},
                                                               token))
    co_await params.Closed.GetTask();
}

void LoginBonusDialog::OnCreate() {
  for (const auto& button : {_bgButton.Get(), _closeButton.Get()}) {
    button->SetInteractable(false);
    button->AddClickSeEvent(Se::Ok);
    button->OnClick.AddListener([this] {
      // Both go dead at the first tap, so that the other one can't start a second close.
      _bgButton->SetInteractable(false);
      _closeButton->SetInteractable(false);
      CloseWhenFreeAsync().Forget();
    });
  }
  LocalizedText::Show(_closeButton->Label(), Texts::OKText);
  Owner()->Add<YesKey>();
  _leftArrowButton->AddClickSeEvent(Se::Select);
  _leftArrowButton->OnClick.AddListener([this] { MoveAsync(-1).Forget(); });
  _rightArrowButton->AddClickSeEvent(Se::Select);
  _rightArrowButton->OnClick.AddListener([this] { MoveAsync(1).Forget(); });
  _flashImage->SetActive(false);
  _getItemDialog->SetActive(false);
}

Task<> LoginBonusDialog::InitAsync(const Params& params, CancelToken) {
  _closed = params.Closed;
  const MasterLoginBonus* master = MasterDataManager::Current().LoginBonus->GetRecordById(
      params.NowLoginBonus.MasterLoginBonusId);
  if (master) _calendars = LoginBonusCalendar::PagesOf(*master, params.NowLoginBonus);
  // Reached with an unknown id as well as with no pages. It throws before the back key and the
  // hold are taken, so there is nothing to give back.
  if (_calendars.empty()) throw Canceled();
  MainSystem::Instance()->StopBackKeyEvent = _stopsBackKey = true;
  _standing = PlayerHold::Take();

  _nowShowPage = _calendars.size() - 1;
  UserLanguage().Subscribe(this, [this, master] { BuildPages(*master); });
  PlaySe(Se::Popup);
  co_return;
}

void LoginBonusDialog::BuildPages(const MasterLoginBonus& master) {
  const auto key = [] { return TemplateForScreen("", "LoginBonusPageObject"); };
  // Pages are laid out around the current one, so the root has to return to zero and a running
  // slide must not move it on.
  _slide.Stop();
  _pageRoot->DestroyChildren();
  _pageRoot->SetLocalPosition({});
  _pages.clear();
  for (std::size_t i = 0; i < _calendars.size(); ++i) {
    auto* page = Template::Instantiate<LoginBonusPageObject>(key(), _pageRoot);
    TurningForm::Add(page, key);
    RectTransform::Of(page->Owner())->Stretch();
    // With three pages and _nowShowPage at 2 they stand at -5200, -2600 and 0.
    page->Owner()->SetLocalPosition({(static_cast<float>(i) - _nowShowPage) * PageDistance, 0, 0});
    page->Show(master, _calendars[i]);
    _pages.push_back(page);
  }
  // The stamp doesn't change _calendars, so a fresh icon would come up without it.
  if (_isStamped) StampToday();
  ShowTalk();
  UpdateSideArrowState();
}

void LoginBonusDialog::ShowTalk() {
  const LoginBonusCalendar& today = _calendars.back();
  const bool isReward = today.TodaysReward() != nullptr;
  const std::string text =
      isReward ? Texts::RewardGetText() : Texts::RewardCheckText({today.DaysToNextReward()});
  for (const auto& page : _pages) page->SetTalk(text, isReward);
}

Task<> LoginBonusDialog::PresentAsync() {
  const CancelToken token = LifeToken();
  // Whatever fails on the way, the user gets on.
  co_await OrNone(PlayBonusGetAnimationAsync(token), token);
  _isPresented = true;
  _bgButton->SetInteractable(true);
  _closeButton->SetInteractable(true);
  UpdateSideArrowState();
}

Task<> LoginBonusDialog::PlayBonusGetAnimationAsync(CancelToken token) {
  const LoginBonusDay* today = _calendars.back().TodaysReward();
  const Ref<LoginBonusItemIcon> icon = _pages.back()->IconOfToday();
  if (!today || !icon) co_return;
  // BuildPages may destroy this icon in mid-animation. A cancel from that must not keep the stamp
  // and the item from following.
  co_await WithoutCancel(icon->AnimaRewardIconAsync(token));
  PlaySe(GetSound);
  co_await Delay(StampSeconds, token);
  StampToday();
  co_await FlashAsync(token);
  if (const MasterItem* item = MasterDataManager::Current().Item->GetRecord(today->ItemId))
    co_await _getItemDialog->ShowAsync(*item, token);
}

void LoginBonusDialog::StampToday() {
  _isStamped = true;
  // It is another one in another language.
  if (LoginBonusItemIcon* today = _pages.back()->IconOfToday()) today->SetBonusIconDoneState();
}

Task<> LoginBonusDialog::FlashAsync(CancelToken token) {
  const auto fade = [this](float alpha) { _flashImage->SetAlpha(alpha); };
  _flashImage->SetActive(true);
  co_await Animate(this, 0.f, 1.f, FlashInSeconds, fade).Wait(token);
  PlaySe(FlashSound);
  co_await Animate(this, 1.f, 0.f, FlashOutSeconds, fade).Wait(token);
  _flashImage->SetActive(false);
}

Task<> LoginBonusDialog::MoveAsync(int pages) {
  const float from = _pageRoot->LocalPosition().X;
  // The target counts as current from here, so a rebuild in mid-slide lays the pages out around
  // it. The arrows are hidden meanwhile, since a second move would start from a position between
  // two pages.
  _nowShowPage += pages;
  _leftArrowButton->SetActive(false);
  _rightArrowButton->SetActive(false);
  // From 0, a step of 1 ends at -2600 and a step of -1 at 2600.
  _slide = Animate(this, from, from - pages * PageDistance, MoveSeconds, [this](float x) {
    _pageRoot->SetLocalPosition({x, 0, 0});
  });
  co_await _slide.Wait(LifeToken());
  UpdateSideArrowState();
}

void LoginBonusDialog::UpdateSideArrowState() {
  _leftArrowButton->SetActive(_isPresented && _nowShowPage > 0);
  // Adding 1 on the left keeps this right for no pages; size() - 1 would wrap around, being
  // unsigned.
  _rightArrowButton->SetActive(_isPresented && _nowShowPage + 1 < _pages.size());
}

Task<> LoginBonusDialog::EndViewAsync(CancelToken) {
  LetGo();
  co_return;
}

// By the second time the next one may show, which stops the key itself.
void LoginBonusDialog::LetGo() {
  if (std::exchange(_stopsBackKey, false)) MainSystem::Instance()->StopBackKeyEvent = false;
  _standing = {};
  // EndViewAsync and Format both come here, so the source may already be complete.
  _closed.TrySetResult();
}

}  // namespace Zorvan
