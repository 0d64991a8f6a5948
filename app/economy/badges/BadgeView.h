#pragma once

#include "app/economy/badges/BadgeScrollItemObject.h"
#include "app/ui/lists/LoopList.h"
#include "app/ui/views/UIViewBase.h"

namespace Zorvan {

// All badges, of which the player wears one of their own. The choice is saved when the view closes.
//   co_await BadgeView::ChooseAsync();
class BadgeView : public UIViewBase {
 public:
  struct Params {
    // Ends when the choice is saved.
    CompletionSource<> Saved;
  };

  // Over the profile, whose form stays as it is.
  static Task<> ChooseAsync();

  Task<> EndViewAsync(CancelToken token) override;

 protected:
  void OnCreate() override;
  Task<> InitAsync(const Params& params, CancelToken token);

 private:
  using Row = BadgeScrollItemDataBase;

  Task<> LoadOwnedAsync(CancelToken token);
  std::vector<Row> BuildRows();
  void Select(const Row& badge);
  void ShowInfo(const Row& badge);
  Task<> SaveAsync(std::string chosen);

  CompletionSource<> _saved;
  // The owned badge that is worn, as the server knows it; empty for none.
  std::string _initEquipItemId;
  std::string _selectedItemId;

  ELEMENT(Text, _badgeListText);
  ELEMENT(LoopList<BadgeScrollItemObject>, _badgeList);
};

}  // namespace Zorvan
