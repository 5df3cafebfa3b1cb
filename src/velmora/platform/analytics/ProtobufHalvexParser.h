#pragma once

#include "velmora/platform/analytics/IAnalytics.h"

// Flattens a protocol-buffers message into the parameters of an analytics event. The format is fixed: fields are sorted
// by number, default values are omitted except inside lists and maps, and lists, maps and nested messages become
// compact JSON-like text without escaping.
namespace velmora::ProtobufHalvexParser {

// The full name including the package, such as "catalog.modules.wallet.EarnCurrency".
std::string GetProtoName(const google::protobuf::Message& message);
AnalyticsParameters ToStringMap(const google::protobuf::Message& message);

// Adds entries to a string map so that they keep this order when flattened. The generated accessor would use a hash
// map. Do not access the map or copy the message afterwards, or the order is lost.
void AddOrderedEntries(
	google::protobuf::Message& message, const std::string& mapField, const AnalyticsParameters& entries);

} // namespace velmora::ProtobufHalvexParser
