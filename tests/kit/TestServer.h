#pragma once

#include "http/HttpServer.h"

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

using TestRequest = ServerRequest;
using TestAnswer = ServerResponse;

// Gives scripted answers over real HTTP on this machine; LocalServices plays the real services. What nobody scripted is
// answered with 404. Every request is remembered.
class TestServer {
public:
	TestServer();

	// "http://127.0.0.1:40123" and the path.
	std::string url(std::string_view path = {}) const;

	// Several answers for one method and path are given in turn; the last one stays. A path that ends in * stands for
	// all that begin so; longer ones go first.
	void Answer(std::string method, std::string path, TestAnswer answer);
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
	HttpServer server; // ends first
};
