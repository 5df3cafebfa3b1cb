/*
 * Reads HTTP requests from a connected socket, hands each to a handler and writes the handler's
 * response back. ReadRequest collects the bytes of the head and the body, with ParseHead splitting
 * the head, and the reply goes out through Serialize and Send. Serve runs this sequence on the
 * thread that the Responder started for the connection, so the handler can be called from several
 * threads at once. The lookups on ServerRequest decode on demand, since the parser keeps the path
 * and query as they came.
 */
#include "http/HttpServer.h"

#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"

#include <algorithm>
#include <charconv>
#include <optional>
#include <sys/socket.h>

namespace {

constexpr std::string_view EndOfHead = "\r\n\r\n";

void Send(int connection, std::string_view bytes) {
	while (!bytes.empty()) {
		// send may take only some of the bytes, so the loop drops what was sent and goes on.
		// Without MSG_NOSIGNAL, a client that has closed the connection would raise SIGPIPE and by
		// default end the whole process.
		const auto sent = ::send(connection, bytes.data(), bytes.size(), MSG_NOSIGNAL);
		if (sent <= 0) return;
		bytes.remove_prefix(static_cast<std::size_t>(sent));
	}
}

// Appends to the text until it has at least `size` bytes. False when the connection closes first.
bool ReadUntil(int connection, std::string& text, std::size_t size) {
	char part[65536];
	while (text.size() < size) {
		const auto got = ::recv(connection, part, sizeof part, 0);
		if (got <= 0) return false;
		// A read can bring more than was asked for, so the text may end up longer than `size`.
		text.append(part, static_cast<std::size_t>(got));
	}
	return true;
}

std::optional<ServerRequest> ParseHead(std::string_view head) {
	const std::vector<std::string> lines = Split(head, "\r\n");
	const std::vector<std::string> requestLine = Split(lines[0], " ");
	if (requestLine.size() < 2) return std::nullopt;

	ServerRequest request;
	const std::size_t question = requestLine[1].find('?');
	request.method = requestLine[0];
	// Without a question mark the position is npos, and substr takes the whole target. "/a?b=1"
	// gives the path "/a" and the query "b=1".
	request.path = requestLine[1].substr(0, question);
	if (question != std::string::npos) request.query = requestLine[1].substr(question + 1);
	for (std::size_t i = 1; i < lines.size(); ++i) {
		const std::size_t colon = lines[i].find(':');
		request.headers.push_back({lines[i].substr(0, colon), std::string(Trim(lines[i].substr(colon + 1)))});
	}
	return request;
}

std::optional<ServerRequest> ReadRequest(int connection) {
	std::string text;
	while (!text.contains(EndOfHead)) {
		// Asking for one byte more than there is makes each round return after a single successful
		// read, however much it brought.
		if (!ReadUntil(connection, text, text.size() + 1)) return std::nullopt;
	}
	const std::size_t headSize = text.find(EndOfHead);
	std::optional<ServerRequest> request = ParseHead(std::string_view(text).substr(0, headSize));
	if (!request) return std::nullopt;

	std::uint32_t bodySize = 0;
	TryParse(request->Header("Content-Length"), bodySize);
	// The reads for the head may have brought a part of the body already. With a Content-Length of
	// 10 and 4 bytes here, ReadUntil waits for the other 6.
	request->body = text.substr(headSize + EndOfHead.size());
	if (!ReadUntil(connection, request->body, bodySize)) return std::nullopt;
	return request;
}

std::string Serialize(const ServerResponse& response, bool hasBody) {
	// Verbatim bytes replace everything, including the status line and the headers.
	if (!response.verbatim.empty()) return response.verbatim;
	std::string text = "HTTP/1.1 " + std::to_string(response.status) + " Scripted\r\n";
	if (!response.isKeptAlive) text += "Connection: close\r\n";
	// A cut response announces 100 bytes more than it has: a body of 20 bytes is declared as 120,
	// so the client is still waiting when the connection closes. A reply to HEAD also declares the
	// length of the body that it leaves out.
	text += "Content-Length: " + std::to_string(response.body.size() + (response.isCut ? 100 : 0)) + "\r\n";
	for (const HttpHeader& header : response.headers) text += header.name + ": " + header.value + "\r\n";
	return text + "\r\n" + (hasBody ? response.body : "");
}

} // namespace

std::string PercentDecoded(std::string_view text) {
	std::string decoded;
	for (std::size_t i = 0; i < text.size(); ++i) {
		unsigned char byte = 0;
		const char* digits = text.data() + i + 1;
		// Both digits must lie inside the text and both must be hexadecimal, or the percent sign
		// is copied as it is: "%20" becomes a space, but "%2" and "%2x" stay.
		const bool isEscape = text[i] == '%' && i + 2 < text.size() &&
			std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2;
		decoded += isEscape ? static_cast<char>(byte) : text[i];
		if (isEscape) i += 2;
	}
	return decoded;
}

std::string ServerRequest::Header(std::string_view name) const {
	for (const HttpHeader& header : headers) {
		if (EqualsIgnoreCase(header.name, name)) return header.value;
	}
	return {};
}

// Tells a header with an empty value from a missing one, which Header cannot.
bool ServerRequest::HasHeader(std::string_view name) const {
	return std::ranges::any_of(headers, [&](const HttpHeader& each) { return EqualsIgnoreCase(each.name, name); });
}

std::string ServerRequest::Parameter(std::string_view name) const {
	// Plus signs become spaces before the percent-decoding, so that an encoded plus survives:
	// "1%2B2+3" gives "1+2 3". The first parameter with the name wins.
	for (const std::string& part : Split(Replace(query, "+", " "), "&")) {
		const std::size_t equals = part.find('=');
		if (PercentDecoded(part.substr(0, equals)) != name) continue;
		return equals == part.npos ? "" : PercentDecoded(part.substr(equals + 1));
	}
	return {};
}

// The Responder starts its thread in its constructor, so Serve may run before this constructor
// ends. The handler is ready by then because it is declared, and so initialized, first.
HttpServer::HttpServer(Handler handler, std::uint16_t port)
	: handler(std::move(handler)),
	  responder(Responder::Kind::Tcp, [this](int connection) { Serve(connection); }, port) {}

std::string HttpServer::url(std::string_view path) const {
	return "http://127.0.0.1:" + std::to_string(port()) + std::string(path);
}

void HttpServer::Serve(int connection) {
	const std::optional<ServerRequest> request = ReadRequest(connection);
	if (!request) return;
	const ServerResponse response = handler(*request);
	// Sleep returns false when the server is being destroyed, and then nothing is sent.
	if (response.delay > 0 && !responder.Sleep(response.delay)) return;
	if (response.isDropped) return;
	Send(connection, Serialize(response, request->method != "HEAD"));
	// The chain of calls ends when ReadRequest finds the connection closed, or at a response that
	// is not kept alive.
	if (response.isKeptAlive) Serve(connection);
}
