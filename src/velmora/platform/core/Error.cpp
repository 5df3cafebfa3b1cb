#include "velmora/platform/core/Error.h"

#include "velmora/base/bytes/Hash.h"
#include "velmora/platform/core/Result.h"

#include <typeinfo>

namespace velmora {

Error Error::WithMetadata(Metadata metadata) const { return Error(code_, message_, std::move(metadata)); }

std::string Error::ToText() const {
	std::string text = "Error: [" + code_ + "] " + message_;
	for (const auto& entry : metadata_) text += "\n- " + entry.key + ": " + TextOf(entry.value);
	return text;
}

bool Error::operator==(const Error& other) const {
	return typeid(*this) == typeid(other) && code_ == other.code_ && message_ == other.message_;
}

std::uint32_t KeyHash(const Error& error) {
	return static_cast<std::uint32_t>(TextHash(error.code_)) * 397 ^
		static_cast<std::uint32_t>(TextHash(error.message_));
}

} // namespace velmora
