#pragma once

#include "app/api/ops/system/SystemInformation.h"
#include "app/ui/rich/XMLTextureProvider.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The dialog around the pages.
struct ILandingEventDialog {
  // The pages are sliding.
  virtual bool Moving() const = 0;
  // When they did last, in game time.
  virtual double LastMovedTime() const = 0;
  virtual void OpenDetail(const SystemInformationDetail& detail) = 0;
};

// A notice of the dialog that greets the user: a banner, a title and a way to the whole text.
class LandingEventDialogItem : public Component {
 public:
  UiEvent<> OnClickBack;

  // Showing a notice marks it as read.
  void SetData(SystemInformations data, bool hasBackButton);
  // There are no notices.
  void SetNoData();
  // The text is being fetched.
  bool Opening() const { return _opening; }

 protected:
  void OnCreate() override;
  void OnDestroyed() override;

 private:
  void ClickBack();
  void ClickDetails();
  Task<> OpenDetailDialogAsync();
  Task<> LoadBannerAsync(std::string url);

  ELEMENT(SceneObject, _dialog);
  ELEMENT(Button, _bannerButton);
  ELEMENT(RawImage, _rawBanner);
  ELEMENT(Text, _textDescription);
  ELEMENT(Button, _detailButton);
  ELEMENT(Button, _backButton);
  ELEMENT(SceneObject, _dialogNoData);
  ELEMENT(Text, _noDataText);
  ELEMENT(Button, _backButton2);

  std::optional<SystemInformations> _data;
  XMLTextureProvider _textureProvider;
  CancelSource _bannerLoad;
  bool _opening = false;
};

}  // namespace Zorvan
