#include "services/Router.h"

#include "velmora/base/text/Text.h"

namespace {

ServerResponse ErrorResponse(int status, const std::string& reason) {
	JsonValue body;
	body["success"] = false;
	body["reason"] = reason;
	return JsonResponse(body, status);
}

} // namespace

void Call::RequireOwn(const std::string& accountId) const {
	if (accountId != playerId) throw HttpError{403, "this is another player's account"};
}

void Router::Add(std::string method, std::string_view pattern, Handler handler) {
	routes.push_back({std::move(method), Split(pattern, "/"), std::move(handler), false});
}

void Router::AddPublic(std::string method, std::string_view pattern, Handler handler) {
	routes.push_back({std::move(method), Split(pattern, "/"), std::move(handler), true});
}

ServerResponse Router::Handle(const ServerRequest& request) const {
	try {
		return Dispatch(request);
	} catch (const HttpError& error) {
		return ErrorResponse(error.status, error.reason);
	} catch (const JsonException& exception) {
		return ErrorResponse(400, exception.message());
	} catch (const FormatException& exception) {
		return ErrorResponse(400, exception.message());
	} catch (const std::exception& exception) {
		return ErrorResponse(500, exception.what());
	}
}

ServerResponse Router::Dispatch(const ServerRequest& request) const {
	for (const Route& route : routes) {
		std::optional<Call> call = route.Match(request);
		if (!call) continue;
		if (!route.isPublic) call->playerId = authenticate(request);
		return route.handler(*call);
	}
	throw HttpError{404, "no such route"};
}

std::optional<Call> Router::Route::Match(const ServerRequest& request) const {
	if (request.method != method) return std::nullopt;
	std::vector<std::string> given = Split(request.path, "/");
	if (segments.back().ends_with("...}") && given.size() > segments.size()) {
		const auto rest = given.begin() + std::ssize(segments) - 1;
		*rest = Join(std::vector(rest, given.end()), "/");
		given.resize(segments.size());
	}
	if (given.size() != segments.size()) return std::nullopt;

	std::map<std::string, std::string> arguments;
	for (std::size_t i = 0; i < segments.size(); ++i) {
		if (segments[i].starts_with('{'))
			arguments[segments[i].substr(1, segments[i].find_first_of(".}") - 1)] = PercentDecoded(given[i]);
		else if (segments[i] != given[i])
			return std::nullopt;
	}
	return Call{request, std::move(arguments), {}};
}
