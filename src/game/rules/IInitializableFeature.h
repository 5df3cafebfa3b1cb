#pragma once

// A service that is initialized after the caches are filled and the first screen is shown.
class IInitializableFeature {
public:
	virtual ~IInitializableFeature() = default;
	virtual void Initialize() = 0;
};
