/*
 * Joins a CropFrame to a slider and two buttons, and leaves with the cut picture, or with none on
 * close or Escape.
 */
#include "desktop/gallery/CropScreen.h"

#include "app/ui/gestures/YesKey.h"
#include "engine/input/Input.h"

namespace Zorvan {

void CropScreen::OnCreate() {
  _closeButton->OnClick.AddListener([this] { OnLeave(nullptr); });
  _okButton->OnClick.AddListener([this] { OnLeave(_frame->Cut()); });
  Owner()->Add<YesKey>();
  _zoomSlider->SetRange(1, CropFrame::MaxZoom);
  _zoomSlider->OnValueChanged.AddListener([this](float zoom) { _frame->SetZoom(zoom); });
  // Without notifying, or the slider would send the zoom back to the frame it came from.
  _frame->OnZoomed.AddListener([this](float zoom) { _zoomSlider->SetValueWithoutNotify(zoom); });
}

void CropScreen::OnEachFrame() {
  if (Input::Current().WentDown(Key::Escape)) OnLeave(nullptr);
}

void CropScreen::Open(std::shared_ptr<Texture> picture, Vector2 size, bool isRound) {
  _frame->Show(std::move(picture), size, isRound);
  // Show has reset the frame's zoom to 1.
  _zoomSlider->SetValueWithoutNotify(1);
}

}  // namespace Zorvan
