#pragma once

#include <string>
#include <string_view>

namespace Velmora::Html {

// Void elements and character references.
namespace HtmlUtils {

// Whether an element of this name never has children.
bool IsSingleTag(std::string_view tagName);

// Numeric references first, then named ones, then those of < > " and &. Unknown references stay as they are written.
std::string DecodeHtml(std::string_view text);
std::string EncodeHtml(std::string_view text);

} // namespace HtmlUtils

} // namespace Velmora::Html
