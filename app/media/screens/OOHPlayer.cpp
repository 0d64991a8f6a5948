/*
 * Takes a street place through its promotions. Each frame it fetches a record if it holds none,
 * then shows, hides or ends it by its term. For an open one TurnOnPlayer adds the player for the
 * record's type to this same object and passes it the matching row. When a term ends, _data and
 * isPlaying are cleared, so the next frame looks for the promotion that follows.
 */
#include "app/media/screens/OOHPlayer.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaPromoController.h"
#include "app/masterdata/controllers/MasterAreaPromoFloatObjectController.h"
#include "app/masterdata/controllers/MasterAreaPromoVideoController.h"
#include "app/media/screens/OOHBillboardPlayer.h"
#include "app/media/screens/OOHFloatObjectPlayer.h"
#include "app/media/screens/OOHVideoPlayer.h"
#include "app/media/screens/ScreenMaterial.h"
#include "engine/render/MeshRenderer.h"
#include "engine/video/VideoPlayer.h"

namespace Zorvan {

void OOHPlayer::OnFirstFrame() {
  if (!InitData()) Reset();
}

bool OOHPlayer::InitData() {
  // False has two meanings, a record already held or none found, which is why OnEachFrame tests
  // _data first.
  if (_data) return false;
  _data = MasterDataManager::Current().AreaPromo->GetRecordByPromotionPointId(_id);
  return _data != nullptr;
}

void OOHPlayer::Reset() {
  _data = nullptr;
  isPlaying = false;
  SetActive(false);
}

void OOHPlayer::OnEachFrame() {
  if (!_data && !InitData()) return Reset();
  if (OpenTermExtension::IsClose(*_data)) {
    _data = nullptr;
    isPlaying = false;
    RemovePlayers();
    SetEnable(false);
  } else if (!OpenTermExtension::IsOpen(*_data)) {
    // Neither over nor open: the record is kept and the screens stay dark.
    SetEnable(false);
  } else if (!isPlaying) {
    TurnOnPlayer();
  }
}

void OOHPlayer::SetEnable(bool isEnable) {
  for (MeshRenderer* screen : Owner()->AllInChildren<MeshRenderer>(true)) {
    screen->SetActive(isEnable);
  }
  for (VideoPlayer* video : Owner()->AllInChildren<VideoPlayer>(true)) video->SetActive(isEnable);
}

void OOHPlayer::TurnOnPlayer() {
  // This comes before the player is added, since a floating object's player hides the screens
  // again and a film's player reads their visibility.
  SetEnable(true);
  // Set even if the row or the asset turns out to be missing, so that a failed start isn't
  // repeated each frame.
  isPlaying = true;
  RemovePlayers();
  const MasterDataManager& master = MasterDataManager::Current();
  const std::int32_t asset = _data->AssetId.value_or(0);
  switch (static_cast<EOOHType>(_data->Type)) {
    case EOOHType::Billboard:
      return TurnOn<OOHBillboardPlayer>(master.AreaPromoBillboard->GetRecordById(asset));
    case EOOHType::Video:
      return TurnOn<OOHVideoPlayer>(master.AreaPromoVideo->GetRecordById(asset),
                                    _screenMaterial.Value(), _customNormals.Get());
    case EOOHType::FloatObject:
      return TurnOn<OOHFloatObjectPlayer>(master.AreaPromoFloatObject->GetRecordById(asset));
    default:
      return;
  }
}

template <class TPlayer, class TRow, class... TMore>
void OOHPlayer::TurnOn(const TRow* row, TMore... more) {
  if (!row) return SetEnable(false);
  auto* player = Owner()->Add<TPlayer>();
  // Has to be set before InitData, which starts the work that may report a failure.
  player->OnClose = {this, &OOHPlayer::SetEnable};
  player->InitData(*row, more...);
}

void OOHPlayer::RemovePlayers() {
  // Walks a copy, because destroying parts may change the object's own list.
  for (Component* part : std::vector(Owner()->Components())) {
    if (dynamic_cast<OOHPromotion*>(part)) Destroy(part);
  }
}

void OOHPlayer::FitScreen(EPromotionAspectRatio fit, float ratio) {
  const auto* screen = Owner()->GetInChildren<MeshRenderer>(true);
  if (!screen) return;
  // Kept for all that is shown here: each is fitted to the scene's screen, not to the last one.
  if (!_screenScale) _screenScale = screen->Owner()->LocalScale();
  Vector3 scale = *_screenScale;
  // For a screen of 0.48 by 0.27 and a ratio of 2, the horizontal fit makes z 0.24 and the
  // vertical one makes x 0.54.
  if (fit == EPromotionAspectRatio::FitHorizontal) scale.Z = scale.X / ratio;
  if (fit == EPromotionAspectRatio::FitVertical) scale.X = scale.Z * ratio;
  screen->Owner()->SetLocalScale(scale);
}

}  // namespace Zorvan
