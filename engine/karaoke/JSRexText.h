#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/core/Task.h"
#include "engine/karaoke/NamedMembers.h"
#include "engine/karaoke/SongPictures.h"

namespace Zorvan {

class JSKaraokePlayer;
class Material;
class MeshRenderer;

// Shows a song's words before the camera that its object hangs under: two lines that fill as they
// are sung, and dots that count down to a line after a pause. Each line is painted once, on
// another thread; a frame only moves the pictures.
class JSRexText : public Component {
 public:
  // The newest one, until somebody clears it.
  static Ref<JSRexText>& Instance();
  static void NameMembers(NamedMembers<JSRexText>& members);

  void Show(SongSheet sheet, JSKaraokePlayer* player);

  // In seconds of the song. It follows the player, unless that is taken away.
  float playTime = 0;
  // Seconds by which the words come before the player's music.
  float Lead = 0;

 protected:
  void OnCreate() override;
  void OnLateFrame() override;

 private:
  struct Line {
    SongLine Words;
    int Row;
    // In milliseconds; the countdown ends with the first word of a stretch.
    float From, Until;
    bool IsFirst;
    std::optional<Task<SongLinePicture>> Painting;
  };
  // What is before and behind the place up to which a line is sung.
  struct Row {
    MeshRenderer* Ahead;
    MeshRenderer* Sung;
  };

  MeshRenderer* AddQuad(const std::string& name, std::shared_ptr<Material> material);
  void Plan(const List<SongLine>& lines);
  void FitCamera();
  void ShowTitle(float now);
  void ShowRow(int row, float now);
  void Place(const Row& row, int number, const SongLinePicture& picture, float filled);
  void ShowDots(float now);

  Ref<JSKaraokePlayer> karaokePlayer;
  std::vector<std::shared_ptr<Material>> titleMaterials, lyricsMaterials;

  SceneObject* _screen = nullptr;
  MeshRenderer* _title = nullptr;
  std::vector<Row> _rows;
  std::vector<MeshRenderer*> _dots;
  std::vector<Line> _lines;
};

}  // namespace Zorvan
