/*
 * Cuts a UTF-8 text into characters, makes a copy of the template for each and sets the copies out
 * in a grid centred on its owner. Apart from that, a key press reads back the camera's target and
 * writes it as a PNG.
 */
#include "app/live/unused/LyricTexturePlacer.h"

#include <filesystem>

#include "engine/graphics/Texture.h"
#include "engine/input/Input.h"
#include "engine/render/RenderTexture.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/Thing.h"
#include "engine/store/AtomicFile.h"

namespace Zorvan {

void LyricTexturePlacer::RegisterKind() {
  ComponentKinds::Add<LyricTexturePlacer>("LyricTexturePlacer")
      .Field("textUnit", &LyricTexturePlacer::_textUnit);
}

void LyricTexturePlacer::OnCreate() {
  const std::string& text = _sourceText;
  // Each round takes one character: end moves past the continuation bytes, whose top bits are 10.
  // A three-byte character at the start gives first 0 and end 3.
  for (std::size_t first = 0, end = 1; first < text.size() && _textUnit; first = end++) {
    while (end < text.size() && (text[end] & 0xc0) == 0x80) ++end;
    auto* unit = _textUnit->Instantiate(Owner())->Get<WorldText>();
    unit->SetText(text.substr(first, end - first));
    _units.push_back(unit);
  }
  PlaceUnits();
}

// The first row is the lowest.
void LyricTexturePlacer::PlaceUnits() {
  const auto [columns, rows] = *_gridNum;
  const float unit = _unitSize;
  // The middle of a cell, counted from the middle of the grid: with unit 1 and count 4 the places
  // are -1.5, -0.5, 0.5 and 1.5.
  const auto along = [unit](int index, int count) {
    return unit / 2 + unit * static_cast<float>(index) - unit * static_cast<float>(count) / 2;
  };
  for (int column = 0; column < columns; ++column) {
    for (int row = 0; row < rows; ++row) {
      const std::size_t index = column + columns * row;
      // Skips and does not stop, as later columns may still have characters: with 3 columns, 2
      // rows and 4 units, index 4 is skipped before index 2 comes up.
      if (index >= _units.size()) continue;
      _units[index]->Owner()->SetPosition(Owner()->Position() +
                                          Vector3{along(column, columns), along(row, rows), 0});
    }
  }
}

void LyricTexturePlacer::OnEachFrame() {
  if (Input::Current().WentDown(Key::C)) SaveOutputRenderTex(_saveFileName);
}

void LyricTexturePlacer::SaveOutputRenderTex(const std::string& name) {
  if (!_outputCamera || !_outputCamera->Target) return;
  WriteTexture(_saveDirectory, name, *MakeTextureFrom(*_outputCamera->Target));
}

std::shared_ptr<Texture> LyricTexturePlacer::MakeTextureFrom(RenderTexture& renderTexture) {
  return renderTexture.ReadBack();
}

void LyricTexturePlacer::WriteTexture(const std::string& directory, const std::string& fileName,
                                      const Texture& texture) {
  const std::filesystem::path path = std::filesystem::path(directory) / (fileName + ".png");
  WriteFileAtomically(path.string(), texture.EncodePng());
}

}  // namespace Zorvan
