/*
 * Runs one banner from its hidden start to its destruction. It is created transparent and deaf to
 * touches, filled by Initialize, and shown by ShowAsync once the manager has it ready. A tap, the
 * close button or an upward flick sets _isClose, which shuts out further closing, then tells the
 * manager and fades. For a live stream the tap also opens a dialog and, after consent, the map, in
 * code that no longer needs the banner.
 */
#include "app/social/notifications/banner/InAppNotificationItem.h"

#include <algorithm>

#include "app/api/facade/NetworkClient.h"
#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/liver/LiverListRecords.h"
#include "app/api/ops/liver/LiverPlace.h"
#include "app/core/MainSystem.h"
#include "app/social/SocialTexts.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/WorldTexts.h"
#include "app/world/areas/NavigationTarget.h"
#include "app/world/maps/CityMainView.h"
#include "app/world/maps/FullMapView.h"
#include "engine/ui/LayoutPass.h"

namespace Zorvan {

namespace {

constexpr const char* NotifySe = "se/0020_UI_Notify.wav";
constexpr int MostLines = 3;
constexpr float Rise = 50;
constexpr float TappedScale = 1.2f;
constexpr double FadeSeconds = 0.3;
constexpr double RiseSeconds = 0.1;

// A banner may be an hour old. Who comes too late is told so.
Task<Box<LiverListRow>> FindStreamAsync(Box<LiverListRow> liver, CancelToken token) {
  // The row from the banner serves as a key: the current list is searched for its CharacterId. The
  // caller goes on with the fresh row, or with null once the dialog has been opened.
  const LiverListResponse now = co_await NetworkClient::Current().ExecuteAsync(
      [token] { return NetworkClientLiver::Current().RequestLiverListWhereIsStreamingAll(token); });
  const auto her = std::ranges::find(now.Livers, liver->CharacterId, &LiverListRow::CharacterId);
  if (her != now.Livers.end()) co_return Box(*her);
  const std::string name = Plain(liver->CharacterName);
  OkCancelDialog::OpenAsync({.Message = Texts::StreamIsOverText({name})}).Forget();
  co_return nullptr;
}

void ShowAtMost(int lines, Text& text, const std::string& words) {
  TextStyle style = text.Style();
  style.MaxLines = lines;
  style.Overflow = TextOverflow::Ellipsis;
  text.SetStyle(std::move(style));
  text.SetPlainText(words);
}

}  // namespace

void InAppNotificationItem::OnCreate() {
  _closeButton->OnClick.AddListener([this] {
    if (!_isClose) HideAsync().Forget();
  });
  _closeButton->AddClickSeEvent(Se::Close);
  _canvasGroup = Owner()->GetOrAdd<CanvasGroup>();
  _canvasGroup->Alpha = 0;
  // It may wait unseen for its icon.
  _canvasGroup->BlocksTouches = false;
  _iconImage->SetActive(false);
}

void InAppNotificationItem::Initialize(const std::string& title, const std::string& message) {
  ShowAtMost(1, *_titleText, title);
  ShowAtMost(MostLines, *_bodyText, message);
  LayoutPass::Run(Rect());
}

Task<> InAppNotificationItem::SetUpForLiveStartAsync(Box<LiverListRow> liver) {
  PictureSlot& icon = PictureSlot::Of(_iconImage);
  co_await icon.ShowAsync(PictureSource::Url(liver->IconPath.Str()));
  // A picture that fails to load leaves the icon hidden, and the tap still works.
  _iconImage->SetActive(icon.State() == PictureState::Shown);
  _onClick = [liver] { ConfirmMoveAsync(liver).Forget(); };
}

// Static, and with its own hold on the row, because the banner is destroyed after its fade while
// the question may still be open.
Task<> InAppNotificationItem::ConfirmMoveAsync(Box<LiverListRow> liver) {
  const ViewManager& views = *MainSystem::Instance()->ViewManager;
  const bool isInCity = views.GetMainView<CityMainView>() != nullptr;
  // Here the question says that she is live.
  if (!isInCity && !co_await FindStreamAsync(liver, MainSystem::Instance()->LifeToken())) co_return;
  const std::string name = Plain(liver->CharacterName);
  // Outside the city the dialog merely informs: its OK button cannot be pressed.
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Title = Texts::MoveConfirmationTitleText(),
       .Message = isInCity ? Texts::MoveConfirmationText({name})
                           : Texts::StreamIsFoundFromPlazaText({name}),
       .OKButtonText = Texts::NavigationText(),
       .CancelButtonText = Texts::CancelText(),
       .OkButtonInteractable = isInCity});
  // Asked for again, since the view may have changed while the dialog was open.
  auto* city = views.GetMainView<CityMainView>();
  if (!answer.SelectOK || !city) co_return;
  // The map follows her by this list. Nothing else opens until it is there.
  const Box<LiverListRow> her = co_await FindStreamAsync(liver, city->LifeToken());
  if (her) ShowLiverNavigationView(*her);
}

void InAppNotificationItem::ShowLiverNavigationView(const LiverListRow& liver) {
  // She has left since somebody read where she is.
  if (!LiverPlace(liver).GetAreaOrEntranceArea())
    return OkCancelDialog::ShowAreaClosedDialog(false);
  FullMapView::OpenFullMapView(
      FullMapViewParam::OfTarget(NavigationTarget::FromLiverListResponseLivers(liver)));
}

Task<> InAppNotificationItem::ShowAsync() {
  _canvasGroup->Alpha = 0;
  _canvasGroup->SetEnabled(true);
  // Starts 50 above its place and slides down to it: from a place of -100 it is set to -50, and
  // MoveBy takes it back to -100.
  Rect()->SetAnchoredPosition(Rect()->AnchoredPosition() + Vector2(0, Rise));
  PlaySe(NotifySe);
  MoveBy(-Rise, FadeSeconds);
  co_await FadeTo(1).Wait();
  // A tap on the way meant what lies below.
  _canvasGroup->BlocksTouches = true;
  // A banner already closing needs the group enabled for its fade out.
  if (!_isClose) _canvasGroup->SetEnabled(false);
}

void InAppNotificationItem::OnPointerDown(PointerEvent& event) {
  _pointerDownPosition = event.Position;
  _pointerDownTime = App::Current().Time().RealTime();
}

void InAppNotificationItem::OnPointerUp(PointerEvent& event) {
  // The press must be strictly shorter than 0.3 seconds, and Y must have grown: from 400 to 460 in
  // 0.2 seconds closes, a release at 400 does not.
  const bool isQuick = App::Current().Time().RealTime() - _pointerDownTime < SWIPE_DURATION;
  if (_isClose || !isQuick || event.Position.Y <= _pointerDownPosition.Y) return;
  PlaySe(Se::Close);
  HideAsync().Forget();
}

void InAppNotificationItem::OnPointerClick(PointerEvent&) {
  if (_isClose) return;
  PlaySe(Se::Ok);
  OnClickAsync().Forget();
}

std::vector<Zorvan::Rect> InAppNotificationItem::KeyboardStops() {
  // A banner that fades away is no longer a stop for the keyboard.
  if (_isClose) return {};
  return {Rect()->WorldRect()};
}

Task<> InAppNotificationItem::HideAsync() {
  BeginClosing();
  MoveBy(Rise, RiseSeconds);
  return FadeAwayAsync();
}

Task<> InAppNotificationItem::OnClickAsync() {
  BeginClosing();
  // Empty unless SetUpForLiveStartAsync has set it; other banners simply close.
  if (_onClick) _onClick();
  ScaleTo(TappedScale, FadeSeconds);
  return FadeAwayAsync();
}

void InAppNotificationItem::BeginClosing() {
  _isClose = true;
  _canvasGroup->SetEnabled(true);
}

Task<> InAppNotificationItem::FadeAwayAsync() {
  // Published before the fade, so the manager can bring the next banner forward while this one is
  // still visible and its pointer still valid.
  _closeSubject.Publish(this);
  co_await FadeTo(0).Wait();
  Destroy(Owner());
}

Tween InAppNotificationItem::FadeTo(float alpha) {
  // A fade starts from the current alpha, so closing at 0.4 goes on from 0.4 without a jump.
  _fade.Stop();
  return _fade = Animate(this, _canvasGroup->Alpha, alpha, FadeSeconds,
                         [this](float value) { _canvasGroup->Alpha = value; });
}

void InAppNotificationItem::MoveBy(float rise, double seconds) {
  _move.Stop();
  // The goal is relative to where the banner is now. Closed at -75 on its way down, it rises to
  // -25.
  const Vector2 from = Rect()->AnchoredPosition();
  _move = Animate(this, from, from + Vector2(0, rise), seconds,
                  [this](Vector2 place) { Rect()->SetAnchoredPosition(place); });
}

Tween InAppNotificationItem::ScaleTo(float scale, double seconds) {
  return Animate(this, Owner()->LocalScale().X, scale, seconds, [this](float value) {
    Owner()->SetLocalScale({value, value, value});
  });
}

}  // namespace Zorvan
