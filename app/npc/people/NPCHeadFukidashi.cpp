/*
 * Creates and steers the balloon above an NPC's head. CreateAsync loads it, hands it the record
 * and any performer data, and lifts it by the NPC's height; the first frame notes the resting
 * height and swaps the text for a face when there is data. In each late frame with a camera,
 * KeepRoomFor works out size and height, HangAt looks for a free place and points the tail back,
 * and LookAt turns the canvas.
 */
#include "app/npc/people/NPCHeadFukidashi.h"

#include <algorithm>
#include <cmath>

#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/masterdata/controllers/MasterNpcController.h"
#include "app/text/UserLanguage.h"
#include "app/world/livers/SignageLiverIcon.h"
#include "engine/assets/Template.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Math.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutPass.h"

namespace Zorvan {

namespace {

constexpr double FadeSeconds = 0.3;
constexpr float LiftOfFace = 0.3f;
// Seen from nearer it takes no more of the screen than from here.
constexpr float FullSizeMetres = 5, SmallestBalloon = 0.1f;
// How far it comes down to stay in the picture, and how near to the upper edge it may be.
constexpr float OverHat = 0.2f, Pictured = 0.92f;
// How far it hangs before the middle of the head, so that no hat stands in the words.
constexpr float BeforeHat = 0.3f;
// The tail stays below the straight part.
constexpr float RoundCorner = 78;

}  // namespace

Task<Ref<NPCHeadFukidashi>> NPCHeadFukidashi::CreateAsync(Ref<SceneObject> parent,
                                                          const MasterNpc& masterNpc, float offsetY,
                                                          std::optional<LiverListRow> data,
                                                          CancelToken token) {
  const Ref<SceneObject> object =
      co_await MainSystem::Instance()->RemoteAssets->InstantiateAsync(AssetKey, &*parent, token);
  const Ref<NPCHeadFukidashi> balloon = object->Get<NPCHeadFukidashi>();
  // Set before the subscription, whose callback dereferences it.
  balloon->_masterNpc = &masterNpc;
  balloon->_data = std::move(data);
  UserLanguage().Subscribe(&*balloon, [balloon] {
    balloon->SetText(MasterNpcExtensions::LocalizedLabelWords(*balloon->_masterNpc));
  });
  object->SetPosition(object->Position() + Vector3::Up() * offsetY);
  balloon->ResetBillboardRotation();
  co_return balloon;
}

void NPCHeadFukidashi::OnFirstFrame() {
  _canvas->Loosen(*_tail);
  // Taken now, since HangAt moves _head later on and KeepRoomFor needs the height it started from.
  _height = _head->LocalPosition().Y;
  if (_data) SetIconLayout(*_data);
}

void NPCHeadFukidashi::SetIconLayout(const LiverListRow& data) {
  auto* face =
      Template::Instantiate<SignageLiverIcon>("liverIcon", _messageText->Owner()->Parent());
  face->SetData(data);
  face->SetLive(true);
  _messageText->SetActive(false);
  Owner()->SetPosition(Owner()->Position() + Vector3::Up() * LiftOfFace);
}

void NPCHeadFukidashi::SetText(const std::string& text) {
  _messageText->SetText(text);
  // With the width tuned to 520, a text 200 wide gets 200 and one 700 wide is held to 520.
  _messageText->Owner()->GetOrAdd<LayoutElement>()->PreferredWidth =
      std::min<float>(_messageText->PreferredWidth(), _width);
  // It is placed by its size, also before anybody has seen it.
  LayoutPass::Run(_canvas->Rect());
}

void NPCHeadFukidashi::FadeTo(float alpha) {
  // The old fade is stopped so that two do not write the same alpha. The new one starts from the
  // present value, so turning back halfway makes no jump.
  _fade.Stop();
  auto* group = _canvas->Owner()->GetOrAdd<CanvasGroup>();
  auto* tail = _tail->Owner()->GetOrAdd<CanvasGroup>();
  _fade = Animate(this, group->Alpha, alpha, FadeSeconds,
                  [group, tail](float value) { group->Alpha = tail->Alpha = value; });
}

void NPCHeadFukidashi::ResetBillboardRotation() {
  Owner()->SetRotation({});
}

void NPCHeadFukidashi::TakeTaps() {
  SceneObject* balloon = _messageText->Owner()->Parent();
  balloon->Layer = ZorvanLayers::NPC;
  auto* area = balloon->Add<BoxCollider>();
  area->IsTrigger = true;
  const auto fit = [area](Vector2 size) { area->Size = {size.X, size.Y, 1}; };
  RectTransform* rect = RectTransform::Of(balloon);
  rect->OnSizeChanged().Subscribe(area, fit);
  // The subscription is for later sizes; this call fits the collider to the present one.
  fit(rect->Size());
}

void NPCHeadFukidashi::OnLateFrame() {
  const Ref<Camera> viewer = MainSystem::Instance()->CharacterCameraManager->MainCamera();
  if (!viewer) return;
  KeepRoomFor(*viewer);
  LookAt(*viewer->Owner());
}

// Whoever stands close sees a small one, just above the head or in front of the hat.
void NPCHeadFukidashi::KeepRoomFor(const Camera& viewer) {
  const SceneObject& eye = *viewer.Owner();
  const Vector3 way = Owner()->Position() + Vector3::Up() * _height - eye.Position();
  // Depth along the line of sight, not the straight distance. At 2.5 m share is 0.5, at 10 m it is
  // 1, and at 0.3 m it stops at 0.1.
  const float metres = Vector3::Dot(eye.Forward(), way);
  const float share = std::clamp(metres / FullSizeMetres, SmallestBalloon, 1.f);
  // Half the picture's height at that depth, less a margin: with a 60 degree view at 2.5 m, 0.92 *
  // 2.5 * 0.577 is about 1.33 m.
  const float edge = Pictured * metres * std::tan(viewer.FieldOfView / 2 * Math::ToRadians);
  const float top = AreaOnCanvas().MaxY() * _canvas->Owner()->LocalScale().X * share;
  const float beyond = Vector3::Dot(eye.Up(), way) + top - edge;
  // A top 0.1 m beyond the edge brings it down 0.1 m, one 0.5 m beyond only 0.2 m, and one inside
  // the picture not at all.
  const float height = _height - std::clamp(beyond, 0.f, OverHat);
  const Vector3 ahead = eye.Forward().WithY(0).Normalized();
  HangAt(viewer, Owner()->Position() + Vector3::Up() * height - ahead * BeforeHat, share);
}

Rect NPCHeadFukidashi::AreaOnCanvas() const {
  return _area->PlaceInParent().Around(_area->LocalRect());
}

// Beside the names, so that nobody else seems to say it; where they leave no room there is none.
void NPCHeadFukidashi::HangAt(const Camera& viewer, Vector3 head, float share) {
  const SceneObject& canvas = *_canvas->Owner();
  const Rect area = AreaOnCanvas();
  const float unit = canvas.LocalScale().X * share;
  const Vector3 foot = head + Vector3::Up() * (canvas.LocalPosition().Y * share + area.Y * unit);
  const std::optional<Vector3> free = _row.FindForInvitation(viewer, foot, area.Size() * unit);
  // Without a free place it shrinks to nothing; the search is made anew in the next late frame.
  const float scale = free ? share : 0;
  if (std::abs(_head->LocalScale().X - scale) > 0.005f) {
    _head->SetLocalScale(Vector3::One() * scale);
  }
  if (!free) return;
  const Vector3 place = head + *free - foot;
  if (Vector3::Distance(_head->Position(), place) > 0.005f) _head->SetPosition(place);
  // Moved 0.1 m to the right with a unit of 0.01, the tail gets -10 and still points at the head.
  PointAtHead(Vector3::Dot(head - _head->Position(), viewer.Owner()->Right()) / unit);
}

void NPCHeadFukidashi::PointAtHead(float aside) {
  const RectTransform& balloon = *RectTransform::Of(_messageText->Owner()->Parent());
  // A balloon 400 wide lets the tail go 122 either way. One 120 wide would give -18, and clamp
  // needs a lower bound that is not above the upper one, hence the 0.
  const float most = std::max(balloon.Size().X / 2 - RoundCorner, 0.f);
  _tail->SetAnchoredPosition({std::clamp(aside, -most, most), _tail->AnchoredPosition().Y});
}

// It is the canvas that turns.
void NPCHeadFukidashi::LookAt(const SceneObject& viewer) {
  const Vector3 ahead = viewer.Forward().WithY(0);
  // Looking straight up or down leaves no heading, so the last rotation stays.
  if (ahead.Length() < 0.01f) return;
  const Quaternion facing = Quaternion::LookRotation(ahead);
  SceneObject* canvas = _canvas->Owner();
  if (Quaternion::Angle(canvas->Rotation(), facing) > 0.5f) canvas->SetRotation(facing);
}

}  // namespace Zorvan
