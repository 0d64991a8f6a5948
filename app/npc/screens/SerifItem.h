#pragma once

#include <string>

#include "engine/core/Task.h"

namespace Zorvan {

// A line that somebody says. Two lines with the same words are two lines: each waits for the user.
struct SerifItem {
  std::string IconAssetId;
  std::string Name;
  std::string Serif;
  // Succeeds when the user has gone on, and is cancelled when the line goes first.
  CompletionSource<> CompletionSource;
  // Whose mouth moves while the line appears.
  Ref<SceneObject> Speaker;

  bool operator==(const SerifItem& other) const {
    return CompletionSource.GetTask().State() == other.CompletionSource.GetTask().State() &&
           IconAssetId == other.IconAssetId && Name == other.Name && Serif == other.Serif;
  }
};

}  // namespace Zorvan
