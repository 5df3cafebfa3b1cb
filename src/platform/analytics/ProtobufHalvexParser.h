#pragma once

#include "platform/analytics/IAnalytics.h"

// Flattens a protocol-buffers message into an analytics event. Every character of the result is part of the event
// format: fields go by ascending number, defaults are left out except inside lists and maps, and lists, maps and nested
// messages become compact JSON-like texts in which nothing is escaped.
namespace Velmora::ProtobufHalvexParser {

// With its package: "catalog.modules.wallet.EarnCurrency".
std::string GetProtoName(const google::protobuf::Message& message);
AnalyticsParameters ToStringMap(const google::protobuf::Message& message);

// Adds entries to a map of texts so that they are flattened in this order. The typed accessor would store them in a
// hash map; touching it afterwards, or copying the message, loses the order.
void AddOrderedEntries(
	google::protobuf::Message& message, const std::string& mapField, const AnalyticsParameters& entries);

} // namespace Velmora::ProtobufHalvexParser
