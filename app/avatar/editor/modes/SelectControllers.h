#pragma once

#include "app/avatar/editor/modes/PartsMenusController.h"

namespace Zorvan {

// Hair, face and skin.
class SelectAvatarController : public PartsMenusController {
 public:
  SelectAvatarController();
  // A key that no eyebrow has changes nothing.
  void ChangeEyebrow(std::string_view path);
};

class SelectCostumeController : public PartsMenusController {
 public:
  SelectCostumeController();
};

class SelectAccessoriesController : public PartsMenusController {
 public:
  SelectAccessoriesController();
};

// Whole-body models, with a further tab for each collaboration.
class SelectAllInOneController : public PartsMenusController {
 public:
  SelectAllInOneController();

  void Init() override;
  void SelectReset() override;
  void Delete() override;
  void AddList(std::int64_t collaboId) override;

 protected:
  void ResetBeforeRestoring() override {}

 private:
  Menus _costumeMenuList;
};

}  // namespace Zorvan
