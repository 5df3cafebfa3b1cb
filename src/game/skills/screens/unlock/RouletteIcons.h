#pragma once

#include "game/icons/SpriteAddressableHandler.h"

#include <vector>

struct CharacterSkillRepository;

// Icons of skills drawn at random, for a roulette to spin through: up to twelve, since some skills have none. They are
// loading already, and are released together.
class RouletteIcons final : public Owned, public IDisposable {
public:
	using Providers = std::vector<std::shared_ptr<IAsyncSpriteProvider>>;

	explicit RouletteIcons(const CharacterSkillRepository& skillRepository);

	Providers providers() const { return {icons.begin(), icons.end()}; }
	// An icon that fails counts as loaded.
	Task<> UntilLoaded(CancellationToken cancellation);
	void Dispose() override;

private:
	std::vector<std::shared_ptr<SpriteAddressableHandler>> icons;
};
