#pragma once

#include "http/HttpServer.h"
#include "velmora/base/records/Record.h"

#include <map>

// Thrown by a handler to end its request with an error status.
struct HttpError {
	int status;
	std::string reason;
};

// A request that has matched a route.
struct Call : ServerRequest {
	std::map<std::string, std::string> arguments; // decoded, by the names in the route's pattern
	std::string playerId;                         // the authenticated account; empty on a public route

	const std::string& Argument(const std::string& name) const { return arguments.at(name); }
	// Deserializes the JSON body. A malformed one ends the request with 400.
	template<class T = JsonValue>
	T Body() const {
		return FromJson<T>(body);
	}
	// Ends the request with 403 unless this is the caller's own account.
	void RequireOwn(const std::string& accountId) const;
};

// A response with a record or a JsonValue as its body.
template<class T>
ServerResponse JsonResponse(const T& body, int status = 200) {
	return {.status = status, .body = ToJson(body), .headers = {{"Content-Type", "application/json"}}};
}

// Dispatches each request to the handler for its method and path. A pattern names its path parameters:
// "/l/{board}/members"; a final one like "{topic...}" matches the rest of the path. Without a matching route the
// response is 404.
class Router {
public:
	using Handler = std::function<ServerResponse(const Call& call)>;
	// Returns the account id that the request authenticates, or throws an HttpError.
	using Authenticator = std::function<std::string(const ServerRequest& request)>;

	void SetAuthenticator(Authenticator authenticator) { authenticate = std::move(authenticator); }
	// For signed-in players only: without a valid token the response is 401.
	void Add(std::string method, std::string_view pattern, Handler handler);
	void AddPublic(std::string method, std::string_view pattern, Handler handler);

	ServerResponse Handle(const ServerRequest& request) const;

private:
	struct Route {
		std::string method;
		std::vector<std::string> segments;
		Handler handler;
		bool isPublic;

		std::optional<Call> Match(const ServerRequest& request) const;
	};

	ServerResponse Dispatch(const ServerRequest& request) const;

	std::vector<Route> routes;
	Authenticator authenticate;
};
