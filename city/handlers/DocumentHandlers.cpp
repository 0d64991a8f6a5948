#include <set>
#include <sstream>

#include "city/content/CityContent.h"
#include "city/handlers/AllHandlers.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/server/HtmlPage.h"
#include "city/server/HttpError.h"
#include "engine/http/HttpRequest.h"
#include "engine/http/Url.h"

namespace Zorvan {

namespace {

std::string Paragraphs(const String& text) {
  std::istringstream lines(text.Str());
  std::string html, line;
  while (std::getline(lines, line)) html += "<p>" + EscapeHtml(line) + "</p>\n";
  return html;
}

// In both languages, as an address does not say who reads.
HttpResponse ShowDocument(Call& call, const PathValues&) {
  const Url url = Url::Parse(call.Http.Url);
  const std::string address = url.Query.empty() ? url.Path : url.Path + "?" + url.Query;
  for (const Document& document : call.Content.Documents) {
    if (document.Address != address) continue;
    return HtmlPage(EscapeHtml(document.Title), Paragraphs(document.Body) + "<h1>" +
                                                    EscapeHtml(document.TitleEn) + "</h1>\n" +
                                                    Paragraphs(document.BodyEn));
  }
  throw HttpError(404, "no such page");
}

}  // namespace

void AddDocumentHandlers(Handlers& handlers, const CityContent& content) {
  // Some documents share a path and differ in the query.
  std::set<std::string> paths;
  for (const Document& document : content.Documents) {
    paths.insert(Url::Parse(document.Address).Path);
  }
  for (const std::string& path : paths) handlers.OnPage(ApiMethod::Get, path, ShowDocument);
}

}  // namespace Zorvan
