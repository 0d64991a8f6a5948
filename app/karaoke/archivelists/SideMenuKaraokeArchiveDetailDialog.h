#pragma once

#include "app/karaoke/archivelists/SideMenuKaraokeArchiveFanHistoryObject.h"
#include "app/ui/lists/LoopList.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// One of the user's own recordings: its figures, who may hear it, and who supported it. Each switch
// takes effect at once.
class SideMenuKaraokeArchiveDetailDialog : public BaseDialog<SideMenuKaraokeArchiveDetailDialog> {
 public:
  struct Argument {
    KaraokeArchiveAdminListResponseResult Data;
    KaraokeArchiveAdminDetailResponse DetailData;
  };
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);

 private:
  void ShowArchive();
  void ShowSwitches();
  void SetUpHelp();
  void ExplainSwitch(const std::string& text);
  void ShowRanking();
  void ShowFanHistory();
  Task<> EditAsync(Ref<Toggle> toggle, EnumKaraokeArchivePrivacyStatus status, bool showRating);

  Argument _archive;
  // As the city has them; each change sends both.
  std::optional<EnumKaraokeArchivePrivacyStatus> _privacyStatus;
  bool _showRating = false;

  ELEMENT(Button, _closeButton);
  ELEMENT(RawImage, _coverImage);
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _composerText);
  ELEMENT(Text, _dayText);
  ELEMENT(Text, _archiveIdText);
  ELEMENT(Text, _viewText);
  ELEMENT(Text, _favoriteText);
  ELEMENT(Text, _voteText);

  ELEMENT(Text, _stopObjectParent);
  ELEMENT(SceneObject, _publicStateParent);
  ELEMENT(Text, _publicCaption);
  ELEMENT(Button, _publicHelpButton);
  ELEMENT(Toggle, _publicToggle);
  ELEMENT(Text, _scoringCaption);
  ELEMENT(Button, _scoringHelpButton);
  ELEMENT(Toggle, _scoringToggle);
  // Over everything while a help text shows.
  ELEMENT(Button, _shieldButton);
  ELEMENT(Text, _helpText);

  ELEMENT(Text, _rankingCaption);
  ELEMENT(Text, _rankingNoneObject);
  ELEMENT(SceneObject, _rankingTextParent);
  ELEMENT(Text, _aggregationText);
  ELEMENT(Text, _scoreRankingText);
  ELEMENT(Text, _fanText);
  ELEMENT(Text, _viewCountText);

  ELEMENT(Text, _fanListCaption);
  ELEMENT(LoopList<SideMenuKaraokeArchiveFanHistoryObject>, _fanListScrollController);
};

}  // namespace Zorvan
