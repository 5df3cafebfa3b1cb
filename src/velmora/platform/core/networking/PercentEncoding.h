#pragma once

#include <string>
#include <string_view>

namespace velmora {

// URL encoding (percent encoding) for query values: everything but letters, digits and "-._~" is encoded.
std::string PercentEncoded(std::string_view text);

// URL encoding with a custom set of characters that stay as they are.
std::string PercentEncoded(std::string_view text, bool (*isAllowed)(char character));

// URL-encodes an id for use as one segment of a path. Characters that are legal there, such as colons, stay readable.
std::string PathSegment(std::string_view id);
// "." and ".." lead to another route even when encoded, so callers must refuse such ids.
inline bool IsDotSegment(std::string_view id) { return id == "." || id == ".."; }

} // namespace velmora
