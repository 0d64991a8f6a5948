/*
 * Shows byte counts as megabytes of 1,048,576 bytes, in a text and as a share of the bar.
 */
#include "app/ui/progress/DownloadProgress.h"

#include "app/ui/UiTexts.h"

#include <array>
#include <cstdio>

namespace Zorvan {

namespace {

std::string WithTwoDecimals(std::int64_t bytes) {
  // Even the largest 64-bit count needs just 13 digits, a point and two decimals, so 32 characters
  // are enough.
  std::array<char, 32> text;
  std::snprintf(text.data(), text.size(), "%.2f", Megabytes::Of(bytes));
  return text.data();
}

}  // namespace

double Megabytes::Of(std::int64_t bytes) { return static_cast<double>(bytes) / (1 << 20); }

std::string Megabytes::ToDisplay(std::int64_t bytes) {
  const std::string text = WithTwoDecimals(bytes);
  // 1,000 bytes are about 0.001 MB, which rounds to "0.00" and is shown as "0.01".
  return text == "0.00" ? "0.01" : text;
}

void DownloadProgress::Show(std::int64_t downloaded, std::int64_t total) {
  _loadingText->SetText(Texts::DownLoadNowText() + " (" + WithTwoDecimals(downloaded) + "MB /" +
                        WithTwoDecimals(total) + "MB)");
  // A total of 0 would divide by zero, so the bar then stays as it is.
  if (total > 0) {
    _loadingProgressBar->SetProgress(static_cast<float>(downloaded) / static_cast<float>(total));
  }
}

}  // namespace Zorvan
