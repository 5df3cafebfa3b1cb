#include "velmora/platform/popups/controllers/Messaging.h"

#include "velmora/base/text/Text.h"
#include "velmora/platform/core/networking/PercentEncoding.h"
#include "velmora/platform/html/loading/Sources.h"

namespace velmora::Popups {

namespace {

std::string DecodeQueryText(std::string_view text) { return Html::Sources::PercentDecode(Replace(text, "+", " ")); }

TextMap ParseQuery(std::string_view query) {
	TextMap arguments;
	for (const std::string& item : Split(query, "&")) {
		const std::size_t equals = item.find('=');
		if (equals == std::string::npos) continue;
		const std::string name = DecodeQueryText(item.substr(0, equals));
		const std::string value = DecodeQueryText(item.substr(equals + 1));
		if (!arguments.TryAdd(name, value)) arguments[name] += "," + value;
	}
	return arguments;
}

} // namespace

WebViewMessage Messaging::BuildMessage(std::string_view clickEvent) {
	std::string_view rest = Trim(clickEvent);
	if (!Html::Sources::IsAbsoluteUrl(rest)) return {};
	WebViewMessage message{.scheme = ToLower(rest.substr(0, rest.find(':')))};
	rest = rest.substr(0, rest.find('#')).substr(rest.find(':') + 1);
	if (const std::size_t query = rest.find('?'); query != std::string::npos) {
		message.args = ParseQuery(rest.substr(query + 1));
		rest = rest.substr(0, query);
	}
	if (rest.starts_with("//")) {
		const std::size_t hostEnd = std::min(rest.find('/', 2), rest.size());
		message.path = rest.substr(2, hostEnd - 2);
		if (IsWebLink(message)) message.path = ToLower(message.path);
		rest.remove_prefix(hostEnd);
	}
	if (rest != "/" || clickEvent.ends_with('/')) message.path += rest;
	return message;
}

std::string Messaging::ToUrl(const WebViewMessage& message) {
	std::string url = message.scheme + "://" + message.path;
	char separator = '?';
	for (const auto& [name, value] : message.args)
		url += std::exchange(separator, '&') + PercentEncoded(name) + "=" + PercentEncoded(value);
	return url;
}

bool Messaging::IsWebLink(const WebViewMessage& message) {
	return message.scheme == "http" || message.scheme == "https";
}

bool Messaging::IsValidMessage(const WebViewMessage& message) {
	return !message.path.empty() && (message.scheme == Scheme || std::ranges::count(GameSchemes, message.scheme) > 0);
}

bool Messaging::IsCloseMessage(const WebViewMessage& message) {
	return message.scheme == Scheme &&
		(EqualsIgnoreCase(message.path, "quit") || EqualsIgnoreCase(message.path, "close"));
}

} // namespace velmora::Popups
