#pragma once

#include "platform/core/networking/HttpFields.h"

namespace Velmora {

// An absolute address that a request can be sent to. Characters that no address may hold are encoded; all others,
// percent signs included, stay as the caller wrote them. Throws FormatException when the text is no address.
class RequestUri {
public:
	explicit RequestUri(std::string_view url);

	// Appends the parameters to the address's own query, from the last name to the first. Several values are joined.
	void AddQuery(const HttpFields& queryParams);

	const std::string& host() const { return host_; } // in lower case
	std::string ToText() const { return address + query; }
	// For logs: without the query's values, which may prove who somebody is.
	std::string ToLogText() const;

	// A service whose address is not set makes requests to addresses without host, like "/accounts".
	static bool IsWithoutHost(std::string_view url);

private:
	std::string address;
	std::string query; // with its question mark
	std::string host_;
};

} // namespace Velmora
