#include "velmora/platform/economy/EconomyAnalytics.h"

#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/core/threading/IPlatformThreading.h"

#include <google/protobuf/message.h>

namespace velmora {

void EconomyAnalytics::SendEvent(const google::protobuf::Message& message) const {
	const std::shared_ptr<google::protobuf::Message> copy(message.New());
	copy->CopyFrom(message);
	threading->Dispatch([analytics = analytics, copy] { analytics->SendEvent(*copy, false); });
}

} // namespace velmora
