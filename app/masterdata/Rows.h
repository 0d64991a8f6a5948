#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

namespace Zorvan {

// A sequence that is worked out anew at every walk, against the rows, the server time and the
// language of that moment:
//   const Rows<const MasterBgm*> tunes = master.Bgm->GetRecordsByGroupId(3);
//   for (const MasterBgm* tune : tunes) …
template <class T>
class Rows {
 public:
  // Gets one element after the other and says whether to go on.
  using Visitor = std::function<bool(const T&)>;
  using WalkFunction = std::function<void(const Visitor&)>;

  Rows() = default;
  explicit Rows(WalkFunction walk) : _walk(std::move(walk)) {}

  void Walk(const Visitor& visitor) const {
    if (_walk) _walk(visitor);
  }

  template <class F>
  Rows Where(F test) const {
    return Rows([rows = *this, test](const Visitor& visitor) {
      rows.Walk([&](const T& row) { return !std::invoke(test, row) || visitor(row); });
    });
  }
  // The rows with a value in a column: Where(&MasterBgm::GroupId, 3).
  template <class TColumn, class TValue>
  Rows Where(TColumn column, TValue value) const {
    return Where([column, value](const T& row) { return std::invoke(column, row) == value; });
  }

  template <class F>
  auto Select(F map) const {
    using U = std::decay_t<std::invoke_result_t<F&, const T&>>;
    return Rows<U>([rows = *this, map](const typename Rows<U>::Visitor& visitor) {
      rows.Walk([&](const T& row) { return visitor(std::invoke(map, row)); });
    });
  }
  // Joins the sequences that the elements lead to.
  template <class F>
  auto SelectMany(F map) const {
    using TMany = std::decay_t<std::invoke_result_t<F&, const T&>>;
    using U = typename TMany::value_type;
    return Rows<U>([rows = *this, map](const typename Rows<U>::Visitor& visitor) {
      rows.Walk([&](const T& row) {
        for (const U& element : std::invoke(map, row)) {
          if (!visitor(element)) return false;
        }
        return true;
      });
    });
  }

  // Equal keys keep their order.
  template <class F>
  Rows OrderBy(F key) const {
    return Rows([rows = *this, key](const Visitor& visitor) {
      const std::vector<T> list = rows.ToList();
      std::vector<std::pair<std::decay_t<std::invoke_result_t<F&, const T&>>, std::size_t>> order;
      for (const T& row : list) order.emplace_back(std::invoke(key, row), order.size());
      std::sort(order.begin(), order.end());
      for (const auto& [value, index] : order) {
        if (!visitor(list[index])) return;
      }
    });
  }

  // The first row, or none.
  T FirstOrNone() const {
    T first{};
    Walk([&](const T& row) {
      first = row;
      return false;
    });
    return first;
  }
  template <class... TTest>
  T FirstOrNone(TTest... test) const {
    return Where(test...).FirstOrNone();
  }
  bool Any() const {
    bool any = false;
    Walk([&](const T&) {
      any = true;
      return false;
    });
    return any;
  }
  std::vector<T> ToList() const {
    std::vector<T> list;
    Walk([&](const T& row) {
      list.push_back(row);
      return true;
    });
    return list;
  }

  // Loops see the rows as they are when the loop begins.
  using value_type = T;
  class Iterator {
   public:
    Iterator() = default;
    explicit Iterator(std::vector<T> rows)
        : _rows(std::make_shared<const std::vector<T>>(std::move(rows))) {}
    const T& operator*() const { return (*_rows)[_index]; }
    Iterator& operator++() {
      ++_index;
      return *this;
    }
    friend bool operator==(const Iterator& a, std::nullptr_t) {
      return a._index == a._rows->size();
    }

   private:
    std::shared_ptr<const std::vector<T>> _rows;
    std::size_t _index = 0;
  };
  Iterator begin() const { return Iterator(ToList()); }
  std::nullptr_t end() const { return nullptr; }

 private:
  WalkFunction _walk;
};

}  // namespace Zorvan
