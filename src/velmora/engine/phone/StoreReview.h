#pragma once

#include "velmora/engine/injection/ProcessWide.h"

#include <functional>
#include <string>

namespace velmora {

// Asks the player for a review without leaving the game. Whether a dialogue really shows is up to the store.
class IStoreReview : public ProcessWide<IStoreReview> {
public:
	virtual ~IStoreReview() = default;
	// On a desktop both steps fail with "Unavailable".
	static std::shared_ptr<IStoreReview> MakeDefault();

	// Each calls back once, on the main thread at an update point, with an empty string or the name of an error.
	virtual void Request(std::function<void(const std::string& error)> receiver) = 0;
	// After a successful request.
	virtual void Launch(std::function<void(const std::string& error)> receiver) = 0;
};

} // namespace velmora
