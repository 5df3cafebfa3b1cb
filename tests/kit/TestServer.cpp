#include "kit/TestServer.h"

#include "base/text/Text.h"

#include <algorithm>
#include <sys/socket.h>

namespace {

void Send(int connection, std::string_view bytes) {
	while (!bytes.empty()) {
		const auto sent = ::send(connection, bytes.data(), bytes.size(), MSG_NOSIGNAL);
		if (sent <= 0) return;
		bytes.remove_prefix(static_cast<std::size_t>(sent));
	}
}

// Reads on until the text has so many bytes, or the connection ends.
bool ReadUntil(int connection, std::string& text, std::size_t size) {
	char part[65536];
	while (text.size() < size) {
		const auto got = ::recv(connection, part, sizeof part, 0);
		if (got <= 0) return false;
		text.append(part, static_cast<std::size_t>(got));
	}
	return true;
}

std::string Decoded(std::string_view text) {
	std::string decoded;
	for (std::size_t i = 0; i < text.size(); ++i) {
		if (text[i] == '%' && i + 2 < text.size()) {
			decoded += static_cast<char>(std::stoi(std::string(text.substr(i + 1, 2)), nullptr, 16));
			i += 2;
		} else {
			decoded += text[i] == '+' ? ' ' : text[i];
		}
	}
	return decoded;
}

bool ReadRequest(int connection, TestRequest& request) {
	std::string text;
	std::size_t end;
	while ((end = text.find("\r\n\r\n")) == text.npos) {
		if (!ReadUntil(connection, text, text.size() + 1)) return false;
	}
	const std::vector<std::string> lines = Split(std::string_view(text).substr(0, end), "\r\n");
	const std::vector<std::string> first = Split(lines[0], " ");
	const std::size_t question = first.at(1).find('?');
	request.method = first[0];
	request.path = first[1].substr(0, question);
	if (question != std::string::npos) request.query = first[1].substr(question + 1);
	for (std::size_t i = 1; i < lines.size(); ++i) {
		const std::size_t colon = lines[i].find(':');
		request.headers.push_back({lines[i].substr(0, colon), std::string(Trim(lines[i].substr(colon + 1)))});
	}
	const std::string length = request.Header("Content-Length");
	const std::size_t bodySize = length.empty() ? 0 : std::stoul(length);
	if (!ReadUntil(connection, text, end + 4 + bodySize)) return false;
	request.body = text.substr(end + 4);
	return true;
}

std::string Written(const TestAnswer& answer, bool hasBody) {
	if (!answer.verbatim.empty()) return answer.verbatim;
	std::string text = "HTTP/1.1 " + std::to_string(answer.status) + " Scripted\r\nConnection: close\r\n";
	text += "Content-Length: " + std::to_string(answer.body.size() + (answer.isCut ? 100 : 0)) + "\r\n";
	for (const HttpHeader& header : answer.headers) {
		text += header.name + ": " + header.value + "\r\n";
	}
	return text + "\r\n" + (hasBody ? answer.body : "");
}

} // namespace

std::string TestRequest::Header(std::string_view name) const {
	for (const HttpHeader& header : headers) {
		if (EqualsIgnoreCase(header.name, name)) return header.value;
	}
	return {};
}

bool TestRequest::HasHeader(std::string_view name) const {
	return std::any_of(
		headers.begin(), headers.end(), [&](const HttpHeader& each) { return EqualsIgnoreCase(each.name, name); });
}

std::string TestRequest::Parameter(std::string_view name) const {
	for (const std::string& part : Split(query, "&")) {
		const std::size_t equals = part.find('=');
		if (Decoded(part.substr(0, equals)) == name) return equals == part.npos ? "" : Decoded(part.substr(equals + 1));
	}
	return {};
}

TestServer::TestServer() : responder(Responder::Kind::Tcp, [this](int connection) { Serve(connection); }) {}

std::string TestServer::url(std::string_view path) const {
	return "http://127.0.0.1:" + std::to_string(responder.port()) + std::string(path);
}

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

void TestServer::Serve(int connection) {
	TestRequest request;
	if (!ReadRequest(connection, request)) return;
	const TestAnswer answer = AnswerTo(request);
	if (answer.delay > 0 && !responder.Sleep(answer.delay)) return;
	Send(connection, Written(answer, request.method != "HEAD"));
}

TestAnswer TestServer::AnswerTo(const TestRequest& request) {
	Script script;
	{
		std::lock_guard guard(lock);
		requests_.push_back(request);
		std::deque<Script>* found = FindScript(request);
		if (!found) return {.status = 404};
		script = found->front();
		if (found->size() > 1) found->pop_front();
	}
	return script(request);
}

std::deque<TestServer::Script>* TestServer::FindScript(const TestRequest& request) {
	const std::string wanted = request.method + " " + request.path;
	if (const auto exact = scripts.find(wanted); exact != scripts.end()) return &exact->second;
	// Walked from the highest name to the lowest, so that of two beginnings the longer comes first.
	for (auto& [name, script] : scripts) {
		if (name.ends_with('*') && wanted.starts_with(std::string_view(name).substr(0, name.size() - 1)))
			return &script;
	}
	return nullptr;
}
