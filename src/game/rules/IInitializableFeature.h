#pragma once

// A service that begins its work once the caches are filled and the first screen is there.
class IInitializableFeature {
public:
	virtual ~IInitializableFeature() = default;
	virtual void Initialize() = 0;
};
