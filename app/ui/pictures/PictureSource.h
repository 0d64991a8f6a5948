#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "engine/core/Task.h"
#include "engine/graphics/Sprite.h"

namespace Zorvan {

struct ItemDetails;

// What a PictureSlot shows: a plain value that rows hold and compare. Nothing is loaded before it
// is shown.
class PictureSource {
 public:
  struct Loaded {
    // None when there is no such picture.
    std::shared_ptr<const Zorvan::Sprite> Sprite;
    // Lets go of what was loaded.
    std::shared_ptr<void> Held;
  };
  using Loader = std::function<Task<Loaded>(CancelToken token)>;

  // No picture.
  PictureSource() = default;
  // Any other kind. Two of the same name are the same picture.
  PictureSource(std::string name, Loader load) : _name(std::move(name)), _load(std::move(load)) {}

  // From the app's assets; the second takes the variant in the user's language, if there is one.
  static PictureSource Asset(std::string key);
  static PictureSource LocalizedAsset(std::string key);
  // From the web.
  static PictureSource Url(std::string url);
  // The same, with the usual profile icon in the place of a missing one.
  static PictureSource UserIcon(std::string url);
  static PictureSource Character(std::string characterId);
  // An item's thumbnail. A copy that was a gift with a photo shows that, in its frame.
  static PictureSource Item(std::int32_t masterItemId);
  static PictureSource Item(const ItemDetails& copy);

  bool IsNone() const { return _load == nullptr; }
  Task<Loaded> LoadAsync(CancelToken token) const { return Run(_load, std::move(token)); }

  friend bool operator==(const PictureSource& a, const PictureSource& b) {
    return a._name == b._name;
  }

 private:
  // Keeps the loader for as long as it runs.
  static Task<Loaded> Run(Loader load, CancelToken token) { co_return co_await load(token); }

  std::string _name;
  Loader _load;
};

}  // namespace Zorvan
