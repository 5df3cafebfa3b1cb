#pragma once

#include "velmora/base/records/TypeDescriptor.h"
#include "velmora/engine/assets/AssetKey.h"

namespace velmora {

class SoundClip;

// A field that names a sound. Reading an address that does not exist is an error; left empty, it plays nothing.
class SoundRef {
public:
	SoundRef() = default;
	explicit SoundRef(AssetKey key) : key_(std::move(key)) {}

	bool operator==(const SoundRef&) const = default;
	explicit operator bool() const { return !key_.empty(); }
	const AssetKey& key() const { return key_; }

	// Decodes it at once, and only the first time: for short effects. Music goes through an AssetHandle with the key.
	// Null when the field is empty.
	std::shared_ptr<const SoundClip> Load() const;

private:
	AssetKey key_;
};

template<>
struct DescriptorOf<SoundRef> {
	static const TypeDescriptor descriptor;
};

} // namespace velmora
