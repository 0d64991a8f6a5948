/*
 * Shows the message log as a list that fades in and out. Initialize subscribes to the log and
 * keeps a copy of its rows, whether the list is shown or not. The list itself is brought up to
 * date only while shown; ShowAsync fills it from the copy, so nothing that came in between is
 * lost.
 */
#include "app/events/expo/presentation/VirtualCpsMessageLogScrollRect.h"

#include "app/events/expo/presentation/CpsMotion.h"
#include "app/ui/pictures/PictureSlot.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr double LogFadeSeconds = 0.2;

}  // namespace

void VirtualCpsMessageLogScrollItem::OnUpdateItemData(const VirtualCpsMessageLog& log) {
  PictureSlot::Show(_avatarImage, log.AvatarSprite);
  _avatarNameText->SetText(log.AvatarName);
  _balloonTexts->SetRows(log.Messages);
}

void VirtualCpsMessageLogScrollRect::OnCreate() {
  _canvasGroup = Owner()->GetOrAdd<CanvasGroup>();
  SetActive(false);
}

void VirtualCpsMessageLogScrollRect::Initialize(Logs& itemSource) {
  itemSource.Subscribe(this, [this](const std::vector<VirtualCpsMessageLog>& rows) {
    _rows = rows;
    if (_isShown) _messageList->Refresh(_rows);
  });
}

Task<> VirtualCpsMessageLogScrollRect::ShowAsync(CancelToken token) {
  _isShown = true;
  _canvasGroup->Alpha = 0;
  SetActive(true);
  _messageList->Refill(_rows);
  // The refilled rows get a frame before the list is scrolled. Alpha is still 0, so the jump is
  // not seen.
  co_await NextFrame(token);
  _messageList->SetVerticalPosition(0);
  co_await CpsMotion::FadeAsync(_canvasGroup.Get(), 1, token, LogFadeSeconds);
}

Task<> VirtualCpsMessageLogScrollRect::HideAsync(CancelToken token) {
  // Cleared before the fade, so a line that arrives during it is stored but no longer redraws the
  // list.
  _isShown = false;
  co_await CpsMotion::FadeAsync(_canvasGroup.Get(), 0, token, LogFadeSeconds);
  SetActive(false);
}

}  // namespace Zorvan
