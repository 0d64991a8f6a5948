#pragma once

#include <string>
#include <string_view>

#include "engine/http/HttpResponse.h"

namespace Zorvan {

std::string EscapeHtml(std::string_view text);
// A page for people, in the look that all pages of the city share. Both are HTML.
HttpResponse HtmlPage(std::string_view title, std::string_view content);

}  // namespace Zorvan
