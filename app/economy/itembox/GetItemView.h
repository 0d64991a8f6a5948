#pragma once

#include <vector>

#include "app/core/input/PlayerHold.h"
#include "app/ui/views/ViewBase.h"
#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct MasterItem;

// Announces what the player has just received, one item after another, over whatever shows:
//   co_await GetItemView::ShowAsync({{.MasterItemData = item, .Count = 3}}, LifeToken());
class GetItemView : public ViewBase, public EmptyTransitionView, public LandscapeSupportedView {
 public:
  struct GetItem {
    // One without is left out.
    const MasterItem* MasterItemData = nullptr;
    int Count = 1;
    // Says under the last item where it is now.
    bool IsShowMessage = false;
  };
  struct Params {
    std::vector<GetItem> GetItems;
    // Ends when the view has closed, whoever closed it.
    Zorvan::CompletionSource<> CompletionSource;
  };

  // Until the player has seen all.
  static Task<> ShowAsync(std::vector<GetItem> items, CancelToken token = {});

  void BeginView() override { AnnounceAsync().Forget(); }
  Task<> EndViewAsync(CancelToken token) override;
  void Format() override { _standing = {}; }
  bool CanCloseView() const override { return _canCloseView; }

 protected:
  void OnCreate() override;
  Task<> InitAsync(const Params& params, CancelToken token);

 private:
  Task<> AnnounceAsync();
  Task<> RevealAsync(const GetItem& item, CancelToken token);

  Params _params;
  bool _canCloseView = false;
  // Keys would walk the player behind it.
  PlayerHold _standing;
  Tween _turning;

  ELEMENT(Image, _itemIcon);
  ELEMENT(Text, _itemNameText);
  ELEMENT(SceneObject, _sunRay);
  ELEMENT(Text, _messageText);
  ELEMENT(Button, _okButton);
};

}  // namespace Zorvan
