/*
 * Creates the chat's telemetry instruments and records values in them. The constructor is the only
 * place that sets them; the recording methods check for null, so callers need not know whether
 * telemetry exists.
 */
#include "velmora/platform/chat/internal/ChatMetrics.h"

namespace velmora {

ChatMetrics::ChatMetrics(IPlatformTelemetry* telemetry) {
	// Without telemetry all instruments stay null. The pointer is used only here and is not
	// stored.
	if (!telemetry) return;
	IPlatformMetrics& metrics = telemetry->metrics();
	connectionDuration = metrics.CreateHistogram(
		"velmora.platform.sdk.chat.connection_duration_seconds", "Duration of chat connection sessions", "seconds");
	reconnectionAttempts = metrics.CreateCounter("velmora.platform.sdk.chat.reconnection_attempts_total",
		"Total number of chat reconnection attempts", "attempts");
	messagesSentSuccessfully = metrics.CreateCounter("velmora.platform.sdk.chat.messages_sent_successfully",
		"Total number of chat messages sent successfully", "messages");
	messagesSentFailed = metrics.CreateCounter("velmora.platform.sdk.chat.messages_sent_failed",
		"Total number of chat messages that failed to send", "messages");
	messagesReceived = metrics.CreateCounter(
		"velmora.platform.sdk.chat.messages_received", "Total number of chat messages received", "messages");
}

void ChatMetrics::RecordConnectionDuration(double seconds) const {
	if (connectionDuration) connectionDuration->Observe(seconds);
}

// Adds one per call. The null check sits here once for all counters.
void ChatMetrics::Count(const std::shared_ptr<ICounter>& counter) {
	if (counter) counter->Add(1);
}

} // namespace velmora
