#pragma once

#include "app/events/expo/report/ShareCardEditData.h"
#include "app/events/expo/report/StampCardReportPage.h"
#include "app/ui/tabs/TabToggle.h"
#include "app/ui/views/UIViewBase.h"
#include "engine/ui/InputField.h"

namespace Zorvan {

// Where the user makes the report on their stamps: pictures from the album and a few words, on the
// page as it will be printed. Every change is kept at once, so that they can come back to it.
class StampCardReportEditView : public UIViewBase, public LandscapeSupportedView {
 public:
  struct Params {
    const Zorvan::MasterShareCard* MasterShareCard = nullptr;
    // Ends with the view: true when the report was saved as a picture.
    Zorvan::CompletionSource<bool> CompletionSource;
  };

  // The album covers it while a picture is chosen.
  bool IsCachedView() const override { return true; }
  Task<> EndViewAsync(CancelToken token) override;

 protected:
  void OnCreate() override;
  Task<> InitAsync(const Params& params, CancelToken token);

 private:
  Task<> PrepareEditDataAsync();
  void ShowPictures();
  void KeepPicture(std::size_t place);
  Task<> OfferSampleAsync();
  void KeepMessage(const std::string& message);
  void SaveEditData();
  Task<> DoSaveAsync();
  Task<std::shared_ptr<Texture>> DoExportAsync();

  const MasterShareCard* _masterShareCard = nullptr;
  CompletionSource<bool> _completionSource;
  ShareCardEditData _editData;
  bool _isSaving = false;
  bool _isSaved = false;
  Ref<StampCardReportPage> _page;

  ELEMENT(Text, _titleText);
  ELEMENT(SceneObject, _pageRoot);
  ELEMENT(TabToggle, _imageInputModeToggle);
  ELEMENT(TabToggle, _messageInputModeToggle);
  ELEMENT(SceneObject, _inputRoot);
  ELEMENT(SceneObject, _imageInputPanel);
  ELEMENT(Text, _imageHintText);
  ELEMENT_LIST(StampCardUserImageController, _userImageSelectors, 3);
  ELEMENT(SceneObject, _messageInputPanel);
  ELEMENT(Text, _defaultMessage);
  ELEMENT(InputField, _messageInput);
  ELEMENT(Button, _saveButton);
};

}  // namespace Zorvan
