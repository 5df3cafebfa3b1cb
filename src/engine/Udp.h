#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Sends one datagram over IPv4 and waits for one back: clock queries. It blocks, so workers call it (RunOnPool). Throws
// TimeoutException when nobody answers in time, Exception when the host is unknown or the network refuses.
std::string ExchangeDatagram(const std::string& host, std::uint16_t port, std::string_view message, double seconds);
