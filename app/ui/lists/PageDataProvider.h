#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "engine/core/AtEnd.h"
#include "engine/core/Cancel.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Loads a list page by page, for PagedList. Whoever does without that asks for the next page when
// its end comes near:
//   if (_pages.IsFinished() || _pages.IsRequesting()) co_return;
//   AddRows(co_await _pages.RequestAsync(token));
template <class T>
class PageDataProvider {
 public:
  using RequestFunc = std::function<Task<std::vector<T>>(int size, int offset, CancelToken token)>;

  PageDataProvider(int pageSize, RequestFunc request)
      : _pageSize(pageSize), _request(std::move(request)) {}

  bool IsFinished() const { return _isFinished; }
  bool IsRequesting() const { return _isRequesting; }
  // The next page is the first one.
  bool IsAtStart() const { return _offset == 0; }
  // Rows that the server no longer has; those after them have moved up.
  void Forget(int count) { _offset = std::max(0, _offset - count); }
  void Reset() {
    _offset = 0;
    _isFinished = false;
    _isRequesting = false;
    ++_run;
  }

  // Ends as cancelled after the last page, and as the request does when that fails: the next call
  // asks for the same page again.
  Task<std::vector<T>> RequestAsync(CancelToken token = {}) {
    if (_isFinished) throw Canceled();
    const int run = _run;
    std::vector<T> page;
    {
      _isRequesting = true;
      const AtEnd answered([this, run] {
        if (run == _run) _isRequesting = false;
      });
      page = co_await _request(_pageSize, _offset, token);
    }
    // A page that was asked for before a reset does not count.
    if (run != _run) co_return page;
    // A full page may have been the last one; only a shorter one tells.
    if (_pageSize > 0 && static_cast<int>(page.size()) >= _pageSize) {
      _offset += _pageSize;
    } else {
      _isFinished = true;
    }
    co_return page;
  }

 private:
  int _pageSize;
  RequestFunc _request;
  int _offset = 0;
  int _run = 0;
  bool _isFinished = false;
  bool _isRequesting = false;
};

}  // namespace Zorvan
