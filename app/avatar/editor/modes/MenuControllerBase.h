#pragma once

#include <vector>

#include "app/user/CreateAvatarData.h"
#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

// One mode of the editor.
class MenuControllerBase : public Component {
 public:
  using EquipItems = std::vector<CreateAvatarEquipItem>;

  virtual void Init() {}
  virtual void Show() { SetActive(true); }
  virtual void Hide() { SetActive(false); }
  // Back to what the body wears by default.
  virtual void SelectReset() {}
  // Puts on a saved avatar.
  virtual void SetEquipData(const EquipItems& saved) {}
  virtual Task<> SetEquipDataAsync(EquipItems saved) { co_return; }
  virtual void Delete() {}
  virtual void AddList(std::int64_t collaboId) {}
  virtual void DeleteAddList(std::int64_t collaboId) {}
};

}  // namespace Zorvan
