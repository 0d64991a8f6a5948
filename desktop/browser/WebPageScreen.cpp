#include "desktop/browser/WebPageScreen.h"

#include "engine/http/Url.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

void WebPageScreen::OnCreate() {
  _closeButton->OnClick.AddListener([this] { OnLeave(std::nullopt); });
}

void WebPageScreen::Load(HttpRequest request) {
  _url = request.Url;
  const HttpResponse response = Fetch(request);
  if (const std::string* location = response.Headers.Find("Location")) {
    const Url target = Url::Parse(_url).Resolve(*location);
    const bool isPage = target.Scheme == "http" || target.Scheme == "https";
    return isPage ? Open(target.ToString()) : OnLeave(*location);
  }
  if (response.IsSuccess()) return Show(WebPage::Parse(response.Body));
  Show({.Parts = {{.Type = WebPage::Kind::Heading, .Text = std::to_string(response.Status)},
                  {.Text = response.Error}}});
}

void WebPageScreen::Show(const WebPage& page) {
  _addressText->SetText(Url::Parse(_url).Host());
  _action = page.Action;
  _inputs.clear();
  _content->DestroyChildren();
  for (const WebPage::Part& part : page.Parts) Add(part);
}

void WebPageScreen::Add(const WebPage::Part& part) {
  using Kind = WebPage::Kind;
  SceneObject* parent = _content;
  switch (part.Type) {
    case Kind::Heading:
    case Kind::Text: {
      auto* text = CreateUi("text", parent)->Add<Text>();
      Theme::Style(text, part.Type == Kind::Heading ? TextRole::Heading : TextRole::Body);
      text->SetText(part.Text);
      break;
    }
    case Kind::Hidden:
      _inputs.emplace_back(part.Name, [value = part.Value] { return value; });
      break;
    case Kind::Field:
    case Kind::Password: {
      auto* field = CreateWidget<InputField>(part.Name, parent);
      field->SetPlaceholderText(part.Text);
      if (part.Type == Kind::Password) field->Content = ContentType::Password;
      field->SetText(part.Value);
      _inputs.emplace_back(part.Name, [field] { return field->GetText(); });
      break;
    }
    case Kind::Box: {
      auto* box = CreateWidget<Toggle>(part.Name, parent);
      if (auto* label = box->GetInChildren<Text>(true)) label->SetText(part.Text);
      _inputs.emplace_back(part.Name,
                           [box, value = part.Value] { return box->IsOn() ? value : ""; });
      break;
    }
    case Kind::Link:
    case Kind::Submit: {
      const bool isLink = part.Type == Kind::Link;
      auto* button = CreateWidget<Button>(isLink ? "link" : "submit", parent);
      Theme::Style(button, isLink ? ButtonStyle::Quiet : ButtonStyle::Primary);
      button->SetLabel(part.Text);
      button->OnClick.AddListener([this, isLink, target = part.Target] {
        isLink ? Open(Url::Parse(_url).Resolve(target).ToString()) : Submit();
      });
      break;
    }
  }
}

void WebPageScreen::Submit() {
  QueryParameters form;
  for (const auto& [name, value] : _inputs) {
    if (const std::string text = value(); !text.empty()) form.emplace_back(name, text);
  }
  Load({.Method = "POST",
        .Url = Url::Parse(_url).Resolve(_action).ToString(),
        .Headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
        .Body = JoinQuery(form)});
}

}  // namespace Zorvan
