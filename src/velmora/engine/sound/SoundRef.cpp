/*
 * Converts a SoundRef to and from its address text, and decodes the named clip on first use,
 * keeping it for later loads.
 */
#include "velmora/engine/sound/SoundRef.h"

#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/sound/SoundClip.h"

#include <unordered_map>

namespace velmora {

namespace {

bool ReadAddress(void* value, std::string_view address) {
	*static_cast<SoundRef*>(value) = SoundRef(AssetKey(std::string(address)));
	// The field is already set here, so an unknown address is stored even though it is reported as
	// wrong.
	return address.empty() || Catalogue::Has(address, ".snd");
}

std::string WriteAddress(const void* value) { return static_cast<const SoundRef*>(value)->key().address; }

} // namespace

constinit const TypeDescriptor DescriptorOf<SoundRef>::descriptor = CustomDescriptor<SoundRef>(
	&ReadAddress, &WriteAddress, "the address of a sound");

std::shared_ptr<const SoundClip> SoundRef::Load() const {
	if (key_.empty()) return nullptr;
	// Effects ship with the game and hold for every run of it.
	static std::unordered_map<std::string, std::shared_ptr<const SoundClip>> decoded;
	// A new address gets a null entry, and while it stays null each Load tries again.
	auto& clip = decoded[key_.address];
	if (!clip) clip = AssetLoader<SoundClip>::Load(key_.address);
	return clip;
}

} // namespace velmora
