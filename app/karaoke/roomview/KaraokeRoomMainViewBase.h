#pragma once

#include <map>

#include "app/core/Constants.h"
#include "app/karaoke/archive/KaraokeArchiveWatchingPanel.h"
#include "app/karaoke/rooms/SongsAhead.h"
#include "app/karaoke/roomview/KaraokeRoomParts.h"
#include "app/karaoke/roomview/KaraokeSidePanel.h"
#include "app/ui/tabs/TabToggle.h"
#include "app/ui/views/SceneViewBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class KaraokeArchiveAvatarController;
struct MasterKaraokeRoom;

// What the main views of all karaoke rooms have: the side panel with a toggle for each of its
// views, the buttons, and the two karaoke machines.
class KaraokeRoomMainViewBase : public SceneViewBase {
 public:
  struct KaraokeParams {
    bool IsOnline = false, IsRecorder = false;
    bool operator==(const KaraokeParams&) const = default;
  };
  struct BaseParam {
    Ref<Zorvan::Karaoke> Karaoke, TestMicKaraoke;
    Ref<Camera> LyricRendererCamera;
    const Zorvan::MasterKaraokeRoom* MasterKaraokeRoom = nullptr;
    KaraokeParams PrimaryKaraokeParams;
  };

  void BeginView() override;
  void Format() override;

  // The user sings or tests the microphone.
  bool IsSinging() const { return _isSinging; }
  KaraokeSidePanel& SidePanel() const { return *_sidePanel; }
  // As if its toggle was tapped.
  void ShowContent(KaraokeContentViewType viewType);

  // --- For the test of the microphone: the song view has the screen until it ends.

  void OnKaraokeTestMicPlaySong();
  void OnKaraokeTestMicFinishSong() { _isSinging = false; }
  void OnKaraokeTestMicEnd();

 protected:
  void OnCreate() override;
  Task<> InitAsync(const BaseParam& param, KaraokeRoomKind kind, CancelToken token);
  virtual void BindEvents();
  virtual void UnbindEvents();
  virtual void ClickHelp() = 0;

  // Also one that is only about to come.
  void HidePanel();
  // While the user sings the panel stays as it is.
  void LockPanel(bool isLocked);
  // Closes what lies over the room when the user's turn comes.
  void ClearScreen();
  Task<> ReturnToRoomAsync(CancelToken token);
  // Hands the room to the views of the side panel and to the screens in its place.
  void InitContents(const KaraokeRoomParts& parts);
  // Opens the catalogue at this song; the way back leads to the words.
  void ShowSongInfo(const MasterKaraokeSong& song);
  // About the room, and about recordings for those who know of them.
  static void ShowTips(Constants::TutorialType room, Constants::TutorialType roomAndArchives);
  // None when the room has no such view.
  KaraokeViewBase* SongView() const;
  KaraokeViewBase* SongSelectView() const;

  // The second machine tests the microphone while somebody else's song goes on.
  Ref<Zorvan::Karaoke> _karaoke, _testMicKaraoke;
  Ref<Camera> _lyricRendererCamera;
  const Zorvan::MasterKaraokeRoom* _karaokeRoom = nullptr;
  bool _isSinging = false;

 private:
  Task<> OpenPanelAsync(KaraokeContentViewType viewType, bool isOpen, CancelToken token);
  void OnKaraokePanelHide(KaraokeContentViewType viewType);
  void FollowArchives(std::shared_ptr<KaraokeArchivePlaySongModelBase> model);
  Task<> ShowArchiveAsync(StartArchiveInfo archive);
  void HideArchive();

  const std::shared_ptr<SongsAhead> _songsAhead = std::make_shared<SongsAhead>();
  std::shared_ptr<KaraokeArchivePlaySongModelBase> _archivePlaySongModel;
  Ref<KaraokeArchiveAvatarController> _archiveAvatarController;
  bool _isTestingMic = false;

  ELEMENT(KaraokeSidePanel, _sidePanel);
  ELEMENT(KaraokeArchiveWatchingPanel, _archiveWatchPanel);
  ELEMENT(TabToggle, _karaokeToggle);
  ELEMENT(TabToggle, _modeSelectToggle);
  ELEMENT(Button, _helpButton);
  ELEMENT(Button, _emoteButton);
  ELEMENT(Button, _textEmoteButton);
  ELEMENT(Text, _roomNameText);
  std::map<KaraokeContentViewType, Ref<TabToggle>> _panelToggles;
};

}  // namespace Zorvan
