#pragma once

#include <string>
#include <string_view>

namespace Velmora {

// A text as it stands for itself in an address: everything but letters, digits and "-._~" is encoded. Callers use it
// for query values and for ids in paths.
std::string PercentEncoded(std::string_view text);

// The same for a text of which more may stand as it is.
std::string PercentEncoded(std::string_view text, bool (*isAllowed)(char character));

} // namespace Velmora
