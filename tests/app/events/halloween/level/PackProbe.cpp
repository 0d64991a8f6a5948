/*
 * Searches the street for as many places as possible that lie at least 4.6 metres apart, and
 * prints them to std::cerr in order of Z. The nav mesh first sifts a grid of points down to those
 * with a way from the gate and room around them; 4000 rounds of packing by chance then keep the
 * largest set. It expects nothing of the result.
 */
#include <random>
#include "engine/navigation/NavMesh.h"
#include "engine/assets/AssetLoader.h"
#include "engine/scene/Thing.h"
#include "tests/support/CityAppTest.h"
namespace Zorvan {
namespace {
class PackProbe : public CityAppTest {
 protected:
  PackProbe() {
    for (const char* root : {"/assets/remote/Halloween", "/build/art/Halloween"})
      AssetLoader::Current().AddFolder(ZORVAN_SOURCE_DIR + std::string(root));
  }
};
TEST_F(PackProbe, Pack) {
  const Ref<SceneObject> street = AssetLoader::Current().Load<Thing>("area/halloween.scene")->Instantiate();
  const Vector3 gate{0, 0, -28};
  const auto mesh = NavMesh::Near(gate);
  std::vector<Vector3> free;
  for (float x = -28.5f; x < 28.6f; x += .5f)
    for (float z = -28; z < 23.5f; z += .5f) {
      const Vector3 at{x, 0, z};
      // The search radius is far smaller than the half metre of the grid, so neighbouring points
      // cannot end up at the same spot.
      const auto on = mesh->SamplePosition(at, .08f);
      if (!on || std::abs(on->Y) > .2f || !mesh->FindPath(gate, *on).IsComplete) continue;
      if (Vector3::Distance(at, {-3.7f, 0, -22}) < 1.8f || Vector3::Distance(at, {0, 0, -28}) < 2.4f) continue;
      bool isClear = true;
      for (int i = 0; i < 8 && isClear; ++i) {
        // Tries eight directions, 45 degrees apart. A slide that ends 10 centimetres or more short
        // of its goal has met an edge, so the place is too narrow.
        const Vector3 to = *on + Quaternion::FromEuler({0, i * 45.f, 0}).Rotate({0, 0, .55f});
        isClear = Vector3::Distance(mesh->Slide(*on, to).value_or(*on), to) < .1f;
      }
      if (isClear) free.push_back(at);
    }
  std::vector<Vector3> best;
  // The fixed seed gives the same dice in every run.
  std::mt19937 dice(5);
  for (int round = 0; round < 4000; ++round) {
    std::vector<Vector3> left = free, chosen;
    // Next to what is chosen already, as near as may be.
    Vector3 next = left[dice() % left.size()];
    while (true) {
      chosen.push_back(next);
      // This removes next as well, its distance being 0, so the list shrinks each time and the
      // loop ends.
      std::erase_if(left, [&](Vector3 a) { return Vector3::Distance(a, next) < 4.6f; });
      if (left.empty()) break;
      float least = 1e9f;
      const Vector3 anchor = chosen[dice() % chosen.size()];
      for (const Vector3 a : left) {
        // Adds up to 0.396 metres of chance, so that rounds with the same anchor can still go
        // different ways.
        const float d = Vector3::Distance(a, anchor) + dice() % 100 * .004f;
        if (d < least) least = d, next = a;
      }
    }
    if (chosen.size() > best.size()) best = chosen;
  }
  std::sort(best.begin(), best.end(), [](Vector3 a, Vector3 b) { return a.Z < b.Z; });
  std::cerr << best.size() << " of " << free.size() << "\n";
  for (const Vector3 a : best) std::cerr << "{" << a.X << ", " << a.Z << "}, ";
  std::cerr << "\n";
  Destroy(street.Get());
  App().Step();
}
}  // namespace
}  // namespace Zorvan
