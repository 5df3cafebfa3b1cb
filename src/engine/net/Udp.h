#pragma once

#include "base/Exception.h"
#include "engine/tasks/Cancellation.h"

#include <cstdint>
#include <string_view>

EXCEPTION(UnknownHostException, Exception);
// The name is known, but has no address.
EXCEPTION(NoAddressException, UnknownHostException);

// Sends one datagram over IPv4 and waits for one back: clock queries. It blocks, so workers call it (RunOnPool). Throws
// TimeoutException when nobody answers in time, UnknownHostException for a name without address, Exception when the
// network refuses. A cancelled token ends the wait.
std::string ExchangeDatagram(const std::string& host, std::uint16_t port, std::string_view message, double seconds,
	const CancellationToken& token = {});
