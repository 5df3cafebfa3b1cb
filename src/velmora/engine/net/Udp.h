#pragma once

#include "velmora/base/Exception.h"
#include "velmora/engine/tasks/Cancellation.h"

#include <cstdint>
#include <string_view>

namespace velmora {

EXCEPTION(UnknownHostException, Exception);
// The name is known, but has no address.
EXCEPTION(NoAddressException, UnknownHostException);

// Sends one UDP datagram over IPv4 and waits for the reply, as time queries (NTP) do. It blocks, so call it through
// RunOnPool. Throws TimeoutException when no reply comes in time, UnknownHostException when the name does not resolve,
// and Exception for other socket errors. A cancelled token ends the wait.
std::string ExchangeDatagram(const std::string& host, std::uint16_t port, std::string_view message, double seconds,
	const CancellationToken& token = {});

} // namespace velmora
