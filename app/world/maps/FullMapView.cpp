/*
 * Runs the full map screen: it builds the map of the world that an area belongs to, then moves the
 * markers of player and target over it in each frame and applies the zoom. InitAsync looks up the
 * area, has the layers built and wires the buttons; as long as _mapSettings is none, OnEachFrame
 * only sets the drawing order and the layout. A tapped spot, the guide button and the dialog about
 * another world all end in StartNavigation, which reads the target from _viewParam. If the map was
 * opened from a dialog, that dialog is remembered and decides about drawing order and input.
 */
#include "app/world/maps/FullMapView.h"

#include <algorithm>
#include <cctype>

#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/masterdata/controllers/MasterWorldMapController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/RowText.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/gestures/YesKey.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/layout/UiLayers.h"
#include "app/ui/sound/Se.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/WorldTexts.h"
#include "app/world/areas/NavigationTarget.h"
#include "app/world/maps/CityMainView.h"
#include "app/world/maps/MapLayers.h"
#include "app/world/maps/NavigationManager.h"
#include "app/world/maps/TargetMove.h"
#include "app/world/maps/spots/MiniMapSpotIcon.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "engine/ui/Canvas.h"

namespace Zorvan {

namespace {

// Bytes outside a to z stay as they are, so a UTF-8 name in another script is not broken: "Café 2"
// becomes "CAFé 2".
std::string InCapitals(std::string text) {
  for (char& c : text) {
    if (c >= 'a' && c <= 'z') c = static_cast<char>(c - 'a' + 'A');
  }
  return text;
}

}  // namespace

void FullMapView::OpenFullMapView(ViewParam viewParam) {
  viewManager().ChangeViewAsync<FullMapView>(std::move(viewParam)).Forget();
}

void FullMapView::OnCreate() {
  UIViewBase::OnCreate();
  // Has to exist before the first frame, as OnEachFrame uses it without a check.
  _zoom.emplace(_mapContent, MAX_MAP_MOVE_POS);
  _zoomInButton->AddClickWithAnimation([this] {
    // Jumps straight to the largest scale, 2.5, with no step between.
    if (!IsDestroyed()) _zoom->SetScale(MapZoom::MAP_MAX_SIZE);
  });
  _zoomOutButton->AddClickWithAnimation([this] {
    if (!IsDestroyed()) _zoom->SetScale(MapZoom::MAP_MIN_SIZE);
  });
  Owner()->Add<YesKey>();
  LocalizedText::Show(_startNaviButton->Label(), Texts::MoveDoText);
  LocalizedText::Show(_guideButton->Label(), Texts::ShowTheWayText);
}

Task<> FullMapView::InitAsync(const Params& params, CancelToken token) {
  _viewParam = params;
  // Stays none in the other mode or with no dialog open, and then IsAboveDialogs is false for
  // good.
  if (params.mode == Mode::Navigation) _opener = dialogManager().Find<DialogBase>();
  if (_opener) {
    // A canvas of its own lets OnEachFrame lift the view over the dialog that it came from; the
    // back key is covered too, so that it closes the map and not the dialog below.
    _canvas = Owner()->Add<Canvas>();
    MainSystem::Instance()->AddBackKeyCover(this, &FullMapView::OnBackKey);
  }
  _headerTitle->SetText(params.headerTitle);
  _area = MasterDataManager::Current().Area->GetRecordById(params.areaId);
  // An id without a record ends the opening here, before anything below dereferences _area.
  if (!_area) throw Canceled();
  co_await BuildMapAsync(token);
  // In another world the marker stays hidden, though FollowPlayer goes on moving it.
  _characterIcon->SetActive(_mapSettings && IsPlayerInThisWorld());
  PlacePlayerAtEntrance();
  SetUpNavigationParts();
}

Task<> FullMapView::BuildMapAsync(CancelToken token) {
  const std::int32_t worldId = _area->WorldId.ToInt32();
  const MapLayers layers = co_await MapLayers::BuildAsync(worldId, _mapContent.Get(), token);
  _titleObject->SetActive(layers.Base != nullptr);
  // Settings are loaded only along with layer 1, so past this check Base and BaseObject are set
  // too. Without them the pictures stay, but there are no spots, and no marker is placed.
  if (!layers.Settings) co_return;
  _mapSettings = layers.Settings;
  _title->SetText(InCapitals(Localized(layers.Base->Name, layers.Base->NameEn)));
  _spotIcons = MiniMapSpotIcon::PlaceAll(
      worldId, layers.BaseObject.Get(), *_mapSettings, _mapContent->Size(),
      _viewParam.navigationTarget != nullptr, [this](std::shared_ptr<NavigationTarget> spot) {
        // The spot must replace the target before the call below, which takes it from _viewParam.
        _viewParam.navigationTarget = std::move(spot);
        StartNavigationAndCloseView();
      });
  // The map has another size when the screen has turned.
  const Vector2 size = _mapContent->Size();
  for (const Ref<MiniMapSpotIcon>& icon : _spotIcons) {
    auto* rect = RectTransform::Of(icon->Owner());
    const Vector2 place = rect->AnchoredPosition();
    // Turns a place counted from the map's middle into a share of its size: at a width of 1000, X
    // 250 gives 250 / 1000 + 0.5 = 0.75. Anchored there with no offset, the icon keeps its spot on
    // the streets when the content changes its size.
    const Vector2 share{place.X / size.X + 0.5f, place.Y / size.Y + 0.5f};
    rect->SetAnchors(share, share);
    rect->SetAnchoredPosition({});
  }
}

// Also false while there is no current world, and then the guide button leads to the dialog about
// moving.
bool FullMapView::IsPlayerInThisWorld() const {
  const MasterWorld* world = PlayerDataManager::Current().CurrentWorld();
  return world && world->Id == _area->WorldId.ToInt32();
}

// Gives the marker a first place, from the first spawn point in the area's group. FollowPlayer
// overwrites it as soon as there is a character.
void FullMapView::PlacePlayerAtEntrance() {
  const MasterSpawnPoint* first =
      MasterDataManager::Current().SpawnPoint->GetRecordsByGroup(_area->Id).FirstOrNone();
  if (first && _mapSettings)
    PlaceAt(_characterIcon, MasterSpawnPointExtensions::WorldPosition(*first));
}

void FullMapView::SetUpNavigationParts() {
  const std::shared_ptr<NavigationTarget> target = _viewParam.navigationTarget;
  _naviTargetIcon->SetActive(target && _mapSettings);
  _naviTargetIcon->SetData(target);
  _liverNavigationModeContent->SetActive(target && _viewParam.mode == Mode::Navigation);
  _startNaviButton->AddClickSeEvent(Se::Ok);
  _startNaviButton->OnClick.AddListener(
      [this, target] { TargetMove::Go(*target, [this] { return CloseViewAsync(); }); });
  _guideButton->AddClickSeEvent(Se::Ok);
  _guideButton->OnClick.AddListener([this] {
    // In the player's own world the way can be shown at once; for another one the player is asked
    // first, since it means a warp.
    IsPlayerInThisWorld() ? StartNavigationAndCloseView() : ShowConfirmWorldMoveDialog().Forget();
  });
}

void FullMapView::OnEachFrame() {
  // Chosen anew in each frame, because dialogs come and go while the map is open.
  if (_canvas) _canvas->SortOrder = IsAboveDialogs() ? UiLayers::Dialogs + 1 : UiLayers::Views;
  _zoom->SetMaxMove(MAX_MAP_MOVE_POS);
  FitFrame();
  if (GlobalUIManager::IsScreenLandscape()) PlaceButtonsBesideMap();
  if (!_mapSettings) return;
  FollowPlayer();
  if (_viewParam.navigationTarget) FollowTarget();
  // The map listens only while the dialog found is the one from the opening, or none if there was
  // none. With a later dialog open, wheel and fingers leave the map alone.
  if (dialogManager().Find<DialogBase>() == _opener.Get()) _zoom->FollowInput();
  // Comes after the input, so that the markers are fitted to this frame's scale.
  ShowZoom();
}

// As high as a wide window allows, with room for the buttons beside it. The title has what is left.
void FullMapView::FitFrame() {
  constexpr float Margin = 48, BesideIt = 420, Gap = 24;
  RectTransform* frame = _mapContent->Parent()->Parent();
  float scale = 1;
  if (GlobalUIManager::IsScreenLandscape()) {
    const Vector2 room = frame->Parent()->Size();
    // The tighter direction decides, and the frame never shrinks below its own size. For a frame
    // of 800 by 800 in a room of 2460 by 1056, the width allows 2460 / 1640 = 1.5 and the height
    // 960 / 800 = 1.2, so the scale is 1.2.
    scale = std::max(1.f, std::min(room.X / (frame->Width() + 2 * BesideIt),
                                   (room.Y - 2 * Margin) / frame->Height()));
    auto* title = RectTransform::Of(_headerTitle->Owner());
    // With the numbers above, (2460 - 960) / 2 = 750 are free on each side; less the gap of 24
    // that makes 726, from which the title's own offset is taken.
    title->SetSize(Axis::Horizontal,
                   (room.X - frame->Width() * scale) / 2 - Gap - title->AnchoredPosition().X);
  }
  frame->Owner()->SetLocalScale({scale, scale, 1});
}

// In each frame, as a turn puts them where the template has them.
void FullMapView::PlaceButtonsBesideMap() {
  auto* buttons = RectTransform::Of(_liverNavigationModeContent);
  // They are pinned to the map's foot; the tablet's place counts from its middle.
  const float height = GlobalUIManager::CheckIsTablet()
                           ? buttons->Parent()->Height() / 2 + TABLET_NAVI_BUTTON_POS_Y
                           : 0;
  // With a parent 1200 high, a tablet gets 1200 / 2 - 400 = 200 above the foot.
  buttons->SetAnchoredPosition({buttons->AnchoredPosition().X, height});
}

// It gives way to an ordinary dialog that opens later, which nobody could answer below it.
bool FullMapView::IsAboveDialogs() const {
  const DialogBase* top = dialogManager().Find<DialogBase>();
  return _opener && top && (top == _opener.Get() || top->IsHighPriority());
}

// Needs _mapSettings, which the callers check. The zoom does not enter here, since the content's
// scale carries the markers along.
void FullMapView::PlaceAt(SceneObject* marker, Vector3 position) const {
  RectTransform::Of(marker)->SetAnchoredPosition(
      _mapSettings->Project(position, _mapContent->Size()));
}

void FullMapView::FollowPlayer() {
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  // Without a character the marker stays where it was last put.
  if (!player) return;
  // Headings count clockwise and the turn about z the other way, hence the minus: a heading of 90
  // becomes -90.
  _characterIcon->SetLocalEulerAngles(
      {0, 0, -_mapSettings->HeadingOf(player->Owner()->LocalRotation())});
  PlaceAt(_characterIcon, player->Owner()->Position());
}

void FullMapView::FollowTarget() {
  NavigationTarget& target = *_viewParam.navigationTarget;
  // Comes first, so that visibility and position below are read from the refreshed target.
  target.ReloadFromCacheIfNeeded();
  const Box<MasterArea>& playerArea = PlayerDataManager::Current().CurrentArea();
  _naviTargetIcon->SetActive(target.IsShowIcon(*_area, playerArea ? &*playerArea : nullptr));
  PlaceAt(_naviTargetIcon->Owner(), target.worldPosition());
}

void FullMapView::ShowZoom() {
  const float scale = _zoom->Scale();
  // SetScale clamps to exactly these limits, so plain comparisons are enough to lock a button at
  // its end.
  _titleObject->SetActive(scale <= MapZoom::MAP_MIN_SIZE);
  _zoomOutButton->SetInteractable(scale > MapZoom::MAP_MIN_SIZE);
  _zoomInButton->SetInteractable(scale < MapZoom::MAP_MAX_SIZE);
  // The streets grow; what stands on them keeps its size.
  const Vector3 unscaled{1 / scale, 1 / scale, 1};
  // At a scale of 2.5 the markers get 0.4, and 2.5 * 0.4 is 1 again.
  _characterIcon->SetLocalScale(unscaled);
  _naviTargetIcon->Owner()->SetLocalScale(unscaled);
  for (const Ref<MiniMapSpotIcon>& icon : _spotIcons) icon->Owner()->SetLocalScale(unscaled);
}

// The city view takes the target together with the wish about the minimap. Under another main view
// only the target is passed on, and the flag has no effect.
void FullMapView::StartNavigation(bool openMiniMapImmediately) {
  if (auto* city = viewManager().GetMainView<CityMainView>()) {
    city->StartNavigation(_viewParam.navigationTarget, openMiniMapImmediately);
  } else {
    NavigationManager::Current().StartNavigationMode(_viewParam.navigationTarget);
  }
}

void FullMapView::StartNavigationAndCloseView() {
  StartNavigation(true);
  CloseViewAsync().Forget();
  // This includes the dialog that had stayed open below the map.
  dialogManager().CloseDialogAll();
}

Task<> FullMapView::ShowConfirmWorldMoveDialog() {
  const MasterWorld* world = MasterAreaExtensions::GetWorld(*_area);
  if (!world) co_return;
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Message = Texts::LiverStreamingInAnotherTownText() + "\n" +
                  Texts::MoveToText({RowText("World", world->Id, world->TransportName)}),
       .OKButtonText = Texts::MoveDoText(),
       .CancelButtonText = Texts::CancelText()},
      {.DialogType = EDialogType::Leave, .IsPriority = true}, LifeToken());
  if (!answer.SelectOK) co_return;
  // The target is handed over before the warp, and the minimap is not asked for at once, because
  // this world is about to be left.
  StartNavigation(false);
  if (const auto warp = WarpParamsBuilder::TryBuildWarpParam(world->DefaultSpawnPointId))
    warp->Go();
}

Task<> FullMapView::BackButtonActionAsync() {
  // Either flag ends the call early, so a repeated press does not bring the side menu back twice.
  if (backButtonStandbyEnter || IsBackButtonEnter()) co_return;
  co_await UIViewBase::BackButtonActionAsync();
  if (_viewParam.IsOpenedBySidemenu) GlobalUIManager::Current().ReturnToSideMenu();
}

}  // namespace Zorvan
