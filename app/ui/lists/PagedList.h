#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

#include "app/ui/lists/ListNotice.h"
#include "app/ui/lists/LoopList.h"
#include "app/ui/lists/PageDataProvider.h"
#include "engine/core/Restart.h"

namespace Zorvan {

// A list that loads its own rows, the next page whenever its end comes near:
//   ELEMENT(PagedList<MuteUserItem>, _muteList);
//   _muteList->NothingHere = {Texts::NoMuteUserText, "people"};
//   _muteList->Open(20, [](int size, int offset, CancelToken token) -> Task<std::vector<MuteRow>> {
//     auto& calls = NetworkClientLiver::Current();
//     co_return ToRows(co_await calls.RequestMuteUserListAsync(size, offset, token));
//   });
// Until the first rows are there it says "loading"; without any it says that there is nothing.
template <class TItem>
class PagedList : public LoopList<TItem> {
 public:
  using Row = typename TItem::Data;
  using LoadPage = typename PageDataProvider<Row>::RequestFunc;
  using IsBefore = std::function<bool(const Row&, const Row&)>;
  // For a server that sends all rows at once.
  static constexpr int WholeList = 0;

  // A text and an icon.
  EmptyNotice NothingHere;

  void Open(int pageSize, LoadPage load) {
    _pages = std::make_shared<Pages>(pageSize, std::move(load));
    Reload();
  }
  // From the first page on, such as in another order that the server knows. The old rows stay until
  // the new ones are there.
  void Reload() { ReloadAsync().Forget(); }
  // Ends with the first page. Cancelled when that can't be had, which the user has been told.
  Task<> ReloadAsync() {
    _pages->Reset();
    return LoadAsync(_pages);
  }

  // Sorts here, also all that comes later. Without an order the rows stand as they came.
  void SetOrder(IsBefore isBefore) {
    _isBefore = std::move(isBefore);
    this->Refill(Ordered());
  }
  // Takes out rows that the server no longer has.
  template <class F>
  void Remove(F isGone) {
    _pages->Forget(static_cast<int>(std::erase_if(_loaded, isGone)));
    Show(false);
  }

  // How many rows there are so far.
  ObservableValue<int>& CountObservable() { return _count; }
  ObservableValue<ListState>& StateObservable() { return _state; }

 protected:
  void OnLateFrame() override {
    LoopList<TItem>::OnLateFrame();
    if (!_wantsMore || _pages->IsFinished() || _pages->IsRequesting() || !this->IsNearEnd()) return;
    LoadAsync(_pages).Forget();
  }

 private:
  using Pages = PageDataProvider<Row>;

  Task<> LoadAsync(std::shared_ptr<Pages> pages) {
    const CancelToken token = Restart(_loading, {this->LifeToken()});
    // Also when a reload has failed and the user scrolls on over the old rows.
    const bool isFirst = pages->IsAtStart();
    if (_loaded.empty()) SetState(ListState::Loading);
    std::vector<Row> page;
    try {
      page = co_await pages->RequestAsync(token);
    } catch (...) {
      if (!token.IsCanceled()) OnFailed();
      throw;
    }
    token.ThrowIfCanceled();
    if (isFirst) _loaded.clear();
    _loaded.insert(_loaded.end(), page.begin(), page.end());
    _wantsMore = true;
    Show(isFirst);
  }
  // The user scrolls on to try again, or presses what says that there are no rows.
  void OnFailed() {
    _wantsMore = false;
    if (_loaded.empty()) SetState(ListState::Failed);
    if (!_retries) this->OnScrolled.AddListener([this](float) { _wantsMore = true; });
    _retries = true;
  }

  void Show(bool isFromStart) {
    isFromStart ? this->Refill(Ordered()) : this->Refresh(Ordered());
    _count.Set(static_cast<int>(_loaded.size()));
    SetState(_loaded.empty() ? ListState::Empty : ListState::Filled);
  }
  std::vector<Row> Ordered() const {
    std::vector<Row> rows = _loaded;
    if (_isBefore) std::ranges::stable_sort(rows, _isBefore);
    return rows;
  }
  void SetState(ListState state) {
    ListNotice::Show(this->Owner(), state, NothingHere, [this] { Reload(); });
    _state.Set(state);
  }

  std::shared_ptr<Pages> _pages;
  // In the order in which they came.
  std::vector<Row> _loaded;
  IsBefore _isBefore;
  CancelSource _loading;
  bool _wantsMore = false;
  bool _retries = false;
  ObservableValue<int> _count;
  ObservableValue<ListState> _state{ListState::Idle};
};

}  // namespace Zorvan
