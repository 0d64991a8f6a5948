/*
 * Runs a board that shows a building's performers. ShowInTurnAsync fetches the list once and
 * changes the performer at a fixed interval, while InteractInternalAsync lets the player fly up to
 * the board, page through the list and move to the area of the one chosen. Both draw through
 * SetLiverSignage and share _currentRecommendData, and the turns pause as long as the browsing
 * surface exists. A default picture fills the board until there is a performer.
 */
#include "app/world/interactables/displays/InteractableRecommendDisplay.h"

#include <algorithm>

#include "app/api/facade/NetworkClientArea.h"
#include "app/assets/LoadPatiently.h"
#include "app/assets/textures/TextureProcessingManager.h"
#include "app/avatar/assembly/LoadFor.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/masterdata/controllers/MasterRecommendDisplayController.h"
#include "app/text/UserLanguage.h"
#include "app/world/building/BuildingAreaTransitionUtil.h"
#include "app/world/interactables/displays/InteractableRecommendDisplayUI.h"
#include "app/world/livers/LiveAreaMoveDialog.h"
#include "engine/assets/Template.h"
#include "engine/core/App.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Needed.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"
#include "engine/graphics/Sprite.h"
#include "engine/physics/Collider.h"
#include "engine/ui/Canvas.h"

namespace Zorvan {

void InteractableRecommendDisplay::Initialize(std::int32_t masterBuildingId,
                                              const MasterRecommendDisplay& data) {
  // The subscription keeps a reference to data, which therefore has to outlive the board. A new
  // language restarts the load, so that the picture for the former one does not arrive last.
  UserLanguage().Subscribe(this, [this, &data] {
    const std::string key = MasterRecommendDisplayExtensions::LocalizedDefaultAssetId(data);
    ShowDefaultAsync(key, Restart(_defaultPicture, {LifeToken()})).Forget();
  });
  MainSystem::Instance()->CharacterCameraManager->RegisterCustomCamera(
      _interactableRecommendDisplayCameraController.Get());
  ShowInTurnAsync(masterBuildingId).Forget();
}

// Once the board's time is over, the picture no longer comes with the place.
Task<> InteractableRecommendDisplay::ShowDefaultAsync(std::string key, CancelToken token) {
  const auto picture = co_await LoadPatiently(
      [&] { return LoadForAsync<Texture>(Owner(), key, token); }, token);
  // The load may end after the first performer is up, and must not cover them then.
  if (!_currentRecommendData) _imageRenderer->OwnMaterial()->SetMainTexture(picture);
}

Task<> InteractableRecommendDisplay::ShowInTurnAsync(std::int32_t masterBuildingId) {
  // Taken before the request, because the board may be destroyed while the answer is on its way.
  const CancelToken token = LifeToken();
  const auto response = co_await NetworkClientArea::Current().RequestBuildingRecommendListAsync(
      {.MasterBuildingId = masterBuildingId});
  if (token.IsCanceled()) co_return;
  _recommendsData.assign(response.Recommends.begin(), response.Recommends.end());
  _liverInfo->SetActive(false);
  _signageLiveMark->SetActive(false);
  _imageRenderer->OwnMaterial()->SetMainColor(Color::White());
  // With nobody to show, the board's own collider goes off and the turns never start, so TakeNext
  // can count on a list that is not empty.
  if (_recommendsData.empty()) co_return Needed(*this, Get<Collider>()).SetEnabled(false);

  const auto milliseconds = MasterDataManager::Current().Basic->TryGetValue("RECOMMEND_VIEW_TIME");
  // Without this setting the board does not change by itself. It can still be browsed, and
  // BrowseAsync then picks the first performer.
  if (!milliseconds) co_return;
  for (std::vector<Recommend> waiting;; co_await Delay(*milliseconds / 1000, token)) {
    // Continue still runs the delay in the loop's head, so a browsed board is looked at again one
    // interval later.
    if (_interactableRecommendDisplayUI) continue;
    _currentRecommendData = TakeNext(waiting);
    SetLiverSignage(*_currentRecommendData).Forget();
  }
}

// Everybody once in a round, those who stream first, and nobody twice in a row.
InteractableRecommendDisplay::Recommend InteractableRecommendDisplay::TakeNext(
    std::vector<Recommend>& waiting) const {
  if (waiting.empty()) waiting = _recommendsData;
  // The minimum is the first of equals, so the shuffle decides between performers of the same
  // rank.
  std::ranges::shuffle(waiting, App::Current().Random());
  const Recommend next = *std::ranges::min_element(waiting, {}, [&](const Recommend& one) {
    // False sorts before true, and not being the current one weighs more than streaming. If A
    // streams and is on the board when a new round of A, B and C begins, A gives (true, false) and
    // the others (false, true), so B or C comes next. A lone performer is simply shown again.
    return std::pair(_currentRecommendData && one.CharacterId == _currentRecommendData->CharacterId,
                     !one.IsStreaming);
  });
  // By character, so that one who is listed twice still has a single turn in the round.
  std::erase_if(waiting, [&](const Recommend& one) { return one.CharacterId == next.CharacterId; });
  return next;
}

Task<> InteractableRecommendDisplay::SetLiverSignage(Recommend recommendLiverData) {
  // If call 1 is still downloading when call 2 begins, it finds _signageTurn at 2 on its return
  // and gives up, however late its picture comes.
  const int turn = ++_signageTurn;
  const bool isPoster = !recommendLiverData.PosterImagePath.IsEmpty();
  const std::string url =
      isPoster ? recommendLiverData.PosterImagePath : recommendLiverData.IconPath;
  std::shared_ptr<Texture> picture = *_defaultLiverIcon;
  if (!url.empty())
    picture =
        co_await MainSystem::Instance()->TextureProcessingManager->DownloadOrLoadTextureAsync(url);
  // A download without a result leaves the board as it was.
  if (IsDestroyed() || turn != _signageTurn || !picture) co_return;

  // This also switches the card's live mark on, so ShowCard has to come later to set it by whether
  // the performer streams.
  SetLiverInfo(!isPoster);
  _signageLiveMark->SetActive(isPoster && recommendLiverData.IsStreaming);
  _imageRenderer->OwnMaterial()->SetMainTexture(isPoster ? picture : *_liverBackgroundTexture);
  if (!isPoster) ShowCard(recommendLiverData, picture);
}

void InteractableRecommendDisplay::ShowCard(const Recommend& performer,
                                            std::shared_ptr<Texture> icon) {
  // The longer side becomes _iconSize: at 0.5, an icon of 512 by 256 pixels gets 1024 pixels per
  // unit and measures 0.5 by 0.25.
  _liverIcon->PixelsPerUnit = std::max(icon->Width(), icon->Height()) / *_iconSize;
  _liverIcon->SetSprite(std::make_shared<Sprite>(icon, Rect(0, 0, icon->Width(), icon->Height())));
  _liverLiveMark->SetActive(performer.IsStreaming);
  _liverNameText->SetText(performer.CharacterName);
  _liveProfileText->SetText(performer.CharacterProfile);
}

void InteractableRecommendDisplay::SetLiverInfo(bool isOn) {
  for (SceneObject* part : {_liverInfo.Get(), _liverLiveMark.Get(), _liverNameText->Owner(),
                            _liveProfileText->Owner()}) {
    part->SetActive(isOn);
  }
}

Task<> InteractableRecommendDisplay::InteractInternalAsync(Ref<CharacterBase> character,
                                                           CancelToken) {
  Collider& way = Needed(*this, _interactCollider->Get<Collider>());
  // Who has pressed twice browses already.
  if (!character->IsUserControl() || _recommendsData.empty() || !way.IsEnabled()) co_return;
  // The board is free again at once, and the next user's tap would cancel the use's own token.
  // A change of scene ends the browsing while the camera and the controls can still be given back.
  CancelSource browsing = CancelSource::Linked({LifeToken(), character->LifeToken()});
  const CancelToken token = browsing.Token();
  // Declared after browsing and so destroyed before it, since the callback below refers to that
  // source.
  SubscriptionBag changes;
  sceneTransition().OnSceneChangeStarted.Subscribe(changes, [&browsing] { browsing.Cancel(); });

  // Off until the use is over; the check above turns away a second press by it.
  way.SetEnabled(false);
  // Gives back the surface, the camera and the collider on whichever way the use ends, unless the
  // board itself is gone.
  const AtEnd done([this] {
    if (IsDestroyed()) return;
    StopBrowsing();
    _interactableRecommendDisplayCameraController->StopInteract();
    Needed(*this, _interactCollider->Get<Collider>()).SetEnabled(true);
  });

  co_await _interactableRecommendDisplayCameraController->DoInteractAsync(token);
  co_await Delay(0.5, token);
  if (!co_await BrowseAsync(token)) co_return;

  // A copy, because the turns go on once the surface is closed and may replace
  // _currentRecommendData while the dialog is open.
  const Recommend chosen = *_currentRecommendData;
  const auto answer = co_await LiveAreaMoveDialog::OpenAsync({chosen}, token);
  if (token.IsCanceled()) co_return;
  // Without the token: the board goes with the scene that the move ends.
  if (answer.IsDecide)
    BuildingAreaTransitionUtil::ToBuildingAreaAsync(*chosen.BuildingArea, chosen.LiverCustomRoomId)
        .Forget();
  // The camera is given back now, but the collider stays off for another second, until done runs.
  _interactableRecommendDisplayCameraController->StopInteract();
  co_await Delay(1, token);
}

Task<bool> InteractableRecommendDisplay::BrowseAsync(CancelToken token) {
  // The player may come before the first turn, or there may be no turns at all.
  if (!_currentRecommendData) {
    _currentRecommendData = _recommendsData.front();
    SetLiverSignage(*_currentRecommendData).Forget();
  }
  const Ref<InteractableRecommendDisplayUI> surface = _interactableRecommendDisplayUI =
      Template::Instantiate<InteractableRecommendDisplayUI>(
          Canvas::Create("RecommendDisplayCanvas")->Owner());
  surface->SetData(_recommendsData, *_currentRecommendData);
  // The surface draws no performer itself: each page it turns to is shown on the board behind it.
  surface->OnPaged.Subscribe(
      this, [this](const Recommend& performer) { SetLiverSignage(performer).Forget(); });
  const bool isChosen = co_await surface->OnEnded.First(nullptr, token);
  // Read before the surface is destroyed. The dialog gets the page that was left open, and
  // TakeNext avoids repeating it.
  _currentRecommendData = surface->CurrentRecommendData();
  StopBrowsing();
  co_return isChosen;
}

void InteractableRecommendDisplay::StopBrowsing() {
  if (_interactableRecommendDisplayUI) Destroy(_interactableRecommendDisplayUI->Owner()->Root());
}

// The surface hangs on a canvas of its own and would outlast the board.
void InteractableRecommendDisplay::OnDestroyed() {
  InteractableObject::OnDestroyed();
  StopBrowsing();
}

}  // namespace Zorvan
