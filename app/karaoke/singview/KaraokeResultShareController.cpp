/*
 * Fills a card with a song's result, draws it into a picture and hands that to the device's
 * sharing together with a text. InitAsync has to end before ShareSnsAsync, which captures the card
 * as it stands. The picture lies in the cache only for as long as the sharing task runs.
 */
#include "app/karaoke/singview/KaraokeResultShareController.h"

#include <cmath>

#include "app/karaoke/KaraokeTexts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/ui/pictures/PictureSlot.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceSharing.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"
#include "engine/ui/ScreenPicture.h"

namespace Zorvan {

namespace {

constexpr const char* SharedPicture = "Texture/karaokeResultShareImg.png";
// By then a share sheet lies over the app. A desktop's viewer may open without taking the focus.
constexpr double SheetSeconds = 1;

}  // namespace

// On no canvas, so that it shows only in its own picture.
KaraokeResultShareController* KaraokeResultShareController::Create() {
  return Template::Instantiate<KaraokeResultShareController>(nullptr);
}

Task<> KaraokeResultShareController::InitAsync(Param param) {
  _param = std::move(param);
  _titleText->SetPlainText(_param.SongTitle + "/" + _param.SingerName);
  // The digits take whole thousandths: 92.5 becomes 92500.
  _largeScoreView->SetImageNumber(static_cast<int>(std::floor(_param.Score * 1000)), true);
  _userNameText->SetPlainText(_param.UserName);
  _noScoreText->SetText(Texts::KaraokeNoScoreText());
  _largeScoreView->SetActive(_param.EnableRating);
  _noScoreView->SetActive(!_param.EnableRating);
  const std::string highScore = HighScoreText();
  _highScoreRoot->SetActive(!highScore.empty());
  _highScoreText->SetText(highScore);
  co_await OrNone(PictureSlot::Of(_userIcon).ShowAsync(_param.UserIcon), LifeToken());
}

// The first place goes before a new high score. A score that only equals the old one, or has none
// to beat, gives an empty text, for which InitAsync hides the whole part: 90 after 88 is told, 88
// after 88 is not.
std::string KaraokeResultShareController::HighScoreText() const {
  if (_param.GetRank1) return Texts::KaraokeFirstPlaceText();
  if (!_param.EnableRating || !_param.PreHighScore || _param.Score <= *_param.PreHighScore)
    return "";
  return Texts::KaraokeNewHighScoreText({*_param.PreHighScore, _param.Score});
}

std::string KaraokeResultShareController::ShareText() const {
  const MasterBasicController& basic = *MasterDataManager::Current().Basic;
  return _param.EnableRating
             ? basic.GetKaraokeResultShareText(_param.SongTitle, _param.SingerName, _param.Score)
             : basic.GetKaraokeResultUnableScoreShareText(_param.SongTitle, _param.SingerName);
}

Task<> KaraokeResultShareController::ShareSnsAsync() {
  const auto picture = ScreenPicture::Capture(RectTransform::Of(Owner()), Width, Height);
  const FileStore& cache = Platform::Current().Cache();
  // Encoding and writing are done on a worker. It holds the picture itself and nothing of this
  // card, which may be destroyed meanwhile.
  co_await OnWorker([&cache, picture] { cache.Write(SharedPicture, picture->EncodePng()); });
  const AtEnd removed([&cache] { cache.Delete(SharedPicture); });
  // The card may have gone during the write, and ShareText reads its fields. The removal is
  // already set up, so the file is deleted in this case too.
  LifeToken().ThrowIfCanceled();
  Platform::Current().Device().Sharing->Share(
      {.Text = ShareText(), .FilePath = cache.FullPath(SharedPicture)});
  // Right after Share the app still has its focus and _isCovered is false. Without the delay the
  // wait would end at once, and the picture would be deleted before it could be read.
  co_await Delay(SheetSeconds, LifeToken());
  co_await WaitUntil([this] { return !_isCovered; }, LifeToken());
}

}  // namespace Zorvan
