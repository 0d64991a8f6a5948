#include "app/npc/people/NPCHeadFukidashi.h"

#include <algorithm>
#include <cmath>

#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/controllers/MasterNpcController.h"
#include "app/text/UserLanguage.h"
#include "app/world/livers/SignageLiverIcon.h"
#include "engine/assets/Template.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/LayoutElement.h"

namespace Zorvan {

namespace {

constexpr double FadeSeconds = 0.3;
constexpr float LiftOfFace = 0.3f;
// Seen from nearer it takes no more of the screen than from here.
constexpr float FullSizeMetres = 3, SmallestBalloon = 0.1f;

}  // namespace

Task<Ref<NPCHeadFukidashi>> NPCHeadFukidashi::CreateAsync(Ref<SceneObject> parent,
                                                          const MasterNpc& masterNpc, float offsetY,
                                                          std::optional<LiverListRow> data,
                                                          CancelToken token) {
  const Ref<SceneObject> object =
      co_await MainSystem::Instance()->RemoteAssets->InstantiateAsync(AssetKey, &*parent, token);
  const Ref<NPCHeadFukidashi> balloon = object->Get<NPCHeadFukidashi>();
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
  _messageText->Owner()->GetOrAdd<LayoutElement>()->PreferredWidth =
      std::min<float>(_messageText->PreferredWidth(), _width);
}

void NPCHeadFukidashi::FadeTo(float alpha) {
  _fade.Stop();
  auto* group = _canvas->Owner()->GetOrAdd<CanvasGroup>();
  _fade = Animate(this, group->Alpha, alpha, FadeSeconds,
                  [group](float value) { group->Alpha = value; });
}

void NPCHeadFukidashi::ResetBillboardRotation() {
  Owner()->SetRotation({});
}

void NPCHeadFukidashi::OnLateFrame() {
  const Ref<Camera> viewer = MainSystem::Instance()->CharacterCameraManager->MainCamera();
  if (!viewer) return;
  KeepRoomFor(*viewer->Owner());
  LookAt(*viewer->Owner());
}

void NPCHeadFukidashi::KeepRoomFor(const SceneObject& viewer) {
  const float metres = Vector3::Dot(viewer.Forward(), _head->Position() - viewer.Position());
  const float share = std::clamp(metres / FullSizeMetres, SmallestBalloon, 1.f);
  if (std::abs(_head->LocalScale().X - share) > 0.005f) {
    _head->SetLocalScale(Vector3::One() * share);
  }
}

// It is the canvas that turns.
void NPCHeadFukidashi::LookAt(const SceneObject& viewer) {
  const Vector3 ahead = viewer.Forward().WithY(0);
  if (ahead.Length() < 0.01f) return;
  const Quaternion facing = Quaternion::LookRotation(ahead);
  SceneObject* canvas = _canvas->Owner();
  if (Quaternion::Angle(canvas->Rotation(), facing) > 0.5f) canvas->SetRotation(facing);
}

void NPCHeadFukidashi::SetRenderOrder(int order) {
  _canvas->SortingOrder = order;
}

}  // namespace Zorvan
