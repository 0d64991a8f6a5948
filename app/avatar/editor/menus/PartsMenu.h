#pragma once

#include "app/avatar/editor/menus/PartsMenuBase.h"

namespace Zorvan {

struct PartsMenuKind;

// The menu of any category; PartsMenuKinds.cpp says how they differ. One with a palette shows each
// style once, in the chosen colour.
class PartsMenu : public PartsMenuBase {
 public:
  void Init() override;
  void Show() override;
  void Hide() override;
  void SelectReset() override;

  void OnClickSelectColor(bool flag, std::int32_t color);

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnRestored() override { FollowWornColor(); }

 private:
  const PartsMenuKind& Kind() const;
  void Connect(PartsItemComponent& row);
  void Start(PartsItemComponent& first);

  PartsItemComponent* WornRow() const;
  std::vector<std::int32_t> ColorsOfWornStyle() const;
  void FollowWornColor();
  void ShowStylesInColor();

  // In the order of their first tiles; empty where there is no palette.
  std::vector<std::int32_t> _colors;
};

// The whole-body models of one collaboration.
class CollaboPartsMenu : public PartsMenu {
 public:
  std::int64_t CollaboId = 1;

 protected:
  std::vector<CreateMenuData> RegistItems() const override;
};

}  // namespace Zorvan
