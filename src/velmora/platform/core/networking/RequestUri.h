#pragma once

#include "velmora/platform/core/networking/HttpFields.h"

namespace velmora {

// An absolute URL. Characters that are illegal in URLs are encoded; everything else, percent signs included, stays as
// the caller wrote it. Throws FormatException when the text is no valid URL.
class RequestUri {
public:
	explicit RequestUri(std::string_view url);

	// Appends parameters to the URL's query, the last one first. Several values of one name are joined by commas.
	void AddQuery(const HttpFields& queryParams);

	const std::string& host() const { return host_; } // in lower case
	std::string ToText() const { return address + query; }
	// For logs: hides the query's values, since they may hold secrets such as access tokens.
	std::string ToLogText() const;

	// The host in lower case, whatever the URL's scheme; empty when there is none.
	static std::string HostOf(std::string_view url);
	// True for URLs such as "/accounts", which result when a service's address is not set.
	static bool IsWithoutHost(std::string_view url);

private:
	std::string address;
	std::string query; // including the question mark
	std::string host_;
};

} // namespace velmora
