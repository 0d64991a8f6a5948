#pragma once

#include <string>
#include <vector>

#include "engine/graphics/Painter.h"
#include "engine/model/ModelData.h"
#include "studio/kit/Paint.h"
#include "studio/motions/kit/Pose.h"
#include "studio/news/Extra.h"

namespace Zorvan::Studio {

// Dresses people who stand among many: whatever somebody wears becomes one mesh with one material,
// so that a hundred of them cost no more than a dozen visitors. All share a picture.
class Throng {
 public:
  explicit Throng(const Work& work);

  struct Person {
    Outfit Wears;
    // The name of the work that the right hand holds, and the colour of what shines on it.
    std::string Prop;
    Paint Light;
    Acting::Expression Mood = Acting::Glad;
  };
  // On the bones of Bones(), in their order. It has a coarse level too.
  MeshData Dress(const Person& person);
  // Standing still in a pose, with the middle of its height at the origin: for those whom nobody
  // gets close to.
  static MeshData Frozen(const MeshData& dressed, const Acting::Pose& pose);

  // Those of an avatar's bones that can be told from afar: motions fit as they are.
  static const std::vector<int>& Bones();
  static ModelMaterial Material(int picture);
  std::string Picture() const;

 private:
  // Where a part's picture lies in the common one.
  struct Cell {
    std::string File;
    Rect Shown;  // the part of the picture, from 0 to 1
    Vector2 Low, Size;
    // Of a picture with one colour, which needs no place.
    Color Fill = Color::Clear();
    Color Middle;
  };
  class Placement;
  void Sew(const ModelData& figure, const ModelNode& node, const Placement& placement,
           const Person& person, MeshData& all);
  const Cell& CellOf(const ModelData& figure, const ModelMaterial& material, const Rect& shown);
  Cell Paste(const std::string& file, const Rect& shown);

  const Work& _work;
  Painter _picture;
  std::vector<Cell> _cells;
  int _cellCount = 1;  // the first is clear
};

}  // namespace Zorvan::Studio
