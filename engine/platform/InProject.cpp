/*
 * Joins folder and path as they are, so a path brings its own leading slash.
 */
#include "engine/platform/InProject.h"

namespace Zorvan {

std::string InProject(const std::string& path) { return ZORVAN_SOURCE_DIR + path; }

std::string InBundles(const std::string& path) { return InProject("/build/bundles") + path; }

}  // namespace Zorvan
