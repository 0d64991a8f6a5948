#pragma once

#include <memory>
#include <string>

#include "app/ui/dialogs/DerivedDialog.h"
#include "engine/core/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class Texture;

// A performer puts up a picture that advertises her streams in the buildings.
class LiverAdImageUploadDialog : public BaseDialog<LiverAdImageUploadDialog> {
 public:
  static constexpr int UploadImageWidth = 393, UploadImageHeight = 512;

  static DialogOptions DefaultOptions() {
    return {.DialogType = EDialogType::Leave, .HasPopUpAnimation = false};
  }

 protected:
  void Initialize();
  bool CanCloseByBackKey() const override { return true; }

  // What the picture is, and how the server has it.
  virtual void ShowTexts();
  virtual Task<std::string> GetPictureAsync();
  virtual Task<std::string> SetPictureAsync(std::string png);
  virtual Task<bool> ConfirmAsync(std::shared_ptr<Texture> picture);

  ELEMENT(Text, _titleText);
  ELEMENT(Text, _imageEmptyText);
  ELEMENT(Text, _decideButtonText);

 private:
  Task<> LoadAsync();
  Task<> SelectCameraRollImageAsync();

  ELEMENT(Image, _posterImage);
  ELEMENT(Text, _sizeDescriptionText);
  ELEMENT(Button, _selectButton);
  ELEMENT(Button, _closeButton);
};

// The same for the signboard at the door of her room.
class LiverPosterImageUploadDialog
    : public DerivedDialog<LiverPosterImageUploadDialog, LiverAdImageUploadDialog> {
 protected:
  void ShowTexts() override;
  Task<std::string> GetPictureAsync() override;
  Task<std::string> SetPictureAsync(std::string png) override;
  Task<bool> ConfirmAsync(std::shared_ptr<Texture> picture) override;

 private:
  ELEMENT(Text, _helpText);
};

}  // namespace Zorvan
