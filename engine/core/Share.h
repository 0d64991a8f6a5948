#pragma once

#include <algorithm>
#include <cstddef>
#include <memory>
#include <mutex>
#include <utility>

namespace Zorvan {

// What there may be of something in all, whoever asks for how much of it.
struct Stock {
  std::size_t Most;
  std::size_t Taken = 0;
  // The last to hold a picture may be the thread that draws it.
  std::mutex Guard = {};
};

// Somebody's part of a stock. It is free again when its owner goes.
class Share {
 public:
  explicit Share(std::shared_ptr<Stock> stock) : _stock(std::move(stock)) {}
  Share(Share&& other) noexcept : _stock(other._stock), _size(std::exchange(other._size, 0)) {}
  Share& operator=(Share&& other) noexcept {
    std::swap(_stock, other._stock);
    std::swap(_size, other._size);
    return *this;
  }
  ~Share() { Take(0); }

  // In place of what it had. Gives what there is room for.
  std::size_t Take(std::size_t wanted) {
    const std::lock_guard lock(_stock->Guard);
    const std::size_t others = _stock->Taken - _size;
    _size = std::min(wanted, _stock->Most - others);
    _stock->Taken = others + _size;
    return _size;
  }

 private:
  std::shared_ptr<Stock> _stock;
  std::size_t _size = 0;
};

}  // namespace Zorvan
