#pragma once

#include "app/karaoke/sing/KaraokeSongModelBase.h"
#include "app/karaoke/singview/GuideMelodyView.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

class MeshRenderer;
class RenderTexture;

// The page of a room's screen during a song: who sings, the words and, if it is scored, the melody.
class KaraokeDisplaySongView : public Component {
 public:
  // Models that are none are passed over.
  void Init(const std::vector<KaraokeSongModelBase*>& models,
            std::shared_ptr<RenderTexture> lyricTexture);

 protected:
  void OnEachFrame() override;

 private:
  void ShowLoading(bool isLoading);
  void AddLyricScreen(std::shared_ptr<RenderTexture> lyricTexture);
  void BindModel(KaraokeSongModelBase& model);
  void UpdateSingingView(const ReservationInfo& reservation);
  Task<> ShowLyricsLaterAsync();

  // Follow the present singer.
  SubscriptionBag _disposable;
  // What a camera draws is no part of the painted page: it lies before it.
  Ref<MeshRenderer> _lyricScreen;
  int _latestLyrics = 0;
  std::vector<std::weak_ptr<KaraokeSongModelBase>> _models;
  bool _isLoading = false;

  ELEMENT(SceneObject, _songUI);
  ELEMENT(Text, _nowSingingText);
  ELEMENT(Text, _songNameText);
  ELEMENT(RawImage, _userIcon);
  ELEMENT(Text, _userNameText);
  ELEMENT(SceneObject, _lyricImg);
  ELEMENT(SceneObject, _lyricLoadFailedWarningRoot);
  ELEMENT(Text, _lyricLoadFailedText);
  ELEMENT(SceneObject, _guideMelodyRoot);
  ELEMENT(GuideMelodyView, _guideMelodyView);
};

}  // namespace Zorvan
