/*
 * Lets the user pick song filters from master data, grouped by category. The dialog works on its
 * own copy of the chosen ids: toggles change that copy, and the rows are built from it. The caller
 * gets the ids only through the apply button.
 */
#include "app/karaoke/catalogue/KaraokeFilterSelectDialog.h"

#include <algorithm>

#include "app/karaoke/KaraokeTexts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeFilterCategoryController.h"
#include "app/masterdata/controllers/MasterKaraokeFilterController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/RowText.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void KaraokeFilterSelectDialog::Initialize(const Argument& argument) {
  _selectFilterIds = argument.DefaultSelectFilterIds;
  _titleText->SetText(Texts::KaraokeFilterText());
  const auto prepare = [](Button* button, const std::string& label, std::function<void()> action) {
    button->SetLabel(label);
    button->AddClickWithAnimation(std::move(action), Se::Close);
  };
  // Goes without CloseWith, so the changed ids are not handed over.
  prepare(_closeButton, "", [this] { Close(); });
  // Empties the choice but keeps the dialog open. The rows carry their own IsOn, so they have to
  // be built again to show it.
  prepare(_resetButton, Texts::ResetText(), [this] {
    _selectFilterIds.clear();
    ShowCategories();
  });
  prepare(_applyButton, Texts::AdoptionText(),
          [this] { CloseWith({.IsSelected = true, .SelectFilterList = _selectFilterIds}); });
  ShowCategories();
}

void KaraokeFilterSelectDialog::ShowCategories() {
  std::vector<KaraokeFilterCategoryRow> categories;
  // A category is listed even when no filter has its GroupId; its nested list is then empty.
  for (const MasterKaraokeFilterCategory* category :
       MasterDataManager::Current().KaraokeFilterCategory->Data()) {
    KaraokeFilterCategoryRow row{
        .Name = RowText("KaraokeFilterCategory", category->Id, category->Name.Str())};
    const auto filters = MasterDataManager::Current()
                             .KaraokeFilter->Data()
                             .Where(&MasterKaraokeFilter::GroupId, category->GroupId)
                             .OrderBy(&MasterKaraokeFilter::Priority);
    for (const MasterKaraokeFilter* filter : filters) {
      row.Filters.push_back(
          {.Id = filter->Id,
           .Name = RowText("KaraokeFilter", filter->Id, filter->Name.Str()),
           .IsOn = std::ranges::find(_selectFilterIds, filter->Id) != _selectFilterIds.end(),
           .OnChanged = [this, id = filter->Id](bool isOn) { OnChangedFilterToggle(id, isOn); }});
    }
    categories.push_back(std::move(row));
  }
  _itemContentRoot->SetRows(std::move(categories));
}

void KaraokeFilterSelectDialog::OnChangedFilterToggle(std::int32_t filterId, bool isOn) {
  // The rows are not rebuilt here, as the tapped toggle already shows its state. With 3 and 7
  // chosen, turning 5 on gives 3, 7, 5; turning 3 off then gives 7, 5.
  if (isOn) {
    _selectFilterIds.push_back(filterId);
  } else if (const auto found = std::ranges::find(_selectFilterIds, filterId);
             found != _selectFilterIds.end()) {
    _selectFilterIds.erase(found);
  }
}

}  // namespace Zorvan
