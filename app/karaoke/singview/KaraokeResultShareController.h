#pragma once

#include <optional>

#include "app/karaoke/singview/KaraokeScoreView.h"
#include "app/ui/pictures/PictureSource.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A card that tells of a result, and the way to share its picture. Nobody sees it in the app.
class KaraokeResultShareController : public Component {
 public:
  struct Param {
    std::string UserName;
    float Score = 0;
    std::optional<float> PreHighScore;
    std::string SongTitle, SingerName;
    PictureSource UserIcon;
    bool EnableRating = false;
    // The first place, with this very song.
    bool GetRank1 = false;
  };
  static constexpr int Width = 1200, Height = 628;

  static KaraokeResultShareController* Create();

  Task<> InitAsync(Param param);
  // Ends when the app has the focus again, or goes on beside what it was shared with.
  Task<> ShareSnsAsync();

 protected:
  void OnAppFocused(bool focused) override { _isCovered = !focused; }

 private:
  std::string HighScoreText() const;
  std::string ShareText() const;

  Param _param;
  bool _isCovered = false;

  ELEMENT(Text, _titleText);
  ELEMENT(RawImage, _userIcon);
  ELEMENT(Text, _userNameText);
  ELEMENT(KaraokeScoreView, _largeScoreView);
  ELEMENT(SceneObject, _noScoreView);
  ELEMENT(Text, _noScoreText);
  ELEMENT(SceneObject, _highScoreRoot);
  ELEMENT(Text, _highScoreText);
};

}  // namespace Zorvan
