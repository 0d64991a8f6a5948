#pragma once

#include "app/ui/unused/ICell.h"
#include "app/ui/unused/UIIcon.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan::UI {

// A cell of a RecycleScroll. It takes its taps from the icon on its object.
class ScrollItemBase : public Component, public ICell {
 public:
  const CellData& Data() const { return _data; }
  void SetData(CellData data) override { _data = std::move(data); }
  Vector2 GetSize() const override { return RectTransform::Of(Owner())->Size(); }

 protected:
  virtual void OnSelect(const CellData& data) {}

  void OnCreate() override {
    Owner()->GetOrAdd<UIIcon>()->OnClick.AddListener([this] {
      const CellData data = _data;
      OnSelected.Invoke(data);
      OnSelect(data);
    });
  }

 private:
  CellData _data;
};

}  // namespace Zorvan::UI
