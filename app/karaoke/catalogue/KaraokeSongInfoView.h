#pragma once

#include "app/karaoke/roomview/KaraokeChoices.h"
#include "app/ui/pickers/LongPressableParamController.h"
#include "engine/ui/Button.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

// The page of one song: about it, and how to sing it.
class KaraokeSongInfoView : public Component {
 public:
  static constexpr int SongKeyMax = 6, SongKeyMin = -6, OriginalKeyValue = 0;
  static constexpr int SongSpeedMax = 5, SongSpeedMin = -5, SONG_DEFAULT_SPEED = 0;

  struct Actions {
    std::function<void(ReserveSongParam)> ReserveSong;
    std::function<void(MicTestParam)> TestMic;
    std::function<void(const MasterKaraokeSong&)> ShowLyrics, SearchSinger;
  };
  void Init(Actions actions) { _actions = std::move(actions); }
  void SetKaraokeSong(const MasterKaraokeSong& karaokeSong, bool isRankingMode);
  // Where songs are recorded, all are sung in their own key.
  void HideKeys();
  // Once the user has agreed.
  void ReserveSong(int key, int speed) { ReserveSongAsync(key, speed).Forget(); }
  const MasterKaraokeSong* KaraokeSong() const { return _song.KaraokeSong; }

 protected:
  void OnCreate() override;

 private:
  Task<> ReserveSongAsync(int key, int speed);
  Task<> TestMicAsync();

  Actions _actions;
  ReserveSongParam _song;

  ELEMENT(RawImage, _coverImage);
  ELEMENT(Text, _songNameText);
  ELEMENT(Text, _singerNameText);
  ELEMENT(Text, _firstWordsCaption);
  ELEMENT(Text, _songBeginText);
  ELEMENT(Text, _songInfoText);
  ELEMENT(Text, _keyCaption);
  ELEMENT(LongPressableParamController, _songKeyController);
  // Hidden: all songs are sung in their own tempo.
  ELEMENT(LongPressableParamController, _songSpeedController);
  ELEMENT(SceneObject, _rankingWarningTextObject);
  ELEMENT(Text, _rankingWarningText);
  ELEMENT(Button, _lyricsButton);
  ELEMENT(Button, _searchButton);
  ELEMENT(Button, _reserveButton);
  ELEMENT(Button, _originalKeyReserveButton);
  ELEMENT(Button, _micTestButton);
};

}  // namespace Zorvan
