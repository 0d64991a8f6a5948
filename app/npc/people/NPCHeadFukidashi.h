#pragma once

#include <optional>
#include <string>

#include "app/api/ops/liver/LiverListRecords.h"
#include "app/masterdata/tables/NpcTables.h"
#include "app/room/items/IStreamItemPart.h"
#include "app/ui/global/nameplates/LabelRow.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/core/Tween.h"
#include "engine/render/WorldCanvas.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class Camera;

// The balloon over an NPC's head: some words in the user's language, or the face of a performer.
// Whichever way the NPC turns, it can be read from everywhere.
class NPCHeadFukidashi : public Component, public IStreamItemPart {
 public:
  static constexpr const char* AssetKey = "NPC/NPCHeadFukidashi";

  // offsetY is how tall the NPC is.
  static Task<Ref<NPCHeadFukidashi>> CreateAsync(Ref<SceneObject> parent,
                                                 const MasterNpc& masterNpc, float offsetY,
                                                 std::optional<LiverListRow> data,
                                                 CancelToken token);

  void SetText(const std::string& text);
  void Appear() { FadeTo(1); }
  void Disappear() { FadeTo(0); }
  void ResetBillboardRotation();
  // As the body does. In a crowd it may be all that one sees of somebody.
  void TakeTaps();

  void SetRenderOrder(int order) override { _canvas->SortingOrder = order; }
  void OnSelected(bool isSelected) override { SetActive(!isSelected); }
  void OnTurned() override { ResetBillboardRotation(); }

 protected:
  void OnFirstFrame() override;
  void OnLateFrame() override;

 private:
  void SetIconLayout(const LiverListRow& data);
  void FadeTo(float alpha);
  void KeepRoomFor(const Camera& viewer);
  Rect AreaOnCanvas() const;
  void HangAt(const Camera& viewer, Vector3 head, float share);
  void PointAtHead(float aside);
  void LookAt(const SceneObject& viewer);

  // The widest that the text may be.
  TUNED(int, _width, 520);
  // Where the balloon hangs.
  ELEMENT(SceneObject, _head);
  ELEMENT(WorldCanvas, _canvas);
  // Of the balloon, which grows upwards from its tail.
  ELEMENT(RectTransform, _area);
  ELEMENT(Text, _messageText);
  ELEMENT(RectTransform, _tail);

  const MasterNpc* _masterNpc = nullptr;
  std::optional<LiverListRow> _data;
  // Of the balloon above the NPC, with room for a hat.
  float _height = 0;
  LabelRow _row;
  Tween _fade;
};

}  // namespace Zorvan
