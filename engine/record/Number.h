#pragma once

#include <string>

namespace Zorvan {

// The shortest decimal text that reads back as the same number, whatever the culture ("85.5").
std::string ShortestText(float value);
std::string ShortestText(double value);

}  // namespace Zorvan
