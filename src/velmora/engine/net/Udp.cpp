/*
 * Performs one blocking exchange over UDP: it resolves the name, connects a socket, sends, then
 * receives in short steps until a reply, an error or the time limit. Failed socket calls go
 * through Check(), which turns errno into an exception and so must run right after the call it
 * checks. The limit on receiving starts only after the name is resolved.
 */
#include "velmora/engine/net/Udp.h"

#include <cerrno>
#include <cstring>
#include <netdb.h>
#include <resolv.h>
#include <sys/socket.h>
#include <sys/time.h>
#include <unistd.h>

namespace velmora {

namespace {

struct Socket {
	int number = ::socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0);
	~Socket() { ::close(number); }
};

sockaddr_in Resolve(const std::string& host, std::uint16_t port, double seconds) {
	// getaddrinfo has no timeout parameter; this thread's resolver settings bound it.
	::res_init();
	// Whole seconds, at least one: 0.5 becomes 1, 2.9 becomes 2.
	_res.retrans = std::max(1, static_cast<int>(seconds));
	_res.retry = 1;

	addrinfo wanted{};
	wanted.ai_family = AF_INET;
	wanted.ai_socktype = SOCK_DGRAM;
	addrinfo* found = nullptr;
	const int error = ::getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &found);
	if (error == EAI_NODATA || error == EAI_ADDRFAMILY) throw NoAddressException(host + " has no address");
	if (error != 0) throw UnknownHostException(host + ": " + ::gai_strerror(error));
	sockaddr_in address{};
	// The hints ask for IPv4, so the first result has this type; it is copied before the list is
	// freed.
	std::memcpy(&address, found->ai_addr, sizeof address);
	::freeaddrinfo(found);
	return address;
}

void Check(std::int64_t result, const std::string& host) {
	if (result >= 0) return;
	if (errno == EAGAIN || errno == EWOULDBLOCK) throw TimeoutException(host + " did not answer in time");
	throw Exception(host + ": " + std::strerror(errno));
}

} // namespace

std::string ExchangeDatagram(const std::string& host, std::uint16_t port, std::string_view message, double seconds,
	const CancellationToken& token) {
	const sockaddr_in address = Resolve(host, port, seconds);
	const Socket socket;
	Check(socket.number, host);
	// A short receive timeout, so that the token is polled.
	constexpr timeval step{.tv_sec = 0, .tv_usec = 50'000};
	Check(::setsockopt(socket.number, SOL_SOCKET, SO_RCVTIMEO, &step, sizeof step), host);

	// A connected UDP socket drops datagrams from other senders.
	Check(::connect(socket.number, reinterpret_cast<const sockaddr*>(&address), sizeof address), host);
	Check(::send(socket.number, message.data(), message.size(), 0), host);
	// Larger than any UDP payload over IPv4, so no reply is cut off.
	std::string answer(65536, '\0');
	ssize_t length = -1;
	// Adds up full steps instead of measuring time: 0.12 seconds allow three receives, the last of
	// which may end at about 0.15.
	for (double waited = 0; length < 0 && waited < seconds; waited += step.tv_usec / 1e6) {
		token.ThrowIfCancelled();
		length = ::recv(socket.number, answer.data(), answer.size(), 0);
		// Other errors end the loop at once, with errno intact for Check(). An empty datagram
		// gives length 0 and counts as a reply.
		if (length < 0 && errno != EAGAIN) break;
	}
	Check(length, host);
	answer.resize(static_cast<std::size_t>(length));
	return answer;
}

} // namespace velmora
