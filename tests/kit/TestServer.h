#pragma once

#include "engine/net/HttpResponse.h"
#include "kit/Responder.h"

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

struct TestRequest {
	std::string method;
	std::string path; // without the query
	std::string query; // as sent, without the question mark
	std::vector<HttpHeader> headers;
	std::string body;

	// Empty when there is none. Names without regard to case.
	std::string Header(std::string_view name) const;
	bool HasHeader(std::string_view name) const;
	// The decoded value of a query parameter; empty when there is none.
	std::string Parameter(std::string_view name) const;
};

struct TestAnswer {
	int status = 200;
	std::string body = {};
	std::vector<HttpHeader> headers = {};
	double delay = 0;     // seconds before the answer
	bool isCut = false;   // the connection ends in the middle of the body
	std::string verbatim = {}; // sent as it stands in place of an HTTP answer
};

// Plays all online services from scripted answers, over real HTTP on this machine. What nobody scripted is answered
// with 404. Every request is remembered.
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

	void Serve(int connection);
	TestAnswer AnswerTo(const TestRequest& request);
	std::deque<Script>* FindScript(const TestRequest& request);

	mutable std::mutex lock;
	std::map<std::string, std::deque<Script>, std::greater<>> scripts;
	std::vector<TestRequest> requests_;
	Responder responder; // ends first
};
