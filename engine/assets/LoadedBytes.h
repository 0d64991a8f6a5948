#pragma once

#include <cstddef>
#include <memory>
#include <utility>

#include "engine/assets/AssetError.h"
#include "engine/core/PlaceStock.h"

namespace Zorvan {

// Of all that a place's files unfold to: a few KB can hold a picture of many million pixels.
inline const PlaceStock LoadedBytes{std::size_t{1} << 30};

// In another place there may be some, and here when something goes.
class NoSpaceError : public AssetError {
 public:
  explicit NoSpaceError(std::size_t bytes)
      : AssetError("the files of this place unfold to too much"), Bytes(bytes) {}

  // So many were wanted.
  const std::size_t Bytes;
};

// The asset, which counts as so many bytes for as long as anybody holds it.
template <class T>
std::shared_ptr<T> CountLoaded(std::shared_ptr<T> asset, std::size_t bytes,
                               std::shared_ptr<Stock> stock = *LoadedBytes) {
  struct Counted {
    Share Bytes;
    std::shared_ptr<T> Asset;
  };
  const auto counted = std::make_shared<Counted>(Share(std::move(stock)), std::move(asset));
  if (counted->Bytes.Take(bytes) < bytes) throw NoSpaceError(bytes);
  return {counted, counted->Asset.get()};
}

}  // namespace Zorvan
