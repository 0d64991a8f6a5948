#pragma once

namespace Zorvan {

// A component of a performer's fixture, or of something on it, that follows what is done to it.
struct IStreamItemPart {
  // The numbers from this one on, for what lies over each other. Only the fixture's own object is
  // told.
  virtual void SetRenderOrder(int order) = 0;
  // In the editor.
  virtual void OnSelected(bool isSelected) {}
  virtual void OnTurned() {}
};

}  // namespace Zorvan
