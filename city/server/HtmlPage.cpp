/*
 * Builds web pages as text. EscapeHtml makes plain text fit for HTML, and HtmlPage sets a title
 * and content into a fixed frame with its style. It inserts both as they are, so plain text has to
 * go through EscapeHtml before.
 */
#include "city/server/HtmlPage.h"

namespace Zorvan {

// Goes through the input once, so no `&` that it writes is escaped again: `a<b` becomes `a&lt;b`.
// Single quotes stay, so attributes need double ones around the result.
std::string EscapeHtml(std::string_view text) {
  std::string html;
  for (const char c : text) {
    switch (c) {
      case '&':
        html += "&amp;";
        break;
      case '<':
        html += "&lt;";
        break;
      case '>':
        html += "&gt;";
        break;
      case '"':
        html += "&quot;";
        break;
      default:
        html += c;
    }
  }
  return html;
}

HttpResponse HtmlPage(std::string_view title, std::string_view content) {
  std::string html = R"(<!doctype html><html><head><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>)";
  // The title goes in twice, here and as the heading; browsers show tags inside `<title>` as text.
  html += title;
  html += R"(</title><style>
body{font-family:sans-serif;max-width:22em;margin:3em auto;padding:0 1em;color:#333}
input,button{font-size:1em;width:100%;box-sizing:border-box;padding:.7em;margin:.3em 0 1em;
border:1px solid #ccc;border-radius:.6em}
img{width:100%;border-radius:.8em}h2{font-size:1.1em;margin:1.6em 0 .5em;color:#6c5ce7}
input[type=checkbox]{width:auto;margin-right:.6em}
button{background:#4b6bfb;color:#fff;border:0}p.error{color:#c02942}
</style></head><body><h1>)";
  html += title;
  html += "</h1>\n";
  html += content;
  return HttpResponse::Answer(200, html + "\n</body></html>\n",
                              {{"Content-Type", "text/html; charset=utf-8"}});
}

}  // namespace Zorvan
