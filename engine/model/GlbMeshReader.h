#pragma once

#include <map>
#include <string>

#include "engine/model/GlbFile.h"
#include "engine/render/MeshData.h"

namespace Zorvan {

// Makes one mesh of a file's mesh: each of its primitives becomes a sub-mesh.
class GlbMeshReader {
 public:
  explicit GlbMeshReader(GlbFile& file) : _file(file) {}

  // The skin may be null.
  MeshData Read(const JsonValue& mesh, const JsonValue& skin);

 private:
  struct Vertices {
    std::uint32_t First = 0, Count = 0;
  };

  Vertices AddVertices(const JsonValue& primitive);
  void AddSkin(const JsonValue& attributes);
  void AddShapes(const JsonValue& targets);
  SubMesh AddTriangles(const JsonValue& indices, const JsonValue& mode, Vertices vertices);
  void AddMissingNormals();
  void FillUp();
  template <class T, class F>
  void Add(std::vector<T>& list, const JsonValue& accessor, int width, F make);

  GlbFile& _file;
  MeshData _mesh;
  Vertices _last;
};

}  // namespace Zorvan
