#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/json/Json.h"

#include <string>

namespace velmora {

// A coded failure that a service reports to its callers. Services keep their errors in tables and derive variants from
// them with WithMetadata. Two errors are equal when class, code and message are; the metadata only tells more.
class Error {
public:
	using Metadata = OrderedMap<std::string, JsonValue>;

	Error() = default;
	Error(std::string code, std::string message, Metadata metadata = {})
		: code_(std::move(code)), message_(std::move(message)), metadata_(std::move(metadata)) {}
	virtual ~Error() = default;
	Error(const Error&) = default;
	Error& operator=(const Error&) = default;

	const std::string& code() const { return code_; }
	const std::string& message() const { return message_; }
	const Metadata& metadata() const { return metadata_; }

	// A copy whose metadata are replaced by these.
	Error WithMetadata(Metadata metadata) const;
	std::string ToText() const;

	bool operator==(const Error& other) const;
	friend std::uint32_t KeyHash(const Error& error);

private:
	std::string code_;
	std::string message_;
	Metadata metadata_;
};

} // namespace velmora
