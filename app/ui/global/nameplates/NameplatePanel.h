#pragma once

#include <vector>

#include "engine/core/Component.h"

namespace Zorvan {

class Camera;
class INameplateSource;
class NameplateElement;

// The names over people's heads.
class NameplatePanel : public Component {
 public:
  // Whoever comes when there are so many gets none.
  int MaxCount = 20;
  float MaxDistance = 30;

  void Register(INameplateSource* source);
  void Unregister(INameplateSource* source);
  NameplateElement* ElementOf(const INameplateSource* source) const;
  // In place of the main camera; none goes back to that.
  void SetCamera(Camera* camera);
  // What a performer learns about each listener.
  void DisplayLiverListenerSummaryUI(bool display);

 protected:
  void OnCreate() override;

 private:
  struct Entry {
    INameplateSource* Source;
    Ref<NameplateElement> Element;
    // As it counts for who may stay in place.
    float Distance = 0;
  };

  // Those who are looked for first, then the nearest ones: they keep their places.
  void Order(const Camera& camera);

  void Step();
  bool ShowsSummaries() const;

  std::vector<Entry> _elements;
  Ref<Camera> _camera;
  // Where the next frame begins, so that everybody's turn to be painted comes.
  std::size_t _first = 0;
  bool _isDisplayUserSummaryUI = true;
};

}  // namespace Zorvan
