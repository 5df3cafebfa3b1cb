#pragma once

#include "game/breeding/BreedingResponse.h"
#include "game/requests/IClient.h"

namespace critters {

class NewCharacterHandler;

// The backend of breeding. It answers with a pack that holds the offspring.
class IBreedingClient : public IClient {
public:
	virtual Task<BreedingResponse> Breed(const NewCharacterHandler& character1, const NewCharacterHandler& character2,
		CancellationToken cancellation) = 0;
};

} // namespace critters
