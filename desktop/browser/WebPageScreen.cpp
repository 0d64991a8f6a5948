/*
 * Shows simple web pages as widgets and follows the user through links and forms until Leave
 * reports an answer. LoadAsync follows redirects itself: one that leads out of HTTP is the link
 * back to the app and ends the visit. Show rebuilds the content from the parsed page, and _inputs
 * keeps a function for each input that Submit calls for its value. Addresses on a page are
 * resolved against _url, where the page was found after its redirects.
 */
#include "desktop/browser/WebPageScreen.h"

#include "engine/core/Tasks.h"
#include "engine/graphics/Texture.h"
#include "engine/http/Url.h"
#include "engine/input/Input.h"
#include "engine/text/Plain.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

namespace {

constexpr int MostPictures = 12;
constexpr int MostRedirects = 10;
// Between the template's margins.
constexpr float PageWidth = 952;

// The window has no texts of the app's.
constexpr const char* Loading = "読み込み中… · Loading…";
constexpr const char* NoPage = "ページを開けません · The page can't be opened";
constexpr const char* Again = "もう一度 · Try again";
constexpr const char* NoAnswer =
    "うまくいきませんでした。もう一度お試しください。\nThat didn't work. Please try again.";

}  // namespace

void WebPageScreen::OnCreate() {
  _closeButton->OnClick.AddListener([this] { Leave(std::nullopt); });
  _lock->SetActive(false);
}

void WebPageScreen::OnEachFrame() {
  if (Input::Current().WentDown(Key::Escape)) return Leave(std::nullopt);
  // The first frame after Show only sets _isSeen; pictures start with the next, one at a time.
  if (std::exchange(_isSeen, true) && !_pictures.empty() && !_picture.IsPending()) {
    (_picture = LoadPictureAsync(LifeToken())).Forget();
  }
}

void WebPageScreen::Leave(std::optional<DeviceBrowser::Answer> answer) {
  _pictures.clear();
  OnLeave(std::move(answer));
}

// What is pressed twice is sent once.
void WebPageScreen::Load(HttpRequest request) {
  if (_loading.IsPending()) return;
  _addressText->SetPlainText(Loading);
  (_loading = LoadAsync(std::move(request), LifeToken())).Forget();
}

Task<> WebPageScreen::LoadAsync(HttpRequest request, CancelToken token) {
  HttpResponse response = co_await Fetch(request, token);
  for (int redirects = 0; redirects < MostRedirects; ++redirects) {
    // The header alone counts here, not the status.
    const std::string* location = response.Headers.Find("Location");
    if (!location) break;
    const Url target = Url::Parse(request.Url).Resolve(*location);
    const bool isPage = target.Scheme == "http" || target.Scheme == "https";
    if (!isPage) co_return Leave(DeviceBrowser::Answer{*location, request.Url});
    // The new request has only an address, so the body of a form isn't sent on to the next site.
    request = {.Url = target.ToString()};
    response = co_await Fetch(request, token);
  }
  // _url and _action stay those of the form, so Submit still aims at the same place.
  if (!response.IsSuccess() && !_fields.empty()) co_return KeepForm();
  // Has to come before Show, which displays it and resolves pictures against it.
  _url = request.Url;
  // Again has no target of its own and is resolved against _url, the address that failed.
  Show(response.IsSuccess() ? WebPage::Parse(response.Body)
                            : WebPage{.Parts = {{.Type = WebPage::Kind::Heading, .Text = NoPage},
                                                {.Text = response.Error},
                                                {.Type = WebPage::Kind::Link, .Text = Again}}});
}

void WebPageScreen::ShowAddress() {
  const Url url = Url::Parse(_url);
  _addressText->SetPlainText(url.Host());
  _lock->SetActive(url.Scheme == "https");
}

// What was typed can be sent again.
void WebPageScreen::KeepForm() {
  ShowAddress();
  if (!_failure) _failure = AddText(TextRole::Body);
  _failure->SetPlainText(NoAnswer);
  _failure->Owner()->SetSiblingIndex(0);
}

void WebPageScreen::Show(const WebPage& page) {
  ShowAddress();
  _action = page.Action;
  // These functions and fields point to widgets, so they go before DestroyChildren.
  _inputs.clear();
  _fields.clear();
  _pictures.clear();
  // A picture of the old page that is still loading must not hold up the new ones.
  _picture = {};
  _isSeen = false;
  _content->DestroyChildren();
  for (const WebPage::Part& part : page.Parts) Add(part);
  // Filled fields are passed over: with a name filled in, typing starts at the password.
  const auto first =
      std::ranges::find_if(_fields, [](const auto& field) { return field->GetText().empty(); });
  if (first != _fields.end()) (*first)->Activate();
}

void WebPageScreen::Add(const WebPage::Part& part) {
  using Kind = WebPage::Kind;
  SceneObject* parent = _content;
  switch (part.Type) {
    case Kind::Heading:
    case Kind::Text:
      AddText(part.Type == Kind::Heading ? TextRole::Heading : TextRole::Body)
          ->SetPlainText(part.Text);
      break;
    case Kind::Picture:
      AddPicture(part.Target);
      break;
    // No widget: the value waits in _inputs and goes out with the form.
    case Kind::Hidden:
      _inputs.emplace_back(part.Name, [value = part.Value] { return value; });
      break;
    case Kind::Field:
    case Kind::Password:
      _inputs.emplace_back(part.Name, [field = AddField(part)] { return field->GetText(); });
      break;
    case Kind::Box: {
      auto* box = CreateWidget<Toggle>(part.Name, parent);
      if (auto* label = box->GetInChildren<Text>(true)) label->SetPlainText(part.Text);
      // A box that is off gives an empty text, which Submit leaves out.
      _inputs.emplace_back(part.Name,
                           [box, value = part.Value] { return box->IsOn() ? value : ""; });
      break;
    }
    case Kind::Link:
    case Kind::Submit: {
      const bool isLink = part.Type == Kind::Link;
      auto* button = CreateWidget<Button>(isLink ? "link" : "submit", parent);
      Theme::Style(button, isLink ? ButtonStyle::Quiet : ButtonStyle::Primary);
      button->SetLabel(Plain(part.Text));
      // The target is copied, as the parsed page is gone by the time of the click.
      button->OnClick.AddListener([this, isLink, target = part.Target] {
        isLink ? Open(Url::Parse(_url).Resolve(target).ToString()) : Submit();
      });
      break;
    }
  }
}

Text* WebPageScreen::AddText(TextRole role) {
  auto* text = CreateUi("text", _content)->Add<Text>();
  Theme::Style(text, role);
  return text;
}

InputField* WebPageScreen::AddField(const WebPage::Part& part) {
  auto* field = CreateWidget<InputField>(part.Name, _content);
  field->SetPlaceholderText(part.Text);
  if (part.Type == WebPage::Kind::Password) field->Content = ContentType::Password;
  field->SetText(part.Value);
  // An edit that ends for another reason neither moves on nor sends anything.
  field->OnEndEdit.AddListener([this, field](const std::string&, EndEditReason reason) {
    if (reason == EndEditReason::KeyboardDone) GoOn(field);
    if (reason == EndEditReason::KeyboardCancel) Leave(std::nullopt);
  });
  _fields.emplace_back(field);
  return field;
}

void WebPageScreen::GoOn(const InputField* from) {
  const auto here = std::ranges::find(_fields, from, &Ref<InputField>::Get);
  // The search starts at the field itself, so one left empty is activated again. Empty fields
  // before it are not looked at, and with none left the form is sent.
  const auto next =
      std::find_if(here, _fields.end(), [](const auto& field) { return field->GetText().empty(); });
  next == _fields.end() ? Submit() : (*next)->Activate();
}

// Only the page's own: a stranger's page may name anything.
void WebPageScreen::AddPicture(const std::string& address) {
  const Url page = Url::Parse(_url), url = page.Resolve(address);
  const bool isOwn = url.Scheme == page.Scheme && url.Authority == page.Authority;
  if (!isOwn || std::ssize(_pictures) == MostPictures) return;
  SceneObject* object = CreateUi("picture", _content);
  // Hidden until its picture is there; one that fails stays hidden.
  object->SetActive(false);
  _pictures.push_back({object, url.ToString()});
}

Task<> WebPageScreen::LoadPictureAsync(CancelToken token) {
  // Copied and taken off the list before the first wait, so a failed picture isn't tried again and
  // Show may clear the list meanwhile.
  const Picture next = _pictures.front();
  _pictures.erase(_pictures.begin());
  const HttpResponse response = co_await Fetch({.Url = next.Url}, token);
  auto picture = co_await OnWorker([file = response.Body] { return Texture::Decode(file); });
  // Another page may be there by now.
  if (!next.Object || !IsUsable(picture)) co_return;
  SceneObject* object = next.Object;
  object->SetActive(true);
  // A picture of 400 by 200 gets 952 * 200 / 400 = 476. PageWidth is a float, so the division
  // drops no fraction.
  object->Add<LayoutElement>()->PreferredHeight = PageWidth * picture->Height() / picture->Width();
  auto* image = object->Add<RawImage>();
  image->SetCorners(28);
  image->SetTexture(std::move(picture));
}

void WebPageScreen::Submit() {
  QueryParameters form;
  // Values are read only now, in the order of the page.
  for (const auto& [name, value] : _inputs) {
    if (const std::string text = value(); !text.empty()) form.emplace_back(name, text);
  }
  Load({.Method = "POST",
        .Url = Url::Parse(_url).Resolve(_action).ToString(),
        .Headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
        .Body = JoinQuery(form)});
}

}  // namespace Zorvan
