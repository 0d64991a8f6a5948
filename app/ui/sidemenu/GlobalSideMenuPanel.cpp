/*
 * Keeps the menu's entries in order and moves its sheet in and out. Insert listens to each entry:
 * a selection slides the sheet out while the panel still counts as open, and OnShowed later ends
 * that state through PanelHidden. _isOut tells these two kinds of open apart; it turns false when
 * a show begins its slide and true as soon as a slide out begins. Hiding, returning and turning
 * the screen all depend on it.
 */
#include "app/ui/sidemenu/GlobalSideMenuPanel.h"

#include "app/text/LocalizedTextList.h"
#include "app/ui/UiTexts.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sidemenu/InoticeIcon.h"
#include "app/ui/sound/Se.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "engine/ui/LayoutPass.h"

namespace Zorvan {

namespace {

constexpr float ShadeAlpha = 0.45f;
// The sheet's shadow leaves the screen too.
constexpr float ShadowWidth = 80;
constexpr float ScrollTop = 0.98f;

}  // namespace

// An authored template changes what the entry is built from, not where it goes: RootOf still picks
// the parent by WideTemplate alone.
std::string GlobalSideMenuPanel::TemplateKey(const SideMenuEntry& look, const std::string& name) {
  if (Template::IsAuthored("SideMenu/" + name)) return "SideMenu/" + name;
  return look.WideTemplate ? look.WideTemplate : "SideMenu/Tile";
}

SceneObject* GlobalSideMenuPanel::RootOf(const SideMenuEntry& look) const {
  return look.WideTemplate ? _wideEntries : _tileEntries;
}

void GlobalSideMenuPanel::Insert(const SideMenuEntry& look, SideMenuButtonBase* entry) {
  const SceneObject* root = RootOf(look);
  // Counts the entries under the same parent whose place is not higher, so equal places keep the
  // order in which they were added. With tiles at 10, 20 and 20 and a wide entry at 15, a new tile
  // at 20 gets index 3. The count has to come before the emplace, or the entry would count itself.
  const auto before =
      std::count_if(_buttons.begin(), _buttons.upper_bound(look.Place),
                    [=](const auto& other) { return other.second->Owner()->Parent() == root; });
  entry->Owner()->SetSiblingIndex(static_cast<int>(before));
  _buttons.emplace(look.Place, entry);
  entry->SetLook(look.Icon, look.Caption);
  entry->OnSelected.AddListener([this] { ButtonSelectHideAsync().Forget(); });
  entry->OnShowed.AddListener([this] {
    // What the entry opened may have closed again, and brought the menu back, by now.
    if (IsOpenSideMenu() && _isOut) PanelHidden();
  });
}

void GlobalSideMenuPanel::OnCreate() {
  ShownObservable().Subscribe(this, [this] { PausePlayerMove(true); });
  HiddenObservable().Subscribe(this, [this] { PausePlayerMove(false); });
  _sidemenuOpenCloseAnimation->SetParts(_bg, _arrowIcon);
  LocalizedText::Show(_titleText, Texts::MenuTitleText);
  LocalizedText::Show(_officialUserInfoText, Texts::VisitorInfoText);
  _closeButton->AddClickWithAnimation([this] { CloseGlobalSideMenu(); });
  _toggleOfficialUserInfo->OnValueChanged.AddListener(
      [](bool isOn) { UserSettings::Current().IsVisitorInfoDisplay.Set(isOn); });
  _scroll->OnValueChanged.AddListener([this](Vector2 position) {
    _arrowMark->SetActive(_scroll->Vertical && position.Y > ScrollTop);
  });
  // Whether the menu scrolls depends on both heights, and either can change without the other.
  for (RectTransform* part : {_scroll->Viewport(), _scroll->Content()}) {
    part->OnSizeChanged().Subscribe(this, [this] { FitScroll(); });
  }
  GlobalUIManager::Current().orientation.SubscribeChanges(this, [this] {
    if (!IsOpenSideMenu()) return;
    SetOrientation(!GlobalUIManager::IsScreenLandscape());
    CheckScrollable();
  });
}

void GlobalSideMenuPanel::Initialize(SceneMainBase* sceneBase) {
  for (const auto& [place, entry] : _buttons) entry->Initialize(sceneBase);
}

void GlobalSideMenuPanel::SetOrientation(bool isPortrait) {
  _safeAreaPanel->SetEnabled(isPortrait);

  const float width = isPortrait ? _portraitWidth : _landscapeWidth;
  // The sheet hangs from the right edge, so a positive x moves it off the screen: 940 + 80 = 1020
  // in portrait. Its position follows _isOut, so that a turn of the screen doesn't bring back a
  // sheet that has left.
  const Vector2 out{width + ShadowWidth, 0};
  auto* sheet = RectTransform::Of(_slideAnimation->Owner());
  sheet->SetAnchors({1, 0}, {1, 1});
  sheet->SetPivot({1, 0.5f});
  sheet->SetSizeDelta({width, 0});
  sheet->SetAnchoredPosition(_isOut ? out : Vector2{});
  _slideAnimation->Initialize({}, out);
}

void GlobalSideMenuPanel::SetLiverUserInfoUI() {
  _officialUserInfoParent->SetActive(SignedIn::Character().IsLiver());
  _toggleOfficialUserInfo->SetIsOnWithoutNotify(
      UserSettings::Current().IsVisitorInfoDisplay.Value());
}

void GlobalSideMenuPanel::UpdateButtonsNoticeIcon() {
  for (InoticeIcon* entry : Owner()->AllInChildren<InoticeIcon>()) entry->UpdateNoticeIcon();
}

void GlobalSideMenuPanel::CheckScrollable() {
  // Comes before the layout pass, because FitScroll compares the heights that this pass produces.
  _wideEntries->SetActive(
      std::ranges::any_of(_wideEntries->Children(), &SceneObject::IsActiveSelf));
  LayoutPass::Run(RectTransform::Of(Owner()));
  _scroll->SetContentPosition({});
  FitScroll();
}

void GlobalSideMenuPanel::FitScroll() {
  _scroll->Vertical = _scroll->Content()->Height() > _scroll->Viewport()->Height();
  // Content that fits can't be scrolled back by hand, so an offset from when it was longer is
  // cleared here.
  if (!_scroll->Vertical) _scroll->SetContentPosition({});
  _arrowMark->SetActive(_scroll->Vertical);
}

Task<> GlobalSideMenuPanel::ShowInternalAsync(CancelToken token) {
  SetOrientation(!GlobalUIManager::IsScreenLandscape());
  SetLiverUserInfoUI();
  // Measures the layout, so the width and the visitor switch have to be settled first.
  CheckScrollable();
  UpdateButtonsNoticeIcon();
  PlaySe(Se::MenuOpen);
  _isOut = false;
  FadeShade(ShadeAlpha, _slideAnimation->InDuration);
  co_await _slideAnimation->SlideInAsync(token);
}

Task<> GlobalSideMenuPanel::HideInternalAsync(CancelToken token) {
  // The choice of an entry has already sent the sheet out, so a second sound and slide are left
  // out.
  if (_isOut) co_return;
  PlaySe(Se::MenuClose);
  co_await SlideOutAsync(token);
}

Task<> GlobalSideMenuPanel::ButtonSelectHideInternalAsync(CancelToken token) {
  _sidemenuOpenCloseAnimation->OpenAnimation(token);
  PlaySe(Se::Popup);
  return SlideOutAsync(token);
}

Task<> GlobalSideMenuPanel::SlideOutAsync(CancelToken token) {
  // Set before the slide rather than after it, so that a return during the slide already finds the
  // sheet leaving and shows it again.
  _isOut = true;
  FadeShade(0, _slideAnimation->OutDuration);
  return _slideAnimation->SlideOutAsync(token);
}

void GlobalSideMenuPanel::FadeShade(float alpha, double seconds) {
  _shadeFade.Stop();
  // Starts from the present alpha, so a fade that is turned round halfway goes on without a jump.
  _shadeFade = Animate(this, _shade->GetColor().A, alpha, seconds,
                       [this](float now) { _shade->SetAlpha(now); });
}

void GlobalSideMenuPanel::PanelHidden() {
  _isOut = true;
  UIPanel::PanelHidden();
  _sidemenuOpenCloseAnimation->SetEndState();
}

Task<> GlobalSideMenuPanel::ReturnToSideMenuAsync(CancelToken token) {
  // With the sheet in, there is nothing to do. If the panel is open but its sheet is out, an entry
  // was chosen and its OnShowed hasn't closed the panel yet, so it is hidden first and then shown
  // anew. A closed panel is simply shown.
  if (IsOpenSideMenu() && !_isOut) co_return;
  if (IsOpenSideMenu()) PanelHidden();
  Task<> showing = ShowAsync(token);
  _sidemenuOpenCloseAnimation->CloseAnimation(token);
  co_await showing;
  _sidemenuOpenCloseAnimation->SetEndState();
}

void GlobalSideMenuPanel::CloseGlobalSideMenu() {
  HideAsync().Forget();
}

void GlobalSideMenuPanel::SetOneTimeOnHiddenEvent(std::function<void()> action) {
  OneTimeOnHidden([action = std::move(action)](UIPanel*) { action(); });
}

}  // namespace Zorvan
