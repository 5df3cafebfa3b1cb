#pragma once

#include "game/debug/BaseCheatsContainer.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

class GameplayService;
struct AreaIndex;

// Debug options to decide battles and to jump to a stage.
class GameplayCheatsContainer : public BaseCheatsContainer {
public:
	GameplayCheatsContainer(CheatServices& services, Lazy<GameplayService> gameplayService)
		: BaseCheatsContainer(services), gameplayService(gameplayService) {}

	const char* name() const override { return "Gameplay"; }
	std::vector<DebugOption> GetOptions() override;

private:
	void SetPlayerInvincible(bool invincible);
	void ReviveTeam();
	AreaIndex stage() const;
	void SetMaxStage();
	void SetSelectedLevel();

	Lazy<GameplayService> gameplayService;
	bool playerInvincible = false;
	std::int32_t difficulty = 0;
	std::int32_t area = 0;
	std::int32_t level = 0;
};

} // namespace critters
