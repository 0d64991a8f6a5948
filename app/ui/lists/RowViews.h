#pragma once

#include <string>

#include "app/ui/lists/ScrollItemBase.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/Button.h"
#include "engine/ui/ButtonOver.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

// Makes the views of a list's rows and passes on the taps on them.
template <class TItem>
class RowViews {
 public:
  using Row = typename TItem::Data;

  // The template of the row's view; by default the one of its class.
  std::string Template;
  // Runs once for each new view.
  std::function<void(TItem&)> OnItemCreated;
  // A row was tapped. With a listener the whole row is a button.
  UiEvent<const Row&> OnClickRow;

  SceneObject* Create(SceneObject* parent) {
    const std::string key = Template.empty() ? Zorvan::Template::ShortNameOf<TItem>() : Template;
    auto* item = Zorvan::Template::Instantiate<TItem>(key, parent);
    if (OnItemCreated) OnItemCreated(*item);
    return item->Owner();
  }
  void Show(SceneObject& view, const Row& row) {
    auto* item = view.Get<TItem>();
    if (OnClickRow.HasListeners() && !view.Get<Button>()) MakeButton(*item);
    item->UpdateItemData(row);
  }

 private:
  void MakeButton(TItem& item) {
    Button* button = ButtonOver(item.Owner());
    button->AddClickSeEvent(Se::Ok);
    button->OnClick.AddListener([this, &item] {
      // The listener may replace the rows.
      const Row row = *item.Row();
      OnClickRow.Invoke(row);
    });
  }
};

}  // namespace Zorvan
