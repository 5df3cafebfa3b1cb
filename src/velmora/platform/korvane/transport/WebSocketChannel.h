#pragma once

// Slow to compile: include it only in the transport and in test servers.

#include <boost/asio/connect.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast/core/buffers_to_string.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>
#include <deque>

namespace velmora {

using Tcp = boost::asio::ip::tcp;
using TlsSocket = boost::asio::ssl::stream<Tcp::socket>;

// Sends and receives whole messages in order. Use it only on a NetworkThread. Handlers are not called after Close or
// onBroken.
class MessageChannel {
public:
	virtual ~MessageChannel() = default;
	virtual void Send(std::string message) = 0;
	virtual void Close() = 0;

	std::function<void()> onOpen = [] {};
	std::function<void(const std::string& message)> onMessage;
	std::function<void(const std::string& reason)> onBroken;
};

// The client or server end of a WebSocket, over a Tcp::socket or a TlsSocket. Pings detect a lost peer.
template<class Socket>
class WebSocketChannel final : public MessageChannel, public std::enable_shared_from_this<WebSocketChannel<Socket>> {
public:
	explicit WebSocketChannel(Socket socket) : stream(std::move(socket)) {
		stream.binary(true);
		stream.set_option(boost::beast::websocket::stream_base::timeout{PeerTimeout, PeerTimeout, true});
	}

	void Connect(const std::string& host, const std::string& port) {
		hostHeader = (host.contains(':') ? '[' + host + ']' : host) + ':' + port;
		resolver.async_resolve(host, port, Then([this](const Tcp::resolver::results_type& endpoints) {
			boost::asio::async_connect(tcp(), endpoints, Then([this](const Tcp::endpoint&) {
				Secure(
					TlsSocket::client, [this] { stream.async_handshake(hostHeader, "/", Then([this] { Open(); })); });
			}));
		}));
	}

	void Accept() {
		Secure(TlsSocket::server, [this] { stream.async_accept(Then([this] { Open(); })); });
	}

	void Send(std::string message) override {
		outbox.push_back(std::move(message));
		if (outbox.size() == 1) WriteNext();
	}

	void Close() override {
		isClosed = true;
		resolver.cancel();
		boost::system::error_code ignored;
		tcp().close(ignored);
	}

private:
	static constexpr std::chrono::seconds PeerTimeout{30};

	Tcp::socket& tcp() { return boost::beast::get_lowest_layer(stream); }

	// Wraps a completion handler: keeps the channel alive, and calls `next` only on success.
	template<class Next>
	auto Then(Next next) {
		return [self = this->shared_from_this(), next](boost::system::error_code error, auto&&... results) {
			if (self->isClosed) return;
			if (!error) return next(results...);
			self->Close();
			self->onBroken(self->Explain(error));
		};
	}

	// For a refused certificate, only OpenSSL knows why.
	std::string Explain(boost::system::error_code error) {
		if constexpr (std::is_same_v<Socket, TlsSocket>) {
			const long verification = SSL_get_verify_result(stream.next_layer().native_handle());
			if (verification != X509_V_OK) return error.message() + ": " + X509_verify_cert_error_string(verification);
		}
		return error.message();
	}

	template<class Next>
	void Secure([[maybe_unused]] TlsSocket::handshake_type role, Next next) {
		boost::system::error_code ignored;
		tcp().set_option(Tcp::no_delay(true), ignored);
		if constexpr (std::is_same_v<Socket, TlsSocket>)
			stream.next_layer().async_handshake(role, Then(next));
		else
			next();
	}

	void Open() {
		ReadNext();
		onOpen();
	}

	void ReadNext() {
		stream.async_read(inbox, Then([this](std::size_t) {
			const std::string message = boost::beast::buffers_to_string(inbox.data());
			inbox.clear();
			onMessage(message);
			if (!isClosed) ReadNext();
		}));
	}

	void WriteNext() {
		stream.async_write(boost::asio::buffer(outbox.front()), Then([this](std::size_t) {
			outbox.pop_front();
			if (!outbox.empty()) WriteNext();
		}));
	}

	boost::beast::websocket::stream<Socket, false> stream; // compression is disabled
	Tcp::resolver resolver{stream.get_executor()};
	std::string hostHeader;
	boost::beast::flat_buffer inbox;
	std::deque<std::string> outbox; // only one write may be pending at a time
	bool isClosed = false;
};

} // namespace velmora
