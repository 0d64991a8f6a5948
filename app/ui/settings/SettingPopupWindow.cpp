/*
 * Hosts the root page of the settings and swaps it for other pages by name, where the empty name
 * stands for the root. A tap on a row arrives as a page name or as a flow; a page is made on first
 * use and then kept, while a flow runs over the root page. Both raise _isChildTransition, which
 * makes the close button and the page rows ignore taps until the root is back or the flow has
 * ended.
 */
#include "app/ui/settings/SettingPopupWindow.h"

#include "app/ui/LostTemplates.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/settings/SettingController.h"
#include "engine/assets/TemplateNode.h"
#include "engine/core/AtEnd.h"

namespace Zorvan {

namespace {

constexpr float PortraitRatio = 0.4620536f;
constexpr float LandscapeRatio = 1.5f;
constexpr const char* InAppNotificationPage = "InAppNotificationController";

}  // namespace

void SettingPopupWindow::Initialize(const Argument& argument) {
  _onClosed = argument.OnClosed;
  _backgroundAspectRatioFitter->Mode = AspectMode::FitInParent;
  GlobalUIManager::Current().orientation.Subscribe(this, [this] {
    _backgroundAspectRatioFitter->Ratio =
        GlobalUIManager::IsScreenLandscape() ? LandscapeRatio : PortraitRatio;
  });
  _closeButton->AddClickWithAnimation(
      [this] {
        if (!_isOpen || _isChildTransition) return;
        Close();
        GlobalUIManager::Current().ReturnToSideMenu();
      },
      Se::Back);

  _settingController =
      Template::Instantiate<SettingController>("Settings/SettingController", _pageRoot);
  _settingController->OnClickPage.AddListener([this](const std::string& name) {
    if (!_isChildTransition) ShowPage(name);
  });
  _settingController->OnClickFlow.AddListener(
      [this](const SettingController::Flow& flow) { RunFlowAsync(flow).Forget(); });

  _isSinglePage = argument.SkipToInAppNotification;
  // The root page is made even here, because ShowPage switches it off and would have nothing to
  // act on otherwise.
  if (_isSinglePage) ShowPage(InAppNotificationPage);
}

void SettingPopupWindow::ShowPage(const std::string& name) {
  const bool isRoot = name.empty();
  // The page is made before any state changes, and the right side is evaluated first. If MakePage
  // throws, no empty entry stays in the map and the page shown so far remains.
  if (!isRoot && !_pages.contains(name)) _pages[name] = MakePage(name);
  _shownPage = name;
  _isChildTransition = !isRoot;
  _settingController->SetActive(isRoot);
  _closeButton->SetActive(isRoot);
  for (const auto& [other, page] : _pages) page.Object->SetActive(other == name);
}

SettingExtensions::Page SettingPopupWindow::MakePage(const std::string& name) {
  try {
    // A Ref rather than a bare this, checked before use, since the page keeps the callback for as
    // long as it lives.
    return SettingExtensions::Current().Pages.at(name)(_pageRoot, [popup = Ref(this)] {
      if (popup) popup->OnPageBack();
    });
  } catch (const TemplateError&) {
    TellOfUnreadableTemplate();
    throw;
  }
}

void SettingPopupWindow::OnPageBack() {
  // A single page closes the window directly, without the return to the side menu that the close
  // button adds.
  _isSinglePage ? Close() : ShowPage("");
}

Task<> SettingPopupWindow::RunFlowAsync(std::function<Task<>(CancelToken)> flow) {
  // The exchange tests and raises the flag in one step, so a second tap finds it already true and
  // starts nothing.
  if (std::exchange(_isChildTransition, true)) co_return;
  const AtEnd resume([this] { _isChildTransition = false; });
  co_await flow(LifeToken());
}

// The innermost step answers first: an open page, then a step inside the root page, and only then
// the close button.
bool SettingPopupWindow::GoBackByKey() {
  if (!_shownPage.empty()) {
    _pages.at(_shownPage).EnterBackKey();
  } else if (!_settingController->EnterBackKey()) {
    _closeButton->Click();
  }
  return true;
}

void SettingPopupWindow::OnClose() {
  _isOpen = false;
  DialogBase::OnClose();
  if (_onClosed) _onClosed();
}

}  // namespace Zorvan
