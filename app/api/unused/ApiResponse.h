/*
 * Bundles the parsed data of an answer with its status code, headers and raw text.
 */
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/http/HttpHeaders.h"
#include "engine/record/String.h"

namespace Zorvan {

// An answer together with how it came.
template <class T>
struct ApiResponse {
  int StatusCode = 0;
  HttpHeaders Headers;
  T Data;
  String RawContent;
  std::string ErrorText;
  std::vector<std::string> Cookies;

  // Leaves ErrorText and Cookies empty; whoever builds the answer fills them in afterwards.
  ApiResponse(int statusCode, HttpHeaders headers, T data, String rawContent = nullptr)
      : StatusCode(statusCode),
        Headers(std::move(headers)),
        Data(std::move(data)),
        RawContent(std::move(rawContent)) {}
  // For an answer without headers: delegates with an empty set.
  ApiResponse(int statusCode, T data, String rawContent = nullptr)
      : ApiResponse(statusCode, {}, std::move(data), std::move(rawContent)) {}
};

}  // namespace Zorvan
