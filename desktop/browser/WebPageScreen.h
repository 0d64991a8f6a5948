#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "desktop/browser/WebPage.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/http/HttpRequest.h"
#include "engine/http/HttpResponse.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

// A small browser: shows a page, follows its links and sends its form, until the user closes it or
// a link leads back to the app.
class WebPageScreen : public Component {
 public:
  // Redirects included. The window goes on meanwhile, and can be closed.
  std::function<Task<HttpResponse>(HttpRequest, CancelToken)> Fetch;
  // With the link that leads to the app; none when the page was closed.
  std::function<void(std::optional<DeviceBrowser::Answer> answer)> OnLeave;

  void Open(const std::string& url) { Load({.Url = url}); }

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  void Leave(std::optional<DeviceBrowser::Answer> answer);
  void Load(HttpRequest request);
  Task<> LoadAsync(HttpRequest request, CancelToken token);
  void ShowAddress();
  void KeepForm();
  void Show(const WebPage& page);
  void Add(const WebPage::Part& part);
  void AddPicture(const std::string& address);
  Task<> LoadPictureAsync(CancelToken token);
  Text* AddText(TextRole role);
  InputField* AddField(const WebPage::Part& part);
  // From one field to the next that is empty; from the last it sends the form.
  void GoOn(const InputField* from);
  void Submit();

  ELEMENT(SceneObject, _lock);
  ELEMENT(Text, _addressText);
  ELEMENT(Button, _closeButton);
  ELEMENT(SceneObject, _content);

  Task<> _loading;
  std::string _url;
  std::string _action;
  struct Picture {
    Ref<SceneObject> Object;
    std::string Url;
  };
  // They come once the words have been seen, one after the other.
  std::vector<Picture> _pictures;
  Task<> _picture;
  bool _isSeen = false;
  Ref<Text> _failure;
  std::vector<Ref<InputField>> _fields;
  // What the form sends: each input's name, and its value at that time.
  std::vector<std::pair<std::string, std::function<std::string()>>> _inputs;
};

}  // namespace Zorvan
