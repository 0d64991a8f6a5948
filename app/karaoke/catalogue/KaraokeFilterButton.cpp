/*
 * Opens the filter dialog with the current ids and takes over its answer; the on and off marks
 * follow whether any id is left.
 */
#include "app/karaoke/catalogue/KaraokeFilterButton.h"

#include "app/karaoke/catalogue/KaraokeFilterSelectDialog.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void KaraokeFilterButton::OnCreate() {
  _filterButton->AddClickWithAnimation([this] { ChooseAsync().Forget(); }, Se::Select);
}

void KaraokeFilterButton::Init(std::vector<std::int32_t> filterIds) {
  _filterIds = std::move(filterIds);
  _onObject->SetActive(!_filterIds.empty());
  _offObject->SetActive(_filterIds.empty());
}

Task<> KaraokeFilterButton::ChooseAsync() {
  const auto answer =
      co_await KaraokeFilterSelectDialog::OpenAsync({.DefaultSelectFilterIds = _filterIds});
  // Without an applied answer the ids stay and OnChanged is silent; an applied empty list still
  // goes through.
  if (!answer.IsSelected) co_return;
  Init(answer.SelectFilterList);
  OnChanged.Invoke();
}

}  // namespace Zorvan
