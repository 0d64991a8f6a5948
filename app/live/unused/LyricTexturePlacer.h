#pragma once

#include <string>
#include <vector>

#include "app/world/effects/crowd/Crowd.h"
#include "engine/assets/Element.h"
#include "engine/render/Camera.h"
#include "engine/render/WorldText.h"

namespace Zorvan {

class RenderTexture;
class Texture;
class Thing;

// For authors: lays out the characters of a text as a grid before a camera, and saves its picture
// as the table of glyphs of a LyricEffect when C is pressed. It writes wherever the scene says, so
// the app knows no such kind: a scene may come from anybody's city. Their tools register it.
class LyricTexturePlacer : public Component {
 public:
  static void RegisterKind();

  void SaveOutputRenderTex(const std::string& name);
  static std::shared_ptr<Texture> MakeTextureFrom(RenderTexture& renderTexture);
  static void WriteTexture(const std::string& directory, const std::string& fileName,
                           const Texture& texture);

  const std::vector<Ref<WorldText>>& Units() const { return _units; }

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  void PlaceUnits();

  // A thing with a WorldText.
  std::shared_ptr<Thing> _textUnit;
  TUNED(std::string, _sourceText, "");
  // Columns and rows.
  TUNED(IntPair, _gridNum, IntPair{1, 1});
  TUNED(float, _unitSize, 1);
  // The one whose target is captured.
  OPTIONAL_ELEMENT(Camera, _outputCamera);
  TUNED(std::string, _saveDirectory, "");
  TUNED(std::string, _saveFileName, "");

  std::vector<Ref<WorldText>> _units;
};

}  // namespace Zorvan
