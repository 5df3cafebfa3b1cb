#include "velmora/platform/basicauth/SecureNetworking.h"

#include "velmora/base/bytes/Hash.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/core/networking/PercentEncoding.h"
#include "velmora/platform/time/SafeDateTime.h"

namespace velmora {

namespace {

// Trailing slashes are removed only from a path that also has a leading one.
std::string_view TrimmedPath(std::string_view path) {
	if (!path.starts_with('/')) return path;
	while (path.starts_with('/')) path.remove_prefix(1);
	while (path.ends_with('/')) path.remove_suffix(1);
	return path;
}

std::string QueryOf(const HttpFields& parameters) {
	std::vector<std::string> pairs;
	for (const auto& [name, values] : parameters.entries()) {
		for (const std::string& value : values) {
			if (!value.empty()) pairs.push_back(PercentEncoded(name) + "=" + PercentEncoded(value));
		}
	}
	return Join(pairs, "&");
}

std::string UrlOf(const SecureNetworking::Request& request) {
	std::string url = request.url.ends_with('/') ? request.url : request.url + "/";
	url += TrimmedPath(request.path);
	return request.queryParameters ? url + "?" + QueryOf(*request.queryParameters) : url;
}

} // namespace

void SecureNetworking::Get(const Request& request, Callback callback) {
	GetResponse(CreateRequest(request, "GET"), std::move(callback)).Forget();
}

void SecureNetworking::Post(const Request& request, std::string data, Callback callback) {
	GetResponse(CreateRequest(request, "POST", std::move(data)), std::move(callback)).Forget();
}

HttpRequest SecureNetworking::CreateRequest(const Request& request, std::string method, std::string content) {
	HttpRequest http(UrlOf(request), std::move(method));
	http.SetHeader("Content-Type", "application/json; charset=UTF-8");
	if (!request.login.empty() && !request.password.empty())
		http.SetHeader("Authorization", "Basic " + ToBase64(request.login + ":" + request.password));
	for (const auto& [name, values] : request.headers.entries()) {
		if (!values.empty()) http.SetHeader(name, values.back());
	}
	if (!content.empty()) http.SetBody(std::move(content));
	return http;
}

Task<> SecureNetworking::GetResponse(HttpRequest request, Callback callback) {
	SafeDateTime::UtcNow(); // The first call starts the trusted clock.
	HttpResponse response = co_await SendHttp(std::make_shared<HttpRequest>(std::move(request)));
	if (!callback) co_return;
	if (response.body.empty())
		callback(std::nullopt);
	else
		callback(Response{static_cast<std::int32_t>(response.status), std::move(response.body)});
}

} // namespace velmora
