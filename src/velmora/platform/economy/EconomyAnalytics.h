#pragma once

#include <memory>

namespace google::protobuf {
class Message;
}

namespace velmora {

class IAnalytics;
class IPlatformThreading;

// The base class for analytics of store and wallet. Events are sent on the main thread.
class EconomyAnalytics {
public:
	EconomyAnalytics(std::shared_ptr<IAnalytics> analytics, std::shared_ptr<IPlatformThreading> threading)
		: analytics(std::move(analytics)), threading(std::move(threading)) {}

protected:
	void SendEvent(const google::protobuf::Message& message) const;

private:
	std::shared_ptr<IAnalytics> analytics;
	std::shared_ptr<IPlatformThreading> threading;
};

} // namespace velmora
