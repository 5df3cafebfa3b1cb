#pragma once

#include "game/training/screens/tabs/BaseUpgradeView.h"

namespace critters {

class RankStars;
class UpgradeXpBar;

// The panel of the rank tab. It has three states: level too low, ready to evolve, and maximum rank.
class RankEvolutionView final : public BaseUpgradeView {
public:
	void SetupLowLevel();
	void SetupEvolution(std::uint8_t maxLevelBefore, std::uint8_t maxLevelAfter);
	void SetupMaxRank(const NewCharacterHandler& critter);
	void UpdateXpBar();

	void List(Members& m) override;

private:
	enum class State { LowLevel, Ready, MaxRank };
	void ShowState(State state);

	Ref<RankStars> fromRankStars;
	Ref<RankStars> toRankStars;
	Ref<Label> rankUpgradeText;
	Ref<Label> maxLevelBeforeTex;
	Ref<Label> maxLevelAfterTex;
	Ref<Label> maxRankText;
	std::vector<Ref<Object>> rankComponents;
	std::vector<Ref<Object>> maxRankComponents;
	Ref<UpgradeXpBar> xpBar;
	Ref<Object> evolutionArrow;
};

} // namespace critters
