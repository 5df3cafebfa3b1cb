#pragma once

#include "base/records/Record.h"
#include "http/HttpServer.h"

#include <map>

// Thrown by a handler to end its request with an error status.
struct HttpError {
	int status;
	std::string reason;
};

// A request that has found its route.
struct Call : ServerRequest {
	std::map<std::string, std::string> arguments; // decoded, by the names in the route's pattern
	std::string playerId;                         // whose token was checked; empty on a public route

	const std::string& Argument(const std::string& name) const { return arguments.at(name); }
	// An unreadable body ends the request with 400.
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

// Hands each request to the handler of its method and path. A pattern names the path segments that vary:
// "/l/{board}/members"; a last one like "{topic...}" takes the rest of the path.
// What matches no route is answered with 404.
class Router {
public:
	using Handler = std::function<ServerResponse(const Call& call)>;
	// The account id that a request proves; throws an HttpError when it proves none.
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
