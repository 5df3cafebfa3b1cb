#pragma once

#include "http/Responder.h"
#include "velmora/engine/net/HttpResponse.h"

#include <string>
#include <vector>

// A parsed HTTP request.
struct ServerRequest {
	std::string method;
	std::string path;  // as sent, without the query
	std::string query; // as sent, without the question mark
	std::vector<HttpHeader> headers;
	std::string body;

	// Empty when the header is missing. Names are case-insensitive.
	std::string Header(std::string_view name) const;
	bool HasHeader(std::string_view name) const;
	// The decoded value of a query parameter; empty when there is none.
	std::string Parameter(std::string_view name) const;
};

// An HTTP response, with options for fault injection.
struct ServerResponse {
	int status = 200;
	std::string body = {};
	std::vector<HttpHeader> headers = {};
	double delay = 0;          // seconds before the response
	bool isCut = false;        // the connection ends in the middle of the body
	std::string verbatim = {}; // raw bytes to send instead of an HTTP response
	bool isDropped = false;    // the connection ends without any response
	bool isKeptAlive = false;  // the connection takes another request
};

// Undoes percent-encoding. A stray percent sign stays.
std::string PercentDecoded(std::string_view text);

// A small HTTP/1.1 server on the loopback: one thread per connection. It is written here
// because tests need malformed responses, which no server library will send.
class HttpServer {
public:
	using Handler = std::function<ServerResponse(const ServerRequest& request)>;

	// Port 0 takes any free one.
	explicit HttpServer(Handler handler, std::uint16_t port = 0);

	std::uint16_t port() const { return responder.port(); }
	// "http://127.0.0.1:40123" and the path.
	std::string url(std::string_view path = {}) const;

private:
	void Serve(int connection);

	const Handler handler;
	Responder responder; // last, so that its threads are joined before the handler is destroyed
};
