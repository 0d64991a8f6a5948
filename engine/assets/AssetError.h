#pragma once

#include <stdexcept>

namespace Zorvan {

// An asset that nobody has, or that can't be read as what it was asked for.
class AssetError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// It is there, but is no such thing: a sound that was asked for as a picture.
class WrongAssetKind : public AssetError {
 public:
  using AssetError::AssetError;
};

// It did not come over the network; another time it may.
class DownloadError : public AssetError {
 public:
  using AssetError::AssetError;
};

// It names itself, by way of others or not.
class EndlessAsset : public AssetError {
 public:
  using AssetError::AssetError;
};

}  // namespace Zorvan
