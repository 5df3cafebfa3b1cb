#pragma once

#include <cstdint>

namespace Velmora {
class IPlayerProfile;
} // namespace Velmora

// One step of the schema migration of a profile's metadata. The version stands in the metadata themselves, so a list of
// patches in the order of their versions brings any older profile up to date in one pass.
class MetadataPatch {
public:
	virtual ~MetadataPatch() = default;

	virtual std::int32_t fromVersion() const = 0;
	virtual std::int32_t toVersion() const = 0;
	// Says whether the profile had the version that this patch starts from. One without any gets version 0.
	bool Apply(Velmora::IPlayerProfile& profile) const;

protected:
	virtual void Migrate(Velmora::IPlayerProfile& profile) const = 0;
};
