/*
 * Opens a loopback socket and runs a callback on it: for TCP an accept loop starts one thread per
 * connection, for UDP the callback gets the socket itself. The lock guards the ending flag and the
 * lists of connections and threads. Until that flag is set, a finishing connection takes itself
 * off both lists. The destructor sets it, wakes the blocked threads by shutting their sockets
 * down, and then joins them.
 */
#include "http/Responder.h"

#include <arpa/inet.h>
#include <chrono>
#include <netinet/in.h>
#include <stdexcept>
#include <sys/socket.h>
#include <unistd.h>

Responder::Responder(Kind kind, std::function<void(int socket)> serve, std::uint16_t port)
	: serve(std::move(serve)),
	  socket(::socket(AF_INET, (kind == Kind::Tcp ? SOCK_STREAM : SOCK_DGRAM) | SOCK_CLOEXEC, 0)) {
	sockaddr_in address{};
	address.sin_family = AF_INET;
	address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
	address.sin_port = htons(port);
	// So that a restarted server gets its port back at once.
	const int reuse = port != 0;
	::setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &reuse, sizeof reuse);
	socklen_t length = sizeof address;
	auto* any = reinterpret_cast<sockaddr*>(&address);
	if (::bind(socket, any, length) != 0 || (kind == Kind::Tcp && ::listen(socket, 64) != 0)) {
		::close(socket);
		throw std::runtime_error("The port " + std::to_string(port) + " is not free");
	}
	::getsockname(socket, any, &length);
	// For port 0 the system chose the port during bind, and getsockname has just written it into
	// the address.
	port_ = ntohs(address.sin_port);
	// Started last, when the socket and the port are ready. The parameter `serve` was moved from
	// above, so the thread has to call the member.
	thread = std::thread([this, kind] { kind == Kind::Tcp ? Accept() : this->serve(socket); });
}

Responder::~Responder() {
	{
		std::lock_guard guard(lock);
		isEnding = true;
		ending.notify_all();
		for (const int connection : connections) {
			::shutdown(connection, SHUT_RDWR);
		}
	}
	::shutdown(socket, SHUT_RDWR);
	// The accept thread goes first, since it is the one that adds to `threads`. The lock is free
	// again by now, because connection threads need it to finish. Once the flag is set they leave
	// the list alone, so it can be walked without the lock.
	thread.join();
	for (std::thread& each : threads) {
		each.join();
	}
	if (ended.joinable()) ended.join();
	::close(socket);
}

bool Responder::Sleep(double seconds) {
	std::unique_lock guard(lock);
	return !ending.wait_for(guard, std::chrono::duration<double>(seconds), [this] { return isEnding; });
}

void Responder::Accept() {
	while (true) {
		const int connection = ::accept4(socket, nullptr, nullptr, SOCK_CLOEXEC);
		std::lock_guard guard(lock);
		// A connection accepted just as the destructor ran is not in the list that it shut down,
		// so it is closed here instead of getting a thread.
		if (connection < 0 || isEnding) {
			if (connection >= 0) ::close(connection);
			return;
		}
		connections.push_back(connection);
		threads.emplace_back([this, connection] { ServeConnection(connection); });
	}
}

void Responder::ServeConnection(int connection) {
	serve(connection);
	std::lock_guard guard(lock);
	// Taken off the list before it is closed, and under the lock: the system may reuse the number
	// at once, and the destructor would then shut down a foreign descriptor.
	connections.remove(connection);
	::close(connection);
	if (isEnding) return;
	// A thread cannot join itself, so it leaves its handle in `ended` for the next one. The wait
	// is short: the earlier thread stored its handle as its last step under the lock.
	if (ended.joinable()) ended.join();
	const auto self = std::ranges::find(threads, std::this_thread::get_id(), &std::thread::get_id);
	ended = std::move(*self);
	threads.erase(self);
}
