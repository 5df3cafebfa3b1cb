#include "velmora/engine/net/Origin.h"

#include "velmora/base/text/Text.h"

#include <arpa/inet.h>
#include <curl/curl.h>

namespace velmora {

namespace {

std::string PartOf(CURLU* url, CURLUPart part) {
	char* text = nullptr;
	if (::curl_url_get(url, part, &text, CURLU_DEFAULT_PORT) != CURLUE_OK) return {};
	std::string copy = text;
	::curl_free(text);
	return copy;
}

} // namespace

// Uses libcurl's URL parser, as the transport does, so the two cannot disagree about the host.
Origin::Origin(const std::string& url) {
	CURLU* parsed = ::curl_url();
	if (::curl_url_set(parsed, CURLUPART_URL, url.c_str(), 0) == CURLUE_OK) {
		scheme = PartOf(parsed, CURLUPART_SCHEME);
		host = ToLower(PartOf(parsed, CURLUPART_HOST));
		port = PartOf(parsed, CURLUPART_PORT);
	}
	::curl_url_cleanup(parsed);
}

bool Origin::isLoopback() const {
	if (host == "localhost" || host == "[::1]") return true;
	in_addr address{};
	return ::inet_pton(AF_INET, host.c_str(), &address) == 1 && ntohl(address.s_addr) >> 24 == IN_LOOPBACKNET;
}

} // namespace velmora
