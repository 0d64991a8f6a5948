#pragma once

#include <string>
#include <vector>

namespace Zorvan {

struct Text2EmoteDetail;

enum class TextEmoteSortMode { Default, RecentUsed };

namespace TextEmoteSortModeExtensions {
std::string GetName(TextEmoteSortMode mode);
// New phrases lead in either order.
std::vector<Text2EmoteDetail> Sort(TextEmoteSortMode mode, std::vector<Text2EmoteDetail> dataList);
}  // namespace TextEmoteSortModeExtensions

}  // namespace Zorvan
