#pragma once

#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/scene/Template.h"

namespace velmora {

template<>
struct AssetLoader<Template> {
	static constexpr const char* kind = "template";
	// Templates consist of objects, which belong to the main thread.
	static constexpr bool onWorker = false;
	static std::shared_ptr<const Template> Load(const std::string& address);
};

// The cache of the game's templates, by address.
class Templates {
public:
	// Parsed on first use in a run of the game. Throws when it is missing or malformed.
	static std::shared_ptr<const Template> Get(const std::string& address);
	// Empties the cache. Part of tearing down the scenes.
	static void Clear();

	// Instantiates asynchronously, at a later update point and in the order of the requests, even when the template is
	// cached. Empty when the load failed or the parent was destroyed meanwhile.
	static Task<Ref<Object>> Instantiate(
		AssetKey key, Ref<Object> parent, std::shared_ptr<Scope> scope = nullptr, CancellationToken token = {});
};

} // namespace velmora
