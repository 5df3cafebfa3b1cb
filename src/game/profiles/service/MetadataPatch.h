#pragma once

#include <cstdint>

namespace velmora {
class IPlayerProfile;
}

namespace critters {

// One step of the schema migration of a profile's metadata. The metadata hold their version, so applying all patches in
// ascending order updates a profile of any age.
class MetadataPatch {
public:
	virtual ~MetadataPatch() = default;

	virtual std::int32_t fromVersion() const = 0;
	virtual std::int32_t toVersion() const = 0;
	// Returns whether the profile had the version that this patch starts from. A profile without a version gets
	// version 0.
	bool Apply(IPlayerProfile& profile) const;

protected:
	virtual void Migrate(IPlayerProfile& profile) const = 0;
};

} // namespace critters
