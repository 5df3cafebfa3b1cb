#pragma once

#include "velmora/platform/audiences/IAudiences.h"

namespace velmora {

class IPlatformNetworkingInternal;

struct EvaluateResponse {
	std::vector<Audience> segments;

	void List(Members& m) { m("Segments", segments); }
};

class IAudiencesClient {
public:
	virtual ~IAudiencesClient() = default;
	virtual Task<Result<EvaluateResponse>> Evaluate(AudienceAttributes attributes) = 0;
};

// The REST client of the segment evaluation service, for the player given to the constructor.
class AudiencesClient : public Owned, public IAudiencesClient {
public:
	AudiencesClient(std::string tenantId, std::string playerId, std::string url, std::string apiToken,
		std::shared_ptr<IPlatformNetworkingInternal> platformNetworking);

	Task<Result<EvaluateResponse>> Evaluate(AudienceAttributes attributes) override;

private:
	const std::string tenantId;
	const std::string playerId;
	const std::string url;
	const std::string apiToken;
	const std::shared_ptr<IPlatformNetworkingInternal> platformNetworking;
};

} // namespace velmora
