#pragma once

#include "engine/assets/Assets.h"
#include "engine/scene/Template.h"

template<>
struct AssetLoader<Template> {
	static constexpr const char* kind = "template";
	// Templates consist of objects, which belong to the main thread.
	static constexpr bool onWorker = false;
	static std::shared_ptr<const Template> Load(const std::string& address);
};

// The game's object templates by address.
class Templates {
public:
	// Read when first asked for in a run of the game. Throws when it is missing or broken.
	static std::shared_ptr<const Template> Get(const std::string& address);
	// Lets go of all that was read. Part of ending the scenes.
	static void Clear();

	// Makes a copy at a later update point, after everything that was asked for before, even when the template is there
	// already. Empty when the load failed or the parent went meanwhile.
	static Task<Ref<Object>> Instantiate(
		AssetKey key, Ref<Object> parent, std::shared_ptr<Scope> scope = nullptr, CancellationToken token = {});
};
