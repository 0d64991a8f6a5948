#pragma once

#include "app/avatar/unused/AvatarShopItem.h"

namespace Zorvan {

struct CreateMenuData;

// Pays for what is chosen in the editor and not owned yet. It settles on this device alone and
// tells no server, so no selection becomes a line, and the editor does not show the button.
class AvatarShopButton : public Component {
 public:
  using BuyItem = AvatarShopLine;

  std::vector<BuyItem> Items;

  void AddItem(BuyItem item) { Items.push_back(std::move(item)); }
  void AddItem(std::string name, std::int32_t id, std::string thumbPath, std::int64_t price,
               bool isNft) {
    AddItem(BuyItem{std::move(name), id, std::move(thumbPath), price, isNft});
  }
  // An entry has no price.
  void AddItem(const CreateMenuData&) {}
  void RemoveItem(std::int32_t id);
  void ClearItem() { Items.clear(); }

  void openShopDialog();
  // From the question to the result, for all of Items.
  Task<> openPurchaseConfirmDialog();

 protected:
  void OnCreate() override;
  void OnEachFrame() override { UpdateListCounter(); }

 private:
  void UpdateListCounter();
  Task<> avatarShopPurchaseProcess(std::vector<BuyItem> items);

  ELEMENT(Button, _shopButton);
  ELEMENT(SceneObject, _listCountObj);
  ELEMENT(Text, _listCountText);
};

}  // namespace Zorvan
