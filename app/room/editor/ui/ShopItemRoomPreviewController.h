#pragma once

#include <array>

#include "app/core/Constants.h"
#include "app/masterdata/RoomKinds.h"
#include "app/ui/MainServices.h"
#include "app/ui/gestures/GestureDetector.h"
#include "engine/assets/Element.h"
#include "engine/graphics/Color.h"
#include "engine/render/RenderImage.h"
#include "engine/ui/Button.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

class CustomizeRoomController;
class RoomLightingController;

// Shows an interior or a style in the user's own room, emptied, before it is bought. The room is
// seen by its own camera alone, in a light of its own for as long as this component lives.
class ShopItemRoomPreviewController : public Component, private MainServices {
 public:
  // Its controls stay hidden until SetVisible.
  Task<> InitAsync(std::int32_t itemId, Constants::ItemType itemType,
                   Ref<RenderImage> roomRenderImage);
  Task<> FormatAsync();
  // The room stands. It may fail to come, and can then be asked for again.
  bool IsReady() const { return _isTouchable; }

  // Puts the room's picture on the image.
  void InitCamera();
  void SetActiveRoom(bool isActive);
  void SetVisible(bool isVisible);
  // A second call takes the place of the first.
  void TouchSubscribe();
  void TouchDispose();

  const std::shared_ptr<CustomizeRoomController>& Editor() const { return _roomController; }

 protected:
  void OnCreate() override;
  void OnEachFrame() override;
  void OnDestroyed() override;

 private:
  void TakeOverLighting();
  Task<> InitializeAsync(RoomType roomType);
  Task<> AddInteriorAsync(CancelToken token);
  Task<> RoomTypeChangeAsync();
  Task<> ShowOtherRoomAsync();
  void SetLayer();

  std::shared_ptr<CustomizeRoomController> _roomController;
  // Until the next FormatAsync.
  CancelSource _showing;
  std::int32_t _itemId = 0;
  Constants::ItemType _itemType = Constants::ItemType::None;
  Ref<RenderImage> _roomRenderImage;
  std::array<Vector3, 4> _shownViewport{};
  SubscriptionBag _touches;
  bool _isTouchable = false;
  Ref<RoomLightingController> _currentLightingController;

  ELEMENT(GestureDetector, _gestureDetector);
  ELEMENT(RectTransform, _roomViewArea);
  ELEMENT(Button, _cameraRotateBtn);
  ELEMENT(Button, _roomTypeChangeButton);
  TUNED(Color, _ambientColor, Color::Rgb(0xd8d0d8));
};

}  // namespace Zorvan
