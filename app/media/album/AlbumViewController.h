#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "app/media/album/AlbumScrollCell.h"
#include "app/ui/lists/PagedList.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class Sprite;

// The user's photos, the newest first: one to look at, to share, to save and to delete, or several
// to save and to delete together. For others it is a picker.
class AlbumViewController : public Component {
 public:
  enum class ViewType { List, Select };
  struct Options {
    // Back from the list.
    std::function<void()> OnChangeView;
    // For a picker: a tap hands over the photo.
    std::function<void(std::shared_ptr<const Sprite>)> OnSelectImage;
    // Ends when a photo that is still being taken is in its folder.
    std::function<Task<>(CancelToken)> WaitForPhoto;
  };

  void Initialized(Options options);
  void Open();
  // A step back within the album, or out of it.
  void OnClickBackButton();

  // On a phone three photos lie side by side.
  static int RowAmountMax();

 protected:
  void OnCreate() override;

 private:
  using Photo = AlbumScrollDataBase;

  bool IsPicker() const { return _options.OnSelectImage != nullptr; }
  bool IsInDetail() const { return !_shown.empty(); }
  std::vector<std::string> Selected() const;

  void OnTapCell(const Photo& photo);
  Task<> PickAsync(std::string name);
  void ShowDetail(const std::string& name);
  void UpdateViewType(ViewType type);
  template <class F>
  void Mark(F isSelected);
  // Everything around the photos.
  void Refresh();

  Task<> ShareAsync();
  Task<> SaveAsync();
  Task<> DeleteAsync();

  Options _options;
  ViewType _viewType = ViewType::List;
  // The photo that is looked at, if any.
  std::string _shown;
  bool _isBusy = false;

  ELEMENT(SceneObject, _listView);
  ELEMENT(Text, _headerTitle);
  ELEMENT(Button, _selectButton);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _helpButton);
  ELEMENT(PagedList<AlbumScrollCell>, _gridList);
  ELEMENT(SceneObject, _detailView);
  ELEMENT(Image, _showImage);
  ELEMENT(Text, _timeText);
  ELEMENT(SceneObject, _editPanel);
  ELEMENT(Button, _shareButton);
  ELEMENT(Text, _shareText);
  ELEMENT(Button, _localSaveButton);
  ELEMENT(Text, _localSaveText);
  ELEMENT(Button, _deleteButton);
  ELEMENT(Text, _deleteText);
  ELEMENT(SceneObject, _connectingCanvas);
};

}  // namespace Zorvan
