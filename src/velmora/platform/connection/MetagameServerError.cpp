#include "velmora/platform/connection/MetagameServerError.h"

#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/core/Result.h"

namespace velmora {

std::string MetagameServerError::ToText() const {
	std::vector<std::string> entries;
	for (const auto& [key, value] : metadata_) entries.push_back(key + ": " + TextOf(value));
	return Format("MetagameServerError: Code={0}, Metadata={{{1}}}, Exception={2}", code_, Join(entries, ", "),
		TextOf(std::make_exception_ptr(*this)));
}

} // namespace velmora
