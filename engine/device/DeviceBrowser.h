#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/device/DevicePost.h"

namespace Zorvan {

class DeviceLife;

// Links with the app's own scheme that opened the app or brought it back.
class DeviceLinks {
 public:
  // The most recent link of this run, the one that launched the app included; empty without one.
  const std::string& Last() const { return _last; }
  // The address of the page in the tab that led there; empty for a link from anywhere else.
  const std::string& LastPage() const { return _lastPage; }
  std::function<void(const std::string& url)> OnLink;

  void Activate(const std::string& url, const std::string& page = {}) {
    _last = url;
    _lastPage = page;
    if (OnLink) OnLink(url);
  }

 private:
  std::string _last;
  std::string _lastPage;
};

// The system browser and the browser tab over the app. Both send the app to the background; the
// user comes back by closing the page or through a deep link.
class DeviceBrowser {
 public:
  DeviceBrowser(DevicePost post, DeviceLife& life, DeviceLinks& links)
      : _post(std::move(post)), _life(life), _links(links) {}
  virtual ~DeviceBrowser() = default;

  // In the system browser.
  virtual void Open(const std::string& url);
  // In a tab over the app.
  virtual void Show(const std::string& url);

  std::vector<std::string> Opened;
  std::vector<std::string> Shown;
  // What pages have left in the tab.
  std::vector<std::string> Cookies;

  // The real system browser, where there is one. What it does not take is visited like a tab.
  std::function<bool(const std::string& url)> OpenOutside;
  struct Answer {
    std::string Link;
    // Where it stood: a page can lead on to those of others.
    std::string Page;
  };
  // Plays the user on a page: returns the deep link that leads back, or none for closing the page.
  std::function<std::optional<Answer>(const std::string& url)> Visit;
  // The user stays on the page until Return.
  bool StaysOnPage = false;
  void Return(const std::optional<std::string>& link = std::nullopt, const std::string& page = {});

 private:
  void Leave(const std::string& url);

  DevicePost _post;
  DeviceLife& _life;
  DeviceLinks& _links;
};

}  // namespace Zorvan
