/*
 * Declares the chat metrics, which ChatContext shares with the parts of a chat client.
 */
#pragma once

#include "velmora/platform/telemetry/IPlatformTelemetry.h"

namespace velmora {

// The chat's telemetry metrics. Does nothing without telemetry.
class ChatMetrics {
public:
	explicit ChatMetrics(IPlatformTelemetry* telemetry);

	// The recording methods are const because ChatContext holds its metrics as a const member.
	void RecordConnectionDuration(double seconds) const;
	// Counted before each repeated attempt, not for the first: three failed attempts add 2.
	void CountReconnectionAttempt() const { Count(reconnectionAttempts); }
	void CountSent() const { Count(messagesSentSuccessfully); }
	void CountSendFailure() const { Count(messagesSentFailed); }
	void CountReceived() const { Count(messagesReceived); }

private:
	static void Count(const std::shared_ptr<ICounter>& counter);

	std::shared_ptr<IHistogram> connectionDuration;
	std::shared_ptr<ICounter> reconnectionAttempts;
	std::shared_ptr<ICounter> messagesSentSuccessfully;
	std::shared_ptr<ICounter> messagesSentFailed;
	std::shared_ptr<ICounter> messagesReceived;
};

} // namespace velmora
