#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/platform/connection/KorvaneRecord.h"

namespace velmora {

namespace Recorders {

ENUM(MessageType, Request, Response);
ENUM(MessageSource, Http, Korvane);

// A game server request as stored by network recorders.
struct KorvaneReq {
	explicit KorvaneReq(const KorvaneRecord& record) : route(record.route), payload(record.payload.Write()) {}

	const std::string& GetEndpointSignature() const { return route; }

	std::string route;
	MessageType type = MessageType::Request;
	MessageSource source = MessageSource::Korvane;
	std::string payload;
	std::int64_t timestamp = static_cast<std::int64_t>((DateTime::UtcNow() - DateTime::UnixEpoch).totalMilliseconds());
};

} // namespace Recorders

} // namespace velmora
