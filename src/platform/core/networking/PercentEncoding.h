#pragma once

#include <string>
#include <string_view>

namespace Velmora {

// A text as it stands for itself in an address: everything but letters, digits and "-._~" is encoded. Callers use it
// for query values and for ids in paths.
std::string PercentEncoded(std::string_view text);

// The same for a text of which more may stand as it is.
std::string PercentEncoded(std::string_view text, bool (*isAllowed)(char character));

// An id as one segment of a URL's path. What a segment may hold stays as it is, colons among it.
std::string PathSegment(std::string_view id);
// "." and ".." would lead to another route however they are encoded, so callers refuse such ids.
inline bool IsDotSegment(std::string_view id) { return id == "." || id == ".."; }

} // namespace Velmora
