#pragma once

#include "game/icons/SpriteAddressableHandler.h"

#include <vector>

namespace critters {

struct CharacterSkillRepository;

// Icons of random skills for a roulette. There are at most twelve; some skills have none. They start loading in the
// constructor and are released together.
class RouletteIcons final : public Owned, public IDisposable {
public:
	using Providers = std::vector<std::shared_ptr<IAsyncSpriteProvider>>;

	explicit RouletteIcons(const CharacterSkillRepository& skillRepository);

	Providers providers() const { return {icons.begin(), icons.end()}; }
	// An icon that cannot be loaded does not keep this waiting.
	Task<> UntilLoaded(CancellationToken cancellation);
	void Dispose() override;

private:
	std::vector<std::shared_ptr<SpriteAddressableHandler>> icons;
};

} // namespace critters
