#pragma once

namespace critters {

// A service that is initialized after the caches are filled and the first screen is shown.
class IInitializableFeature {
public:
	virtual ~IInitializableFeature() = default;
	virtual void Initialize() = 0;
};

} // namespace critters
