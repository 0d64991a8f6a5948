#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <variant>
#include <vector>

#include "engine/assets/Element.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

class Mesh;

// Letters that rise from points in the world, one after the other: from each a column that spells a
// text downwards. It is told by name what to do:
//   "LyricPointerBuffer"        places in the table of glyphs, which is its material's texture
//   "EmitterBuffer"             where the letters begin, in the world
//   "AudioBuffer"               a spectrum, which makes them dance
//   "PlayTime", "BeginTime"     seconds; none shows that would have begun before the latter
//   "TextMesh"                  what each letter is written on; without one, a square
class LyricEffect final : public Renderer {
 public:
  using Pointers = std::vector<std::int32_t>;
  using Places = std::vector<Vector3>;
  using Spectrum = std::vector<float>;
  using Value = std::variant<float, Pointers, Places, Spectrum, std::shared_ptr<const Mesh>>;

  void Set(const std::string& name, Value value) {
    _values.insert_or_assign(name, std::move(value));
  }
  // None under this name, or of another kind.
  template <class T>
  const T* Find(const std::string& name) const {
    const auto found = _values.find(name);
    return found == _values.end() ? nullptr : std::get_if<T>(&found->second);
  }

  void Play() { _isPlaying = true; }
  void Stop() { _isPlaying = false; }
  bool IsPlaying() const { return _isPlaying; }

  Bounds WorldBounds() const override;

 private:
  void Record(FrameRecorder& recorder) override;
  float SecondsOf(const std::string& name) const;
  float LoudnessAt(std::size_t letter) const;

  // Columns and rows of the table; its first glyph is the lowest on the left.
  TUNED(Vector2, _grid, Vector2(8, 8));
  TUNED(float, _letterSize, 0.5f);
  TUNED(float, _secondsBetween, 0.35f);
  TUNED(float, _lifetime, 3.5f);
  TUNED(float, _rise, 0.8f);

  std::map<std::string, Value> _values;
  bool _isPlaying = false;
};

}  // namespace Zorvan
