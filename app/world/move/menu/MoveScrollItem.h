/*
 * Defines the pressable rows of the move lists: a shared base that shows picture and name and
 * sorts a press into selected or expired, and the row kinds built on it. Filling a row ends in the
 * OnUpdateData hook, where derived rows set their own parts. The time and the area are judged at
 * the press, so a row drawn while open can still turn out expired.
 */
#pragma once

#include "app/ui/lists/ScrollItemBase.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "app/world/move/menu/MoveScrollData.h"
#include "app/world/move/menu/MoveUtil.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A destination's picture and name, to be pressed.
template <class TData>
class MoveScrollItem : public ScrollItemBase<TData> {
 public:
  UiEvent<const TData&> OnItemSelected;
  // It was pressed after its time, or its area has closed.
  UiEvent<const TData&> OnItemExpired;

  void SetButtonEnable(bool isEnable) { _button->SetEnabled(isEnable); }
  // The name text is optional, so a row laid out without one skips this.
  void SetName(const std::string& name) {
    if (_name) _name->SetText(name);
  }

 protected:
  void OnCreate() override {
    _button->AddClickSeEvent(Se::Ok);
    _button->OnClick.AddListener([this] { OnPressed(); });
  }
  void OnUpdateItemData(const TData& data) override {
    PictureSlot::Show(_thumbnail, PictureSource::Asset(data.ThumbnailAddress));
    SetName(data.Name);
    OnUpdateData(data);
  }
  virtual void OnUpdateData(const TData& data) {}

 private:
  void OnPressed() {
    if (!this->Row()) return;
    // A copy, because listeners may rebuild the list, and the callback below can run long after
    // this call.
    const TData data = *this->Row();
    // The item is held by Ref and tested, since the row may be gone by the time the dialog is
    // read.
    const auto expire = [item = Ref<MoveScrollItem>(this), data] {
      if (item) item->OnItemExpired.Invoke(data);
    };
    // The area is asked first. When it is closed, the expiry waits until the dialog is read, and
    // the term is not looked at.
    if (RefuseClosedArea(data.SpawnPointId, expire)) return;
    data.OpenTerm.IsOpen() ? OnItemSelected.Invoke(data) : expire();
  }

  ELEMENT(Button, _button);
  ELEMENT(Image, _thumbnail);
  OPTIONAL_ELEMENT(Text, _name);
};

class CityMoveScrollItem : public MoveScrollItem<CityMoveScrollData> {};

class RecommendMoveScrollItem : public MoveScrollItem<RecommendMoveScrollData> {
  void OnUpdateData(const RecommendMoveScrollData& data) override {
    // Picks one sign of three: live now for a term that is running, next event for a term outside
    // its hours, and the place mark where there is no term. The event mark goes with both event
    // cases.
    _liveNowObj->SetActive(data.LiveTerm && data.LiveTerm->IsOpen());
    _nextEventObj->SetActive(data.LiveTerm && !data.LiveTerm->IsOpen());
    _pointMarkObj->SetActive(!data.LiveTerm);
    _eventMark->SetActive(data.LiveTerm.has_value());
  }

  ELEMENT(SceneObject, _liveNowObj);
  ELEMENT(SceneObject, _nextEventObj);
  ELEMENT(SceneObject, _pointMarkObj);
  ELEMENT(SceneObject, _eventMark);
};

// Live and hot live rows differ only in their data type; both need a Description in it.
template <class TData>
class DescribedMoveScrollItem : public MoveScrollItem<TData> {
  void OnUpdateData(const TData& data) override { _description->SetPlainText(data.Description); }

  ELEMENT(Text, _description);
};

class LiveMoveScrollItem : public DescribedMoveScrollItem<LiveMoveScrollData> {};
class HotLiveMoveScrollItem : public DescribedMoveScrollItem<HotLiveMoveScrollData> {};

}  // namespace Zorvan
