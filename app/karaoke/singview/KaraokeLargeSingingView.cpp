/*
 * Covers the screen with a song's words and the singer's camera picture, and takes photos of the
 * whole. Create gives a hidden view, which Init must fill before Show, since the handlers reach
 * into the singing view that Init makes. Show turns the wipe camera on and puts the world's camera
 * in third person; OnDisabled undoes both, so that closing by the button, by the back key or from
 * outside ends alike. The models drive the guide melody through their start and finish streams,
 * and Arrange places picture and words anew when the size changes.
 */
#include "app/karaoke/singview/KaraokeLargeSingingView.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/karaoke/sing/KaraokeSongModelBase.h"
#include "app/karaoke/singview/CameraPicture.h"
#include "app/karaoke/singview/KaraokeWipeCameraController.h"
#include "app/media/album/KeepPhoto.h"
#include "app/media/album/PhotoStorage.h"
#include "app/ui/layout/UiLayers.h"
#include "app/ui/sound/Se.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScreenPicture.h"

namespace Zorvan {

namespace {

constexpr double FlashFadeSeconds = 0.5;
constexpr float WipeCorner = 36, Margin = 20;
// How much of the screen the singer's picture takes, above the words or beside them.
constexpr float StageHeight = 0.36f, StageWidth = 0.4f;

// Sides grow to the next multiple of 4, which the album's format wants; what is added is black.
std::shared_ptr<Texture> PadToBlocks(const Texture& picture) {
  // A side that is already a multiple of 4 grows too: 1078 becomes 1080, and 1080 becomes 1084.
  // The copy is thus larger than the picture both ways, and the picture fits in whole from the
  // corner at 0, 0.
  const auto side = [](int length) { return length / 4 * 4 + 4; };
  auto padded = std::make_shared<Texture>(side(picture.Width()), side(picture.Height()),
                                          Color32{0, 0, 0, 255});
  padded->Format = TextureFormat::Rgb24;
  padded->SetPixels(0, 0, picture.Width(), picture.Height(), picture.Pixels());
  return padded;
}

}  // namespace

KaraokeLargeSingingView* KaraokeLargeSingingView::Create() {
  Canvas* canvas = Canvas::Create("KaraokeLargeSingingView", UiLayers::GlobalUi + 5);
  auto* view = Template::Instantiate<KaraokeLargeSingingView>(canvas->Owner());
  view->SetActive(false);
  return view;
}

void KaraokeLargeSingingView::Init(KaraokeSongModelBase& model, KaraokeSongModelBase* archiveModel,
                                   std::shared_ptr<Texture> lyricTexture,
                                   std::function<void()> onClose) {
  _onClose = std::move(onClose);
  _singingView = Template::Instantiate<KaraokeSingingView>(_singingPlace);
  _singingView->Init(model, std::move(lyricTexture));
  BindModel(model);
  if (archiveModel) BindModel(*archiveModel);
  RectTransform::Of(Owner())->OnSizeChanged().Subscribe(this, [this] { Arrange(); });
  _wipeFrame->Mode = AspectMode::FitInParent;
  _wipeImage->SetCorners(WipeCorner);
  // The cast comes before the division, which would otherwise drop the fraction of the ratio.
  _wipeFrame->Ratio =
      static_cast<float>(KaraokeWipeCameraController::Width) / KaraokeWipeCameraController::Height;
  _closeButton->AddClickWithAnimation([this] { Hide(); }, Se::Close);
  _wipeChangeButton->AddClickWithAnimation(
      [this] {
        // Asked at each click, since the controller is set apart from Init and may be none.
        if (_wipeController) _wipeController->ChangeView();
      },
      Se::Select);
  _screenshotButton->AddClickWithAnimation([this] { TakeScreenshotAsync().Forget(); },
                                           Se::Select);
}

void KaraokeLargeSingingView::BindModel(KaraokeSongModelBase& model) {
  model.OnStartSongSuccess().Subscribe(
      this, [this, &model](const KaraokeSongModelBase::StartedSong& song) {
        GuideMelodyView& melody = _singingView->GuideMelodyView();
        // The bar shows without a reservation, or with one in ranking mode. HasReservation is
        // asked first, so that Settings is read only where there is a reservation.
        melody.SetActiveBar(!HasReservation(song.Reservation) ||
                            song.Reservation.Settings->IsRankingMode);
        melody.SetModel(model.GuideMelodyModel());
      });
  model.OnFinishSong().Subscribe(
      this, [this] { _singingView->GuideMelodyView().OnFinishKaraokePlayer(); });
}

void KaraokeLargeSingingView::SetWipeController(Ref<KaraokeWipeCameraController> controller) {
  _wipeController = controller;
  _wipeImage->ShowIfAny(controller ? CameraPicture::Create(controller->WipeCamera(),
                                                           KaraokeWipeCameraController::Width,
                                                           KaraokeWipeCameraController::Height)
                                   : nullptr);
  if (controller) controller->SetActivate(false);
}

void KaraokeLargeSingingView::Show() {
  // A second call would read the camera's mode after the change to third person, and OnDisabled
  // could no longer lead back to first person.
  if (IsActive()) return;
  SetActive(true);
  _hold = PlayerHold::Take();
  // Without a controller the world's camera is left as it is. _currentCameraMode then stays at
  // ThirdPerson, for which OnDisabled changes nothing back.
  if (!_wipeController) return;
  _wipeController->SetCharacterAsync(PlayerDataManager::Current().PlayerCharacter, {}).Forget();
  _wipeController->SetActivate(true);
  CharacterCameraManager& camera = *MainSystem::Instance()->CharacterCameraManager;
  _currentCameraMode = camera.Mode();
  camera.ChangeToThirdPersonView();
}

void KaraokeLargeSingingView::Hide() {
  if (!IsActive()) return;
  // Switched off before the callback runs, so that _onClose finds the view inactive and a further
  // Hide from there does nothing.
  SetActive(false);
  if (_onClose) _onClose();
}

void KaraokeLargeSingingView::OnEnabled() {
  MainSystem::Instance()->AddBackKeyCover(this, &KaraokeLargeSingingView::Hide);
  Arrange();
}

// Also when the user is called away: the next place shows the world as it was before.
void KaraokeLargeSingingView::OnDisabled() {
  _hold = {};
  if (_wipeController) _wipeController->SetActivate(false);
  // The mode is reset as it is read, so one Show leads to one return to first person at most.
  // MainSystem is asked for first, as it may be gone by the time the view is switched off.
  const auto before = std::exchange(_currentCameraMode, CharacterCameraMode::ThirdPerson);
  if (before == CharacterCameraMode::FirstPerson && MainSystem::IsInstance())
    MainSystem::Instance()->CharacterCameraManager->ChangeToFirstPersonView();
}

void KaraokeLargeSingingView::Arrange() {
  const Vector2 screen = RectTransform::Of(Owner())->Size();
  // A square screen counts as upright. On a landscape screen 1000 wide the words get 0 to 600 and
  // the picture 600 to 1000; upright, the picture gets the upper 36 percent and the words the
  // rest.
  const bool isLandscape = screen.X > screen.Y;
  auto* stage = RectTransform::Of(_stage);
  auto* words = RectTransform::Of(_singingPlace);
  if (isLandscape) {
    stage->SetAnchors({1 - StageWidth, 0}, {1, 1});
    words->SetAnchors({0, 0}, {1 - StageWidth, 1});
  } else {
    stage->SetAnchors({0, 1 - StageHeight}, {1, 1});
    words->SetAnchors({0, 0}, {1, 1 - StageHeight});
  }
  for (RectTransform* part : {stage, words}) {
    // The margin lies inside each part, so there are 20 units at the screen's edge but 40 between
    // picture and words.
    part->SetOffsetMin({Margin, Margin});
    part->SetOffsetMax({-Margin, -Margin});
  }
}

Task<> KaraokeLargeSingingView::TakeScreenshotAsync() {
  if (!PhotoStorage::HasRoom()) {
    co_await PhotoStorage::ShowWarningAsync();
    co_return;
  }
  _screenshotButton->SetInteractable(false);
  // Runs however the task ends, also when a wait is canceled or keeping the photo fails. The view
  // may be destroyed by then, and its button with it.
  const AtEnd done([this] {
    if (!IsDestroyed()) _screenshotButton->SetInteractable(true);
  });
  // The frame has to be drawn to its end before it is taken. The flash is lit only after that, so
  // it is not in the photo.
  co_await EndOfFrame(LifeToken());
  const std::shared_ptr<Texture> screen = ScreenPicture::Current().Take();
  _flashLayer->SetAlpha(1);
  _flashLayer->SetActive(true);
  const AtEnd dark([this] {
    if (!IsDestroyed()) _flashLayer->SetActive(false);
  });
  // The flash stays at full strength while the photo is being kept, and fades only afterwards.
  co_await KeepPhotoAsync(PadToBlocks(*screen));
  co_await Animate(_flashLayer, FlashFadeSeconds, [this](float way) {
    _flashLayer->SetAlpha(1 - way);
  }).Wait(LifeToken());
}

}  // namespace Zorvan
