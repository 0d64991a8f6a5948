/*
 * Paints a plate of UI elements into a sprite and hangs that in the world over its source. The
 * source's streams change the elements and set _isChanged; DoStep repaints when the budget allows,
 * then places, scales and enables the picture. MakeRoom and KeepFaceClear go by that picture, so
 * DoStep has to come before them in a frame. MakeRoom moves it to a free row or hides it.
 */
#include "app/ui/global/nameplates/NameplateElement.h"

#include <algorithm>

#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/ops/badge/BadgeRecords.h"
#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/api/ops/liver/LiverVisitorRecords.h"
#include "app/text/LocalizedTextList.h"
#include "app/user/UserSettings.h"
#include "engine/core/Layers.h"
#include "engine/core/Restart.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/ScreenPicture.h"

namespace Zorvan {

namespace {

// Up to here a plate keeps its size on the screen; farther ones shrink, so that a crowd stays a
// crowd, but never below this share.
constexpr float FullSizeDistance = 6;
constexpr float SmallestShare = 0.55f;
constexpr double BadgeSeconds = 5;
// Rows come free and are taken again with each step that somebody takes.
constexpr double SecondsWithoutRoom = 1;

}  // namespace

void NameplateElement::Initialize(INameplateSource* source, bool displayLiverOnlyUserSummaryUI) {
  _source = source;
  // A sibling of the plate, not its child, so OnDestroyed has to destroy it as well.
  _picture = SceneObject::Create("NameplatePicture", Owner()->Parent())->Add<SpriteRenderer>();
  // It faces the main camera, so others may want to leave it out.
  _picture->Owner()->Layer = Layers::NameToLayer("Nameplate");
  // One pixel is one unit, so the local scale is the size of a pixel in the world; MakeRoom counts
  // on that for the label's size.
  _picture->PixelsPerUnit = 1;
  _picture->SetEnabled(false);
  SetOfficialState(SystemAuthority::Default);

  const auto follow = [this]<class T, class TArgument>(Stream<T>* stream,
                                                       void (NameplateElement::*show)(TArgument)) {
    if (stream) stream->Subscribe(this, [this, show](const T& value) { (this->*show)(value); });
  };
  follow(source->Name(), &NameplateElement::SetName);
  follow(source->Authorities(), &NameplateElement::SetOfficialState);
  follow(source->IsLive(), &NameplateElement::SetLiveState);
  follow(source->VoiceState(), &NameplateElement::SetVoiceState);
  follow(source->VisitorSummary(), &NameplateElement::SetSummaryState);
  follow(source->CharacterId(), &NameplateElement::SetCharacterId);
  if (auto* badges = source->BadgeIds()) badges->Subscribe(this, [this] { _isBadgeDue = true; });

  _isSummaryWanted = displayLiverOnlyUserSummaryUI && source->IsRemote();
  UserSettings::Current().IsVisitorInfoDisplay.Subscribe(this, [this] { UpdateSummaryLayout(); });
}

void NameplateElement::OnDestroyed() {
  if (_picture) Destroy(_picture->Owner());
}

void NameplateElement::DoStep(View& view) {
  if (!_source->IsEnable()) return Hide();
  const Vector3 position = _source->Position();
  const Vector3 way = position - view.Position;
  const float depth = Vector3::Dot(view.Forward, way);
  // Depth is measured along the view, so zero or less is not ahead of the camera; below, it can be
  // divided by.
  if (depth <= 0 || Vector3::Dot(way, way) > view.MaxDistanceSqr) return Hide();

  // The server is asked only about people whose plate is seen, and once in a while about each:
  // somebody may change badges without end.
  const double now = App::Current().Time().RealTime();
  // A change within the waiting time stays due: after a load at second 10, one at 12 is loaded
  // from 15 on, if the plate is seen then.
  if (_isBadgeDue && now >= _nextBadgeLoad) {
    _isBadgeDue = false;
    _nextBadgeLoad = now + BadgeSeconds;
    LoadBadgeAsync().Forget();
  }
  // Each capture takes one from the budget that the View carries. A plate left over keeps its old
  // picture and stays marked; one never painted has no sprite and stays hidden.
  if (_isChanged && view.Repaints > 0) {
    --view.Repaints;
    Paint();
  }
  // Scaling by depth alone would keep the size on the screen. The share is 1 up to 6 metres and
  // 0.71 at 12; at 24, where the root gives 0.5, it stops at 0.55.
  const float share = std::clamp(std::sqrt(FullSizeDistance / depth), SmallestShare, 1.f);
  SceneObject* picture = _picture->Owner();
  // The world position is set as a local one, so the parent must have no offset, turn or scale of
  // its own. This also undoes the last rise, so that MakeRoom starts from the source's position
  // again.
  picture->SetLocalPosition(position);
  picture->SetLocalRotation(view.Rotation);
  picture->SetLocalScale(Vector3::One() * (view.UnitAtOneMetre * depth * share));
  _picture->SetEnabled(_picture->GetSprite() != nullptr);
}

void NameplateElement::Hide() {
  // A fresh row forgets the old rise, so the plate comes back in its place rather than gliding
  // from where it was.
  _row = {};
  if (_picture) _picture->SetEnabled(false);
}

void NameplateElement::KeepFaceClear(const Camera& camera) const {
  if (!IsShown() || !_source->IsRemote()) return;
  LabelRow::KeepFaceClear(camera, _source->Position(), _liveMark->IsActiveSelf());
}

void NameplateElement::MakeRoom(const Camera& camera) {
  if (!IsShown()) return;
  SceneObject* picture = _picture->Owner();
  const Vector2 size = _picture->GetSprite()->NativeSize() * picture->LocalScale().X;
  const double now = App::Current().Time().UnscaledTime();
  // DoStep has enabled the picture again, so it must be hidden anew in each frame of the waiting
  // time.
  if (now < _nextTry) return _picture->SetEnabled(false);
  const std::optional<Vector3> place = _row.Find(camera, picture->Position(), size);
  if (!place) _nextTry = now + SecondsWithoutRoom;
  _picture->SetEnabled(place.has_value());
  if (place) picture->SetPosition(*place);
}

bool NameplateElement::IsShown() const {
  return _picture && _picture->IsEnabled();
}

void NameplateElement::Paint() {
  _isChanged = false;
  const std::shared_ptr<Texture> texture = ScreenPicture::Capture(RectTransform::Of(Owner()));
  const Rect all(0, 0, static_cast<float>(texture->Width()), static_cast<float>(texture->Height()));
  // The pivot is the middle of the lower edge, the point that the source's Position() and the rows
  // mean.
  _picture->SetSprite(std::make_shared<Sprite>(texture, all, Vector2{0.5f, 0}));
}

void NameplateElement::SetName(const std::string& name) {
  TextStyle style = _nameText->Style();
  style.MaxLines = 1;
  style.Overflow = TextOverflow::Ellipsis;
  _nameText->SetStyle(std::move(style));
  _nameText->SetPlainText(name);
  // Rounded up with one to spare, so 80.2 gives 82 and a name that fits is not cut for a fraction;
  // _maxNameWidth caps it.
  _nameText->Owner()->GetOrAdd<LayoutElement>()->PreferredWidth =
      std::min<float>(std::ceil(_nameText->PreferredWidth()) + 1, _maxNameWidth);
  _isChanged = true;
}

void NameplateElement::SetOfficialState(SystemAuthority authorities) {
  const bool isOfficial = SystemAuthorityExtensions::Intersect(
      authorities, SystemAuthority::Official | SystemAuthority::AreaModerator);
  // An AreaModerator alone gets the icon and the official colour, yet _isOfficial stays false
  // while _hasPart is true.
  _isOfficial = SystemAuthorityExtensions::Contains(authorities, SystemAuthority::Official);
  _hasPart = authorities != SystemAuthority::Default;
  _officialIcon->SetActive(isOfficial);
  _backImage->SetColor(isOfficial ? _officialColor.Value() : _normalColor.Value());
  _isChanged = true;
}

void NameplateElement::SetLiveState(bool isLive) {
  _liveMark->SetActive(isLive);
  _isChanged = true;
}

// A session tells the state with every network tick, changed or not.
void NameplateElement::SetVoiceState(VoiceState state) {
  if (std::exchange(_voiceState, state) == state) return;
  _voiceOff->SetActive(state == VoiceState::Off);
  _voiceOn->SetActive(state == VoiceState::On);
  _speaking->SetActive(state == VoiceState::Speaking);
  _isChanged = true;
}

void NameplateElement::SetCharacterId(const std::string& id) {
  // Only a different id makes a load due, and one already due stays so.
  _isBadgeDue |= id != std::exchange(_characterId, id);
}

Task<> NameplateElement::LoadBadgeAsync() {
  if (_characterId.empty()) co_return;
  const auto detail =
      co_await NetworkClientCharacter::Current().RequestCharacterGetProfileDetailAsync(
          _characterId, RequestLevel::Silent, Restart(_badgeLoad, {LifeToken()}));
  _isFriend = detail && detail->ContactStatus == EnumContactStatus::FRIEND;
  if (detail && detail->BadgeDetail) {
    co_await _nameplateBadge->SetIconAsync(detail->BadgeDetail->MasterItemId);
  } else {
    // With no badge before and none now the plate looks the same, so it is not painted again. An
    // answer without detail counts as no badge.
    if (!_nameplateBadge->Owner()->IsActiveSelf()) co_return;
    _nameplateBadge->SetActive(false);
  }
  _isChanged = true;
}

void NameplateElement::SetSummaryState(const Box<LiverListenerSummary>& summary) {
  if (!summary) return;
  _hasSummary = true;
  _userId->SetPlainText("ID: " + summary->UserId.Str());
  _purchaseTotalAmount->SetText(std::to_string(summary->EL));
  _lastVisitedAt->SetText(
      summary->LastVisitedAt == 0
          ? Texts::NoVisitorsText()
          : DateTime::FromUnixMilliseconds(summary->LastVisitedAt).Format("yyyy/MM/dd"));
  UpdateSummaryLayout();
}

void NameplateElement::DisplayUserSummaryUI(bool isDisplay) {
  _isSummaryWanted = isDisplay;
  UpdateSummaryLayout();
}

// The amount alone, unless the performer wants the details.
void NameplateElement::UpdateSummaryLayout() {
  const bool hasDetails = UserSettings::Current().IsVisitorInfoDisplay.Value();
  // Whichever comes first, the wish or the summary, this part shows only once both are there.
  _userSummary->SetActive(_isSummaryWanted && _hasSummary);
  _userId->SetActive(hasDetails);
  _lastVisitedAt->SetActive(hasDetails);
  _isChanged = true;
}

}  // namespace Zorvan
