#pragma once

#include <string>
#include <string_view>

namespace velmora::Html {

// HTML void elements and character references (entities).
namespace HtmlUtils {

// Whether it is a void element, which never has children.
bool IsSingleTag(std::string_view tagName);

// Decodes numeric references, then named ones, then those for < > " and &. Unknown references stay unchanged.
std::string DecodeHtml(std::string_view text);
std::string EncodeHtml(std::string_view text);

} // namespace HtmlUtils

} // namespace velmora::Html
