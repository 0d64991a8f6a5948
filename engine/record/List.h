#pragma once

#include <initializer_list>
#include <utility>
#include <vector>

namespace Zorvan {

// A list that a record may lack. An absent list reads as one without elements, but differs from it.
template <class T>
class List {
 public:
  using value_type = T;

  List() = default;
  List(std::vector<T> items) : _items(std::move(items)), _present(true) {}
  List(std::initializer_list<T> items) : _items(items), _present(true) {}

  bool HasValue() const { return _present; }
  bool IsAbsent() const { return !_present; }
  const std::vector<T>& Items() const { return _items; }
  // Asking for the items to change them makes an absent list an empty one.
  std::vector<T>& Edit() {
    _present = true;
    return _items;
  }
  void Add(T item) { Edit().push_back(std::move(item)); }
  void Reset() {
    _items.clear();
    _present = false;
  }

  auto begin() const { return _items.begin(); }
  auto end() const { return _items.end(); }
  std::size_t size() const { return _items.size(); }
  bool empty() const { return _items.empty(); }
  const T& operator[](std::size_t index) const { return _items[index]; }

  friend bool operator==(const List& a, const List& b) {
    return a._present == b._present && a._items == b._items;
  }

 private:
  std::vector<T> _items;
  bool _present = false;
};

}  // namespace Zorvan
