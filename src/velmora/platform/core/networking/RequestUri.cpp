#include "velmora/platform/core/networking/RequestUri.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/core/networking/PercentEncoding.h"

#include <curl/curl.h>

#include <memory>

namespace velmora {

namespace {

std::string EncodeForbidden(std::string_view text) {
	static constexpr std::string_view forbidden = "\"<>\\^`{|}";
	return PercentEncoded(
		text, [](char character) { return character > ' ' && character < 0x7F && !forbidden.contains(character); });
}

std::string ReadHost(const std::string& address, unsigned flags = 0) {
	const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parser(curl_url(), &curl_url_cleanup);
	char* host = nullptr;
	if (curl_url_set(parser.get(), CURLUPART_URL, address.c_str(), flags) != CURLUE_OK) return {};
	if (curl_url_get(parser.get(), CURLUPART_HOST, &host, 0) != CURLUE_OK || !host) return {};
	std::string result = ToLower(host);
	curl_free(host);
	return result;
}

} // namespace

RequestUri::RequestUri(std::string_view url) {
	const std::string encoded = EncodeForbidden(Trim(url).substr(0, Trim(url).find('#')));
	const std::size_t questionMark = std::min(encoded.find('?'), encoded.size());
	address = encoded.substr(0, questionMark);
	query = encoded.substr(questionMark);
	host_ = ReadHost(address);
	if (host_.empty() && !address.starts_with("file:///")) throw FormatException("'" + address + "' is no address.");
}

std::string RequestUri::HostOf(std::string_view url) {
	return ReadHost(EncodeForbidden(Trim(url)), CURLU_NON_SUPPORT_SCHEME);
}

void RequestUri::AddQuery(const HttpFields& queryParams) {
	const auto& entries = queryParams.entries();
	for (auto entry = entries.rbegin(); entry != entries.rend(); ++entry) {
		if (entry->values.empty()) continue;
		query += query.empty() ? "?" : "&";
		query += EncodeForbidden(entry->name + "=" + Join(entry->values, ", "));
	}
}

std::string RequestUri::ToLogText() const {
	std::string text = address;
	bool isValue = false;
	for (const char character : query) {
		if (character == '&') isValue = false;
		if (!isValue) text += character;
		if (character == '=' && !isValue) {
			isValue = true;
			text += "...";
		}
	}
	return text;
}

bool RequestUri::IsWithoutHost(std::string_view url) {
	return url.empty() || url.starts_with('/') || url.starts_with("https:///") || url.starts_with("http:///");
}

} // namespace velmora
