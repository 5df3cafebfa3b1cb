/*
 * Plays back scripted answers, which AnswerBy queues under a key such as "GET /a". A test adds
 * scripts and reads the recorded requests while the server's threads run AnswerTo, so both
 * containers are used only under the lock. FindScript does not lock and relies on its caller for
 * that.
 */
#include "kit/TestServer.h"

TestServer::TestServer() : server([this](const TestRequest& request) { return AnswerTo(request); }) {}

std::string TestServer::url(std::string_view path) const { return server.url(path); }

void TestServer::Answer(std::string method, std::string path, TestAnswer answer) {
	AnswerBy(std::move(method), std::move(path), [answer](const TestRequest&) { return answer; });
}

void TestServer::AnswerBy(std::string method, std::string path, std::function<TestAnswer(const TestRequest&)> answer) {
	std::lock_guard guard(lock);
	scripts[method + " " + path].push_back(std::move(answer));
}

std::vector<TestRequest> TestServer::requests() const {
	std::lock_guard guard(lock);
	return requests_;
}

std::vector<TestRequest> TestServer::requests(std::string_view path) const {
	std::vector<TestRequest> found = requests();
	std::erase_if(found, [path](const TestRequest& request) { return request.path != path; });
	return found;
}

TestAnswer TestServer::AnswerTo(const TestRequest& request) {
	Script script;
	{
		std::lock_guard guard(lock);
		requests_.push_back(request);
		std::deque<Script>* found = FindScript(request);
		if (!found) return {.status = 404};
		script = found->front();
		// With A and B queued, the first request removes A and all later ones get B. A queue
		// therefore never becomes empty, and front() always has an element.
		if (found->size() > 1) found->pop_front();
	}
	// The copied script runs after the lock is released, so it may itself call requests() or
	// AnswerBy without a deadlock.
	return script(request);
}

std::deque<TestServer::Script>* TestServer::FindScript(const TestRequest& request) {
	const std::string wanted = request.method + " " + request.path;
	if (const auto exact = scripts.find(wanted); exact != scripts.end()) return &exact->second;
	// The map is sorted in descending order, so the longest matching prefix wins.
	for (auto& [name, script] : scripts) {
		if (name.ends_with('*') && wanted.starts_with(std::string_view(name).substr(0, name.size() - 1)))
			return &script;
	}
	return nullptr;
}
