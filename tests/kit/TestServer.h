#pragma once

#include "http/HttpServer.h"

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

using TestRequest = ServerRequest;
using TestAnswer = ServerResponse;

// An HTTP server on this machine with scripted responses. LocalServices simulates the real services instead. Requests
// without a script get a 404. All requests are recorded.
class TestServer {
public:
	TestServer();

	// The address of the server, for example "http://127.0.0.1:40123", followed by the path.
	std::string url(std::string_view path = {}) const;

	// Several responses for the same method and path are sent in turn; the last one is repeated. A path that ends with
	// * matches all paths with that prefix. The longest match wins.
	void Answer(std::string method, std::string path, TestAnswer answer);
	// The function runs on a thread of the server, and may still do so when the test's body has ended: what it captures
	// has to outlive the server.
	void AnswerBy(std::string method, std::string path, std::function<TestAnswer(const TestRequest&)> answer);

	std::vector<TestRequest> requests() const;
	std::vector<TestRequest> requests(std::string_view path) const;

private:
	using Script = std::function<TestAnswer(const TestRequest&)>;

	TestAnswer AnswerTo(const TestRequest& request);
	std::deque<Script>* FindScript(const TestRequest& request);

	mutable std::mutex lock;
	std::map<std::string, std::deque<Script>, std::greater<>> scripts;
	std::vector<TestRequest> requests_;
	HttpServer server; // destroyed first
};
