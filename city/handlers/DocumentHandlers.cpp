/*
 * Shows the documents of the city's content as HTML pages. AddDocumentHandlers registers each path
 * once, and ShowDocument then finds the document by path and query, picks the language and has
 * Paragraphs turn the body into HTML line by line.
 */
#include <set>
#include <sstream>

#include "city/content/CityContent.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/server/HtmlPage.h"
#include "city/server/HttpError.h"
#include "city/store/Language.h"
#include "engine/http/HttpRequest.h"
#include "engine/http/Url.h"

namespace Zorvan {

namespace {

std::string HtmlOf(const std::string& line) {
  // The mark and its space are cut off, so "# Rules" becomes an h2 with "Rules". The text is
  // escaped in all three forms, and an empty line gives an empty paragraph.
  if (line.starts_with("# ")) return "<h2>" + EscapeHtml(line.substr(2)) + "</h2>";
  if (line.starts_with('/')) return "<img alt=\"\" src=\"" + EscapeHtml(line) + "\">";
  return "<p>" + EscapeHtml(line) + "</p>";
}

std::string Paragraphs(const String& text) {
  std::istringstream lines(text.Str());
  std::string html, line;
  while (std::getline(lines, line)) html += HtmlOf(line) + "\n";
  return html;
}

// In both languages when nobody says who reads.
HttpResponse ShowDocument(Call& call, const PathValues&) {
  const Url url = Url::Parse(call.Http.Url);
  // Only a query that is nothing but the language counts: "lang=en" gives "en" from its sixth
  // character on. It is then left out of the address, while another query stays in, as part of
  // what names the document.
  const bool isTold = url.Query == "lang=ja" || url.Query == "lang=en";
  const std::string language = isTold ? url.Query.substr(5) : BrowserLanguage(call);
  const std::string address =
      url.Query.empty() || isTold ? url.Path : url.Path + "?" + url.Query;
  for (const Document& document : call.Content.Documents) {
    if (document.Address != address) continue;
    if (language == "ja") return HtmlPage(EscapeHtml(document.Title), Paragraphs(document.Body));
    if (language == "en") {
      return HtmlPage(EscapeHtml(document.TitleEn), Paragraphs(document.BodyEn));
    }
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
    // The query is dropped here because ShowDocument compares it itself.
    paths.insert(Url::Parse(document.Address).Path);
  }
  for (const std::string& path : paths) handlers.OnPage(ApiMethod::Get, path, ShowDocument);
}

}  // namespace Zorvan
