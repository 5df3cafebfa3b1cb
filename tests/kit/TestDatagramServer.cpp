#include "kit/TestDatagramServer.h"

#include <netinet/in.h>
#include <sys/socket.h>

using Answer = std::function<std::optional<std::string>(const std::string& message)>;

static void Serve(int socket, const Answer& answer) {
	while (true) {
		std::string message(65536, '\0');
		sockaddr_in sender{};
		socklen_t size = sizeof sender;
		auto* address = reinterpret_cast<sockaddr*>(&sender);
		const auto length = ::recvfrom(socket, message.data(), message.size(), 0, address, &size);
		// After shutdown, recvfrom on a UDP socket returns an empty message without a sender.
		if (length < 0 || size == 0) return;
		message.resize(static_cast<std::size_t>(length));
		if (const auto reply = answer(message)) ::sendto(socket, reply->data(), reply->size(), 0, address, size);
	}
}

TestDatagramServer::TestDatagramServer(Answer answer)
	: responder(Responder::Kind::Udp, [answer = std::move(answer)](int socket) { Serve(socket, answer); }) {}
