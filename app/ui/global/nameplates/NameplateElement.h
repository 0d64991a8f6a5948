#pragma once

#include "app/ui/global/nameplates/INameplateSource.h"
#include "app/ui/global/nameplates/LabelRow.h"
#include "app/ui/widgets/GlobalBadge.h"

namespace Zorvan {

class Camera;
class SpriteRenderer;

// One nameplate. Its parts lie on no canvas: they are painted into a picture when they have
// changed, and the world's renderer shows that picture, so a plate that moves costs no drawing.
class NameplateElement : public Component {
 public:
  // How the plates of one frame are seen.
  struct View {
    Vector3 Position;
    Vector3 Forward;
    Quaternion Rotation;
    float MaxDistanceSqr = 0;
    // The size in the world of a unit of the screen's canvases, one metre ahead.
    float UnitAtOneMetre = 0;
    // How many more may be painted in this frame.
    int Repaints = 0;
  };

  void Initialize(INameplateSource* source, bool displayLiverOnlyUserSummaryUI);
  void DoStep(View& view);
  void Hide();
  // Of what others say, and a performer's also of their names.
  void KeepFaceClear(const Camera& camera) const;
  // Out of the way of the names that were asked before, once it has been placed.
  void MakeRoom(const Camera& camera);
  bool IsShown() const;
  const SpriteRenderer* Picture() const { return _picture.Get(); }
  // An area's moderator has the same look, but is no official.
  bool IsOfficial() const { return _isOfficial; }
  // In a crowd: a friend, a performer, the staff.
  bool IsLookedFor() const { return _isFriend || _hasPart; }

  void DisplayUserSummaryUI(bool isDisplay);
  void SetSummaryState(const Box<LiverListenerSummary>& summary);
  void SetOfficialState(SystemAuthority authorities);
  void SetLiveState(bool isLive);
  void SetVoiceState(VoiceState state);
  void SetCharacterId(const std::string& id);
  Task<> LoadBadgeAsync();

 protected:
  void OnDestroyed() override;

 private:
  void SetName(const std::string& name);
  void UpdateSummaryLayout();
  void Paint();

  INameplateSource* _source = nullptr;
  Ref<SpriteRenderer> _picture;
  LabelRow _row;
  double _nextTry = 0;
  bool _isFriend = false, _hasPart = false;
  std::string _characterId;
  CancelSource _badgeLoad;
  double _nextBadgeLoad = 0;
  std::optional<VoiceState> _voiceState;
  bool _isOfficial = false;
  bool _isChanged = true;
  bool _isBadgeDue = false;
  bool _isSummaryWanted = false;
  bool _hasSummary = false;

  ELEMENT(Image, _backImage);
  ELEMENT(Text, _nameText);
  ELEMENT(SceneObject, _liveMark);
  ELEMENT(SceneObject, _voiceOff);
  ELEMENT(SceneObject, _voiceOn);
  ELEMENT(SceneObject, _speaking);
  ELEMENT(SceneObject, _officialIcon);
  ELEMENT(GlobalBadge, _nameplateBadge);
  ELEMENT(SceneObject, _userSummary);
  ELEMENT(Text, _purchaseTotalAmount);
  ELEMENT(Text, _userId);
  ELEMENT(Text, _lastVisitedAt);
  TUNED(float, _maxNameWidth, 420);
  TUNED(Color, _normalColor, Color::Rgb(0x17152e));
  TUNED(Color, _officialColor, Color::Rgb(0x5847d6));
};

}  // namespace Zorvan
