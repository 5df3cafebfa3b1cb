#pragma once

#include "velmora/base/time/DateTime.h"

#include <string>

namespace velmora {

// Sources of time, ids and random numbers. Services get them injected, so that tests can make them deterministic.

class IDateGenerator {
public:
	virtual ~IDateGenerator() = default;
	virtual DateTime now() const = 0; // UTC
	std::int64_t nowUnixTimeInSeconds() const { return now().unixSeconds(); }
};

class DateGenerator : public IDateGenerator {
public:
	DateTime now() const override { return DateTime::UtcNow(); }
};

class IIdGenerator {
public:
	virtual ~IIdGenerator() = default;
	virtual std::string GenerateId() = 0;
};

// Random UUIDs (version 4), such as 0f8fad5b-d9cb-469f-a165-70867728950e.
class GuidGenerator : public IIdGenerator {
public:
	std::string GenerateId() override;
};

class IRandomGenerator {
public:
	virtual ~IRandomGenerator() = default;
	virtual double GenerateRandom() = 0; // from 0 to below 1
};

class RandomGenerator : public IRandomGenerator {
public:
	double GenerateRandom() override;
};

} // namespace velmora
