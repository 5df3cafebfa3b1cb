#pragma once

#include "velmora/platform/audiences/AudiencesClient.h"

namespace velmora {

// Returns the player's segments out of the response of the audiences client.
class Audiences : public Owned, public IAudiences {
public:
	explicit Audiences(std::shared_ptr<IAudiencesClient> audiencesClient)
		: audiencesClient(std::move(audiencesClient)) {}

	Task<Result<std::vector<Audience>>> Fetch(AudienceAttributes attributes) override {
		const Result<EvaluateResponse> result = co_await audiencesClient->Evaluate(std::move(attributes));
		if (!result.IsSuccessful()) co_return result.exception();
		co_return result.value().segments;
	}

private:
	const std::shared_ptr<IAudiencesClient> audiencesClient;
};

} // namespace velmora
